namespace Lanternhold;

/// <summary>News that lies over all windows for some seconds. Home asks nothing until it was read; whoever opens another window has seen it.</summary>
public abstract class PassingNews : Group
{
    /// <summary>From the upper edge: over a window it lies beside the name of that, at home and in a battle lower.</summary>
    const float overWindow = 84, share = .36f;

    static PassingNews? last;

    static PassingNews() => Host.AtEnd(() => last = null);

    public static bool IsSeen => last is { IsActive: true };

    readonly Floating place;
    float left;

    protected PassingNews() => place = new(this, Floats.News);

    public override void OnEnable()
    {
        base.OnEnable();
        last = this;
        (left, opacity) = (1, 0);
        place.Forget();
        UILoader.Asked += MakeRoom;
    }

    public override void OnDisable()
    {
        UILoader.Asked -= MakeRoom;
        base.OnDisable();
    }

    public override void OnLateFrame()
    {
        place.Lay(new(Ui.Size.X / 2, UILoader.TopModal != null ? overWindow : Ui.Size.Y * share));
        opacity = place.Seen * left;
    }

    /// <summary>All was read.</summary>
    protected async Task Fade(float seconds)
    {
        Tween.Run(this, 1f, 0f, seconds, value => left = value).On(Clock.Unscaled);
        await Wait.Seconds(seconds, Clock.Unscaled, WhileActive);
        Object.SetActive(false);
    }

    void MakeRoom(string window, object? property)
    {
        if (UILoader.CanOpen(window)) Object.SetActive(false);
    }
}
