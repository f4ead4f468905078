namespace Lanternhold;

/// <summary>
/// News that lies over all windows for some seconds. Home asks nothing until it was read; a window that opens under it is what the player
/// wants to see then, and it leaves.
/// </summary>
public abstract class PassingNews : Group
{
    static PassingNews? last;

    static PassingNews() => Host.AtEnd(() => last = null);

    public static bool IsSeen => last is { IsActive: true };

    Window? under;

    public override void OnEnable()
    {
        base.OnEnable();
        (last, under) = (this, UILoader.TopModal);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (UILoader.TopModal is var top && top == under) return;
        // the one below it may close
        if (top != null && (under == null || under is { Leaves: false } && under.Exists())) Object.SetActive(false);
        under = top;
    }
}
