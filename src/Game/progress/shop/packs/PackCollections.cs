namespace Lanternhold;

/// <summary>Where the packs of each family stand, by the name of its collection.</summary>
[Content("Collection/shop/all_shop_config")]
public sealed class ShopAllDataCollection { public Dictionary<string, string> shopDict = []; }

/// <summary>What a family of packs offers.</summary>
public abstract class ShopOfferBase
{
    public abstract PackTemplateConfig[] GetTemplateConfig();

    /// <summary>Gifts for handshakes, the nearest first.</summary>
    public abstract TotalPurchasedDWMConfig[] GetTotalPurchaseDWMConfig();
}

public sealed class ShopOfferBase<T> : ShopOfferBase where T : ShopOfferBaseData
{
    public T[] dataGroups = [];

    PackTemplateConfig[]? packs;
    TotalPurchasedDWMConfig[]? milestones;

    public override PackTemplateConfig[] GetTemplateConfig() => packs ??= [.. dataGroups.SelectMany(row => row.Packs)];

    public override TotalPurchasedDWMConfig[] GetTotalPurchaseDWMConfig() =>
        milestones ??= [.. dataGroups.SelectMany(row => row.Milestones).Where(milestone => milestone is { mileStone: > 0, reward2.Length: > 0 }).OrderBy(milestone => milestone.mileStone)];
}

/// <summary>A row of such a collection.</summary>
public abstract class ShopOfferBaseData
{
    internal abstract IEnumerable<PackTemplateConfig> Packs { get; }
    internal virtual IEnumerable<TotalPurchasedDWMConfig> Milestones => [];
}

/// <summary>One pack, and perhaps gifts for handshakes in its family.</summary>
public class PackConfig : ShopOfferBaseData
{
    public PackTemplateConfig config = new();
    public TotalPurchasedDWMConfig[] totalPurchaseConfig = [];

    internal override IEnumerable<PackTemplateConfig> Packs => [config];
    internal override IEnumerable<TotalPurchasedDWMConfig> Milestones => totalPurchaseConfig;
}

/// <summary>Packs that are there together, until the next group takes their place.</summary>
public class PackGroupConfig : ShopOfferBaseData
{
    public int group;
    public PackTemplateConfig[] pack = [];

    internal override IEnumerable<PackTemplateConfig> Packs => pack;
}
