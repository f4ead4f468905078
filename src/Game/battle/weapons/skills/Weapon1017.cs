namespace Lanternhold;

/// <summary>The long reach glaive: one long thrust; during its skill a sweep for all around its target.</summary>
public sealed class WeaponPassive1017 : MeleeWeaponPassive
{
    public WeaponPassive1017() => type = WeaponType.Weapon17;

    float radius => Told(UnitEventName.Perk1017Divine) is { IsTold: true } better ? better.d : bPassive;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (!isInDurationActive) { base.Execute(target, attackPoint); return; }
        if (BattleManager.IsDie(target) || PoolService.Spawn<BattleComponent>(objectPath + "_sweep", target.UnitTransform.Position) is not { } sweep) return;
        var damage = aPassive * lastAttack;
        sweep.StartLogic(unit.Unit, radius: radius, isShowImpact: false, OnTriggerAction: one =>
        {
            Hit(one, damage, AttackType.BasicAttack);
            sweep.ShowImpact(one, weapon.id);
        });
    }
}

/// <summary>For a while its wielder reaches farther, which a circle shows, and strikes faster.</summary>
public sealed class WeaponActive1017 : LastingWeaponActive
{
    public WeaponActive1017() => (type, damageType) = (WeaponType.Weapon17, DamageType.MeleeDamage);

    PerkDataDelivery Better => Told(UnitEventName.Perk1017Divine);
    float attackSpeedPercent => Better.IsTold ? Better.c : aActive;
    float attackRangePercent => Better.IsTold ? Better.b : bActive;
    protected override float duration => cActive;

    protected override void OnActive()
    {
        Give(RPGStatType.AttackSpeed, RPGStatModType.BasePercent, attackSpeedPercent);
        Give(RPGStatType.AttackRange, RPGStatModType.BasePercent, attackRangePercent);
        base.OnActive();
    }

    protected override void Shine(AutoDisable light) => (light as BattleComponent).StartLogic(unit.Unit, radius: unit.GetStat(RPGStatType.AttackRange), isShowImpact: false);
}
