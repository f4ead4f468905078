namespace Lanternhold;

public sealed class MoneyRarityConfig
{
    public MoneyType moneyType;
    public Rarity rarity;
}

/// <summary>Rarities of the currencies that are not Common.</summary>
[Content("Collection/currency/currency_rarity_config")]
public sealed class MoneyRarityCollection
{
    public MoneyRarityConfig[] dataGroups = [];
}

public sealed class RandomCurrencyRateConfig
{
    public float amount;
    /// <summary>Weight of the amount, a whole number.</summary>
    public float rate;
}

/// <summary>The currency that a surprise pays, and how much with which weight.</summary>
public sealed class RandomCurrencyConfig
{
    public MoneyType moneyType;
    public RandomCurrencyRateConfig[] rates = [];
}

[Content("Collection/currency/random_currency_config")]
public sealed class RandomCurrencyCollection
{
    public RandomCurrencyConfig dataGroups = new();
}

public sealed class StaminaConfigData
{
    public int maxStamina;
    /// <summary>Seconds from one tick to the next.</summary>
    public int timeInterval = 360;
    public int staminaBonus;
    /// <summary>What a campaign battle costs.</summary>
    public int campaignStamina;
}

[Content("Collection/gameplay/stamina_config")]
public sealed class StaminaConfigCollection
{
    public StaminaConfigData dataGroups = new();
}
