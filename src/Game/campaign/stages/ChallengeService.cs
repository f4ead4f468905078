namespace Lanternhold;

/// <summary>The hardships of a stage: what they say before the battle, and what they do to the enemies in it.</summary>
public static class ChallengeService
{
    const string path = "Collection/gameplay/challenge/challenge_info_config";

    /// <summary>What each adds to every enemy that comes.</summary>
    static readonly Dictionary<ChallengeId, (RPGStatType Stat, RPGStatModType Kind)> buffs = new()
    {
        [ChallengeId.HpUp] = (RPGStatType.Health, RPGStatModType.BasePercent),
        [ChallengeId.AttackUp] = (RPGStatType.Attack, RPGStatModType.BasePercent),
        [ChallengeId.MoveUp] = (RPGStatType.MoveSpeed, RPGStatModType.BasePercent),
        [ChallengeId.HpRegenUp] = (RPGStatType.HealthRegen, RPGStatModType.BaseAdd),
    };

    static ChallengeLevelConfig? Level(ChallengeConfig challenge) =>
        Assets.Load<ChallengeInfoCollection>(path)?.dataGroups.FirstOrDefault(row => row.challengeId == challenge.challengeId)?
            .levelConfigs.FirstOrDefault(row => row.level == challenge.level);

    /// <summary>"Enemies have 10 % more health."; empty for none.</summary>
    public static string GetDescription(ChallengeConfig challenge) =>
        Level(challenge) is { } level ? string.Format(Texts.Get("world_map", $"challenge_{(int)challenge.challengeId}"), U.GetValueLocalize(level.a, level.aType)) : "";

    public static void Init(IEnumerable<ChallengeConfig> challenges)
    {
        foreach (var challenge in challenges)
            if (buffs.TryGetValue(challenge.challengeId, out var buff))
                LastingBonuses.Add(challenge, unit => unit is EnemyDataContainer, buff.Stat, new(buff.Kind, Level(challenge)?.a ?? 0));
    }

    [Content(path)]
    public sealed class ChallengeInfoCollection { public ChallengeInfoConfig[] dataGroups = []; }
    public sealed class ChallengeInfoConfig { public ChallengeId challengeId; public ChallengeLevelConfig[] levelConfigs = []; }
    public sealed class ChallengeLevelConfig { public int level; public float a; public string aType = ""; }
}
