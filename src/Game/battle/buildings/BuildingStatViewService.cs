namespace Lanternhold;

/// <summary>
/// What buildings are worth. Battles take their numbers here, and so do windows, before a battle and in it.
/// Whoever shows one rounds it with <see cref="Whole"/>, so that the numbers of a sheet add up.
/// </summary>
public static class BuildingStatViewService
{
    /// <summary>What a building begins with at a level, in one of its forms.</summary>
    public static RPGStatCollection GetBuildingStat(int unitId, int level, int strait)
    {
        var stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float>());
        TakeRow(stats, unitId, level, strait);
        return stats;
    }

    /// <summary>Gives stats the values of another level or form; what was added to them stays.</summary>
    public static void TakeRow(RPGStatCollection stats, int unitId, int level, int strait)
    {
        foreach (var column in EnumService.Values<BuildingStatTypeInCsv>())
            if (U.ConvertBuildingStatCsvTo(column) is var type and not RPGStatType.None && stats.GetStat(type) is { } stat)
                stat.StatBaseValue = BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, unitId, level, strait, column);
        foreach (var (type, value) in BuildingService.CommonStats) stats.GetStat(type)?.StatBaseValue = value;
        stats.UpdateStatModifiers();
    }

    /// <summary>What a building of the battle is worth by night in a form, with research, cards and all else that lasts.</summary>
    public static float Of(BuildingDataContainer building, StraitInfo form, BuildingStatTypeInCsv column) => column == BuildingStatTypeInCsv.Income
        ? IncomeService.Raise(building.Unit, form.GetStat(column))
        : LastingBonuses.AtNight(building, U.ConvertBuildingStatCsvTo(column), form.GetStat(column));

    /// <summary>How hard it hits in a second, whether by many blows or by few heavy ones.</summary>
    public static float AttackPerSecond(BuildingDataContainer building, StraitInfo form)
    {
        // who attacks in the way of a set keeps the pace of that
        var pause = form.GetStat(BuildingStatTypeInCsv.AttackCoolDown) is > 0 and var own ? own : BuildingSetInGameService.Interval(building.UnitId);
        var (faster, shorter) = (LastingBonuses.AtNight(building, RPGStatType.AttackSpeed, 1), LastingBonuses.AtNight(building, RPGStatType.ReductionAttackCooldown, 0));
        return Of(building, form, BuildingStatTypeInCsv.Attack) * faster / (pause * (1 - shorter));
    }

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
