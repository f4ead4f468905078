using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Walks its object to a goal, around closed ground and giving way to others. It may be given a new goal each step, and moved by hand.
/// </summary>
public sealed class PathAgent : Component
{
    /// <summary>Steps between two looks for a better way; each agent has its turn in another step.</summary>
    const int Period = 20;
    /// <summary>So quickly others can push somebody aside who only stands there, in world units a second.</summary>
    const float Pushed = 1.4f;
    /// <summary>Steps after which one who waits behind others tries again.</summary>
    const int Patience = 45;
    /// <summary>Cells that single searches may look at in one step before the next must wait; who waits walks straight on.</summary>
    const int SearchedCells = 1500;

    static readonly List<PathAgent?> all = [];
    static int searched;

    [Field] public float radius = 0.5f;

    /// <summary>Gives way to others, and they to it.</summary>
    [Field] public bool avoidance = true;
    /// <summary>The groups it belongs to for others who avoid, as bits.</summary>
    [Field] public int avoidedAs = 1;
    /// <summary>The groups that it avoids, as bits.</summary>
    [Field] public int avoids = -1;

    /// <summary>Doors that are shut open for it.</summary>
    [Field] public bool opensDoors;

    /// <summary>World units a second.</summary>
    [Field] public float MaxSpeed { get; set; } = 1;
    [Field] public bool CanMove { get; set; } = true;

    /// <summary>On closed ground it means the nearest place before that. Until it is given one, the agent stays wherever it is put.</summary>
    public Vector2 Destination { get => destination ?? Object.Position; set => destination = value; }

    public Vector2 Velocity { get; private set; }

    /// <summary>Where it turns next on its way.</summary>
    public Vector2 NextPoint { get; private set; }

    /// <summary>It can get no nearer: it stands at its goal, beside others who rest there, or before what closes the way.</summary>
    public bool ReachedEnd { get; private set; }

    /// <summary>Called right before it looks for a way; the goal can still be changed then.</summary>
    public event Action? Planning;

    Spot spot = null!;

    /// <summary>Who looks for his way in which step hangs on those who walk, and on nothing else in the scene.</summary>
    static int made;

    int id, index, goal = -1, planned;
    Vector2 place;
    Vector2? destination;
    bool hindered, rests, waits;
    (Vector2 Goal, Vector2 Place) restsAt;
    PathField? field;
    int fieldUse, corner;
    readonly List<int> corners = [];
    /// <summary>What the corners were found for: from where to where, on which ground.</summary>
    (int From, int To, int Version) way;

    /// <summary>Puts the object elsewhere, to stay there until it gets a new goal.</summary>
    public void Teleport(Vector2 to)
    {
        Object.Position = NextPoint = to;
        destination = null;
        Forget();
    }

    void Forget()
    {
        (goal, field, Velocity, ReachedEnd, hindered, rests) = (-1, null, Vector2.Zero, false, false, false);
        corners.Clear();
    }

    public override void OnCreate() => (spot, id) = (Object.Spot, ++made);

    public override void OnEnable()
    {
        NextPoint = spot.Position;
        destination = null;
        Forget();
        index = all.Count;
        all.Add(this);
    }

    public override void OnDisable()
    {
        all[index] = null;
        Velocity = Vector2.Zero;
    }

    internal static void StepAll()
    {
        var kept = 0;
        for (var i = 0; i < all.Count; i++)
        {
            if (all[i] is not { } agent) continue;
            if (kept != i) all[agent.index = kept] = agent;
            kept++;
        }
        all.RemoveRange(kept, all.Count - kept);
        PathGrid.Current?.Follow();
        searched = 0;
        Crowd.Clear(kept);
        for (var i = 0; i < kept; i++)
        {
            var agent = all[i]!;
            Memory.FetchAhead(all, i, 5);
            agent.place = agent.spot.Position;
            if (agent.avoidance) Crowd.Add(i, agent.place, agent.radius, agent.avoidedAs, agent.rests ? agent.restsAt.Goal : null);
        }
        Crowd.Gather();
        for (var i = 0; i < kept; i++)
        {
            Memory.FetchAhead(all, i, 5);
            if (all[i] is { } agent)
                try { agent.Walk(PathGrid.Current); } catch (Exception cause) { Log.Error($"The walk of {agent} failed", cause); }
        }
    }

