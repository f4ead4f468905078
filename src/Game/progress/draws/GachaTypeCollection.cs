namespace Lanternhold;

/// <summary>How many are drawn for one price.</summary>
public enum GachaCountType { Gacha1 = 1, Gacha10 = 10 }

/// <summary>What draws cost, and how many are free.</summary>
[Content("Collection/gacha/gacha_type_config")]
[Content("Collection/gacha/gacha_card_type_config")]
[Content("Collection/gacha/gacha_pet_type_config")]
[Content("Collection/gacha/gacha_pet_passive_type_config")]
public sealed class GachaTypeCollection
{
    public GachaTypeConfig[] dataGroups = [];

    public GachaTypeSubConfig Of(GachaType type, GachaCountType count) =>
        Array.Find(Array.Find(dataGroups, config => config.gachaType == type)?.gachaSubConfigs ?? [], config => config.gachaCountType == count)
        ?? throw new InvalidDataException($"{type} draws have no price for {count}");
}

public sealed class GachaTypeConfig
{
    public GachaType gachaType;
    public GachaTypeSubConfig[] gachaSubConfigs = [];
}

public sealed class GachaTypeSubConfig
{
    public GachaCountType gachaCountType;

    /// <summary>So many a day for a film.</summary>
    public int adsCount;

    /// <summary>One a day for nothing.</summary>
    public bool canFree;

    /// <summary>Glowstones, then the key. Either pays.</summary>
    public CostRequire[] prices = [];
}
