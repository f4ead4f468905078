namespace Lanternhold;

[Content("Collection/free_reward_ads/free_reward_config")]
public sealed class FreeRewardsCollection
{
    /// <summary>The gifts of a day, one after the other.</summary>
    public FreeRewardsData[] dataGroups = [];
}

public sealed class FreeRewardsData : RewardWithBonus
{
    /// <summary>Its place in the day, from 0.</summary>
    public int id;
}

[Kept(DataPlayerType.PlayerFreeRewards)]
public sealed class PlayerFreeRewards : PlayerRecord
{
    /// <summary>Gifts taken today: the number of the next one.</summary>
    [Key("0"), Range(0, 100)] public int adsIndex;

    public override void OnNewDay() => adsIndex = 0;
}

/// <summary>Gifts at the door: one after the other, each for a film.</summary>
public static class FreeRewardService
{
    const string source = "free_reward";

    public static FreeRewardsData[] Gifts => Assets.Load<FreeRewardsCollection>()?.dataGroups ?? [];

    /// <summary>The number of the next gift; that of all when the day has no more.</summary>
    public static int Next => Player.Get<PlayerFreeRewards>().adsIndex;

    public static bool IsNotification() => Next < Gifts.Length && WaysToPay.Has(PurchaseType.Ads);

    /// <summary>So many can be had for nothing.</summary>
    public static int CountNews() => AdsService.IsFree(PurchaseType.Ads) ? Gifts.Length - Next : 0;

    /// <summary>Shows the film for the next gift, and then hands that over.</summary>
    public static void Watch()
    {
        if (!IsNotification()) return;
        var gift = Next;
        AdsService.ShowRewardedVideo($"{source}_{gift}", () =>
        {
            if (gift != Next) return;
            Player.Change<PlayerFreeRewards>().adsIndex++;
            RewardsService.RecieveReward(Gifts[gift].Grown(), PurchaseType.Ads, source, $"{source}_{gift}");
            EventManager.Emit(EventName.FreeRewards.WatchRewardSuccess);
        });
    }
}
