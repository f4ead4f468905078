namespace Lanternhold;

[Flags] public enum Condition { None = 0, Win = 2, Play = 4 }

public sealed class FeatureUnlockReward { public FeatureType featureType; public int id; }
public sealed class ConditionData { public Condition condition; public FeatureUnlockReward[] unlockRewards = []; }
public sealed class UnlockFeatureData { public int stage; public ConditionData[] datas = []; }

/// <summary>Which stages open which features.</summary>
[Content(PathUtils.unlockFeature)]
public sealed class UnlockFeatureConfig { public UnlockFeatureData[] dataGroups = []; }

/// <summary>What the player's way through the campaign has opened.</summary>
public static class FeatureService
{
    static readonly HashSet<FeatureType> open = [];

    static FeatureService() => Host.AtEnd(open.Clear);

    public static bool IsUnlockFeature(FeatureType featureType, int id = 0) => open.Contains(featureType);

    public static void SetUnlockFeature(FeatureType featureType, int id, bool isUnlock)
    {
        if (isUnlock) open.Add(featureType); else open.Remove(featureType);
        EventManager.Emit(EventName.Feature.UnlockFeature);
    }

    /// <summary>The stage that opens a feature; 0 when none does.</summary>
    public static int GetUnlockStage(FeatureType featureType) =>
        Assets.Load<UnlockFeatureConfig>(PathUtils.unlockFeature)?.dataGroups
            .FirstOrDefault(stage => stage.datas.Any(data => data.unlockRewards.Any(reward => reward.featureType == featureType)))?.stage ?? 0;
}
