namespace Lanternhold;

/// <summary>What research adds to a stat of some units; they have it by night. <paramref name="First"/> is the first node that gave some of it.</summary>
public sealed record ResearchBonus(BuildingResearchConfig First, int[] Buildings, RPGStatType Stat, RPGStatModType Kind, float Value)
{
    public bool IsFor(int unitId) => First.nodeType switch
    {
        // what belongs to the castle and the mill is as strong as they are
        BuildingResearchNodeType.BuffBuilding =>
            Array.Exists(Buildings, one => one == unitId || one.Is(UnitTag.Castle) && unitId.Is(UnitTag.House) || one.Is(UnitTag.Windmill) && unitId.Is(UnitTag.Farm)),
        BuildingResearchNodeType.BuffTroopMelee => IsTaught(unitId, UnitTag.Melee),
        BuildingResearchNodeType.BuffTroopRange => IsTaught(unitId, UnitTag.Range),
        _ => false,
    };

    /// <summary>Of the troops only those whom a building sends.</summary>
    public bool IsFor(UnitBattleInterface unit) => IsFor(unit.UnitId)
        && (unit is BuildingDataContainer || unit is TroopsDataContainer && (unit.Is(UnitTag.Apprentice) || BuildingService.GetBuilding(unit.BuildingSpawnUniqueId) != null));

    static bool IsTaught(int unitId, UnitTag kind) => unitId.Is(UnitTag.Apprentice) || unitId.Is(kind) && !unitId.Is(UnitTag.Guest);
}
