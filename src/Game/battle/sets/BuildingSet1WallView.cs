namespace Lanternhold;

/// <summary>The fences of the dragons' hold burn whoever comes near on foot. Flames stand on a piece only while somebody is there.</summary>
public sealed class BuildingSet1WallView : BuildingSetWallAreaView
{
    readonly EffectBase burnEffect = EffectFactory.Get(EnumBase.EffectID.BurningDOT)!;

    float detectScale => config[0];
    float burnDamagePercent => config[1];
    float burnDuration => config[2];
    float burnInterval => config[3];

    protected override string AreaKey => "GamePlay/BuildingSet/building_set_1_wall_detect_area";
    protected override float Interval => burnInterval;

    protected override void Begin(BattleComponent area)
    {
        var flames = area.Get<BuildingSet1WallVfxContainer>()!.vfx;
        flames.SetActive(false);
        area.StartLogic(Building.Unit, radius: detectScale, tagIgnoreCollisionSet: Fliers, OnTriggerAction: enemy =>
        {
            if (!flames.ActiveSelf) SoundManager.PlaySoundGamePlay("fence_burns");
            flames.SetActive(true);
            Touch(enemy);
        }, OnEndTriggerAction: _ => flames.SetActive(area.unitStay.Count > 0));
    }

    /// <summary>Who burns already goes on burning.</summary>
    protected override void Touch(UnitBattleInterface enemy)
    {
        var damage = BattleManager.mainBuilding?.GetStat(RPGStatType.RangeDamage) ?? 0;
        burnEffect.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, damage * burnDamagePercent, burnDuration, Building, intervalExecute: burnInterval);
        EffectInGameService.AddEffect(burnEffect, enemy);
    }
}

/// <summary>Names the flames in the area around a piece.</summary>
public sealed class BuildingSet1WallVfxContainer : Component
{
    [Field(Required = true)] public SceneObject vfx = null!;
}
