namespace Lanternhold;

/// <summary>An outing to a fishing hole: what helps, what was landed, and what it counts. It is kept until the next one begins.</summary>
[Kept(DataPlayerType.PlayerMiniGameFishingData)]
public sealed class PlayerMiniGameFishing : PlayerRecord
{
    [Key("1"), Range(0, 1e9)] public float totalPointFish;

    /// <summary>What was bought for it, with its level.</summary>
    [Key("2"), Range(0, 100)] public Dictionary<int, int> dicIdBuff = [];
    [Key("3")] public List<InfoFishMiniGameSuccess> listInfoFishSuccess = [];

    /// <summary>It has had its second minute.</summary>
    [Key("4")] public bool isContinue;

    /// <summary>Today's gift was taken; and there is one, since he was out today.</summary>
    [Key("5")] public bool claimRewardDaily;
    [Key("6")] public bool canClaimRewardDaily;

    public override void OnNewDay() => claimRewardDaily = canClaimRewardDaily = false;

    public void BeginOuting()
    {
        (totalPointFish, isContinue) = (0, false);
        // who went home before anything was landed has paid for the next one
        if (listInfoFishSuccess.Count > 0) dicIdBuff.Clear();
        listInfoFishSuccess.Clear();
        Save();
    }
}

public sealed class InfoFishMiniGameSuccess
{
    public int idFish;
    public float point;
    public FishRarity fishRarity;
}
