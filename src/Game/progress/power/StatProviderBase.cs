namespace Lanternhold;

/// <summary>What makes the hero stronger, by the feature that it belongs to.</summary>
public enum StatProviderType { Item = 1, Pet = 2, Card = 3 }

/// <summary>
/// What a feature gives the hero in every battle. It is found because it is there: one class in the feature's folder, and his windows,
/// his power and the notices about it count with it.
/// </summary>
public abstract class StatProviderBase(StatProviderType type)
{
    public StatProviderType Type => type;

    /// <summary>Adds what the player has.</summary>
    public abstract void ApplyStatProvider(StatDelivery hero);

    /// <summary>What others get to know of it, as a text of <see cref="ResourceDecodeHelper"/>; empty for nothing.</summary>
    public abstract string GetOnlineCode();

    /// <summary>Adds what another player has; data of another kind adds nothing.</summary>
    public virtual void ApplyOnlineStatProvider(StatDelivery hero, object data) { }
}

/// <summary>A hero while his stats are added up.</summary>
public sealed class StatDelivery
{
    /// <summary>His own to begin with, then with all that was added.</summary>
    public readonly RPGStatCollection statCollection = HeroConfigCollection.GetStats();

    /// <summary>Bonuses that count as power, and those that are only seen in his stats.</summary>
    public readonly RpgStatModifierDelivery powerModifierDelivery = new(), nonPowerModifierDelivery = new();

    /// <summary>Of all that he wears.</summary>
    public int totalRarity;

    /// <summary>Power by his stats, and what helps him without being one.</summary>
    public long powerFromStat, powerBase;

    /// <summary>An item that he only tries on, in place of what he wears there.</summary>
    public ItemResource? Tried { get; init; }
}
