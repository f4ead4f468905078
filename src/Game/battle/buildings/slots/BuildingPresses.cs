using static Lanternhold.PressedThings;

namespace Lanternhold;

/// <summary>
/// What a press on the map means: the sign that is nearest, what a building pays, or the building itself. That stands for its sign;
/// one that has none now tells its name, and why it cannot grow. Who holds on to either pays right there.
/// One that means nothing else sends the hero there, and by night after the enemy who is there.
/// </summary>
public sealed class BuildingPresses : Component
{
    /// <summary>From farther away than that nobody has seen silver flow when he lets go.</summary>
    const float afar = 2.5f;

    /// <summary>Who holds on means the sign itself, which is that part of where it can be pressed, or its building; beside them he leads the hero past.</summary>
    const float itself = .75f;

    /// <summary>A hero so many times as far from a sign as a press may be is near it.</summary>
    const float near = 2.4f;

    /// <summary>For which words are to be read.</summary>
    const float words = 3;

    /// <summary>
    /// Seconds after which a press is held, and after which nobody holds by mistake: then letting go changes nothing. Somebody far away hears sooner what is meant:
    /// nobody waits for him with a finger on the sign.
    /// </summary>
    public const float Hold = .3f, Meant = 1.2f, MeantFromAfar = .5f;

    /// <summary>Seconds without a press until who fought has seen that it is day.</summary>
    const float seen = .7f;

    /// <summary>Seconds of a new day in which the key of the fight asks for no building yet.</summary>
    const float morning = 1;

    static double since, dawn = double.MinValue, keyAt = double.MinValue;
    static Vector2? free;
    static bool isAfar, isHeld;

    /// <summary>On which the finger lies, until it moves away; and to which the hero was sent.</summary>
    static BuildSlot? finger, called;

    /// <summary>The press was meant for the night that is over: it builds nothing.</summary>
    static bool isLate;

    /// <summary>The finger still lies there after it has built something.</summary>
    public static bool IsUsed { get; private set; }

    /// <summary>The one that is built: on which a finger lies, or lay for so long that it is built without it.</summary>
    public static BuildSlot? Sign => BuildOrders.Next ?? finger;

    /// <summary>It was no tap.</summary>
    public static bool IsHeld => isHeld || BuildOrders.Next != null;

    static BuildingPresses() => Host.AtEnd(static () =>
    {
        Forget();
        (called, dawn, keyAt) = (null, double.MinValue, double.MinValue);
    });

    public override void OnCreate() => new Listeners { { EventName.GamePlay.StartDay, static () => { if (ModeService.CurrentWave > 0) dawn = Time.UnscaledNow; } } }.Begin(EventGamePlayManager, WhileAlive);

    public override void OnEnable()
    {
        WorldPointer.Pressed += Begin;
        WorldPointer.Dragged += Move;
        WorldPointer.Released += End;
        Input.Happened += OnKey;
        Joystick.IsTaken = static () => finger != null || IsUsed;
        Joystick.Aim = Aim;
    }

    public override void OnDisable()
    {
        WorldPointer.Pressed -= Begin;
        WorldPointer.Dragged -= Move;
        WorldPointer.Released -= End;
        Input.Happened -= OnKey;
        (Joystick.IsTaken, Joystick.Aim) = (null, null);
        BuildOrders.CallOff();
        Forget();
    }

    /// <summary>The finger, not what it has ordered.</summary>
    static void Forget()
    {
        (finger, isHeld, IsUsed, free) = (null, false, false, null);
        if (called != BuildOrders.Next) called = null;
    }

    /// <summary>The press has built something. It means nothing more, also if the finger stays.</summary>
    public static void UseUp(BuildSlot sign)
    {
        BuildSlot.HasBuilt();
        BuildOrders.Remove(sign);
        if (finger == sign) (finger, IsUsed) = (null, true);
        if (called == sign) called = null;
    }

    static void Begin(WorldPress press)
    {
        Forget();
        isLate = IsOfTheNight(since);
        since = Time.UnscaledNow;
        if (isLate) return;
        var at = Camera.ToWorld(press.Position);
        finger = SignAt(at, FirstBattle.Lesson == null ? itself : 1);
        var isSign = finger != null;
        // on a house that he cannot pay for it leads the hero past, and through an open gate, unless he stands there already
        if (!isSign && !BattleManager.IsNight && BuildingAt(at)?.buildSlot?.Shown is { } own && (own.IsHere || BuildingUpgradeView.CanPay(own))) finger = own;
        if (finger != null && BuildSlot.IsPassage(finger.data!) && !(finger.IsHere && UILoader.IsNoModalShowed())) finger = null;
        isAfar = isSign && finger != null && (BuildOrders.Next != null || BattleManager.mainHero is { } hero && Vector2.Distance(hero.UnitTransform.Position, finger.Object.Position) > afar);
    }

    /// <summary>Whoever fought still presses as he did then.</summary>
    static bool IsOfTheNight(double before) => FirstSight.IsUnseen(dawn, before, seen);

