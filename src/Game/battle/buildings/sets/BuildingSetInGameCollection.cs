namespace Lanternhold;

/// <summary>What the abilities of building sets are worth.</summary>
[Content("Collection/gameplay/building/building_ability_config")]
public sealed class BuildingSetInGameCollection
{
    public BuildingSetInGameConfig[] dataGroups = [];

    public BuildingSetInGameSubConfig? GetBuildingSetSubConfig(int setId, int id) =>
        dataGroups.Where(group => group.setId == setId).SelectMany(group => group.configs).FirstOrDefault(config => config.id == id);
}

public sealed class BuildingSetInGameConfig
{
    public int setId;
    public BuildingSetInGameSubConfig[] configs = [];
}

/// <summary>The ability of one kind of building. All pieces of walls share that of the fence post.</summary>
public sealed class BuildingSetInGameSubConfig
{
    [Field(Names = typeof(Unit))] public int id;

    /// <summary>Whoever does the ability reads them by their places.</summary>
    public BuildingSetInGameStatConfig[] statConfigs = [];

    /// <summary>Fills the values into the sentence that describes the ability.</summary>
    public string GetLocalize(string hexa, string localizeValue)
    {
        var shown = new object[statConfigs.Select(stat => stat.localizeIndex).Append(0).Max()];
        if (shown.Length == 0) return localizeValue;
        foreach (var stat in statConfigs) if (stat.localizeIndex > 0) shown[stat.localizeIndex - 1] = stat.GetLocalizeValue(hexa);
        try { return string.Format(localizeValue, shown); }
        catch (FormatException cause)
        {
            Log.Error($"{shown.Length} values do not fit into: {localizeValue}", cause);
            return localizeValue;
        }
    }
}

public sealed class BuildingSetInGameStatConfig
{
    public string buildingSetNameStat = "", buildingSetStatType = "";
    public float buildingSetStatValue;

    /// <summary>1: it grows with the maps that the player has passed.</summary>
    public int scaleStat;

    /// <summary>Its place in the sentence, from 1; 0 when that does not tell it.</summary>
    public int localizeIndex;

    public string GetLocalizeValue(string hexa = "") => U.GetValueLocalize(buildingSetStatValue, buildingSetStatType, hexa);
}
