namespace Lanternhold;

/// <summary>Whom the bonuses of research are for; they have them by night.</summary>
public static class ResearchTargets
{
    const int castle = 31001, house = 33001, mill = 33002, field = 33003;

    /// <summary>Some that perks call.</summary>
    static readonly int[] called = [21022, 21023];
    static readonly int[] melee = [21001, 21002, 21003, 21004, 21005, 21013, 21014, 21015, 21016, 21017, .. called];
    static readonly int[] range = [22001, 22002, 22003, 22004, 22005, 22008, 22009, 22010, .. called];

    public static Func<UnitBattleInterface, bool>? Of(BuildingResearchNodeType kind, int[] units) => kind switch
    {
        // what belongs to the castle and the mill is as strong as they are
        BuildingResearchNodeType.BuffBuilding => unit => unit is BuildingDataContainer
            && Array.Exists(units, one => one == unit.UnitId || (one, unit.UnitId) is (castle, house) or (mill, field)),
        BuildingResearchNodeType.BuffTroopMelee => unit => IsSent(unit, melee),
        BuildingResearchNodeType.BuffTroopRange => unit => IsSent(unit, range),
        _ => null,
    };

    static bool IsSent(UnitBattleInterface unit, int[] troops) => unit is TroopsDataContainer && troops.Contains(unit.UnitId)
        && (called.Contains(unit.UnitId) || BuildingService.GetBuilding(unit.BuildingSpawnUniqueId) != null);
}
