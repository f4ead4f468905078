using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>
/// What a building is worth in a form, with research, cards and all else that lasts: the battle comes to the same numbers.
/// Whoever shows one asks here, and rounds it with <see cref="Whole"/>, so that the numbers of a sheet add up.
/// </summary>
public static class BuildingWorth
{
    public static float Of(BuildingDataContainer building, StraitInfo form, BuildingStatTypeInCsv column) => column == BuildingStatTypeInCsv.Income
        ? IncomeService.Raise(building.Unit, form.GetStat(column))
        : LastingBonuses.AtNight(building, U.ConvertBuildingStatCsvTo(column), form.GetStat(column));

    /// <summary>What a building pays at a level: a mill brings the fields that it has opened by then.</summary>
    public static float Harvest(BuildingDataContainer building, float own, int level)
    {
        foreach (var group in building.Unit.Object.Get<BuildingBaseUnitView>()?.openBuildings ?? [])
            if (group.level <= level && BattleManager.WindMillList.Contains(building.UnitId))
                foreach (var field in group.buildings) own += IncomeService.GetLastIncomeDisplay(field);
        return own;
    }

    public static float Whole(float value) => MathF.Round(value, MidpointRounding.AwayFromZero);
}
