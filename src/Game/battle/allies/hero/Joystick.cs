namespace Lanternhold;

/// <summary>
/// Which way the player sends the hero: with the stick on the screen, with arrows or WASD, or by holding the mouse or a finger on the ground.
/// He also rides by himself to a place that was pressed.
/// </summary>
public static class Joystick
{
    /// <summary>Seconds after which a press on the ground is no tap any more.</summary>
    const float Hold = .12f;

    static readonly HeroWay way = new();
    static WorldPress? press;
    static double since;
    static bool makesRoom, comesBack;
    static long answered;

    /// <inheritdoc cref="BossMark.Under"/>
    static (BossMark Mark, Vector2 Place)? under;

    /// <summary>When an arrow last chose something beside him; and seconds for which it has to be held to lead him all the same, and a finger to do nothing else.</summary>
    static double chose = double.MinValue;
    const float Meant = .25f;

    static (long Frame, Vector2 Place) aimed;

    /// <summary>What the stick on the screen says, up to 1 each way; zero while nobody holds it.</summary>
    public static Vector2 Stick { get; set; }

    /// <summary>Whether the finger that is down does something else than lead the hero. The signs of buildings answer.</summary>
    public static Func<bool>? IsTaken { get; set; }

    /// <summary>Which ground a finger means that lies there: on a picture of a house it is not what the house stands on.</summary>
    public static Func<Vector2, Vector2>? Aim { get; set; }

    static Joystick() => Host.AtEnd(() =>
    {
        (Stick, press, under, answered, Orders, aimed, chose) = (default, null, null, 0, 0, default, double.MinValue);
        way.End();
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
        way.End();
    }

    /// <summary>How often he was sent somewhere, for those who send him only while nobody else does.</summary>
    public static int Orders { get; private set; }

    /// <summary>He rides by himself to a place that was pressed.</summary>
    public static bool IsOnTheWay => way.IsOwn;

    /// <summary>He follows a planned way: there, or around what stops him while he is led.</summary>
    public static bool HasWay => way.IsLeft;

    /// <summary>Where that ends.</summary>
    public static Vector2? Goal => way.IsOwn ? way.Goal : null;

    /// <inheritdoc cref="HeroWay.Prey"/>
    public static UnitBattleInterface? Prey => way.Prey;

    /// <inheritdoc cref="HeroWay.Named"/>
    public static UnitBattleInterface? Named => way.Named;

    /// <summary>He only makes room, so nobody is to ask him what he wants where he stops.</summary>
    public static bool IsMakingRoom => makesRoom && way.IsOwn;

    /// <summary>He is away from his post for a moment.</summary>
    public static bool ComesBack => comesBack && way.IsOwn;

    /// <inheritdoc cref="HeroWay.IsSqueezing"/>
    public static bool IsSqueezing => way.IsSqueezing;

    /// <summary>Somebody has taken the press of this step, and said where he is to be.</summary>
    public static bool IsAnswered => answered == Time.Frame;

    /// <summary>The hero follows a finger that lies on the ground.</summary>
    public static bool IsPointing => press != null;

    /// <summary>Where that leads him now.</summary>
    public static Vector2? Pointed => press != null && IsLed && aimed.Frame == Time.Frame ? aimed.Place : null;

    /// <inheritdoc cref="HeroWay.Side"/>
    public static int Side(Vector2 hero) => way.Side(hero);

    /// <summary>The player sends the hero somewhere.</summary>
    public static bool IsRiding => Rider.Position is { } rider && Direction(rider) != Vector2.Zero;

    /// <summary>The player wants him to go, though a window may still hold him.</summary>
    public static bool IsAsked => way.IsLeft || IsLed;

    /// <summary>The player leads him himself.</summary>
    public static bool IsLed => Rider.Position is { } rider && Led(rider) != Vector2.Zero;

    /// <summary>Sends him there, until the player leads him himself.</summary>
    /// <param name="isExact">No golden place near there is meant.</param>
    public static void RideTo(Vector2 place, bool makesRoom = false, bool isExact = false)
    {
        (Joystick.makesRoom, comesBack, answered) = (makesRoom, false, Time.Frame);
        Orders++;
        way.End();
        if (Rider.Position is not { } rider) return;
        if (isExact) way.Plan(rider, place);
        else way.RideTo(rider, place);
    }

    /// <summary>Goes after an enemy until he has fallen, and fights him from as far as he can.</summary>
    /// <param name="comesBack">Only for a strike: his post stays where it is.</param>
    public static void Hunt(UnitBattleInterface enemy, bool comesBack = false)
    {
        RideTo(enemy.UnitTransform.Position);
        Joystick.comesBack = comesBack;
        if (BattleManager.mainHero is { } hero) way.Hunt(enemy, hero);
    }

    /// <summary>The arrow that has just gone down chooses something, and leads him only if it is held.</summary>
    public static void Choose() => chose = Time.UnscaledNow;

    /// <summary>By himself, which is no order.</summary>
    public static void StepTo(Vector2 place) { if (Rider.Position is { } rider) way.Plan(rider, place); }

    /// <summary>He is where the press wants him.</summary>
    public static void Stay()
    {
        Orders++;
        answered = Time.Frame;
        way.End();
    }

    /// <summary>From where the hero stands; zero when he is to stay there, as he is while a window asks something.</summary>
    public static Vector2 Direction(Vector2 hero) => !UILoader.IsNoModalShowed() || UILoader.IsCovered ? Vector2.Zero
        : way.Go(hero, Led(hero), isPointed: press != null && !passes && Stick == Vector2.Zero && Input.Direction == Vector2.Zero);

    static Vector2 Led(Vector2 hero)
    {
        if (Stick != Vector2.Zero) return Stick;
        if (Input.Direction is var keys && keys != Vector2.Zero) return FirstSight.IsNew(chose, Meant) ? Vector2.Zero : keys;
        if (press is not { } held || held.IsTap && (Time.UnscaledNow < since + Hold || IsTaken?.Invoke() == true)) return Vector2.Zero;
        if (aimed.Frame != Time.Frame) aimed = (Time.Frame, held.IsTap && under is var (mark, place) && !mark.IsOver ? place : Camera.ToWorld(held.Position) is var at && Aim != null ? Aim(at) : at);
        var (led, finger) = (aimed.Place - hero, Camera.ToWorld(held.Position));
        var isThere = led.Length() <= HeroWay.Near;
        passes = BattleManager.IsNight && PathGrid.Current?.IsFree(finger) == false && !BossMark.Shown.Exists(static mark => mark.IsGoal && BossTrick.HasReached(mark.Place, mark.Radius)) && (passes || isThere && Vector2.Distance(hero, finger) > beyond);
        return passes ? finger - hero : isThere ? Vector2.Zero : led;
    }

    /// <summary>
    /// By night nothing waits at a wall: a finger that lies on one, so far ahead of whom it stops, leads him past it as a key does, until it lies on open ground.
    /// </summary>
    static bool passes;
    const float beyond = 1;

    static void Press(WorldPress begun) { if (press == null) (press, since, passes, under) = (begun, Time.UnscaledNow, false, BossMark.Under(Camera.ToWorld(begun.Position))); }

    static void Drag(WorldPress now)
    {
        if (now.Pointer != press?.Pointer) return;
        way.PointAt(Camera.ToWorld(now.Position));
        press = now;
    }

    static void Release(WorldPress over)
    {
        if (over.Pointer != press?.Pointer) return;
        press = null;
        // elsewhere a finger that goes soon has also sent him there
        if (CandleTrick.IsStealthy && !FirstSight.IsNew(since, Meant)) Stay();
    }
}
