namespace Lanternhold;

/// <summary>What troops and scarecrows are worth. Battles take their numbers here, and so do windows.</summary>
public static class TroopStatViewService
{
    /// <summary>What one begins with. It has no levels: it grows by bonuses.</summary>
    public static RPGStatCollection GetTroopStat(int unitId) => StatManager.InitNewStatCollection(BattleManager.ConvertRPGStat(BattleManager.GetStatUnit(unitId, 1)));
}
