namespace Lanternhold;

/// <summary>Switches for those who develop and test the game. All are off at the start of a run.</summary>
public static class CheatService
{
    /// <summary>A map is tried out: nights bring only those who are called.</summary>
    public static bool isModeTest;

    /// <summary>Blows hurt nobody.</summary>
    public static bool ignoreTakeDamage;

    /// <summary>Effects are looked at one by one: the hero strikes nobody by himself.</summary>
    public static bool isVfxEditor;

    /// <summary>Nights bring no waves.</summary>
    public static bool noSpawnEnemy;

    /// <summary>The weapon's skill is ready again at once.</summary>
    public static bool isSkillNoCooldown;

    /// <summary>Bosses have no phases and no skills but those of "BossCheatPhase".</summary>
    public static bool isCheatBossGuild;

    /// <summary>Nobody finds anybody in the circle around him: to look at a battle in peace.</summary>
    public static bool isStopFindTarget;

    static CheatService() => Host.AtEnd(() => isModeTest = isVfxEditor = ignoreTakeDamage = noSpawnEnemy = isSkillNoCooldown = isCheatBossGuild = isStopFindTarget = false);
}
