namespace Lanternhold;

/// <summary>What the player can build, or raise further, once the keep has grown: so many of a kind.</summary>
public readonly record struct AfterKeep(int UnitId, int Many, bool IsNew)
{
    /// <summary>First what fights tonight; when no other morning comes nothing that brings only silver, or for which there is none left.</summary>
    public static List<AfterKeep> Of(BuildingDataContainer keep) => [.. BuildingService.Opened(keep).Select(static place => (Place: place, IsNew: true))
        .Concat(BuildingService.buildingDict.Values.Where(house => house.Unit.Object.ActiveInHierarchy && BuildingService.WaitsForKeep(house) && BuildingService.IsInTime(house, keep)).Select(static house => (Place: house, IsNew: false)))
        .Where(static one => !one.Place.Is(UnitTag.SmallWall) && BuildingService.Pays(one.Place)).GroupBy(static one => (one.Place.UnitId, one.IsNew))
        .OrderBy(static kind => kind.Key.UnitId.Is(UnitTag.Income)).ThenByDescending(static kind => kind.Key.IsNew).ThenByDescending(static kind => kind.Count())
        .Select(static kind => new AfterKeep(kind.Key.UnitId, kind.Count(), kind.Key.IsNew))];
}

/// <summary>The picture of such a kind, with how many there are: a hammer for what is new, an arrow for what grows.</summary>
public sealed class AfterKeepView : Group
{
    /// <summary>So many kinds have room beside each other.</summary>
    public const int Most = 4;

    [Field(Required = true)] public Image house = null!, sign = null!;
    [Field(Required = true)] public Text number = null!;

    public void SetData(AfterKeep kind) =>
        (house.picture, sign.picture, number.text) = ($"{BuildingService.GetIconBuildingPath()}{kind.UnitId}_0", kind.IsNew ? "hammer" : "up", $"{kind.Many}");
}
