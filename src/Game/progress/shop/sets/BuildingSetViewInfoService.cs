namespace Lanternhold;

/// <summary>What the window about building sets shows of each: the buildings that make it what it is.</summary>
[Content("Collection/building/building_set_view_info_config")]
public sealed class BuildingSetViewInfoCollection { public BuildingSetViewInfoConfig[] dataGroups = []; }

public sealed class BuildingSetViewInfoConfig
{
    public int setId;
    public BuildingSetItemViewInfoConfig[] configs = [];
}

public sealed class BuildingSetItemViewInfoConfig
{
    [Field(Names = typeof(Unit))] public int buildingUnitId;

    /// <summary>The troop that lives there is shown as well.</summary>
    public bool isShowTroop;
}

public static class BuildingSetViewInfoService
{
    /// <summary>Sets are compared by what their buildings are worth at this level.</summary>
    const int Level = 3;
    const int BuildingIconLevel = 2;

    static BuildingSetViewInfoConfig[] All => Assets.Load<BuildingSetViewInfoCollection>()?.dataGroups ?? [];

    /// <summary>The sets that this game has all of.</summary>
    public static int[] GetBuildingSetViewIds() => [.. All.Select(set => set.setId).Where(BuildingSetService.IsWhole)];

    public static BuildingSetViewInfoConfig? GetViewInfoConfig(int setId) => Array.Find(All, set => set.setId == setId);

    /// <summary>Who lives in the building; 0 for nobody.</summary>
    public static int GetTroopViewInfoId(int setId, BuildingSetItemViewInfoConfig item) =>
        item.isShowTroop ? BuildingService.GetBuildingStatConfig(setId, item.buildingUnitId, 1).Form(0)?.spawnId ?? 0 : 0;

    public static string GetBuildingViewIconPath(int setId, int buildingId) => $"Graphics/IconBuildingSet/Set_{setId}_transparent/unit_{buildingId}_{BuildingIconLevel}";
    public static string GetSetViewIconPath(int setId) => $"Graphics/IconBuildingSet/IconSet/set_{setId}";
    public static string GetTroopViewIconPath(int troopId) => $"Graphics/IconTroop/unit_{troopId}";

    public static string GetLocalizeBuildingName(int setId, int buildingId) => Texts.Get("building", setId == 0 ? $"building_name_{buildingId}" : $"building_set_{setId}_name_{buildingId}");

    public static string GetLocalizeBuildingDescription(int setId, int buildingId)
    {
        if (setId == 0) return Texts.Get("building", $"building_des_{buildingId}");
        var text = Texts.Get("building", $"building_set_{setId}_des_{buildingId}");
        return BuildingSetInGameService.GetBuildingSetInGameConfig(setId, buildingId)?.GetLocalize("", text) ?? text;
    }

    public static float GetValue(int setId, int buildingId, BuildingStatTypeInCsv stat) => BuildingService.GetBaseStatWithType(setId, buildingId, Level, 0, stat);
}
