namespace Lanternhold;

/// <summary>For a while its wielder strikes faster, in a light that goes with him.</summary>
public abstract class HasteWeaponActive : ActiveWeaponBase
{
    Use battleComponent;

    protected HasteWeaponActive() => damageType = DamageType.RangedDamage;

    float percentAtkSpeed => aActive;
    float duration => bActive;

    protected override void OnActive()
    {
        Last(duration);
        // one of its own for each cast: the end of one that a short day cut off must not take this one away
        BattleManager.BonusStats(unit, RPGStatType.AttackSpeed, U.GetRpgStatModifier(RPGStatModType.BasePercent, percentAtkSpeed, this), duration);
        battleComponent.End();
        if (PoolService.Spawn<AutoDisable>(objectPath, unit.UnitTransform.Position, parent: unit.UnitTransform) is { } light) battleComponent = new(light.Object);
    }

    protected override void OnFinishDuration() => battleComponent.End();
    protected override void OnDie() => battleComponent.End();
}
