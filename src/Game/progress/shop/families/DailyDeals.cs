namespace Lanternhold;

[Kept(DataPlayerType.PlayerDailyDeal)] public sealed class PlayerDailyDeal : PlayerRolledPack;

/// <summary>What the night market brings: groups that follow each other, one a day and one more each time the player wants to see others.</summary>
public sealed class DailyDeals() : RolledPackFamily("daily_deal", OfferType.DailyDeal, "Collection/shop/shop_daily_deal_reroll", "ReRollDailyDealBtn",
    () => PackFamilies.Load<PackGroupConfig>("DailyDealsCollection"), Player.Get<PlayerDailyDeal>)
{
    public override IReadOnlyList<PackTemplateConfig> Packs =>
        PackFamilies.Load<PackGroupConfig>("DailyDealsCollection") is { dataGroups: { Length: > 0 } groups } ? groups[Player.Get<PlayerDailyDeal>().group % groups.Length].pack : [];

    public override bool IsOffered => ConditionService.IsUnlocked(OfferType.DailyDeal);

    protected override int FreeRolls => (int)MoneyService.GetMoney(MoneyType.XDailyDealReset).number;

    /// <summary>They don't grow with the campaign: their prices don't, either.</summary>
    public override Reward[] GetRewards(PackTemplateConfig pack) => Array.ConvertAll(pack.rewards, reward => reward.GetReward(0));
}