    /// <summary>Who rides by keys is asked at the sign that is near. Only in the sheet that opens there the key buys.</summary>
    static void OnKey(InputEvent e)
    {
        if (e is not { Kind: InputKind.KeyDown, Key: Key.Space }) return;
        var isLate = e.Repeats || IsOfTheNight(keyAt) || Time.UnscaledNow < dawn + morning;
        keyAt = Time.UnscaledNow;
        if (isLate || BattleManager.IsNight || !UILoader.IsNoModalShowed() || BuildSlot.IsAnyMeant) return;
        if (BattleManager.mainHero is { } hero) SignAt(hero.UnitTransform.Position, near)?.Ask();
    }

    static void Move(WorldPress press) { if (!press.IsTap) Forget(); }

    /// <summary>The hero rides to a sign that is held. What happens there, the sign knows.</summary>
    public override void OnFrame()
    {
        if (free is { } place) Ride(place);
        BuildOrders.Check(called);
        if (finger != null && !isHeld && Time.UnscaledNow >= since + Hold)
        {
            isHeld = true;
            if (finger.IsHere && Decide(finger)) return;
        }
        if (Sign is not { } sign || !IsHeld || sign == called) return;
        called = sign;
        sign.Call();
    }

    /// <summary>Where the hero stands already and silver does not simply flow, a held finger asks, or answers the sheet that does.</summary>
    static bool Decide(BuildSlot sign)
    {
        var flows = BuildingUpgradeView.CanPay(sign) && !BuildSlot.IsPassage(sign.data!);
        if (flows && UILoader.TopModal is PickStraitManager sheet && sheet.Building == sign.data) sheet.Answer(sign.data!);
        else if (!flows && UILoader.IsNoModalShowed()) sign.Ask();
        else return false;
        UseUp(sign);
        return true;
    }

    static void End(WorldPress press)
    {
        var isOver = IsUsed;
        if (press.IsTap && isHeld && finger != null && (Time.UnscaledNow >= since + (isAfar ? MeantFromAfar : Meant) || BuildingUpgradeView.Instance?.IsHalfPaid(finger) == true) && BuildingUpgradeView.CanPay(finger))
        {
            BuildOrders.Add(finger);
            isOver = true;
        }
        // so long he was led, and nothing else was meant
        isOver |= finger == null && Time.UnscaledNow >= since + Meant;
        Forget();
        if (isOver) return;
        if (press.IsTap) Pressed(Camera.ToWorld(press.Position));
        // a quick press that slips means the ground all the same
        else if (Time.UnscaledNow < since + Hold && UILoader.IsNoModalShowed()) free = Camera.ToWorld(press.Position);
    }

    static void Pressed(Vector2 at)
    {
        if (isLate)
        {
            // he rides home to see the new day
            if (!Joystick.IsMakingRoom) free = at;
        }
        else if (SignAt(at) is { } sign) sign.Press();
        else if (LabelAt(at) is { } label) label.OnClick();
        else if (!BattleManager.IsNight && BuildingAt(at) is { buildSlot.Shown: { } own }) own.Press();
        else if (!BattleManager.IsNight && BuildingAt(at) is { unitBattleInterface.Level: > 0 } building && CanTell(building)) Tell(building);
        // beside a window it only closes that; the sheet of a building is none: he rides off from it
        else if (UILoader.IsNoModalShowed() || UILoader.TopModal is PickStraitManager) free = at;
    }

    /// <summary>To the ground that was pressed, also behind a roof, or to that before a house, unless somebody else has taken the press.</summary>
    static void Ride(Vector2 at)
    {
        free = null;
        if (Joystick.IsAnswered) return;
        if (EnemyAt(at) is { } enemy && BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && !BossMark.IsUnder(hero.UnitTransform.Position))
        {
            PoolService.Spawn("GamePlay/Misc/pressed", enemy.UnitTransform.Position);
            Joystick.Hunt(enemy, hero.GetStat(RPGStatType.AttackRange));
            return;
        }
        (at, var isBesideKeep) = GroundAt(at, BuildingAt(at));
        PoolService.Spawn("GamePlay/Misc/pressed", at);
        // its sign lies where everybody rides past
        Joystick.RideTo(at, makesRoom: isBesideKeep || isLate);
    }

    /// <summary>A finger held on a house leads around it, too. By day one that points at its door waits there.</summary>
    static Vector2 Aim(Vector2 at) =>
        BuildingAt(at) is { } house && GroundAt(at, house).Place is var place && (BattleManager.IsNight || place.Y > at.Y) ? place : at;

    /// <summary>While one kind of building is taught, the others only wait for that; and the keep waits for nobody higher.</summary>
    static bool CanTell(BuildingBaseUnitView view) => FirstBattle.Lesson == null && (!view.unitBattleInterface.Is(UnitTag.Castle) || view.unitBattleInterface.IsHighest);

    static void Tell(BuildingBaseUnitView view)
    {
        var building = view.unitBattleInterface;
        TooltipView.Show(view.Object.Position + new Vector2(0, view.levelView.animator.Top / 2), Texts.Get("building", $"building_name_{building.UnitId}"),
            Texts.Get("gameplay", building.IsHighest ? "build_highest" : "build_after_castle"), words);
    }
}
