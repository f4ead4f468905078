namespace Lanternhold;

/// <summary>Bosses with skills come for the castle: neither towers nor walls nor those who hit them turn them from their way.</summary>
public class BossDetectTarget() : EnemyDetectTarget(new(Sight.Buildings, 30, U.IsMainBuilding, Sight.BuildingsFirst), mindsHits: false);

public sealed class Enemy100001DetectTarget : BossDetectTarget;
public sealed class Enemy100002DetectTarget : BossDetectTarget;
public sealed class Enemy100003DetectTarget : BossDetectTarget;
public sealed class Enemy100004DetectTarget : BossDetectTarget;

/// <summary>Comes for the hero; to one who keeps away he does not run, the castle is nearer.</summary>
public sealed class DuellistTarget() : EnemyDetectTarget(new(Sight.Hero | Sight.Buildings, 5, Sight.HeroCastleAndWalls))
{
    /// <summary>World units.</summary>
    const float away = 9;

    public override UnitBattleInterface? GetTarget() =>
        unit == null ? null : Alive(BattleManager.mainHero) is { } hero && Vector2.Distance(hero.UnitTransform.Position, Object.Position) < away && !Thicket.Hides(hero) ? hero : BattleManager.mainBuilding;
}

/// <summary>Who has come for the hero hits him, and the castle when he is there; a fence only where it closes the way.</summary>
public sealed class DuellistAim() : SteadyAim(new(Sight.Hero | Sight.Buildings, 30, static id => U.IsUnitType(id, UnitType.Hero) || Sight.Castle(id), Sight.HeroFirst));

/// <summary>Hits whoever is in reach; the castle alone when nobody answers him, or a night in which the hero only stands somewhere would never end.</summary>
public class BossAim : EnemyDetectToAttackBase
{
    protected override UnitBattleInterface? Choose() => unit.Unit.Get<BossTrick>() is { IsIgnored: true } ? seekTargets.Find(static one => one == BattleManager.mainBuilding && !BattleManager.IsDie(one)) : base.Choose();
}

public sealed class Enemy100001DetectToAttackBase : BossAim;
public sealed class Enemy100002DetectToAttackBase : BossAim;
public sealed class Enemy100003DetectToAttackBase : BossAim;
public sealed class Enemy100004DetectToAttackBase : BossAim;
