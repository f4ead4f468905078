namespace Lanternhold;

/// <summary>The popping wand: it goes off where its target stands, and from Unique on sometimes twice as hard.</summary>
public sealed class WeaponPassive1007 : PassiveWeaponBase
{
    const float attackBonus = 2;

    public WeaponPassive1007() => (type, damageType) = (WeaponType.Weapon7, DamageType.RangedDamage);

    float damagePercent => aPassive;
    float radius => bPassive;
    float chancePercent => cPassive;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var damage = damagePercent * lastAttack;
        if (weapon.rarity >= EnumBase.Rarity.Unique && U.IsTrigger(chancePercent)) damage *= attackBonus;
        PoolService.Spawn<BattleComponent>(objectPath, target.UnitTransform.Position)
            .StartLogic(unit.Unit, target.UnitTransform, radius: radius, castPoint: attackPoint, isShowImpact: false, OnTriggerAction: one => Hit(one, damage, AttackType.BasicAttack));
    }
}

public sealed class WeaponActive1007 : HasteWeaponActive
{
    public WeaponActive1007() => type = WeaponType.Weapon7;
}
