namespace Lanternhold;

/// <summary>Whom the bonuses of research are for; they have them by night.</summary>
public static class ResearchTargets
{
    public static Func<UnitBattleInterface, bool>? Of(BuildingResearchNodeType kind, int[] units) => kind switch
    {
        // what belongs to the castle and the mill is as strong as they are
        BuildingResearchNodeType.BuffBuilding => unit => unit is BuildingDataContainer
            && Array.Exists(units, one => one == unit.UnitId || one.Is(UnitTag.Castle) && unit.Is(UnitTag.House) || one.Is(UnitTag.Windmill) && unit.Is(UnitTag.Farm)),
        BuildingResearchNodeType.BuffTroopMelee => unit => IsSent(unit, UnitTag.Melee),
        BuildingResearchNodeType.BuffTroopRange => unit => IsSent(unit, UnitTag.Range),
        _ => null,
    };

    static bool IsSent(UnitBattleInterface unit, UnitTag kind) => unit is TroopsDataContainer
        && (unit.Is(UnitTag.Apprentice) || unit.Is(kind) && !unit.Is(UnitTag.Guest) && BuildingService.GetBuilding(unit.BuildingSpawnUniqueId) != null);
}
