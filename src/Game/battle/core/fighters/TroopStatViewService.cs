namespace Lanternhold;

/// <summary>What troops and scarecrows are worth. Battles take their numbers here, and so do windows.</summary>
public static class TroopStatViewService
{
    /// <summary>What one begins with. It has no levels: it grows by bonuses.</summary>
    public static RPGStatCollection GetTroopStat(int unitId) => StatManager.InitNewStatCollection(BattleManager.ConvertRPGStat(BattleManager.GetStatUnit(unitId, 1)));

    /// <summary>How hard one hits in a second before anything makes him stronger.</summary>
    public static float AttackPerSecond(int unitId) => GetTroopStat(unitId) is var own
        ? (own.GetValue(RPGStatType.MeleeDamage) + own.GetValue(RPGStatType.RangeDamage)) * own.GetValue(RPGStatType.AttackSpeed) : 0;
}
