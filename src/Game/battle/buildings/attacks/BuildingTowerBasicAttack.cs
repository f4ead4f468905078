namespace Lanternhold;

/// <summary>One arrow at each of its targets: plain towers, the castle.</summary>
public class BuildingTowerBasicAttack : BuildingRangeDetect
{
    Func<UnitBattleInterface?>? next;

    [Field(Required = true)] public Template bullet = null!;

    protected override void Shoot()
    {
        if (unit is not { CurrentHealth: > 0 }) return;
        var targets = GetTargetList(TargetCount);
        if (targets.Count == 0) return;
        SoundBaseTowerAttack();
        foreach (var target in targets) TowerShot.Send(unit, target, bullet, GetAttackPoint(), next ??= GetTarget);
    }
}

/// <summary>Many windows: more arrows at once, and those who break buildings first.</summary>
public sealed class BuildingTowerFortress : BuildingTowerBasicAttack
{
    protected override int TargetCount => (int)BaseStat(EnumBase.BuildingStatTypeInCsv.TowerTargetCount) + (int)Stat(RPGStatType.BuildingTargetCount);

    protected override (int, float) Rank(UnitBattleInterface other) => (other.Unit.Object.Tag == "BuildingDestroyer" ? 0 : 1, Distance(other));
}
