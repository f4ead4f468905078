namespace Lanternhold;

// What the kinds of enemies go for.

public sealed class EnemyMeleeDetectTarget : EnemyDetectTarget;
public sealed class EnemyTankerDetectTarget : EnemyDetectTarget;
public sealed class EnemyMachineTarget() : EnemyDetectTarget(new(Sight.Buildings, 30));
public sealed class EnemyClosestBuildingDetectTarget() : EnemyDetectTarget(new(Sight.Buildings), mindsHits: false);
public sealed class EnemyParatrooperDetectTarget() : EnemyDetectTarget(new(capacity: 30, counts: Sight.NoWall), mindsHits: false);
public sealed class EnemyFlyDetectTarget() : EnemyDetectTarget(new(Sight.Buildings, 30, Sight.CastleAndIncome, Sight.IncomeFirst), mindsHits: false);

/// <summary>For the castle when nobody is in sight, in every mode.</summary>
public sealed class EnemyRangedDetectTarget() : EnemyDetectTarget(new(capacity: 30))
{
    protected override void SetupDefaultTarget() => defaultTarget = BattleManager.mainBuilding;
}

/// <summary>Nothing turns it from its way to the castle.</summary>
public sealed class EnemyCastleWreckerDetectTarget() : EnemyDetectTarget(new(Sight.Buildings, 30, Sight.CastleAndWalls, Sight.CastleFirst))
{
    public override UnitBattleInterface? GetTarget() => FirstAlive() ?? Alive(defaultTarget);
}

/// <summary>Only what it sees, and walls above all.</summary>
public sealed class EnemyWallDetectTarget() : EnemyDetectTarget(new(Sight.Buildings, 50, rank: Sight.WallsFirst))
{
    public override UnitBattleInterface? GetTarget() => FirstAlive();
}

/// <summary>Comes for the hero; while he is down, for the castle.</summary>
public sealed class EnemySlayerDetectTarget() : EnemyDetectTarget(new(Sight.Hero | Sight.Buildings, 5, Sight.HeroCastleAndWalls))
{
    public override UnitBattleInterface? GetTarget()
    {
        var hero = Alive(BattleManager.mainHero) is { } alive && !Thicket.Hides(alive) ? alive : null;
        unit?.Observer.Emit(hero != null ? UnitEventName.DetectHero : UnitEventName.DetectOtherNotHero);
        return hero ?? (unit == null ? null : BattleManager.mainBuilding);
    }
}

/// <summary>Comes for the hero, then for whoever is left.</summary>
public sealed class EnemyManEaterFlyDetectTarget() : EnemyDetectTarget(new(capacity: 30, rank: Sight.HeroFirst), mindsHits: false)
{
    public override UnitBattleInterface? GetTarget()
    {
        if (Alive(BattleManager.mainHero) is { } hero)
        {
            unit?.Observer.Emit(UnitEventName.DetectHero);
            return hero;
        }
        if (unit == null) return null;
        if (FirstAlive() is { } other) return other;
        unit.Observer.Emit(UnitEventName.DetectOtherNotHero);
        return BattleManager.mainBuilding;
    }
}

/// <summary>Takes no notice of who hits it or whom it hits.</summary>
public sealed class EnemyMiniBossDetectTarget : EnemyDetectTarget
{
    public override UnitBattleInterface? GetTarget() => FirstAlive() ?? Alive(defaultTarget);
}

public sealed class Enemy11006DetectTarget() : EnemyDetectTarget(new(), mindsHits: false);
public sealed class Enemy11007DetectTarget() : EnemyDetectTarget(new(Sight.Buildings), mindsHits: false);
public sealed class Enemy11009DetectTarget() : EnemyDetectTarget(new(Sight.Buildings, 30, Sight.NoWall), mindsHits: false);
public sealed class Enemy12002DetectTarget() : EnemyDetectTarget(new(capacity: 30, rank: Sight.TroopsFirst));
public sealed class Enemy13002DetectTarget() : EnemyDetectTarget(new(), mindsHits: false);
public sealed class Enemy17002DetectTarget() : EnemyDetectTarget(new(capacity: 30, counts: Sight.NoWall, rank: Sight.BuildingsFirst), mindsHits: false);
public sealed class Enemy18003DetectTarget() : EnemyDetectTarget(new(Sight.Buildings), mindsHits: false);
public sealed class Enemy18004DetectTarget() : EnemyDetectTarget(new(Sight.Buildings), mindsHits: false);
