namespace Lanternhold;

/// <summary>How badly it has slept.</summary>
public enum GuildBossDifficulty { Easy = 0, Normal = 1, Hard = 2, Nightmare = 3, Apocalypse = 4 }

public static partial class EnumBase
{
    public enum GuildBossDifficultyParam
    {
        None = 0, BossLevel = 1,

        /// <summary>Seconds that the fight lasts.</summary>
        GameplayDuration = 2,
        MaxPhase = 3,
    }

    public enum GuildBossPhaseParam
    {
        None = 0,

        /// <summary>The phase ends when the whole fight has come to so much damage, or when fewer seconds than that are left.</summary>
        DamageToNextPhase = 1, RemainTimeToNextPhase = 2,

        /// <summary>A part: 0.2 is a fifth more.</summary>
        BonusDamageTaken = 3,

        /// <summary>Seconds by which the phase makes the fight longer.</summary>
        BonusGameplayDuration = 4,

        /// <summary>Half the height that the camera shows.</summary>
        CameraSize = 5,
    }
}

[Content("Collection/boss_guild_mode/guild_boss_difficulty_config")]
public sealed class GuildBossDifficultyCollection
{
    public GuildBossDifficultyConfig[] dataGroups = [];

    public GuildBossDifficultyConfig? GetDifficultyConfig(int bossId) => Array.Find(dataGroups, boss => boss.bossId == bossId);
}

public sealed class GuildBossDifficultyConfig
{
    public int bossId;
    public GuildBossDifficultySubConfig[] arrDifficultyConfig = [];

    public GuildBossDifficultySubConfig? GetDifficultySubConfig(GuildBossDifficulty difficulty) => Array.Find(arrDifficultyConfig, row => row.difficulty == difficulty);
}

public sealed class GuildBossDifficultySubConfig
{
    public GuildBossDifficulty difficulty;

    /// <summary>Of the habits that the boss has, those that count here.</summary>
    public GuildBossPassiveConfig[] arrPassiveConfig = [];
    public GuildBossDifficultyParamConfig[] arrDifficultyParamConfig = [];
    public GuildBossPhaseConfig[] arrPhaseConfig = [];

    /// <summary>What one fight on the difficulty below must come to, to open this one.</summary>
    public double damageRequire;
}

public sealed class GuildBossPassiveConfig { public int passiveId; }

public sealed class GuildBossDifficultyParamConfig
{
    public EnumBase.GuildBossDifficultyParam difficultyParamName;
    public float difficultyParamValue;
}

public sealed class GuildBossPhaseConfig
{
    /// <summary>From 1.</summary>
    public int phaseId;
    public GuildBossPhaseParamConfig[] arrPhaseParamConfig = [];
}

public sealed class GuildBossPhaseParamConfig
{
    public EnumBase.GuildBossPhaseParam phaseParamName;
    public float phaseParamValue;
}

/// <summary>The numbers of the fight that is on, by its difficulty and the phase that the boss is in. What a row does not say is 0.</summary>
public static class GuildBossGameplayService
{
    /// <summary>All who are fought in this way have the difficulties of this one.</summary>
    const int BossId = 100005;

    public static int GetBossId() => BossId;

    public static GuildBossDifficultySubConfig? GetDifficultySubConfig(GuildBossDifficulty difficulty) =>
        Assets.Load<GuildBossDifficultyCollection>()?.GetDifficultyConfig(BossId)?.GetDifficultySubConfig(difficulty);

    public static GuildBossDifficultySubConfig? GetDifficultySubConfig() => GetDifficultySubConfig(BossFight.Difficulty);

    /// <summary>What a fight on a difficulty can open: the next one, or the last one itself.</summary>
    public static GuildBossDifficultySubConfig? GetDifficultyNextSubConfig(GuildBossDifficulty difficulty) =>
        GetDifficultySubConfig((GuildBossDifficulty)Math.Min((int)difficulty + 1, (int)GuildBossDifficulty.Apocalypse));

    public static GuildBossPhaseConfig? GetPhaseConfig(int phaseId) => Array.Find(GetDifficultySubConfig()?.arrPhaseConfig ?? [], phase => phase.phaseId == phaseId);

    public static float GetDifficultyParamValue(GuildBossDifficultyParam name) =>
        Array.Find(GetDifficultySubConfig()?.arrDifficultyParamConfig ?? [], param => param.difficultyParamName == name)?.difficultyParamValue ?? 0;

    public static float GetPhaseParamValue(GuildBossPhaseParam name) =>
        Array.Find(GetPhaseConfig(BossFight.Phase)?.arrPhaseParamConfig ?? [], param => param.phaseParamName == name)?.phaseParamValue ?? 0;
}
