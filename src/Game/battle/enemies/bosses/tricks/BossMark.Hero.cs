namespace Lanternhold;

// What it means for the hero: whether he is where he should be, where he may go, and how he gets out.
public sealed partial class BossMark
{
    /// <summary>Who stops so near to a place to go to, or rides past it, has come to it: in a crowd nobody sees its rim.</summary>
    public const float Beside = .4f;

    /// <summary>The hero has come to it, and to no other more: rather to that on which his hooves are. Where it is calm he has to be inside.</summary>
    public bool IsTaken => IsGoal && (Safe > 0 ? BossTrick.HasReached(Place, Radius) : BossTrick.HasComeTo(Place, Radius)) && !Shown.Exists(other => other.IsGoal && other.Near.CompareTo(Near) < 0);
    (bool IsBeside, float Far) Near => (Vector2.Distance(BossTrick.HeroPlace, Place) > Wide + Barrier.Rim, BossTrick.Away(Place));

    /// <summary>It goes on with the hero, who rides ahead of it, until it is where it leads.</summary>
    public bool IsFollowing => Leads is { } to && to != Place && IsTaken;

    /// <summary>In whose calm he is: in that of its own safe middle, or in another calm place.</summary>
    public BossMark? Calm => Safe == 0 ? null : BossTrick.HasReached(Place, Safe) ? this : Shown.Find(static mark => mark.IsGoal && mark.Safe > 0 && BossTrick.HasReached(mark.Place, mark.Safe));
    public bool Spares => Calm != null;

    /// <summary>He stands where it is calm in a storm.</summary>
    public static bool IsSheltered => Shown.Exists(static mark => !mark.IsGoal && mark.Spares);

    /// <summary>What finds the hero now, or the place in which he should have stayed.</summary>
    public static BossMark? Found => Shown.Where(static mark => !mark.IsGoal && mark.Covers(BossTrick.HeroPlace)).MinBy(static mark => mark.Bursts) ?? Shown.Find(static mark => mark is { IsGoal: true, Safe: > 0 });

    /// <summary>A place to go to is seen there, and the hero has not come to it yet.</summary>
    public static bool IsAhead(Vector2 at) => Shown.Exists(mark => mark is { IsGoal: true, IsFollowing: false } && Vector2.Distance(at, mark.Place) < mark.Wide && !BossTrick.HasReached(mark.Place, mark.Radius));

    /// <summary>Of those that are meant the one to which the hero has the shortest way.</summary>
    public static BossMark? Nearest(Func<BossMark, bool> isMeant)
    {
        var (nearest, far) = ((BossMark?)null, float.MaxValue);
        foreach (var mark in Shown) if (isMeant(mark) && BossTrick.Away(mark.Place) is var away && away < far) (nearest, far) = (mark, away);
        return nearest;
    }

    /// <summary>The one whose middle that is.</summary>
    public static BossMark? GoalAt(Vector2 place) => Shown.Find(mark => mark.IsGoal && mark.Place == place);

    // ---- where he may go

    /// <summary>So far beyond its rim he stops who leaves one, and so far he looks for the way.</summary>
    const float beyond = .6f, longest = 8, stride = .25f;

    /// <summary>Whoever stands there has to get out, also when he is sent somewhere.</summary>
    public static bool IsUnder(Vector2 place) => Shown.Exists(mark => !mark.IsGoal && mark.Covers(place));

    /// <summary>Whoever stands there, or so near, has to leave; he need not look for a calm.</summary>
    public static bool IsTight(Vector2 place, float margin = beyond) => Shown.Exists(mark => !mark.IsGoal && mark.Safe == 0 && mark.Covers(place, margin));

    /// <summary>Nobody goes there by himself: it would lead him into one, or close to its rim.</summary>
    public static bool Bars(Vector2 from, Vector2 to) => Shown.Exists(mark => !mark.IsGoal && (mark.Covers(to, beyond) || mark.Covers((from + to) / 2, beyond)));

    /// <summary>The same, and he is wanted where he stands.</summary>
    public static bool Keeps(Vector2 hero, Vector2 to) => Bars(hero, to) || Shown.Exists(mark => mark is { IsTaken: true, IsFollowing: false } && Vector2.Distance(to, mark.Place) > mark.Radius);

    // ---- how he gets out

    /// <summary>All sides to which he can ride.</summary>
    static readonly Vector2[] ways = [.. Enumerable.Range(0, 12).Select(static turn => Exact.Turn(Vector2.UnitX, turn * 30))];

    /// <summary>Where somebody has come out who leaves on that way what is about to burst; none for who isn't in it, or has to find a calm.</summary>
    public static Vector2? WayOut(Vector2 from, Vector2 way, float beyond = beyond)
    {
        if (!IsTight(from, 0)) return null;
        for (var far = stride; far < longest; far += stride)
            if (from + way * far is var place && !IsTight(place, beyond) && PathGrid.Current?.IsFree(place) != false) return place;
        return null;
    }

    /// <summary>The same on the shortest way.</summary>
    public static Vector2? WayOut(Vector2 from) => !IsTight(from, 0) ? null
        : ways.Select(way => WayOut(from, way)).Where(static place => place != null).MinBy(place => Vector2.DistanceSquared(from, place!.Value));

    /// <summary>So wide is the gold where he is out of it, and so far that lies from the rim, or beside a lane, through which somebody comes running.</summary>
    const float outside = .8f, apart = .3f, aside = 1;

    /// <summary>Where he gets out of it: nobody has to guess, and where other gold lies that says where to go. And where he stood when it was found.</summary>
    public Vector2? Exit { get; private set; }
    Vector2 stood;
    static readonly Vector2 nowhere = new(float.MaxValue);

    void ShowExit()
    {
        var hero = BossTrick.HeroPlace;
        if (IsGoal || IsFire || IsTurning || Safe > 0 || !BossTrick.IsIn(this) || Shown.Exists(static other => other is { IsGoal: true, IsHidden: false })) (Exit, stood) = (null, nowhere);
        else if (Vector2.Distance(hero, stood) > outside) (Exit, stood) = (BestExit(hero), hero);
    }

    /// <summary>Where something else lies that is not his way out.</summary>
    public Vector2[] Spoils { get; set; } = [];

    /// <summary>Never past who comes running; rather behind no fence, then where neither a tree nor a button lies over it.</summary>
    Vector2? BestExit(Vector2 from) => ways.Select(way => WayOut(from, way, outside + (Ends == Place ? apart : aside))).OfType<Vector2>()
        .OrderBy(place => Ends != Place && Place.AwayFrom(from, place) < Radius)
        .ThenBy(place => PathGrid.Current is { } ground && !ground.IsClear(ground.NearestFree(from), place, throughDoors: true))
        .ThenBy(place => Array.Exists(Spoils, other => Vector2.Distance(other, place) < 2 * outside))
        .ThenByDescending(static place => PlacesTrick.IsBare(place) && Places.IsSeen(place, new(outside)))
        .ThenBy(place => Vector2.DistanceSquared(from, place)).Cast<Vector2?>().FirstOrDefault();
}
