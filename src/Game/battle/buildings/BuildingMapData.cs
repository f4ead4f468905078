namespace Lanternhold;

/// <summary>One building of a stage's map.</summary>
public sealed class BuildingMapData
{
    public int unitId;

    /// <summary>Its number in the map, by which others name it.</summary>
    public int gId;

    /// <summary>At which it stands from the first day on, as soon as something has opened it.</summary>
    public int level;
    public Vector2 pos;

    /// <summary>What it opens as it grows.</summary>
    public BuildingLinkingData[] linkingBuildings = [];
}

public sealed class BuildingLinkingData
{
    public int level;
    public int[] gIdList = [];
}
