namespace Lanternhold;

/// <summary>News that lies over all windows for some seconds, one after the other. Home asks nothing until all was read. Whoever opens another window has seen it; what had no turn yet is told after that window.</summary>
public abstract class PassingNews : Group
{
    /// <summary>Those that are to be read, the oldest first.</summary>
    static readonly List<PassingNews> all = [];

    static PassingNews() => Host.AtEnd(all.Clear);

    public static bool IsSeen => all.Count > 0;

    /// <summary>So much of it is seen once it has its turn: a window may come in the same moment.</summary>
    const float begun = .2f;

    readonly Sentence place;
    float left;
    bool hasTurn;

    /// <summary>The foremost window when it was said.</summary>
    Window? over;

    protected PassingNews() => place = new(this, Floats.News);

    public override void OnEnable()
    {
        base.OnEnable();
        all.Add(this);
        (left, opacity, hasTurn, over) = (1, 0, false, UILoader.TopModal);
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
        if (!hasTurn && UILoader.TopModal is { } window && window != over)
        {
            opacity = 0;
            return;
        }
        place.Lay();
        hasTurn |= place.Seen >= begun;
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
        if (hasTurn && UILoader.CanOpen(window)) Object.SetActive(false);
    }
}
