namespace Lanternhold;

/// <summary>In an arc, as arrows and stones fly, turned along its way. The end follows a unit as long as that one lives.</summary>
sealed class ArcFlight : Flight
{
    static readonly Stack<ArcFlight> free = new();

    Vector2 start, control, end, aim;
    UnitBattleInterface? target;
    bool sawDeath;
    float passed, time;

    /// <summary>Holds it still while that mover is paused.</summary>
    IAttackMovement? clock;

    /// <summary>Instead of falling where its target died.</summary>
    Action? targetDied;

    public static void Start(SceneObject? thing, UnitBattleInterface? target, Vector2 end, float speed, Action? success, Action? fail, float height = 0,
        Action? targetDied = null, IAttackMovement? clock = null)
    {
        if (!thing.Exists()) { fail?.Invoke(); return; }
        var flight = free.TryPop(out var used) ? used : new();
        // at the body, not the feet
        flight.aim = new(0, (target?.Unit.Get<Animator>()?.Top ?? 0) * .4f);
        end += flight.aim;
        var way = end - thing.Position;
        var distance = way.Length();
        (flight.start, flight.end, flight.target, flight.sawDeath) = (thing.Position, end, target, false);
        flight.control = thing.Position + way / 2 + new Vector2(0, height > 0 ? height : distance / 3.5f);
        (flight.passed, flight.time, flight.targetDied, flight.clock) = (0, distance / speed, targetDied, clock);
        flight.Begin(thing, success, fail);
        flight.Step();
    }

    protected override void Move()
    {
        if (clock is { isPaused: true }) return;
        if (target != null && !sawDeath)
        {
            if (!BattleManager.IsDie(target)) end = target.UnitTransform.Position + aim;
            else if (targetDied != null) { TurnAway(); return; }
            else sawDeath = true;
        }
        if (passed >= time - 1e-5f)
        {
            Thing.Position = end;
            if (sawDeath) Fail(); else Arrive();
            return;
        }
        var t = passed / time;
        var at = IAttackMovement.CalculatorPos(start, control, end, t);
        Thing.Position = at;
        Thing.Rotation = (IAttackMovement.CalculatorPos(start, control, end, t + .01f) - at).Angle();
        passed += Time.Delta;
    }

    void TurnAway()
    {
        var next = targetDied!;
        Drop();
        next();
    }

    internal override void Return()
    {
        (target, targetDied, clock) = (null, null, null);
        free.Push(this);
    }
}

/// <summary>Sends projectiles in an arc. One mover serves all shots of its owner.</summary>
public abstract class IAttackMovement
{
    public bool isPaused { get; private set; }
    public void Pause() => isPaused = true;
    public void Resume() => isPaused = false;

    /// <summary>The point of an arc at a part of its way.</summary>
    public static Vector2 CalculatorPos(Vector2 p0, Vector2 p1, Vector2 p2, float t) => (1 - t) * (1 - t) * p0 + 2 * (1 - t) * t * p1 + t * t * p2;
}

/// <summary>
/// An arrow or a stone. It lands where its target is then, or where that one died, which is a failure. A pause of the owner does not hold it.
/// </summary>
public sealed class BezierAttack : IAttackMovement
{
    /// <param name="speed">World units a second, along the ground.</param>
    /// <param name="customHeight">Of the arc's control point above its middle; 0 for what suits the distance.</param>
    public void Run(UnitBattleInterface? target, SceneObject? projectile, float speed, Action? success = null, Action? fail = null, float customHeight = 0)
    {
        if (target == null || !target.Unit.Exists()) fail?.Invoke();
        else ArcFlight.Start(projectile, target, target.UnitTransform.Position, speed, success, fail, customHeight);
    }

    /// <summary>To where a thing is now.</summary>
    public void Run(SceneObject? target, SceneObject? projectile, float speed, Action? success = null, Action? fail = null, float customHeight = 0)
    {
        if (!target.Exists()) fail?.Invoke();
        else ArcFlight.Start(projectile, null, target.Position, speed, success, fail, customHeight);
    }
}

/// <summary>A tower's shot. When its target dies, it turns to the next one, whom it hurts itself; its owner then hears of a failure, and only puts the shot away.</summary>
public sealed class BezierAttackTower : IAttackMovement
{
    readonly MoveToTarget toNext = new();

    public void Run(UnitBattleInterface tower, UnitBattleInterface target, SceneObject? projectile, float speed, Action? success, Action? fail,
        Func<UnitBattleInterface?> nextTarget) =>
        Run(target, projectile, speed, success, fail, targetDied: () => TurnToNext(tower, projectile, nextTarget, fail));

    /// <summary>For those who keep the action that turns it.</summary>
    internal void Run(UnitBattleInterface target, SceneObject? projectile, float speed, Action? success, Action? fail, Action targetDied) =>
        ArcFlight.Start(projectile, target, target.UnitTransform.Position, speed, success, fail, targetDied: targetDied);

    internal void TurnToNext(UnitBattleInterface tower, SceneObject? projectile, Func<UnitBattleInterface?> nextTarget, Action? fail)
    {
        if (nextTarget() is not { } next) { fail?.Invoke(); return; }
        toNext.Execute(projectile, next.UnitTransform, 10, () =>
        {
            BattleManager.TakeDamageByBuilding(tower, tower.GetStat(RPGStatType.RangeDamage), next, DamageType.MeleeDamage);
            fail?.Invoke();
        }, fail);
    }
}

/// <summary>A church's blessing: when its target dies, the next one is healed by that part of the tower's attack. It hangs still while it is paused.</summary>
public sealed class BezierChurchTower : IAttackMovement
{
    readonly MoveToTarget toNext = new();

    public void Run(UnitBattleInterface tower, UnitBattleInterface target, SceneObject? projectile, float speed, Action? success, Action? fail,
        Func<UnitBattleInterface?> nextTarget, float skillHealing) =>
        ArcFlight.Start(projectile, target, target.UnitTransform.Position, speed, success, fail, clock: this, targetDied: () =>
        {
            if (nextTarget() is not { } next) { fail?.Invoke(); return; }
            toNext.Execute(projectile, next.UnitTransform, 10, () =>
            {
                fail?.Invoke();
                var healed = tower.GetStat(RPGStatType.RangeDamage) * skillHealing;
                next.HealthChange(healed, true);
                BattleManager.ShowDamage(healed, next.UnitTransform.Position, EnumBase.HealChangeTypes.Regend);
            }, fail);
        });
}
