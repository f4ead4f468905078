namespace Lanternhold;

/// <summary>A way to get a pack, and how often a day it goes.</summary>
public sealed class PackData
{
    public PurchaseType purchaseType;
    public int purchaseCount = 1;
}

/// <summary>Something to buy.</summary>
public sealed class PackTemplateConfig
{
    public int id;
    public RewardWithBonus[] rewards = [];

    /// <summary>The ways to get it. Each is offered when the one before is used up.</summary>
    public PackData[] purchaseList = [];

    public MoneyType idCurrency = MoneyType.Gem;
    public float currencyNumber;

    /// <summary>How many times its price it is worth.</summary>
    public float sale = 1;

    public Resource GetResource() => new(idCurrency, currencyNumber);
}

/// <summary>A shelf with the same packs every day.</summary>
[Content("Collection/shop/shop_gold_config")]
[Content("Collection/shop/shop_stamina_config")]
[Content("Collection/shop/shop_item_set_config")]
public sealed class ShelfCollection { public PackTemplateConfig[] dataGroups = []; }

/// <summary>What the night market brings: groups that follow each other, one a day and one more with each reroll.</summary>
[Content("Collection/shop/shop_daily_deal")]
public sealed class DailyDealsCollection
{
    public DailyDealsConfig[] dataGroups = [];
    public PackTemplateConfig[] Of(int group) => dataGroups[group % dataGroups.Length].pack;
}

public sealed class DailyDealsConfig
{
    public PackTemplateConfig[] pack = [];
}

/// <summary>What other deals cost: the ways are offered one after the other.</summary>
[Content("Collection/shop/shop_daily_deal_reroll")]
public sealed class RollDailyDealsCollection
{
    public CostRequire costRequire = new();
    public PackData[] packDatas = [];
}
