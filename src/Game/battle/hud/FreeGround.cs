namespace Lanternhold;

/// <summary>How far a mark lies beside its usual place, how far it is going to, and when it looks for a nearer one.</summary>
public record struct Aside(Vector2 Now, Vector2 Goal, double Look);

/// <summary>Finds marks a place where they hide nothing: no control, no sign with its words, no stranger, not the castle with its lantern, no other mark; and no house and not the hero, if there is room. In interface units.</summary>
public sealed class FreeGround(HudRoom? room)
{
    /// <summary>Half of a sign for building, of the castle, a house and the hero on his horse, in world units; how quickly a mark goes aside for them.</summary>
    static readonly Vector2 signSize = new(.8f, .42f), castleSize = new(1.3f, 2.2f), houseSize = new(.8f, .9f), heroSize = new(.7f, .95f);
    const float hurry = 8;

    /// <summary>From the edges of the window, with room for the arrows; between a mark and what it gives way to; and so much more before it comes back.</summary>
    static readonly Vector2 edge = new(46, 44);
    const float gap = 4, back = 14;

    /// <summary>Seconds from one look to the next, and how much nearer a place must be to be worth the way.</summary>
    const float look = .2f, nearer = 70;

    /// <summary>Steps aside, short ones first; in a wide window rather far along the edge than into the field, and beside the field that is up or down.</summary>
    static readonly Vector2[] around = Steps(across: 16, down: 16, 1), along = Steps(across: 24, down: 8, 6), beside = [.. along.Select(static step => new Vector2(step.Y, step.X))];

    static Vector2[] Steps(int across, int down, float depth) =>
        [.. from x in Enumerable.Range(-across, 2 * across + 1) from y in Enumerable.Range(-down, 2 * down + 1) orderby x * x + y * y * depth * depth, x descending select new Vector2(x, y) * 40];

    readonly List<(Vector2 Centre, Vector2 Half)> taken = [], crowded = [];
    readonly List<Rect> areas = [];

    /// <summary>All of that, anew for each frame.</summary>
    public void Look(List<BuildSlot> signs)
    {
        taken.Clear();
        crowded.Clear();
        room?.Collect(areas);
        foreach (var area in areas) Take(area);
        foreach (var stranger in HeroStop.All) Take(taken, stranger.Object.Position + new Vector2(0, heroSize.Y), heroSize);
        foreach (var slot in signs)
        {
            if (!slot.Exists()) continue;
            if (slot.Object.ActiveInHierarchy) Take(taken, slot.sign.Position, signSize);
            if (slot.gains.OnWindow is { Width: > 0 } words) Take(words);
            if (slot is BuildSlotDefault { data: { Unit.Object.ActiveInHierarchy: true } building } && (building.Is(UnitTag.Gate) || !building.Is(UnitTag.Wall))) Take(crowded, building.UnitTransform.Position + new Vector2(0, houseSize.Y), houseSize);
        }
        if (BattleManager.mainBuilding is { } keep) Take(taken, keep.UnitTransform.Position + new Vector2(0, castleSize.Y), castleSize);
        if (BattleManager.mainHero is { } hero) Take(crowded, hero.UnitTransform.Position + new Vector2(0, heroSize.Y), heroSize);
    }

    /// <summary>He shows through a mark that finds no other place.</summary>
    public static bool IsOnHero(Vector2 at, Vector2 half) => BattleManager.mainHero is { } hero
        && Vector2.Abs(Camera.ToWindow(hero.UnitTransform.Position + new Vector2(0, heroSize.Y)) / Screen.Scale - at) - half - heroSize * Camera.PixelsPerUnit / Screen.Scale is { X: < 0, Y: < 0 };

    void Take(Rect area) => taken.Add((area.Centre / Screen.Scale, area.Size / 2 / Screen.Scale));

    static void Take(List<(Vector2, Vector2)> list, Vector2 place, Vector2 size) => list.Add((Camera.ToWindow(place) / Screen.Scale, size * Camera.PixelsPerUnit / Screen.Scale));

    static bool IsFree(List<(Vector2 Centre, Vector2 Half)> list, Vector2 at, Vector2 half)
    {
        foreach (var (centre, size) in list) if (Vector2.Abs(centre - at) - half - size is { X: < 0, Y: < 0 }) return false;
        return true;
    }

    bool IsFree(Vector2 at, Vector2 half) => Hold(at, half) == at && IsFree(taken, at, half) && IsFree(crowded, at, half);

    /// <summary>The nearest place in the window for a mark of that half size.</summary>
    static Vector2 Hold(Vector2 at, Vector2 half) => Vector2.Clamp(at, half + edge, Vector2.Max(half + edge, Ui.Size - half - edge));

    /// <summary>The mark that was laid last is still on its way, and above something else.</summary>
    public bool IsCrossing { get; private set; }

    /// <summary>The mark that was laid last hides no control and nothing that is to be read.</summary>
    public bool HasRoom { get; private set; }

    /// <summary>Where a mark lies that belongs at a place. It takes its time to go aside, and stays there as long as it can.</summary>
    public Vector2 Lay(Vector2 place, Vector2 half, ref Aside aside)
    {
        var at = Hold(place, half);
        var off = Vector2.Abs(place - at);
        half += new Vector2(gap);
        var isNew = aside.Look == 0;
        if (IsFree(at, half + new Vector2(aside.Goal == default ? 0 : back))) aside.Goal = default;
        else if (Time.UnscaledNow >= aside.Look)
        {
            aside.Look = Time.UnscaledNow + look;
            var step = Step(at, half, !Wide.IsNow ? around : off.X > off.Y ? beside : along);
            if (step.Length() + nearer < aside.Goal.Length() || !IsFree(at + aside.Goal, half)) aside.Goal = step;
        }
        // one that has just come slides out from below nothing
        if (isNew) (aside.Now, aside.Look) = (aside.Goal, Time.UnscaledNow);
        aside.Now += (aside.Goal - aside.Now) * Math.Min(1, Time.UnscaledDelta * hurry);
        IsCrossing = (aside.Goal - aside.Now).LengthSquared() > 16 && !IsFree(taken, at + aside.Now, half - new Vector2(gap));
        HasRoom = IsFree(taken, at + aside.Goal, half - new Vector2(gap));
        taken.Add((at + aside.Now, half));
        return at + aside.Now;
    }

    /// <summary>Rather over a house than over a sign.</summary>
    Vector2 Step(Vector2 at, Vector2 half, Vector2[] steps)
    {
        foreach (var step in steps) if (IsFree(at + step, half)) return step;
        foreach (var step in steps) if (Hold(at + step, half) == at + step && IsFree(taken, at + step, half)) return step;
        return default;
    }
}
