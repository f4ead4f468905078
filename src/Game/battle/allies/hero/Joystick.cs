namespace Lanternhold;

/// <summary>
/// Which way the player sends the hero: with the stick on the screen, with arrows or WASD, or by holding the mouse or a finger on the ground.
/// He also rides by himself to a place that was pressed.
/// </summary>
public static class Joystick
{
    /// <summary>Seconds after which a press on the ground is no tap any more.</summary>
    const float Hold = 0.12f;

    /// <summary>So near to the pointer the hero has arrived.</summary>
    const float Near = 0.35f;

    /// <summary>Seconds without coming nearer after which he gives a place up.</summary>
    const float Patience = 0.5f;

    /// <summary>A finger that moves so far from where it pointed means another place.</summary>
    const float Elsewhere = 3;

    /// <summary>So near to a corner of his way he turns to the next one; his horse is too broad to stand on it.</summary>
    const float Turn = 0.7f;

    /// <summary>What is free around a place that is in no wood.</summary>
    const float Room = .8f;

    static WorldPress? press;
    static double since;

    static readonly List<Vector2> route = [];
    static readonly List<Collider> found = [];
    static bool makesRoom, goesAround, squeezes;
    static (float Distance, double At) nearest;
    static (Vector2 Place, double At) stood;
    static long answered;

    /// <summary>Whom he goes after, from how near he can strike, and when he looks again where that one is.</summary>
    static (UnitBattleInterface? Enemy, float Reach, double Look) prey;

    /// <summary>How often he looks, and which part of his reach he uses, so that a step of the other does not end the fight.</summary>
    const float Look = .25f, Close = .75f;

    /// <summary>What the stick on the screen says, up to 1 each way; zero while nobody holds it.</summary>
    public static Vector2 Stick { get; set; }

    /// <summary>Whether the finger that is down does something else than lead the hero. The signs of buildings answer.</summary>
    public static Func<bool>? IsTaken { get; set; }

    /// <summary>Which ground a finger means that lies there: on a picture of a house it is not what the house stands on.</summary>
    public static Func<Vector2, Vector2>? Aim { get; set; }

    static (long Frame, Vector2 Place) aimed;

    static Joystick() => Host.AtEnd(() =>
    {
        (Stick, press, answered, prey, Orders, aimed) = (default, null, 0, default, 0, default);
        route.Clear();
    });

    /// <summary>Begins to follow presses on the ground.</summary>
    public static void Begin()
    {
        End();
        WorldPointer.Pressed += Press;
        WorldPointer.Dragged += Drag;
        WorldPointer.Released += Release;
    }

    public static void End()
    {
        WorldPointer.Pressed -= Press;
        WorldPointer.Dragged -= Drag;
        WorldPointer.Released -= Release;
        press = null;
        prey = default;
        route.Clear();
    }

    /// <summary>Goes after an enemy until he has fallen, and fights him from as far as he can.</summary>
    public static void Hunt(UnitBattleInterface enemy, float reach)
    {
        RideTo(enemy.UnitTransform.Position);
        prey = (enemy, reach * Close, Time.Now + Look);
    }

    /// <summary>How often he was sent somewhere, for those who send him only while nobody else does.</summary>
    public static int Orders { get; private set; }

    /// <summary>He rides by himself to a place that was pressed.</summary>
    public static bool IsOnTheWay => route.Count > 0 && !goesAround;

    /// <summary>He only makes room, so nobody is to ask him what he wants where he stops.</summary>
    public static bool IsMakingRoom => makesRoom && route.Count > 0;

    /// <summary>Sends him there, until the player leads him himself.</summary>
    public static void RideTo(Vector2 place, bool makesRoom = false)
    {
        (Joystick.makesRoom, goesAround, answered, prey) = (makesRoom, false, Time.Frame, default);
        Orders++;
        if (Rider.Position is { } rider) Plan(rider, place);
    }

    static void Plan(Vector2 hero, Vector2 place)
    {
        if (PathGrid.Current is not { } ground) return;
        ground.Route(hero, ground.Reached(hero, place), route);
        // those who come from beyond the map also walk below the trees at its edge
        for (var i = 0; i < route.Count; i++) route[i] = MapEdge.Inside(route[i], MapEdge.Wood + Near);
        (squeezes, nearest) = (false, (float.MaxValue, Time.Now));
    }

    /// <summary>He has ridden in where trees stand too close for a way back, so he bends the branches aside.</summary>
    public static bool IsSqueezing => squeezes && route.Count > 0;

    /// <summary>He is where the press wants him.</summary>
    public static void Stay()
    {
        Orders++;
        prey = default;
        route.Clear();
        answered = Time.Frame;
    }

