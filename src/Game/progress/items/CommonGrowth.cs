namespace Lanternhold;

/// <summary>All that the hero wears is brought to one level with one press: what is behind catches up, and nothing runs ahead.</summary>
/// <param name="Level">From 0.</param>
public sealed record CommonGrowth(int Level, IReadOnlyList<ItemResource> Behind)
{
    /// <summary>In gold.</summary>
    public float Price => Behind.Sum(item => ItemService.GetPriceTo(item, Level).Where(static cost => cost.id == (int)MoneyType.Gold).Sum(static cost => (float)cost.number));

    /// <summary>A press takes no more of his gold than that part, unless already the next level does: who presses again expects a price like the last one.</summary>
    const float most = .5f;

    /// <summary>As far as the next upgrade of the lowest would lead, or as near to that as there is gold, and scrolls, for all. One thing alone has a button of its own.</summary>
    public static CommonGrowth? Find()
    {
        List<ItemResource> worn = [.. ItemService.GetAllEquips().Where(static item => !ItemService.IsLevelMax(item))];
        if (worn.Count < 2 || worn.MinBy(ItemService.Level) is not { } lowest) return null;
        return Enumerable.Range(ItemService.Level(lowest) + 1, ItemService.GetLeap(lowest)).Reverse()
            .Select(level => new CommonGrowth(level, worn.FindAll(item => ItemService.Level(item) < level))).FirstOrDefault(growth => growth.CanPay && (growth.Level == ItemService.Level(lowest) + 1 || growth.Price <= most * MoneyService.GetMoney(MoneyType.Gold).number));
    }

    bool CanPay => MoneyService.GetMoney(MoneyType.Gold).number >= Price && Behind.All(item => MoneyService.IsEnoughManyMoney(ItemService.GetPriceTo(item, Level)));

    public void Buy()
    {
        foreach (var item in Behind)
            while (ItemService.Level(item) < Level && ItemService.UpgradeItem(item)) { }
    }
}
