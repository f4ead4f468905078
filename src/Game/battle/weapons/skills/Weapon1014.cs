namespace Lanternhold;

/// <summary>The hourglass maul: one slow, heavy blow.</summary>
public sealed class WeaponPassive1014 : MeleeWeaponPassive
{
    public WeaponPassive1014() => type = WeaponType.Weapon14;
}

/// <summary>Sand runs around its wielder and takes a little of everybody's health, again and again, however much that is.</summary>
public sealed class WeaponActive1014 : LastingWeaponActive
{
    public WeaponActive1014() => (type, damageType) = (WeaponType.Weapon14, DamageType.MeleeDamage);

    float percentMaxHpEnemy => aActive;
    float radius => bActive;
    public override float Reach => radius;
    public override StruckPlace Struck => Around(radius);
    protected override float duration => cActive;
    float interval => eActive;

    protected override void Shine(AutoDisable light) => (light as BattleComponent).StartLogic(unit.Unit, radius: radius, isShowImpact: false,
        intervalOnOffCollider: interval, OnTriggerAction: one => Hit(one, Grains(one), AttackType.Active));

    /// <summary>What a guild's boss loses is the score, and nobody counts how much he has.</summary>
    float Grains(UnitBattleInterface one) => U.IsGuildBoss(one.UnitId) ? lastAttack : one.MaxHealth * percentMaxHpEnemy;
}
