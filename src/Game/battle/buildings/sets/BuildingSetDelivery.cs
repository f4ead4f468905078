namespace Lanternhold;

/// <summary>The values of a building's ability for this battle, by their places in its record. What the record does not have is 0.</summary>
public sealed class BuildingSetDelivery
{
    readonly float[] values;

    public BuildingSetDelivery(BuildingSetInGameSubConfig config) =>
        values = Array.ConvertAll(config.statConfigs, stat => stat.buildingSetStatValue * (stat.scaleStat == 1 ? ModeService.MapsPassed : 1));

    public float this[int place] => place < values.Length ? values[place] : 0;
}

/// <summary>Finds the abilities that the worn set gives its buildings.</summary>
public static class BuildingSetInGameService
{
    const int wall = 35001;
    static readonly BuildingSetInGameSubConfig nothing = new();

    public static BuildingSetInGameSubConfig? GetBuildingSetInGameConfig(int setId, int buildingSetId) =>
        Assets.Load<BuildingSetInGameCollection>()?.GetBuildingSetSubConfig(setId, buildingSetId.Is(UnitTag.Wall) ? wall : buildingSetId);

    /// <summary>Seconds from blow to blow, for a tower that takes turns by the pace of its set.</summary>
    public static float Interval(int buildingId) =>
        Array.Find(GetBuildingSetInGameConfig(BuildingSetService.CurrentSet(), buildingId)?.statConfigs ?? [], static stat => stat.buildingSetNameStat == "interval")?.buildingSetStatValue ?? 1;

    /// <summary>A building without a record has an ability that is worth nothing.</summary>
    public static BuildingSetDelivery Of(BuildingDataContainer building)
    {
        var set = BuildingSetService.CurrentSet();
        if (GetBuildingSetInGameConfig(set, building.UnitId) is { } config) return new(config);
        Log.Error($"Set {set} says nothing about the ability of {building.UnitId}");
        return new(nothing);
    }
}
