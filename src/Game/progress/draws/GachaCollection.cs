namespace Lanternhold;

/// <summary>What can be drawn.</summary>
public enum GachaMode { Item, Card, Pet }

/// <summary>Plain and golden draws.</summary>
public enum GachaType { Normal, Premium }

/// <summary>What can come out of the draws of one type.</summary>
[Content("Collection/gacha/gacha_item_normal_config")]
[Content("Collection/gacha/gacha_item_premium_config")]
[Content("Collection/gacha/gacha_card_normal_config")]
[Content("Collection/gacha/gacha_card_premium_config")]
[Content("Collection/gacha/gacha_pet_normal_config")]
[Content("Collection/gacha/gacha_pet_premium_config")]
[Content("Collection/gacha/gacha_pet_passive_config")]
public sealed class GachaCollection
{
    public GachaContainer[] dataGroups = [];

    /// <summary>What serves the draw of that number: the first that reaches so far, else the last.</summary>
    public GachaContainer GetContainer(int count) => Array.Find(dataGroups, container => container.count >= count) ?? dataGroups[^1];
}

public sealed class GachaContainer
{
    /// <summary>The last draw that it serves.</summary>
    public int count;
    public GachaConfig[] gachaConfigs = [];
}

/// <summary>Something that can come out. Without an id it is everything of its rarity that there is, which shares the weight.</summary>
public sealed class GachaConfig
{
    public Reward reward = new();

    /// <summary>Beside that of all others.</summary>
    public int weight;

    /// <summary>Comes with the first draw if that is a free one, and never else.</summary>
    public bool firstTime;
}

/// <summary>After so many golden draws, one brings something of these.</summary>
[Content("Collection/gacha/gacha_guaranteed_item_premium_config")]
[Content("Collection/gacha/gacha_guaranteed_card_premium_config")]
[Content("Collection/gacha/gacha_guaranteed_pet_premium_config")]
public sealed class GachaGuaranteedCollection { public GachaGuaranteedConfig dataGroups = new(); }

public sealed class GachaGuaranteedConfig
{
    [Range(1, 1000)] public int guaranteedCount = 1;
    public GachaConfig[] configs = [];
}