    /// <summary>Somebody has taken the press of this step, and said where he is to be.</summary>
    public static bool IsAnswered => answered == Time.Frame;

    /// <summary>The hero follows a finger that lies on the ground.</summary>
    public static bool IsPointing => press != null;

    /// <summary>The player sends the hero somewhere.</summary>
    public static bool IsRiding => Rider.Position is { } rider && Direction(rider) != Vector2.Zero;

    /// <summary>The player wants him to go, though a window may still hold him.</summary>
    public static bool IsAsked => route.Count > 0 || IsLed;

    /// <summary>The player leads him himself.</summary>
    public static bool IsLed => Rider.Position is { } rider && Led(rider) != Vector2.Zero;

    /// <summary>From where the hero stands; zero when he is to stay there, as he is while a window asks something.</summary>
    public static Vector2 Direction(Vector2 hero)
    {
        if (!UILoader.IsNoModalShowed()) return Vector2.Zero;
        var led = Led(hero);
        if (led != Vector2.Zero) prey = default;
        else if (prey.Enemy != null) Chase(hero);
        if (led == Vector2.Zero ? goesAround : !IsFollowingFinger) route.Clear();
        if (led == Vector2.Zero || !IsFollowingFinger) stood = (hero, Time.Now);
        else if (!goesAround || route.Count == 0) GoAround(hero, hero + led);
        return route.Count > 0 ? FollowRoute(hero) : led;
    }

    static void Chase(Vector2 hero)
    {
        if (BattleManager.IsDie(prey.Enemy))
        {
            prey = default;
            route.Clear();
            return;
        }
        var at = prey.Enemy.UnitTransform.Position;
        if (Vector2.Distance(hero, at) < prey.Reach) route.Clear();
        else if (Time.Now >= prey.Look)
        {
            prey.Look = Time.Now + Look;
            Plan(hero, at);
        }
    }

    static bool IsFollowingFinger => press != null && Stick == Vector2.Zero && Input.Direction == Vector2.Zero;

    /// <summary>Straight to the finger, and by the roads when something on the way has stopped him.</summary>
    static void GoAround(Vector2 hero, Vector2 finger)
    {
        route.Clear();
        if (Vector2.Distance(hero, stood.Place) > Near) stood = (hero, Time.Now);
        if (Time.Now < stood.At + Patience) return;
        stood = (hero, Time.Now);
        (makesRoom, goesAround) = (false, true);
        Plan(hero, finger);
    }

    static Vector2 Led(Vector2 hero)
    {
        if (Stick != Vector2.Zero) return Stick;
        if (Input.Direction is var keys && keys != Vector2.Zero) return keys;
        if (press is not { } held || held.IsTap && (Time.UnscaledNow < since + Hold || IsTaken?.Invoke() == true)) return Vector2.Zero;
        if (aimed.Frame != Time.Frame) aimed = (Time.Frame, Camera.ToWorld(held.Position) is var at && Aim != null ? Aim(at) : at);
        var way = aimed.Place - hero;
        return way.Length() > Near ? way : Vector2.Zero;
    }

    static Vector2 FollowRoute(Vector2 hero)
    {
        while (route.Count > 1 && Vector2.Distance(route[0], hero) < Turn)
        {
            route.RemoveAt(0);
            nearest = (float.MaxValue, Time.Now);
        }
        var way = route[0] - hero;
        var distance = way.Length();
        if (distance < nearest.Distance - .05f) nearest = (distance, Time.Now);
        if (distance > Near && Time.Now < nearest.At + Patience) return way;
        if (distance > Near && !squeezes && IsOpen(route[^1]))
        {
            (squeezes, nearest) = (true, (distance, Time.Now));
            return way;
        }
        route.Clear();
        return Vector2.Zero;
    }

    /// <summary>Neither in a wood or a pond, nor behind one that has no way in.</summary>
    static bool IsOpen(Vector2 place) =>
        Physics.OverlapCircle(place, Room, 1 << GameConstant.Faction.Layer.Land, found) == 0 && PathGrid.Current?.IsEnclosed(place) == false;

    static void Press(WorldPress begun) { if (press == null) (press, since) = (begun, Time.UnscaledNow); }

    static void Drag(WorldPress now)
    {
        if (now.Pointer != press?.Pointer) return;
        if (goesAround && route.Count > 0 && Vector2.Distance(Camera.ToWorld(now.Position), route[^1]) > Elsewhere) route.Clear();
        press = now;
    }

    static void Release(WorldPress over) { if (over.Pointer == press?.Pointer) press = null; }
}
