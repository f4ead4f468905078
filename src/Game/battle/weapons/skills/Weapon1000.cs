namespace Lanternhold;

/// <summary>The pole lamp: a blow with the pole.</summary>
public sealed class WeaponPassive1000 : MeleeWeaponPassive
{
    public WeaponPassive1000() => type = WeaponType.WeaponDefault;
}

/// <summary>Whirls the lamp around its wielder, again and again, while he rides on.</summary>
public sealed class WeaponActive1000 : ActiveWeaponBase
{
    /// <summary>Seconds between two rounds.</summary>
    const float Round = 0.3f;

    Use battleComponent;

    public WeaponActive1000() => (type, damageType) = (WeaponType.WeaponDefault, DamageType.MeleeDamage);

    float attackPercent => aActive;
    float radius => bActive;
    public override float Reach => radius;
    public override StruckPlace Struck => Around(radius);

    protected override void OnActive()
    {
        var damage = attackPercent * lastAttack;
        if (PoolService.Spawn<BattleComponent>(objectPath, unit.UnitTransform.Position, parent: unit.UnitTransform) is not { } whirl) return;
        battleComponent = new(whirl.Object);
        Last(whirl.timer);
        whirl.StartLogic(unit.Unit, radius: radius, castPoint: unit.View.Place(UnitView.CastPoint), isShowImpact: false, intervalOnOffCollider: Round,
            OnTriggerAction: target =>
            {
                Hit(target, damage, AttackType.Active);
                whirl.ShowImpact(target, weapon.id);
            });
    }

    protected override void OnDie() => battleComponent.End();
}
