namespace Lanternhold;

public static class EnumService
{
    static class Of<T> where T : struct, Enum { public static readonly IReadOnlyList<T> Values = Enum.GetValues<T>(); }

    static readonly MoneyType[] shownAtFirst =
    [
        MoneyType.Gold, MoneyType.Gem, MoneyType.Stamina, MoneyType.NormalKeyItemKey, MoneyType.GoldenItemKey, MoneyType.GoldenCardKey, MoneyType.Chip,
        MoneyType.SkipTicket, MoneyType.QuestGrowthFundPoint, MoneyType.WeaponScroll, MoneyType.ArtifactScroll, MoneyType.MountScroll, MoneyType.HeroScroll,
        MoneyType.CardExchangePoint, MoneyType.PetFood, MoneyType.PetEgg, MoneyType.PetPassiveLockStone, MoneyType.PetPassiveStone,
        MoneyType.ResearchPoint, MoneyType.IdleTaxUpgradeToken,
    ];
    static readonly List<MoneyType> shown = [.. shownAtFirst];

    static EnumService() => Host.AtEnd(() => { shown.Clear(); shown.AddRange(shownAtFirst); });

    /// <summary>All values, in ascending order with the negative ones last.</summary>
    public static IReadOnlyList<T> Values<T>() where T : struct, Enum => Of<T>.Values;

    /// <summary>The currencies of the overview, in its order.</summary>
    public static IReadOnlyList<MoneyType> moneyTypeShowList => shown;

    /// <summary>Adds a currency to the overview: an event's own, while it runs.</summary>
    public static void AddMoneyShow(MoneyType money)
    {
        if (!shown.Contains(money)) shown.Add(money);
    }
}
