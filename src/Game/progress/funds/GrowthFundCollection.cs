namespace Lanternhold;

/// <summary>The gifts of a fund.</summary>
[Content("Collection/shop/shop_growth_fund*")]
[Content("Collection/events/halloween/halloween_shop_growth_fund")]
[Content("Collection/events/lucky_ball/shop_growth_fund_lucky_ball")]
[Content("Collection/events/mid_autumn/shop_growth_fund_mid_autumn")]
public sealed class GrowthFundCollection { public GrowthFundConfig[] dataGroups = []; }

public sealed class GrowthFundConfig
{
    public int group;
    public GrowthFundContainer[] growths = [];
}

/// <summary>A place on the way through a fund.</summary>
public sealed class GrowthFundContainer
{
    public int id;

    /// <summary>A stage, or a number of points.</summary>
    public int mileStone;
    public GrowthRewardConfig[] rewards = [];

    /// <summary>Gifts of the row for everybody, or of the one that takes a handshake.</summary>
    public IEnumerable<Reward> GetRewards(bool isPremium) => rewards.Where(reward => reward.isPremium == isPremium).Select(reward => reward.GetReward());
}

public sealed class GrowthRewardConfig
{
    /// <summary>How many stages make a gift larger by its bonus.</summary>
    const int stages = 5;

    public RewardWithBonus rewardBonus = new();
    public bool isPremium;

    public Reward GetReward() => rewardBonus.GetReward(WorldMapCollection.All.GetMileStone(WorldMapService.GetStageMaxReached()) / stages);
}

/// <summary>What a fund's second row is called where a store sells it.</summary>
[Content("Collection/shop/shop_growth_*purchase*"), Content("Collection/events/*shop_growth_purchase*")]
public sealed class GrowthFundShopPurchaseCollection { public GrowthFundShopPurchaseConfig[] dataGroups = []; }

public sealed class GrowthFundShopPurchaseConfig
{
    public int id;
    public string packageName = "";
}
