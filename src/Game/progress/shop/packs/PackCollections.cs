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

/// <summary>One that lasts for some seconds.</summary>
public sealed class LastingPackConfig : PackConfig { public float duration; }

/// <summary>What a pack of the circle brings beside its rewards.</summary>
public sealed class GuildPackConfig : PackConfig
{
    public int dailyGuildToken, dailyGuildTokenForMember, dailyLeaderReward, dailyMemberReward, bonusBuyBossTicket, bonusMemberSlot, bonusDonationTime;
    public float bonusAtkHpPercent, bonusDonateTime, totalBonusPoint;
}

/// <summary>Clothes, mount and weapon of a hero.</summary>
public sealed class HeroPacksConfig : ShopOfferBaseData
{
    public int heroId;
    public PackTemplateConfig[] packTemplateConfigs = [];

    internal override IEnumerable<PackTemplateConfig> Packs => packTemplateConfigs;
}

/// <summary>What a stall by the road has.</summary>
public sealed class StallConfig : ShopOfferBaseData
{
    public int shopId;
    public PackTemplateConfig[] pack = [];

    internal override IEnumerable<PackTemplateConfig> Packs => pack;
}

/// <summary>Packs of one thing.</summary>
public sealed class RawPackConfig : ShopOfferBaseData
{
    public RawPack rawPack;
    public PackTemplateConfig[] pack = [];

    internal override IEnumerable<PackTemplateConfig> Packs => pack;
}

public enum RawPack { Gold = 1, Gem = 2, Stamina = 3, Bundle = 4 }
