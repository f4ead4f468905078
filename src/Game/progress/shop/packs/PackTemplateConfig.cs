namespace Lanternhold;

/// <summary>Something to take home.</summary>
public class PackTemplateConfig
{
    public int id;
    public RewardWithBonus[] rewards = [];

    /// <summary>The ways to get it. Each is offered when the one before is used up.</summary>
    public PackData[] purchaseList = [];

    /// <summary>Its price, for the way that takes a currency.</summary>
    public MoneyType idCurrency = MoneyType.Gem;
    public float currencyNumber;

    /// <summary>So much more it costs for each map that the player has reached: gold comes ever more easily.</summary>
    public float priceBonus;

    /// <summary>How many times its price it is worth.</summary>
    public float sale = 1;

    /// <summary>So much more of its first reward comes with the first one.</summary>
    public float bonusForFirst;

    /// <summary>What it is called where a store sells it.</summary>
    public string packAndroid = "", packIos = "";

    /// <summary>Its name in the texts of the shop, and its drawing. Without one it is called like the first thing in it.</summary>
    public string localize = "";

    /// <summary>When it can be had again, where the packs of a family differ in that.</summary>
    public Renews packResetType;

    /// <summary>From which level of the player's circle on.</summary>
    public int levelGuild;

    /// <summary>What is in it for this player.</summary>
    [NotStored] public Reward[] Rewards => rewards.Grown();

    public Resource GetResource() => new(idCurrency, new RewardWithBonus { reward = new(idCurrency, currencyNumber), valueBonus = priceBonus }.Grown().resNumber);
}

/// <summary>A gift for so many handshakes in a family of packs.</summary>
public sealed class TotalPurchasedDWMConfig
{
    public int mileStone;
    public Reward2[] reward2 = [];

    public Reward[] GetRewards() => Array.ConvertAll(reward2, reward => reward.GetReward());
}
