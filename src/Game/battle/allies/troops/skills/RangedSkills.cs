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
            BattleManager.TakeDamage(shooter, target);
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

    [Field] public float radius, projectileSpeed = ShotSpeed, attackPercent = 1;

    protected override void OnAttack() => Volley();

    protected override void Fire(UnitBattleInterface target) =>
        Send(target, null, place => StrikeAll(explosion, place, radius, attackPercent), projectileSpeed, bursts: true);
}

/// <summary>A bolt that passes through everybody on its way. They will not forget it soon.</summary>
public sealed class Troop22009ForbiddenMageAbility : TroopAbility
{
    const string effectPath = "GamePlay/VFX/VFX_troop/troop_22009/troop_22009_poison";

    /// <summary>How far the bolt flies, how fast, and how broad it is.</summary>
    [Field] public float distance, speed, radius = 1;

    /// <summary>Of each dose: how much it hurts in parts of his attack, seconds between two pains, and until it is over.</summary>
    [Field] public float poison, interval = 1, duration;

    /// <summary>How many doses one can have.</summary>
    [Field] public int doses = 1;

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
        var (mage, power, venom) = (unit, unit.GetStat(RPGStatType.RangeDamage), effectPoison);
        venom?.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, poison * power, duration, mage, doses, 1, interval, effectPath);
        var way = (aim.UnitTransform.Position - Object.Position).Direction();
        bolt.Object.Rotation = way.Angle();
        bolt.StartLogic(unit.Unit, aim.UnitTransform, radius: radius, OnTriggerAction: met =>
        {
            // its damage grows with its own square
            BattleManager.TakeDamage(mage, met, power);
            EffectInGameService.AddEffect(venom, met);
        });
        void End() => PoolService.Despawn(bolt);
        flight.Execute(bolt.Object, Hand.Position + way * distance, speed, End, End, isRotate: false);
    }
}
