namespace Lanternhold;

/// <summary>Bosses with skills come for the castle: neither towers nor walls nor those who hit them turn them from their way.</summary>
public abstract class BossDetectTarget() : EnemyDetectTarget(new(Sight.Buildings, 30, U.IsMainBuilding, Sight.BuildingsFirst), mindsHits: false);

public sealed class Enemy100001DetectTarget : BossDetectTarget;
public sealed class Enemy100002DetectTarget : BossDetectTarget;
public sealed class Enemy100003DetectTarget : BossDetectTarget;
public sealed class Enemy100004DetectTarget : BossDetectTarget;

/// <summary>Who has come for the hero hits him, and the castle when he is there; a fence only where it closes the way.</summary>
public sealed class DuellistAim() : SteadyAim(new(Sight.Hero | Sight.Buildings, 30, static id => U.IsUnitType(id, UnitType.Hero) || Sight.Castle(id), Sight.HeroFirst));

public sealed class Enemy100001DetectToAttackBase : EnemyDetectToAttackBase;
public sealed class Enemy100002DetectToAttackBase : EnemyDetectToAttackBase;
public sealed class Enemy100003DetectToAttackBase : EnemyDetectToAttackBase;
public sealed class Enemy100004DetectToAttackBase : EnemyDetectToAttackBase;
