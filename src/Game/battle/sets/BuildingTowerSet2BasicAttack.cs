namespace Lanternhold;

/// <summary>The flower on a tower throws nothing. Roots grow where its target stands: they hit him, hold all who are near, and prick them for a while.</summary>
public sealed class BuildingTowerSet2BasicAttack : BuildingTowerBasicAttack
{
    readonly EffectBase effectRoot = EffectFactory.Get(EnumBase.EffectID.Root)!;
    BuildingSetDelivery? config;

    float radius => config![0];
    float attackPercent => config![1];
    float intervalDealDamage => config![2];
    float durationRootEffect => config![3];
    float durationDealDamage => config![4];

    public override void SetBattle()
    {
        config = BuildingSetInGameService.Of(unit!);
        effectRoot.SetDuration(durationRootEffect, unit, "GamePlay/BuildingSet/building_set_2_tower_trap");
        base.SetBattle();
    }

    protected override void Shoot()
    {
        if (unit is not { CurrentHealth: > 0 }) return;
        foreach (var target in GetTargetList(TargetCount)) Grow(unit, target);
    }

    void Grow(BuildingDataContainer tower, UnitBattleInterface target)
    {
        var damage = tower.GetStat(RPGStatType.RangeDamage);
        if (PoolService.Spawn<BattleComponent>(bullet, target.UnitTransform.Position) is not { } roots) return;
        roots.ShowCast(GetAttackPoint());
        // one of its own each time: a quick tower pricks more, and is not held up by what still runs
        var prick = EffectFactory.Get(EnumBase.EffectID.BurningNoVfx)!.SetValue(damage * attackPercent, durationDealDamage, tower, intervalDealDamage);
        roots.StartLogic(tower.Unit, radius: radius, OnTriggerAction: enemy =>
        {
            EffectInGameService.AddEffect(prick, enemy);
            EffectInGameService.AddEffect(effectRoot, enemy);
        });
        BattleManager.TakeDamageByBuilding(tower, damage, target, DamageType.MeleeDamage);
    }
}
