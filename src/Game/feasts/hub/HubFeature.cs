namespace Lanternhold;

/// <summary>What all feasts share has no door; it has windows to look at.</summary>
sealed class HubFeature : Feature
{
    public HubFeature() => Preview(() => new ChancesProperty("In the hat", [(new(MoneyType.Gem, 40), 38), (new(MoneyType.Gold, 500), 600), (new(MoneyType.GoldenItemKey, 1), 10), (new(MoneyType.Stamina, 5), 352)]));
}
