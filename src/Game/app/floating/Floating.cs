namespace Lanternhold;

/// <summary>What floats over the picture, from what matters least on. What matters less gives way.</summary>
public enum Floats
{
    /// <summary>Marks on the land or at its edge, below all windows: who comes, what can be built, who fights elsewhere, and an alarm.</summary>
    Forecast, Plots, Crowd, Alarm,
    /// <summary>A proposal at home, which can be pressed.</summary>
    Offer,
    /// <summary>Over all windows, for some seconds: a change that is counted, a line in passing, the answer to a press, and what somebody says.</summary>
    News, Notice, Answer, Speech,
    /// <summary>What a boss asks of the player: whoever else speaks waits for it.</summary>
    Order,
}

/// <summary>
/// The place of something that floats. Its owner says each frame where it would like to be; <see cref="Places"/> says where it is, and whether there is room.
/// It takes its time to go aside, and stays there as long as it can. All measures are interface units.
/// </summary>
public sealed class Floating(Element element, Floats kind)
{
    /// <summary>Between it and what it gives way to, and so much more before it comes back.</summary>
    const float gap = 4, back = 14;

    /// <summary>How much is left of what is read while the hero rides below it.</summary>
    const float through = .25f;

    /// <summary>Seconds from one look for a place to the next, how much nearer one must be to be worth the way, and how quickly it goes there and is seen.</summary>
    const float look = .2f, nearer = 70, hurry = 8, appears = 6;

    readonly Places.Steps steps = kind < Floats.Offer ? Places.Steps.Around : kind == Floats.Offer ? Places.Steps.None : kind == Floats.Answer ? Places.Steps.Near : Places.Steps.UpAndDown;

    /// <summary>On a longer way to a place of its own it is not seen: it would pass over prices.</summary>
    const float slides = 40;

    Vector2 now, goal;
    double next;
    long laid = -2;

    /// <summary>A window lay over the picture.</summary>
    bool wasCovered;

    /// <summary>In a fight it lies in the upper line, since somebody who matters is below the lower one.</summary>
    bool isHigh;

    public Element Element => element;
    public Floats Kind => kind;

    /// <summary>Its size, where it grows or shrinks, beside what its element says.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>What it tells of, in pixels of the window: it lies beside that.</summary>
    public Rect About { get; set; }

    /// <summary>It has a place of its own, and goes aside for nothing: what needs that place is seen instead of it.</summary>
    public bool IsFixed { get; set; }

    /// <summary>Nobody has asked for it: it goes as far as it must to hide nothing, and without room it is not seen.</summary>
    public bool IsSpare { get; set; }

    /// <summary>At its place it hides no control, no price, nobody who fights, and nothing that matters more.</summary>
    public bool HasRoom { get; private set; }

    /// <summary>
    /// From 0 to 1. A mark is seen while it has room, and not on its way over something; a line in passing waits until windows and controls leave some.
    /// What answers a press, or is said by somebody, is seen in any case.
    /// </summary>
    public float Seen { get; private set; }

    /// <summary>Where it lies, for all others.</summary>
    internal Rect Area { get; private set; }

    internal bool IsThere => laid >= Time.Frame - 1 && element.Exists() && element.IsActive;

    /// <summary>It is read in passing, and has time to go elsewhere.</summary>
    bool IsRead => kind is Floats.News or Floats.Notice or Floats.Speech;

    /// <summary>It lies on the picture itself, and follows it; other things lie still, so that they can be read.</summary>
    internal bool IsMark => kind < Floats.Offer;

    /// <summary>It lies over all windows.</summary>
    internal bool IsOver => kind is > Floats.Offer and < Floats.Order;

    /// <summary>It is said in passing over a window.</summary>
    internal bool IsAtEdge => kind == Floats.Notice && UILoader.IsCovered;

    /// <summary>It is a sentence in a fight: wherever else it would lie, it takes its turn in the line that belongs to them.</summary>
    internal bool IsInLine => (IsRead || kind == Floats.Order) && !IsFixed && Places.IsFight && !UILoader.IsCovered;

    /// <summary>It begins anew, and slides out from below nothing.</summary>
    public void Forget() => laid = -2;

