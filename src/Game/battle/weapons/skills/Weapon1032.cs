namespace Lanternhold;

/// <summary>The sleigh caller: a bell for its target, and then a sleigh.</summary>
public sealed class WeaponPassive1032 : PassiveWeaponBase
{
    const float Bell = 13;

    readonly MoveToUnit flight = new();
    Listeners? heard;
    bool isNextBigger;

    public WeaponPassive1032() => (type, damageType) = (WeaponType.Weapon32, DamageType.RangedDamage);

    float attackPercent => bPassive;
    float radius => cPassive;
    float speed => dPassive;

    protected override void OnInitData() => (heard = new()
    {
        { UnitEventName.Perk1032RareActive, () => isNextBigger = true },
        { UnitEventName.Perk1032DivineActive, call => Call(call.target, default, call.damageRate) },
    }).Begin(unit.Observer);

    protected override void OnRemove() => heard?.End();

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        Throw(flight, target, attackPoint, Bell, () =>
        {
            var bigger = isNextBigger ? Told(UnitEventName.Perk1032Rare) : default;
            isNextBigger = false;
            Call(target, bigger);
        });
    }

    void Call(UnitBattleInterface target, PerkDataDelivery bigger, float part = 1)
    {
        var (place, size) = (target.UnitTransform.Position, radius * (1 + bigger.c));
        // it lands on him, if he is still there, wherever he went meanwhile
        Sleigh.Call(place, size, speed, () => Land(BattleManager.IsDie(target) ? place : target.UnitTransform.Position, size, part * (attackPercent + bigger.b)));
    }

    void Land(Vector2 place, float radius, float attack)
    {
        var damage = attack * lastAttack;
        Sleigh.Land(unit, place, radius, one => Hit(one, damage, AttackType.BasicAttack));
    }
}

/// <summary>For a while sleighs land all around the wielder. Each hit brings the skill back a little sooner.</summary>
public sealed class WeaponActive1032 : ActiveWeaponBase
{
    /// <summary>Hits that come so close together are reported as one, in seconds.</summary>
    const float Together = .1f;

    ProgressThread? threadSpawnSanta, invokeReduceTime;
    float totalTimeReduce;

    public WeaponActive1032() => (type, damageType) = (WeaponType.Weapon32, DamageType.RangedDamage);

    float radiusRandomAroundHero => aActive;
    float attackPercent => bActive;
    float reduceCooldown => cActive;
    float speed => eActive;
    float radiusExploder => fActive;
    public override float Reach => radiusRandomAroundHero + radiusExploder;
    float durationEffect => gActive;
    float interval => hActive;

    protected override void OnActive()
    {
        Last(durationEffect);
        threadSpawnSanta = ThreadService.IntervalInBattle(threadSpawnSanta, interval, "sleighs").Subscribe(Call).Start();
    }

    void Call()
    {
        var place = unit.UnitTransform.Position + U.GetRandomInCircle(radiusRandomAroundHero);
        Sleigh.Call(place, radiusExploder, speed, () => Sleigh.Land(unit, place, radiusExploder, Strike));
    }

    void Strike(UnitBattleInterface one)
    {
        Hit(one, attackPercent * lastAttack, AttackType.Active);
        totalTimeReduce += reduceCooldown;
        invokeReduceTime = ThreadService.TimerInBattle(invokeReduceTime, Together, "sleigh hits").Subscribe(() =>
        {
            var saved = totalTimeReduce;
            totalTimeReduce = 0;
            unit.Observer.Emit(UnitEventName.ReductionActiveCooldown, saved);
        }).Start();
    }

    protected override void OnFinishDuration() => Reset();
    protected override void OnDie() => Reset();

    public override void Dispose()
    {
        base.Dispose();
        Reset();
    }

    /// <summary>Nobody is called any more. Who is on his way still lands.</summary>
    void Reset()
    {
        threadSpawnSanta?.Dispose();
        invokeReduceTime?.Dispose();
        totalTimeReduce = 0;
    }
}

/// <summary>Comes down out of the sky, where a mark on the ground warns of it.</summary>
static class Sleigh
{
    const string Path = "GamePlay/Item/Item41032/41032_sleigh";

    static readonly MoveToPosition flight = new();

    public static void Call(Vector2 place, float radius, float speed, Action land)
    {
        if (PoolService.Spawn<AutoDisable>(Path, new(place.X, MathF.Max(Camera.Max.Y, place.Y + 1))) is not { } sleigh) return;
        var mark = PoolService.Spawn<AutoDisable>(Path + "_mark", place);
        if (mark != null) mark.Object.LocalScale = new(radius);
        void End()
        {
            PoolService.Despawn(sleigh);
            PoolService.Despawn(mark);
        }
        flight.Execute(sleigh.Object, place, speed, () => { End(); land(); }, End, isRotate: false);
    }

    public static void Land(UnitBattleInterface caller, Vector2 place, float radius, Action<UnitBattleInterface> hit) =>
        PoolService.Spawn<BattleComponent>(Path + "_landing", place).StartLogic(caller.Unit, radius: radius, isShowImpact: false, OnTriggerAction: hit);
}

/// <summary>A sleigh for somebody, with a part of the damage of an own one.</summary>
public sealed record SleighCall(UnitBattleInterface target, float damageRate);
