namespace Lanternhold;

/// <summary>The hedges hold on to whoever passes on foot: he is slow there, and pricked.</summary>
public sealed class BuildingSet2WallView : BuildingSetWallAreaView
{
    readonly EffectBase slow = EffectFactory.Get(EnumBase.EffectID.Slow)!;
    float damageValue;

    float detectScale => config[0];
    /// <summary>Below 0.</summary>
    float slowPercent => config[1];
    float dealDmgInterval => config[2];
    float damagePercent => config[3];

    protected override string AreaKey => "GamePlay/BuildingSet/building_set_2_wall_detect_area";
    protected override float Interval => dealDmgInterval;

    protected override void Prepare()
    {
        slow.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, slowPercent, 0, Building);
        damageValue = (BattleManager.mainBuilding?.GetStat(RPGStatType.RangeDamage) ?? 0) * damagePercent;
    }

    protected override void Begin(BattleComponent area) => area.StartLogic(Building.Unit, radius: detectScale, tagIgnoreCollisionSet: Fliers,
        OnTriggerAction: enemy => EffectInGameService.AddEffect(slow, enemy),
        OnEndTriggerAction: enemy => { if (!IsNear(enemy)) EffectInGameService.RemoveEffect(slow, enemy); });

    protected override void Touch(UnitBattleInterface enemy) => BattleManager.TakeDamageRaw(damageValue, enemy);
}
