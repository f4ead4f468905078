namespace Lanternhold;

// Whom the kinds of enemies hit, of those in their reach.

public sealed class EnemyMeleeDetectToAttack : EnemyDetectToAttackBase;
public sealed class Enemy17003ToAttackTarget : EnemyDetectToAttackBase;
public sealed class EnemyRangeToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30, rank: Sight.HeroFirst));
public sealed class EnemyTankerToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30, rank: Sight.TowersFirst));
public sealed class EnemyClosestBuildingToAttackTarget() : EnemyDetectToAttackBase(new(Sight.Buildings, 30), mindsHits: false);
public sealed class EnemyFlyDetectToAttack() : EnemyDetectToAttackBase(new(Sight.Buildings, 30, Sight.CastleAndIncome, Sight.IncomeFirst), mindsHits: false);

/// <summary>Hits whom it likes best, whoever hit it.</summary>
public abstract class SteadyAim(Sight sight) : EnemyDetectToAttackBase(sight)
{
    protected override UnitBattleInterface? Choose() => FirstAlive();
}

/// <summary>A fence beside its way does not hold it up; one that closes the way does.</summary>
public sealed class EnemyCastleWreckerToAttackTarget() : SteadyAim(new(Sight.Buildings, 30, Sight.Castle));

public sealed class EnemyMachineDetectToAttack() : SteadyAim(new(Sight.Buildings, 30));
public sealed class EnemyMinibossAttackTarget() : SteadyAim(new(capacity: 30));

/// <summary>The first of those whom it goes for, once that one is in reach.</summary>
public sealed class EnemyWallToAttackTarget() : SteadyAim(new())
{
    protected override void CheckForTargets()
    {
        seekTargets.Clear();
        seekTargets.AddRange(unit.GetDetectTargetList());
    }

    protected override UnitBattleInterface? Choose() => seekTargets is [var first, ..] && !BattleManager.IsDie(first) && IsNear(first, 5) ? first : null;
}

public sealed class EnemySlayerToAttackTarget() : SteadyAim(new(Sight.Hero | Sight.Buildings, 5, Sight.HeroCastleAndWalls, Sight.HeroFirst))
{
    protected override UnitBattleInterface? Choose() => FirstAlive() ?? (BattleManager.mainBuilding is { } castle && IsNear(castle, 5) ? castle : null);
}

/// <summary>While it hunts the hero, it hits nobody else.</summary>
public sealed class EnemyManEaterToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30, rank: Sight.HeroFirst))
{
    protected override UnitBattleInterface? Choose() =>
        BattleManager.mainHero is { } hero && unit.GetDetectTarget() == hero && !BattleManager.IsDie(hero) ? seekTargets.Contains(hero) ? hero : null : base.Choose();
}

public sealed class Enemy11005ToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30, counts: Sight.NoWall), mindsHits: false);
public sealed class Enemy11006ToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30), mindsHits: false);
public sealed class Enemy11007ToAttackTarget() : EnemyDetectToAttackBase(new(Sight.Buildings, 30), mindsHits: false);
public sealed class Enemy12002ToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30, rank: Sight.TroopsFirst));
public sealed class Enemy13002ToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30), mindsHits: false);
public sealed class Enemy17002ToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30, counts: Sight.NoWall, rank: Sight.BuildingsFirst), mindsHits: false);
public sealed class Enemy18003ToAttackTarget() : EnemyDetectToAttackBase(new(Sight.Buildings, 30), mindsHits: false);
public sealed class Enemy18004ToAttackTarget() : EnemyDetectToAttackBase(new(Sight.Buildings, 30), mindsHits: false);

/// <summary>It comes up right below what it hits, and stays with that: digging takes it longer than a few blows.</summary>
public sealed class Enemy11009ToAttackTarget() : SteadyAim(new(Sight.Buildings, 30, Sight.NoWall))
{
    UnitBattleInterface? held;
    Vector2 place;

    public override UnitBattleInterface? GetTarget()
    {
        if (BattleManager.IsDie(held) || Vector2.DistanceSquared(place, Object.Position) > .25f) (held, place) = (base.GetTarget(), Object.Position);
        return held;
    }

    public override void OnInit()
    {
        base.OnInit();
        held = null;
        SetRadius(unit.GetStat(RPGStatType.AttackRange) is > 0 and var range ? range : 1);
    }
}
