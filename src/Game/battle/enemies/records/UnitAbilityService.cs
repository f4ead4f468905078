namespace Lanternhold;

/// <summary>The numbers of the skills of bosses.</summary>
public static class UnitAbilityService
{
    public static BossAbilityConfig? GetBossAbility(int id) => Assets.Load<BossAbilityStatCollection>()?.GetData(id);
    public static BossPhaseConfig? GetBossPhaseConfig(int id) => Assets.Load<BossPhaseCollection>()?.GetData(id);

    /// <summary>Whether the boss fights in phases at all.</summary>
    public static bool IsValidBossChangePhase(int id) => GetBossPhaseConfig(id) != null;

    /// <summary>The last phase that it reaches at a rarity; 0 without such a row.</summary>
    public static int GetMaxPhaseWithRarity(int id, int rarity) => GetBossPhaseConfig(id)?.rarityConfigs.FirstOrDefault(row => row.rarity == rarity)?.maxPhaseId ?? 0;

    /// <summary>What the window about a boss lists: its blow, then the skills of its first phase.</summary>
    public static List<BossAbilityShowData> GetBossAbilityShowData(int bossId) =>
        GetBossAbility(bossId)?.phaseConfigs[0].unitSubConfigs is { Length: > 0 } skills
            ? [.. Enumerable.Range(0, skills.Length + 1).Select(ability => new BossAbilityShowData(bossId, ability))] : [];
}

public sealed record BossAbilityShowData(int bossId, int abilityId);

[Content("Collection/gameplay/enemy/boss_ability_config")]
public sealed class BossAbilityStatCollection
{
    public BossAbilityConfig[] dataGroups = [];
    public BossAbilityConfig? GetData(int id) => Array.Find(dataGroups, boss => boss.id == id && boss.phaseConfigs.Length > 0);
}

public sealed class BossAbilityConfig
{
    public int id;
    public BossAbilityPhaseConfig[] phaseConfigs = [];
}

/// <summary>The skills of a phase, cast in turn, one each interval.</summary>
public sealed class BossAbilityPhaseConfig
{
    public int phaseId;
    public float interval;
    public BossAbilitySubConfig[] unitSubConfigs = [];
}

/// <summary>A skill, with numbers whose meaning it knows; names and types are for those who show them.</summary>
public sealed class BossAbilitySubConfig
{
    public string aName = "", bName = "", cName = "", dName = "", eName = "", fName = "", gName = "";
    public float a, b, c, d, e, f, g;
    public string aType = "", bType = "", cType = "", dType = "", eType = "", fType = "", gType = "";
    public string undefineName = "";
    public float[] undefineParams = [];

    public string nameAbility = "";
    public int skillId;
    public float channeling, cooldown;

    public string GetLocalize() => Texts.Get("unit", $"ability_{skillId}_des");

    /// <summary>A number as the player reads it, 0 for a to 6 for g.</summary>
    public string GetStatLocalize(int statIndex) => statIndex switch
    {
        0 => GetLocalizeValue(a, aType), 1 => GetLocalizeValue(b, bType), 2 => GetLocalizeValue(c, cType), 3 => GetLocalizeValue(d, dType),
        4 => GetLocalizeValue(e, eType), 5 => GetLocalizeValue(f, fType), 6 => GetLocalizeValue(g, gType), _ => "",
    };

    public static string GetLocalizeValue(float value, string statType) => U.GetValueLocalize(value, statType);
}

[Content("Collection/gameplay/enemy/boss_phase_config")]
public sealed class BossPhaseCollection
{
    public BossPhaseConfig[] dataGroups = [];
    public BossPhaseConfig? GetData(int id) => Array.Find(dataGroups, boss => boss.id == id);
}

public sealed class BossPhaseConfig
{
    public int id;

    /// <summary>One for each rarity, from 0.</summary>
    public BossPhaseRarityConfig[] rarityConfigs = [];
}

public sealed class BossPhaseRarityConfig
{
    public int rarity, maxPhaseId;

    /// <summary>Damage taken, and seconds passed, that bring the next phase.</summary>
    public float requireTotalDamage, requireTime;

    /// <summary>Added to each hit that it takes in the phase.</summary>
    public float percentDamageTaken;
}
