/*
 * Reward, Reward2 and CostRequire hold a kind, an id and an amount, and can be made from a
 * Resource. Only Reward also carries rarity and level, so a Resource that passes through Reward2
 * comes out as a Reward with both at 0. RewardWithBonus wraps a Reward and computes a larger one
 * from progress. Copies are new objects that can be changed without touching their source.
 */
namespace Lanternhold;

/// <summary>The values of a <see cref="Resource"/> under the names that collections use.</summary>
public class Reward
{
    public ResourceType resType;
    public int resId;
    public float resNumber;
    [Range(0, (int)Rarity.Divine)] public int resRarity;
    public int resLevel;

    public Reward() { }

    public Reward(ResourceType resType, int resId, float resNumber, int resRarity = 0, int resLevel = 0)
    {
        (this.resType, this.resId, this.resNumber, this.resRarity, this.resLevel) = (resType, resId, resNumber, resRarity, resLevel);
    }

    public Reward(MoneyType money, float number) : this(ResourceType.MoneyType, (int)money, number) { }

    public Reward(Resource resource) : this(resource.type, resource.id, resource.number, resource.rarity, resource.level) { }

    /// <summary>
    /// A shallow copy is enough while the fields are plain values; a field that refers to an object
    /// would be shared.
    /// </summary>
    public Reward GetCopy() => (Reward)MemberwiseClone();
    /// <summary>
    /// Level goes before rarity here, the reverse of Reward's own constructor.
    /// </summary>
    public Resource GetResource() => new(resType, resId, resNumber, resLevel, resRarity);
}

/// <summary>A reward of which only kind and amount matter.</summary>
public class Reward2
{
    public ResourceType resType2;
    public int resId2;
    public float resNumber2;

    public Reward2() { }
    public Reward2(ResourceType resType, int resId, float resNumber) => (resType2, resId2, resNumber2) = (resType, resId, resNumber);
    public Reward2(Resource resource) : this(resource.type, resource.id, resource.number) { }

    public Reward2 GetCopy() => new(resType2, resId2, resNumber2);
    public Reward GetReward() => new(resType2, resId2, resNumber2);
}

/// <summary>A reward that grows by <see cref="valueBonus"/> with each unit of some progress.</summary>
public class RewardWithBonus
{
    public Reward reward = new();
    public float valueBonus;

    /// <summary>
    /// The inner reward is copied too, or both objects would change the same one.
    /// </summary>
    public RewardWithBonus GetCopy() => new() { reward = reward.GetCopy(), valueBonus = valueBonus };

    public Reward GetReward(float value)
    {
        // Grows a copy, so calls don't add up: 100 with a bonus of 5 gives 115 at value 3, each
        // time.
        var grown = reward.GetCopy();
        grown.resNumber += GetBonus(value);
        return grown;
    }

    public float GetBonus(float value) => valueBonus * value;
}

/// <summary>A price.</summary>
public class CostRequire
{
    public ResourceType costType;
    public int costId;
    public float costNumber;

    public CostRequire() { }
    public CostRequire(ResourceType resType, int resId, float resNumber) => (costType, costId, costNumber) = (resType, resId, resNumber);
    public CostRequire(Resource resource) : this(resource.type, resource.id, resource.number) { }

    public CostRequire GetCopy() => new(costType, costId, costNumber);
    public Resource GetResource() => new(costType, costId, costNumber);
}
