namespace Lanternhold;

/// <summary>The weather of each land, by night.</summary>
[Content("Collection/gameplay/environment/environment_world_map_config")]
public sealed class EnvironmentWorldMapCollection
{
    public EnvironmentWorldMapConfig[] dataGroups = [];

    /// <summary>0 where nights are calm.</summary>
    public int GetEnvironmentId(int world, int map) =>
        Array.Find(dataGroups, row => row.worldId == world)?.mapConfigs.FirstOrDefault(row => row.mapId == map)?.environmentId ?? 0;
}

public sealed class EnvironmentWorldMapConfig { public int worldId; public EnvironmentMapConfig[] mapConfigs = []; }
public sealed class EnvironmentMapConfig { public int mapId, environmentId; }
