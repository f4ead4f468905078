namespace Lanternhold;

/// <summary>The hourglass maul: one slow, heavy blow.</summary>
public sealed class WeaponPassive1014 : MeleeWeaponPassive
{
    public WeaponPassive1014() => type = WeaponType.Weapon14;
}

/// <summary>A blow for everybody around its wielder; then sand runs there and takes a little of their health, again and again, however much that is.</summary>
public sealed class WeaponActive1014 : LastingWeaponActive
{
    public WeaponActive1014() => (type, damageType) = (WeaponType.Weapon14, DamageType.MeleeDamage);

    float percentMaxHpEnemy => aActive;
    float radius => bActive;
    public override float Reach => radius;
    public override StruckPlace Struck => Around(radius);
    protected override float duration => cActive;
    float interval => eActive;
    float attackPercent => fActive;

    protected override void Shine(AutoDisable light)
    {
        if (light is not BattleComponent sand) return;
        sand.StartLogic(unit.Unit, radius: radius, isShowImpact: false, intervalOnOffCollider: interval, OnTriggerAction: one => Hit(one, Grains(one), AttackType.Active));
        Burst(sand, attackPercent);
    }

    /// <summary>What a guild's boss loses is the score, and nobody counts how much he has.</summary>
    float Grains(UnitBattleInterface one) => U.IsGuildBoss(one.UnitId) ? lastAttack : one.MaxHealth * percentMaxHpEnemy;
}
