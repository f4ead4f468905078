namespace Lanternhold;

[Content("Collection/free_reward_ads/free_reward_config")]
public sealed class FreeRewardsCollection
{
    /// <summary>The gifts of a day, one after the other.</summary>
    public FreeRewardsData[] dataGroups = [];
}

public sealed class FreeRewardsData
{
    public RewardWithBonus reward = new();

    /// <summary>How long it takes to wrap it, once the one before is taken.</summary>
    public int minutes;
}

[Kept(DataPlayerType.PlayerFreeRewards)]
public sealed class PlayerFreeRewards : PlayerRecord
{
    /// <summary>Gifts taken today: the number of the next one.</summary>
    [Key("0"), Range(0, 100)] public int adsIndex;

    /// <summary>When the last one was taken.</summary>
    [Key("1")] public long takenAt;

    public override void OnNewDay() => adsIndex = 0;
}

/// <summary>Gifts that come one after the other all day long.</summary>
public static class FreeRewardService
{
    const string source = "free_reward";

    public static FreeRewardsData[] Gifts => Assets.Load<FreeRewardsCollection>()!.dataGroups;

    /// <summary>The number of the next gift; that of all when the day has no more.</summary>
    public static int Next => Player.Get<PlayerFreeRewards>().adsIndex;

    /// <summary>Seconds until the next gift is wrapped.</summary>
    public static long TimeLeft
    {
        get
        {
            if (Next == 0 || Next >= Gifts.Length) return 0;
            // a clock that was put back holds up nothing, one that is not known yet does
            var passed = TimeService.IsKnown ? TimeService.GetCurrentTime() - Player.Get<PlayerFreeRewards>().takenAt : 0;
            return passed < 0 ? 0 : Math.Max(0, Gifts[Next].minutes * 60 - passed);
        }
    }

    public static bool IsNotification() => Next < Gifts.Length && TimeLeft == 0;

    public static bool Take()
    {
        if (!IsNotification()) return false;
        var (data, gift) = (Player.Change<PlayerFreeRewards>(), Next);
        (data.adsIndex, data.takenAt) = (gift + 1, TimeService.GetCurrentTime());
        RewardsService.RecieveManyRewards([Gifts[gift].reward.Grown()], source: source, sourceId: $"{source}_{gift}");
        EventManager.Emit(EventName.FreeRewards.WatchRewardSuccess, gift);
        return true;
    }
}
