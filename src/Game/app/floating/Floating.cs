namespace Lanternhold;

/// <summary>
/// The place of something that floats beside what it tells of. Its owner says each frame where it would like to be; <see cref="Places"/> says where it is, and whether there is room.
/// It takes its time to go aside, and stays there as long as it can. All measures are interface units.
/// </summary>
public class Floating(Element element, Floats kind)
{
    /// <summary>Between it and what it gives way to, and so much more before it comes back.</summary>
    protected const float gap = 4;
    const float back = 14;

    /// <summary>How much is left of what is read while the hero rides below it, and of a mark over words of the fight.</summary>
    const float through = .25f;

    /// <summary>Seconds from one look for a place to the next, how much nearer one must be to be worth the way, and how quickly it goes there and is seen.</summary>
    protected const float look = .2f;
    const float nearer = 70, hurry = 8, appears = 6;

    /// <summary>On a longer way to a place of its own it is not seen: it would pass over prices.</summary>
    const float slides = 40;

    /// <summary>A mark that means the same thing stands still until what it tells of has gone so far, or something needs its place.</summary>
    public float Stays { get; set; }

    Vector2 now, goal;
    protected double next;
    long laid = -2;

    public Element Element => element;
    public Floats Kind => kind;

    /// <summary>Its size, where it grows or shrinks, beside what its element says.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>What it tells of, in pixels of the window: it lies beside that.</summary>
    public Rect About { get; set; }

    /// <summary>Beside it lies an arrow of that size, on any side: nothing else does.</summary>
    public float Arrow { get; init; }

    /// <summary>It has a place of its own, which is kept for it: it goes aside for nothing, and is always seen.</summary>
    public bool IsFixed { get; set; }

    /// <summary>Nobody has asked for it: it goes as far as it must to hide nothing, and without room it is not seen.</summary>
    public bool IsSpare { get; set; }

    /// <summary>At its place it hides no control, no price, nobody who fights, and nothing that matters more.</summary>
    public bool HasRoom { get; protected set; }

    /// <summary>From 0 to 1: there is room for it, it has its turn, and it is not on its way over something.</summary>
    public float Seen { get; protected set; }

    /// <summary>Where it lies, for all others.</summary>
    internal Rect Area { get; private set; }

    internal bool IsThere => laid >= Time.Frame - 1 && element.Exists() && element.IsActive;

    /// <summary>It lies on the picture itself, and follows it; other things lie still, so that they can be read.</summary>
    internal bool IsMark => kind < Floats.Offer;

    /// <summary>It lies over all windows.</summary>
    internal bool IsOver => kind is > Floats.Offer and < Floats.Order;

    /// <summary>It begins anew, and slides out from below nothing.</summary>
    public virtual void Forget() => laid = -2;

    protected bool IsNew => laid < Time.Frame - 1;

    /// <summary>So near to a mark a thumb or a mouse is on its way to it, or has just pressed it: it lies still, by night on the keep, too, but never on the hero, whom a mouse often leads past it.</summary>
    const float aims = 60;

    bool IsAimedAt(Vector2 half) => IsMark && Seen > 0 && !Places.IsOnRider(Area, always: true) && Input.Pointer is { } finger
        && Area.Grow(aims).Contains(finger / Screen.Scale) && Places.IsFree(this, Area.Centre, half, Places.IsFight ? Places.Care.Controls : Places.Care.Signs);
    protected Vector2 Half => element.Inside.Size / 2 * Scale;

    /// <summary>Lays the middle of the element as near as it can to a place, and returns where that is.</summary>
    public Vector2 Lay(Vector2 wanted)
    {
        Places.Look();
        var half = Half;
        var (at, roomy, care) = (Places.Hold(this, wanted, half), half + new Vector2(gap + Arrow), IsMark ? Places.Care.Land : Places.Care.Controls);
        if (IsNew) (next, Seen) = (Time.UnscaledNow, 0);
        else if (!IsFixed && (IsAimedAt(half) is var isAimedAt && isAimedAt || Stays > 0 && (goal - now).LengthSquared() < 16))
        {
            // from there it goes on
            now = goal = Area.Centre - at;
            if (isAimedAt || now.Length() < Stays && Places.IsFree(this, Area.Centre, half + new Vector2(Arrow), care)) return Show(Area.Centre, half, true);
        }
        if (IsFixed)
        {
            if (Vector2.Distance(at, Area.Centre) > slides) Seen = 0;
            now = goal = default;
        }
        // below a window it was not seen: it comes back where it was
        else if (IsNew) now = goal = laid >= 0 && Vector2.Distance(Area.Centre, at) < Stays && Places.IsFree(this, Area.Centre, half + new Vector2(Arrow), care) ? Area.Centre - at
            : Places.IsFree(this, at, roomy, Places.Care.All) ? default : Find();
        // who went aside for a fight does not come back over it
        else if (IsMark && Places.IsFree(this, at, roomy + new Vector2(goal == default ? 0 : back), goal == default || !Places.IsFight ? care : Places.Care.All)) goal = default;
        else if (Time.UnscaledNow >= next)
        {
            next = Time.UnscaledNow + look;
            var isFree = Places.IsFree(this, at + goal, roomy, care);
            if ((IsMark || !isFree) && Find(IsMark ? goal : null) is var step && (!isFree || step.Length() + nearer < goal.Length())) goal = step;
        }
        now += (goal - now) * Math.Min(1, Time.UnscaledDelta * hurry);
        HasRoom = Places.IsFree(this, at + goal, half, Places.Care.Fighters);
        return Show(at + now, half, kind switch
        {
            _ when IsSpare => HasRoom,
            _ when IsFixed => true,
            Floats.Answer => true,
            // who is there by keys would else press what comes next
            Floats.Offer => Ui.Marked?.Object.IsBelow(element.Object) == true || Places.IsFree(this, at, half, Places.Care.Controls),
            // while the land moves below it, or it is on its way, it passes over no house
            _ => HasRoom && ((goal - now).LengthSquared() < 16 && Places.IsAtRest || Places.IsFree(this, at + now, half, Places.IsFight ? Places.Care.Fighters : Places.Care.Land)),
        });

        Vector2 Find(Vector2? now = null) => Places.Find(this, at, roomy, Vector2.Abs(wanted - at), now);
    }

    protected Vector2 Show(Vector2 at, Vector2 half, bool isSeen)
    {
        laid = Time.Frame;
        Area = Rect.Around(at, half);
        var (full, most) = (!isSeen ? 0 : (IsOver || IsFixed) && Places.IsOnRider(Area, IsFixed) || IsMark && Places.IsOnWords(Area) ? through : 1, Time.UnscaledDelta * appears);
        // a mark never lies on a price, not even while it fades, nor a sentence on the next one
        Seen = kind is not (Floats.Offer or Floats.Answer) && !isSeen ? 0 : Seen + Math.Clamp(full - Seen, -most, most);
        // for a proposal the picture makes room
        if (isSeen || kind == Floats.Offer) Places.Add(this);
        element.WindowPosition += at * Screen.Scale - element.OnWindow.Centre;
        return at;
    }
}
