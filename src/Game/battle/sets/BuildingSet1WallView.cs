namespace Lanternhold;

/// <summary>The fences of the dragons' hold burn whoever comes near on foot. Flames stand on a piece only while somebody is there.</summary>
public sealed class BuildingSet1WallView : BuildingSetBaseView
{
    const string areaDetectKey = "GamePlay/BuildingSet/building_set_1_wall_detect_area";
    static readonly HashSet<int> fliers = [PhysicExtensions.GetTagHashId(GameConstant.Faction.LayerString.Fly)];

    readonly List<BattleComponent> areas = [];
    readonly EffectBase burnEffect = EffectFactory.Get(EnumBase.EffectID.BurningDOT)!;
    ProgressThread? threadAddBurn;

    float detectScale => config[0];
    float burnDamagePercent => config[1];
    float burnDuration => config[2];
    float burnInterval => config[3];

    protected override void OnStartLogic() { }
    protected override void OnStopLogic() => Stop();
    public override void OnFinishNight() => Stop();
    public override void OnDie() => Stop();

    /// <summary>The main piece does it for all.</summary>
    public override void OnStartNight()
    {
        Stop();
        if (Building.isDependency || Get<BuildingWallView>() is not { } wall) return;
        foreach (var piece in wall.Childs.Append(wall)) Heat(piece.Object.Position);
        threadAddBurn = ThreadService.IntervalInBattle(threadAddBurn, burnInterval, nameof(BuildingSet1WallView)).Subscribe(BurnAll).AddTo(this).Start();
    }

    void Heat(Vector2 place)
    {
        if (PoolService.Spawn<BattleComponent>(areaDetectKey, place) is not { } area) return;
        areas.Add(area);
        var flames = area.Get<BuildingSet1WallVfxContainer>()!.vfx;
        flames.SetActive(false);
        area.StartLogic(Building.Unit, radius: detectScale, tagIgnoreCollisionSet: fliers, OnTriggerAction: enemy =>
        {
            flames.SetActive(true);
            AddBurn(enemy);
        }, OnEndTriggerAction: _ => flames.SetActive(area.unitStay.Count > 0));
    }

    void BurnAll()
    {
        foreach (var area in areas) foreach (var enemy in area.unitStay.ToArray()) AddBurn(enemy);
    }

    /// <summary>Who burns already goes on burning.</summary>
    void AddBurn(UnitBattleInterface enemy)
    {
        var damage = BattleManager.mainBuilding?.GetStat(RPGStatType.RangeDamage) ?? 0;
        burnEffect.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, damage * burnDamagePercent, burnDuration, Building, intervalExecute: burnInterval);
        EffectInGameService.AddEffect(burnEffect, enemy);
    }

    void Stop()
    {
        threadAddBurn?.Dispose();
        foreach (var area in areas) PoolService.Despawn(area);
        areas.Clear();
    }
}

/// <summary>Names the flames in the area around a piece.</summary>
public sealed class BuildingSet1WallVfxContainer : Component
{
    [Field(Required = true)] public SceneObject vfx = null!;
}
