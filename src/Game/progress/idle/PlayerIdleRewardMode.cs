namespace Lanternhold;

[Kept(DataPlayerType.PlayerRewardMode)]
public sealed class PlayerIdleRewardMode : PlayerRecord
{
    /// <summary>Since when rent has been waiting; -1 until the first time.</summary>
    [Key("0")] public long lastTimeReceived = -1;

    [Key("2"), Range(1, 1000)] public int idleRewardLevel = 1;

    /// <summary>Payments in advance today, for nothing and for films.</summary>
    [Key("3"), Range(0, 100)] public int quickClaimFreeCount;
    [Key("1"), Range(0, 100)] public int quickClaimAdsCount;

    /// <summary>The part of a scroll that was due when rent was last collected.</summary>
    [Key("4"), Range(0, 1)] public float scrolls;

    public override void OnNewDay() => (quickClaimAdsCount, quickClaimFreeCount) = (0, 0);
}
