namespace Lanternhold;

/// <summary>Arrows that burst where they land.</summary>
public sealed class TroopArcherAbility : TroopRangeAbility
{
    [Field(Required = true)] public Template? explosion;

    protected override void Fire(UnitBattleInterface target) => Send(target, null, place => StrikeAll(explosion, place));
}

/// <summary>Bolts that fly straight, and fast.</summary>
public sealed class TroopCrossBowAbility : TroopRangeAbility
{
    const float BoltSpeed = 25;

    readonly MoveToTarget moveToTarget = new();

    protected override void Fire(UnitBattleInterface target)
    {
        if (PoolService.Spawn<AutoDisable>(effectTemplate, Hand.Position) is not { } bolt) return;
        var shooter = unit;
        moveToTarget.Execute(bolt.Object, target.UnitTransform, BoltSpeed, () =>
        {
            BattleManager.TakeDamage(shooter, target, 1, AttackType.Other);
            End();
        }, End);

        void End()
        {
            bolt.ShowImpact(bolt.Object.Position);
            PoolService.Despawn(bolt);
        }
    }
}

/// <summary>An orb that bursts among its enemies, whether the one it was meant for still stands or not.</summary>
public sealed class TroopMageKnightAbility : TroopRangeAbility
{
    [Field(Required = true)] public Template? explosion;

    int radius => (int)config.a;
    float projectileSpeed => config.b;
    float attackPercent => config.c;

    protected override void OnAttack() => Volley();

    protected override void Fire(UnitBattleInterface target) =>
        Send(target, null, place => StrikeAll(explosion, place, radius, attackPercent), projectileSpeed, bursts: true);
}

/// <summary>A bolt that passes through everybody on its way. They will not forget it soon.</summary>
public sealed class Troop22009ForbiddenMageAbility : TroopAbility
{
    const string effectPath = "GamePlay/VFX/VFX_troop/troop_22009/troop_22009_poison";

    readonly MoveToPosition flight = new();
    EffectBase? effectPoison;

    public override void OnInit()
    {
        base.OnInit();
        effectPoison = EffectFactory.Get(EffectID.Poison22009AutoStack);
    }

    protected override void OnAttack()
    {
        if (unit.GetDetectTargetToAttackList(1 + (int)unit.GetStat(RPGStatType.BuildingTargetCount)) is not [var aim, ..]) return;
        if (PoolService.Spawn<BattleComponent>(effectTemplate, Hand.Position) is not { } bolt) return;
        var (mage, power, poison) = (unit, unit.GetStat(RPGStatType.RangeDamage), effectPoison);
        poison?.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, config.a * power, config.c, mage, (int)config.d, 1, config.b, effectPath);
        var way = (aim.UnitTransform.Position - Object.Position).Direction();
        bolt.Object.Rotation = way.Angle();
        bolt.StartLogic(unit.Unit, aim.UnitTransform, radius: config.g, OnTriggerAction: met =>
        {
            // its damage grows with its own square
            BattleManager.TakeDamage(mage, met, power);
            EffectInGameService.AddEffect(poison, met);
        });
        void End() => PoolService.Despawn(bolt);
        flight.Execute(bolt.Object, Hand.Position + way * config.e, config.f, End, End, isRotate: false);
    }
}
