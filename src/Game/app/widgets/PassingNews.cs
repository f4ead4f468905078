namespace Lanternhold;

/// <summary>News that lies over all windows for some seconds, one after the other. Home asks nothing until all was read; whoever opens another window has seen it.</summary>
public abstract class PassingNews : Group
{
    /// <summary>Those that are to be read, the oldest first.</summary>
    static readonly List<PassingNews> all = [];

    static PassingNews() => Host.AtEnd(all.Clear);

    public static bool IsSeen => all.Count > 0;

    readonly Sentence place;
    float left;
    bool hasTurn;

    protected PassingNews() => place = new(this, Floats.News);

    public override void OnEnable()
    {
        base.OnEnable();
        all.Add(this);
        (left, opacity, hasTurn) = (1, 0, false);
        place.Forget();
        UILoader.Asked += MakeRoom;
    }

    public override void OnDisable()
    {
        UILoader.Asked -= MakeRoom;
        all.Remove(this);
        base.OnDisable();
    }

    /// <summary>It is seen from now on: what was said before it, at home also in a line or by somebody, has gone.</summary>
    protected Task Begin() => Wait.Until(() => hasTurn, WhileActive);

    public override void OnLateFrame()
    {
        if (all[0] != this) return;
        place.Lay();
        hasTurn |= place.Seen > 0;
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
