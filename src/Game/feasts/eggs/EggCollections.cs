namespace Lanternhold;

/// <summary>What happens on a stone of the board.</summary>
public enum EasterEggNodeType { None, StartPoint, Reward, LuckyWheel, RabbitCard, EventCard, SpecialReward }

/// <summary>Cards that change the next rolls.</summary>
public enum EasterEggEventCardType { None, EvenOrOdd, ToTheStart, FatedDice, Rich, GoldenRoad }

/// <summary>The stones in the order in which one walks; the first is the start.</summary>
[Content("Collection/events/easter_egg*_node_config")]
public sealed class EasterEggCollection { public EasterEggData[] dataGroups = []; }

public sealed class EasterEggData
{
    /// <summary>Its place on the board.</summary>
    public int nodeId;
    public EasterEggNodeType nodeType;

    /// <summary>What lies there; at the start all that a round brings, and for the golden egg one after the other.</summary>
    public RewardWithBonus[] rewards = [];

    /// <summary>How good a find it is.</summary>
    public int weight;

    /// <summary>So many more chances has the side of the die that leads here, after bad luck.</summary>
    public int bonusRate;
}

[Content("Collection/events/easter_egg*_common_config")]
public sealed class EasterEggCommonConfig { public EasterEggCommonData dataGroups = new(); }

public sealed class EasterEggCommonData
{
    /// <summary>Finds below it are poor ones; after so many in a row good stones come more often.</summary>
    public int triggerWeight, triggerBonusRateNumber;

    /// <summary>How likely a roll shows the egg, and how likely it leads to the golden egg when that is near enough.</summary>
    public float specialFaceRate, specialRewardRate;
}

/// <summary>What hatches.</summary>
[Content("Collection/shop/easter_egg*_egg_reward_config")]
public sealed class EasterEggEggRewardConfig { public Reward[] dataGroups = []; }

[Content("Collection/shop/easter_egg*_event_card_config")]
public sealed class EasterEggEventCardConfig { public EasterEggEventCardData[] dataGroups = []; }

public sealed class EasterEggEventCardData
{
    public EasterEggEventCardType cardType;

    /// <summary>For how many rolls it holds.</summary>
    public int data;
}
