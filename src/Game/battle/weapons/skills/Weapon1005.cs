namespace Lanternhold;

/// <summary>The hungry sickle: one sweep for all who are near.</summary>
public sealed class WeaponPassive1005 : SweepWeaponPassive
{
    public WeaponPassive1005() => type = WeaponType.Weapon5;
}

/// <summary>A blade around its wielder that gives him back a part of what it takes from each.</summary>
public sealed class WeaponActive1005 : ActiveWeaponBase
{
    const float Radius = 2.8f;

    Use bullet;

    public WeaponActive1005() => (type, damageType) = (WeaponType.Weapon5, DamageType.MeleeDamage);

    float attackPercent => aActive;
    float percentHealing => bActive;
    public override StruckPlace Struck => Around(Radius);

    protected override void Hear(Listeners own) => own.Add(UnitEventName.Perk1005UniqueActive, OnActive);

    protected override void OnActive()
    {
        if (BattleManager.IsDie(unit)) return;
        var damage = attackPercent * lastAttack;
        if (PoolService.Spawn<BattleComponent>(objectPath, unit.UnitTransform.Position, parent: unit.UnitTransform) is not { } blade) return;
        bullet = new(blade.Object);
        blade.StartLogic(unit.Unit, radius: Radius, castPoint: unit.View.Place(UnitView.CastPoint), isShowImpact: false,
            OnTriggerAction: one =>
            {
                Hit(one, damage, AttackType.Active);
                blade.ShowImpact(one, weapon.id);
                var healed = damage * percentHealing;
                unit.HealthChange(healed);
                BattleManager.ShowDamage(healed, unit.UnitTransform.Position, HealChangeTypes.Regend);
            });
    }

    protected override void OnDie() => bullet.End();
}
