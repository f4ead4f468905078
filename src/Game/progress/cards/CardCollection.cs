namespace Lanternhold;

[Content("Collection/card/card_info_config")]
public sealed class CardCollection
{
    public CardInfoConfig[] dataGroups = [];

    public CardInfoConfig? GetCardInfo(int id) => Array.Find(dataGroups, card => card.id == id);
}

public sealed class CardInfoConfig
{
    public int id;
    public Rarity rarity;
    public int starMin, starMax;

    /// <summary>What each star after the first costs.</summary>
    public int fragmentStar;
    public CardStatContainer data = new();
}

/// <summary>The values of a card, at its first star. What each of them does is the card's own.</summary>
public sealed class CardStatContainer
{
    public float a, b, c, d;

    /// <summary>"%" for a part of a whole, "strength" for health and damage.</summary>
    public string aType = "", bType = "", cType = "", dType = "";

    /// <summary>What each further star adds to all values of its kind.</summary>
    public float bonusStar;
    public string bonusStarType = "";

    [NotStored] public string[] Types => [aType, bType, cType, dType];

    /// <summary>From a to d. One more footman stays one more, while he grows stronger by parts.</summary>
    public float[] At(int star) =>
        [.. new[] { a, b, c, d }.Zip(Types, (value, type) => value != 0 && type == bonusStarType ? value + bonusStar * Math.Max(0, star - 1) : value)];
}

/// <summary>How many places the hand has, and from which stage on.</summary>
[Content("Collection/card/card_slot_config")]
public sealed class CardSlotCollection
{
    public CardSlotConfig[] dataGroups = [];

    /// <summary>What holds at a step; beyond the last one that of the last.</summary>
    public CardSlotConfig GetCardSlotConfig(int count) => Array.Find(dataGroups, row => row.count == count) ?? dataGroups[^1];
}

public sealed class CardSlotConfig
{
    public int id;

    /// <summary>The step that a player has reached.</summary>
    public int count;

    /// <summary>The number of the last place that is open then, from 0.</summary>
    public int slotOpen;

    /// <summary>The stage that has to be won for it. The row of a place has the stage that opens it.</summary>
    public int mileStone;
}

/// <summary>The power that a star of a card is worth.</summary>
[Content("Collection/card/card_convert_stat_config")]
public sealed class CardConvertStatCollection
{
    public CardConvertStatConfig[] dataGroups = [];

    public float GetValueRarityConvert(Rarity rarity) => Array.Find(dataGroups, row => row.rarity == rarity)?.value ?? 0;
}

public sealed class CardConvertStatConfig
{
    public Rarity rarity;
    public float value;
}

/// <summary>What a fragment is worth to somebody whose card has all its stars.</summary>
[Content("Collection/card/card_convert_currency_config")]
public sealed class CardConvertCurrencyCollection
{
    public CardConvertCurrencyConfig[] dataGroups = [];

    public Reward? GetRewardValueConvert(Rarity rarity) => Array.Find(dataGroups.FirstOrDefault()?.rewards ?? [], reward => reward.resRarity == (int)rarity)?.GetCopy();
}

public sealed class CardConvertCurrencyConfig
{
    public int id;
    public Reward[] rewards = [];
}

/// <summary>What the stars on all cards of a rarity bring together.</summary>
[Content("Collection/card/card_collection_reward_config")]
public sealed class CardCollectionRewardCommon
{
    public CardCollectionRewardConfig[] dataGroups = [];

    /// <summary>The first gift that is not taken yet, or the last; nothing for a rarity without any.</summary>
    public CardCollectionRewardSubConfig? GetCardCollectionRewardSubConfig(Rarity rarity, int currentLevelClaim) =>
        Array.Find(dataGroups, row => row.rarity == rarity)?.cardCollectionRewardSubConfig is { Length: > 0 } gifts ? Array.Find(gifts, gift => gift.levelUnlock > currentLevelClaim) ?? gifts[^1] : null;
}

public sealed class CardCollectionRewardConfig
{
    public Rarity rarity;
    public CardCollectionRewardSubConfig[] cardCollectionRewardSubConfig = [];
}

public sealed class CardCollectionRewardSubConfig
{
    /// <summary>So many stars.</summary>
    public int levelUnlock;
    public Reward[] rewards = [];
}
