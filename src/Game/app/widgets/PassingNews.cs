namespace Lanternhold;

/// <summary>News that lies over all windows for some seconds. Home asks nothing until it was read; whoever opens another window has seen it.</summary>
public abstract class PassingNews : Group
{
    /// <summary>How far beside the middle of a wide window the ribbon of a full one hangs: news that lie there cover nothing that is pressed.</summary>
    protected const float besideRibbon = -456;

    static PassingNews? last;

    static PassingNews() => Host.AtEnd(() => last = null);

    public static bool IsSeen => last is { IsActive: true };

    /// <summary>Where it is now, in pixels of the window.</summary>
    public static Rect Taken => last is { IsActive: true } ? last.OnWindow : default;

    public override void OnEnable()
    {
        base.OnEnable();
        last = this;
        UILoader.Asked += MakeRoom;
    }

    public override void OnDisable()
    {
        UILoader.Asked -= MakeRoom;
        base.OnDisable();
    }

    void MakeRoom(string window, object? property)
    {
        if (UILoader.CanOpen(window)) Object.SetActive(false);
    }
}
