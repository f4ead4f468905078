namespace Lanternhold;

/// <summary>What raises the incomes of buildings.</summary>
public static class IncomeService
{
    /// <summary>What a building will pay, with all that raises it.</summary>
    public static float GetLastIncomeDisplay(Unit unit) => BuildingService.GetBuilding(unit.uniqueId)?.GetStat(RPGStatType.Income) ?? 0;
}

/// <summary>What the player's research does for the buildings of a battle.</summary>
public static class BuildingResearchInGameService
{
    /// <summary>More troops for barracks of that level.</summary>
    public static int TroopSpawnBonus(int level) => 0;
}