    /// <summary>It goes over to the other line where nobody who matters is below that one.</summary>
    Vector2 Line(Vector2 half)
    {
        if (laid < Time.Frame - 1 || Seen == 0) (isHigh, next) = (false, 0);
        if (Time.UnscaledNow >= next)
        {
            next = Time.UnscaledNow + look;
            if (!IsClear(isHigh) && IsClear(!isHigh)) (isHigh, Seen) = (!isHigh, 0);
        }
        return Places.Line(half, isHigh);

        bool IsClear(bool isHigh) => Places.IsFree(this, Places.Line(half, isHigh), half, Places.Care.Fighters);
    }

    /// <summary>Lays the middle of the element as near as it can to a place, and returns where that is.</summary>
    public Vector2 Lay(Vector2 wanted)
    {
        Places.Look();
        var (half, isInLine) = (element.Inside.Size / 2 * Scale, IsInLine);
        var at = isInLine ? Line(half) : Places.Hold(this, wanted, half);
        var (roomy, care) = (half + new Vector2(gap), IsMark ? Places.Care.Land : IsAtEdge ? Places.Care.Controls : UILoader.IsCovered ? Places.Care.Fighters : IsRead && Places.IsAtRest ? Places.Care.Signs : Places.Care.Controls);
        var isNew = laid < Time.Frame - 1;
        if (isNew) (next, Seen) = (Time.UnscaledNow, 0);
        // it went aside for what has gone with that window, or has not come yet
        else if (IsRead && !isInLine && wasCovered != UILoader.IsCovered && Begin() is var again && again != goal) (now, goal, Seen) = (again, again, 0);
        wasCovered = UILoader.IsCovered;
        if (isInLine) now = goal = default;
        else if (IsFixed)
        {
            if (Vector2.Distance(at, Area.Centre) > slides) Seen = 0;
            now = goal = default;
        }
        else if (isNew) now = goal = Begin();
        else if (IsMark && Places.IsFree(this, at, roomy + new Vector2(goal == default ? 0 : back), care)) goal = default;
        else if (Time.UnscaledNow >= next)
        {
            next = Time.UnscaledNow + look;
            var isFree = Places.IsFree(this, at + goal, roomy, care);
            if ((IsMark || !isFree) && Find(IsMark ? goal : null) is var step && (!isFree || step.Length() + nearer < goal.Length())) goal = step;
        }
        now += (goal - now) * Math.Min(1, Time.UnscaledDelta * hurry);
        HasRoom = Places.IsFree(this, at + goal, half, Places.Care.Fighters);
        var isSeen = isInLine ? !Places.IsLineTaken(this) : IsSpare ? HasRoom : kind >= Floats.Answer || IsMark && HasRoom && ((goal - now).LengthSquared() < 16 || Places.IsFree(this, at + now, half, Places.Care.Fighters))
            || !IsMark && Places.IsFree(this, at + goal, half, IsRead && !UILoader.IsCovered ? care : Places.Care.Controls);
        // who speaks is not interrupted
        isSeen &= kind != Floats.Notice || UILoader.IsCovered || !Places.Has(Floats.Speech);
        // a window on its way has its controls elsewhere in a moment
        if (IsOver && kind < Floats.Answer && Seen == 0) (isSeen, now) = (isSeen && !UILoader.IsInTransition, goal);
        laid = Time.Frame;
        at += now;
        Area = Rect.Between(at - half, at + half);
        var (full, most) = (!isSeen ? 0 : (IsOver || IsFixed) && Places.IsOnRider(Area, IsFixed) ? through : 1, Time.UnscaledDelta * appears);
        // a mark never lies on a price, not even while it fades, nor a sentence on the next one
        Seen = (IsMark || isInLine) && !isSeen ? 0 : Seen + Math.Clamp(full - Seen, -most, most);
        if (isSeen) Places.Add(this);
        element.WindowPosition += at * Screen.Scale - element.OnWindow.Centre;
        return at;

        Vector2 Begin() => Places.IsFree(this, at, roomy, Places.Care.All) ? default : Find();

        Vector2 Find(Vector2? now = null) => Places.Find(this, at, roomy, (IsAtEdge ? Places.Steps.AtEdge : steps).For(Vector2.Abs(wanted - at)), now);
    }
}
