namespace Lanternhold;

/// <summary>The hardships of stages: what each is worth at its level.</summary>
public static class ChallengeService
{
    const string path = "Collection/gameplay/challenge/challenge_info_config";

    public static float GetValue(ChallengeConfig challenge) =>
        Assets.Load<ChallengeInfoCollection>(path)?.dataGroups.FirstOrDefault(row => row.challengeId == challenge.challengeId)?
            .levelConfigs.FirstOrDefault(row => row.level == challenge.level)?.a ?? 0;

    /// <summary>"Enemies have 10 % more health."; empty for none.</summary>
    public static string GetDescription(ChallengeConfig challenge) =>
        challenge.challengeId == ChallengeId.None ? "" : string.Format(Texts.Get("world_map", $"challenge_{(int)challenge.challengeId}"), U.GetValueLocalize(GetValue(challenge), "%"));

    [Content(path)]
    public sealed class ChallengeInfoCollection { public ChallengeInfoConfig[] dataGroups = []; }
    public sealed class ChallengeInfoConfig { public ChallengeId challengeId; public ChallengeLevelConfig[] levelConfigs = []; }
    public sealed class ChallengeLevelConfig { public int level; public float a; public string aType = ""; }
}
