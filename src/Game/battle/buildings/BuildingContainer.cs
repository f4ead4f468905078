namespace Lanternhold;

/// <summary>The buildings of the map.</summary>
public sealed class BuildingContainer : Component
{
    public IReadOnlyList<BuildingMapData> dataList = [];

    /// <summary>Places the castle, built.</summary>
    public Task Load(IReadOnlyList<BuildingMapData> layout)
    {
        dataList = layout;
        foreach (var data in layout)
            if (U.IsMainBuilding(data.unitId) && Spawner.SpawnUnit<Unit>(data.unitId, data.pos) is { } castle) BuildingService.AddBuilding(castle, 1);
        return Task.CompletedTask;
    }
}
