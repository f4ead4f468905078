namespace Lanternhold;

/// <summary>How heavy guests are for the keep: which part of its light they would take in a second. Four of one kind may be more than ten of another.</summary>
public static class KeepThreat
{
    /// <summary>If nobody stops them, they take all of it in half a minute.</summary>
    public const float Heavy = .03f;

    /// <summary>Of a boss his own bar tells.</summary>
    public static float Of(UnitBattleInterface guest) => BattleManager.IsBoss(guest) ? 0 : Part(guest.GetStat(RPGStatType.Attack), guest.GetStat(RPGStatType.AttackSpeed));

    /// <summary>Of one who is still to come.</summary>
    public static float Of(int enemy, int level)
    {
        var stats = CharacterService.GetCharacterStats(UnitType.Enemy, enemy, level);
        return Part(CharacterService.GetStatAttack(stats), stats.attackSpeed);
    }

    static float Part(float blow, float speed) => BattleManager.mainBuilding is { } keep ? blow * speed / keep.MaxHealth : 0;
}
