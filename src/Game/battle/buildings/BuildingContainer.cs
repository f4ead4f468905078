namespace Lanternhold;

/// <summary>The buildings of the map.</summary>
public sealed class BuildingContainer : BattleListener
{
    public IReadOnlyList<BuildingMapData> dataList = [];

    /// <summary>Tells those who wait for the hero, such as his pets, or for the buildings.</summary>
    public override void OnCreate() => Hear(Beginning.Buildings, static () =>
    {
        if (BattleManager.mainHero is { } hero) EventGamePlayManager.Emit(EventName.GamePlay.SetHeroPositionDone, hero.UnitTransform.Position);
        EventGamePlayManager.Emit(EventName.GamePlay.InitBuildingSuccess);
    });

    /// <summary>Places them. Nothing is built yet but what grows by itself, and what the map begins with.</summary>
    public Task Load(IReadOnlyList<BuildingMapData> layout)
    {
        dataList = layout;
        var placed = new Dictionary<int, Unit>();
        foreach (var data in layout)
        {
            if (Assets.Load<Template>(BuildingSetService.GetCurrentBuildingPath(data.unitId))?.Create(Object).Get<Unit>() is not { } unit)
            {
                Log.Error($"Error Building: {data.unitId}");
                continue;
            }
            unit.Object.Position = data.pos;
            (unit.unitId, unit.gId) = (data.unitId, data.gId);
            placed[data.gId] = unit;
        }
        Link(layout, placed);
        foreach (var data in layout) if (placed.TryGetValue(data.gId, out var unit)) BuildingService.AddBuilding(unit, data.level);
        return Task.CompletedTask;
    }

    /// <summary>Tells buildings what they open as they grow.</summary>
    /// <param name="placed">By their numbers in the layout.</param>
    public static void Link(IReadOnlyList<BuildingMapData> layout, IReadOnlyDictionary<int, Unit> placed)
    {
        foreach (var data in layout)
            if (placed.GetValueOrDefault(data.gId)?.Object.Get<BuildingBaseUnitView>() is { } view)
                foreach (var group in data.linkingBuildings)
                    view.openBuildings.Add(new() { level = group.level, buildings = [.. group.gIdList.Where(placed.ContainsKey).Select(id => placed[id])] });
    }
}