    void Walk(PathGrid? grid)
    {
        if (!CanMove) { Velocity = Vector2.Zero; return; }
        if (grid == null) NextPoint = Destination;
        else
        {
            Plan(grid);
            // a listener may have switched it off
            if (!IsActive) return;
            NextPoint = Next(grid);
        }
        var (way, stride) = (NextPoint - place, MaxSpeed * Time.Delta);
        var distance = way.Length();
        // who rests is pushed about a little by others, and goes back only when it was pushed far
        if (rests && (restsAt.Goal != Destination || Vector2.DistanceSquared(restsAt.Place, place) > radius * radius || waits && (Time.Frame + id) % Patience == 0)) rests = false;
        var wanted = rests ? Vector2.Zero : distance <= stride ? way / Time.Delta : way * (MaxSpeed / distance);
        var beside = false;
        var most = avoidance ? Math.Max(MaxSpeed, Pushed) : MaxSpeed;
        if (avoidance) wanted = Crowd.Steer(index, place, radius, wanted, most, avoids, Destination, out beside);
        if (wanted.LengthSquared() > most * most) wanted *= most / wanted.Length();
        var to = place + wanted * Time.Delta;
        var walked = grid?.Walk(place, to, opensDoors) ?? to;
        hindered = walked != to;
        var isThere = distance <= stride && NextPoint == Destination;
        if (!rests && (beside || isThere)) (rests, waits, restsAt) = (true, !isThere, (Destination, walked));
        ReachedEnd = rests || hindered && Vector2.DistanceSquared(walked, place) < stride * stride / 16;
        Velocity = (walked - place) / Time.Delta;
        spot.Position = walked;
    }

    void Plan(PathGrid grid)
    {
        if (goal >= 0)
        {
            if ((Time.Frame + id) % Period != 0) return;
            if (goal == grid.CellAt(Destination) && planned == grid.Version && (!hindered || BeforeClosedGround(grid)) && (field == null || field.Use == fieldUse)) return;
        }
        Planning?.Invoke();
        if (!IsActive) return;
        place = spot.Position;
        // who was pushed onto closed ground steps back first, and goes on from there: a way that began where he was would lead into it again
        var from = grid.Obstacle(grid.CellAt(place), null, opensDoors) == null ? place : grid.NearestFree(place);
        var (at, asked) = (grid.CellAt(from), grid.CellAt(Destination));
        var aim = grid.Owner(asked) is { IsForGood: true } ? grid.NearestFree(Destination) : Destination;
        var to = grid.CellAt(aim);
        if (grid.IsClear(place, aim, grid.Owner(to), opensDoors))
        {
            field = null;
            corners.Clear();
        }
        else if (grid.Shared(to, id, searched <= SearchedCells, opensDoors && grid.HasShutDoor) is { } shared)
        {
            if (shared.Size == 0) searched += SearchedCells;
            (field, fieldUse) = (shared, shared.Use);
            corners.Clear();
        }
        else
        {
            // from the same place, on the same ground, there is no better way than the one before
            if (corners.Count == 0 || way != (at, to, grid.Version))
            {
                if (searched > SearchedCells) return;
                searched += grid.Search(at, to, corners, opensDoors);
                way = (at, to, grid.Version);
            }
            (field, corner) = (null, 0);
        }
        (goal, planned) = (asked, grid.Version);
    }

    /// <summary>Its way leads right into an obstacle, and nothing else hinders it, so there is no better one.</summary>
    bool BeforeClosedGround(PathGrid grid) => grid.Owner(grid.CellAt(NextPoint)) is { } owner && grid.IsClear(Object.Position, NextPoint, owner);

    Vector2 Next(PathGrid grid)
    {
        var at = grid.CellAt(place);
        if (grid.Obstacle(at, null, opensDoors) != null) return grid.NearestFree(place);
        if (field != null && field.Use == fieldUse && at != field.Goal)
        {
            var ahead = field.Ahead(at);
            return ahead == field.Goal ? Destination : grid.MiddleOf(ahead);
        }
        if (corners.Count == 0) return Destination;
        while (corner < corners.Count - 1 && corners[corner] == at) corner++;
        var to = corner < corners.Count - 1 ? grid.MiddleOf(corners[corner]) : Destination;
        return corner > 0 && BesideCorner(grid, to) is { } beside ? beside : to;
    }

    /// <summary>
    /// Near the corner that it has passed the next one may still be hidden. Then it does not look for the middle of that cell, where two would wait for each other for ever,
    /// but for the line that leads on from there, a step ahead.
    /// </summary>
    Vector2? BesideCorner(PathGrid grid, Vector2 to)
    {
        var from = grid.MiddleOf(corners[corner - 1]);
        var (off, leg) = (place - from, grid.MiddleOf(corners[corner]) - from);
        if (off.LengthSquared() > 4 * grid.CellSize * grid.CellSize || grid.IsClear(place, to, null, opensDoors)) return null;
        var length = leg.Length();
        var ahead = Math.Max(Vector2.Dot(off, leg) / length, 0) + grid.CellSize;
        return ahead < length ? from + leg * (ahead / length) : null;
    }

    internal static void Reset()
    {
        all.Clear();
        made = 0;
        PathGrid.Current = null;
    }
}
