namespace Lanternhold;

/// <summary>What can be drawn.</summary>
public enum GachaMode { Item, Card }

/// <summary>Plain and golden draws.</summary>
public enum GachaType { Normal, Premium }

/// <summary>How many come at once.</summary>
public enum GachaCountType { Gacha1 = 1, Gacha10 = 10 }

/// <summary>Chances and prices of the draws of one kind of thing.</summary>
[Content("Collection/gacha/gacha_type_config")]
[Content("Collection/gacha/gacha_card_type_config")]
public sealed class GachaTypeCollection
{
    public GachaTypeConfig[] dataGroups = [];

    /// <summary>After how many draws of both types each draw level is reached, and what each one adds to the chances.</summary>
    public int[] levels = [];
    public RarityWeight[] levelWeights = [];
}

public sealed class GachaTypeConfig
{
    public GachaType gachaType;
    public GachaTypeSubConfig[] gachaSubConfigs = [];

    /// <summary>Chances by how often was drawn, this time included: the first that reaches so far, else the last.</summary>
    public GachaContainer[] containers = [];

    /// <summary>What the first draw brings when it is a free one.</summary>
    public Reward? firstTime;

    /// <summary>After so many draws one has these chances instead; 0 for never.</summary>
    public GachaContainer guaranteed = new();

    public GachaTypeSubConfig Of(GachaCountType count) => Array.Find(gachaSubConfigs, config => config.gachaCountType == count) ?? new();
    public GachaContainer GetContainer(int count) => Array.Find(containers, container => container.count >= count) ?? containers[^1];
}

public sealed class GachaTypeSubConfig
{
    public GachaCountType gachaCountType;

    /// <summary>Once a day for nothing.</summary>
    public bool canFree;

    /// <summary>Any one of them pays; the first that the player has is taken.</summary>
    public CostRequire[] prices = [];
}

public sealed class GachaContainer
{
    public int count;
    public RarityWeight[] rates = [];
}

public struct RarityWeight
{
    public Rarity rarity;
    public int weight;
}
