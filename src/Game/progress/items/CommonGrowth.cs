namespace Lanternhold;

/// <summary>All that the hero wears is brought to one level with one press: what is behind catches up, and nothing runs ahead.</summary>
/// <param name="Level">From 0.</param>
public sealed record CommonGrowth(int Level, IReadOnlyList<ItemResource> Behind)
{
    /// <summary>Each kind of money once, gold first.</summary>
    readonly Resource[] price = [.. Behind.SelectMany(item => ItemService.GetPriceTo(item, Level)).GroupBy(static cost => cost.id).OrderBy(static same => same.Key != (int)MoneyType.Gold)
        .Select(static same => new Resource((MoneyType)same.Key, same.Sum(static cost => (float)cost.number)))];

    /// <summary>What is missing, or else the gold that it takes.</summary>
    public Resource Price => Array.Find(price, static cost => !MoneyService.IsEnoughMoney(cost)) ?? price[0];

    /// <summary>A press takes no more of his gold than that part, unless already the next level does: who presses again expects a price like the last one.</summary>
    const float most = .15f;

    /// <summary>
    /// As far as the next upgrade of the lowest would lead, or as near to that as there is gold, and scrolls, for all; the next level where there is not enough for any.
    /// One thing alone has a button of its own.
    /// </summary>
    public static CommonGrowth? Find()
    {
        List<ItemResource> worn = [.. ItemService.GetAllEquips().Where(static item => !ItemService.IsLevelMax(item))];
        if (worn.Count < 2 || worn.MinBy(ItemService.Level) is not { } lowest) return null;
        CommonGrowth To(int level) => new(level, worn.FindAll(item => ItemService.Level(item) < level));
        var next = ItemService.Level(lowest) + 1;
        return Enumerable.Range(next + 1, Math.Max(0, ItemService.GetLeap(lowest) - 1)).Reverse().Select(To).FirstOrDefault(static growth => growth.CanPay && growth.price[0].number <= most * MoneyService.GetMoney(MoneyType.Gold).number) ?? To(next);
    }

    public bool CanPay => MoneyService.IsEnoughManyMoney(price);

    /// <summary>When there is not enough for all, he is told of what.</summary>
    public void Buy()
    {
        if (!MoneyService.IsEnoughManyMoney(price, showPopup: true)) return;
        foreach (var item in Behind)
            while (ItemService.Level(item) < Level && ItemService.UpgradeItem(item)) { }
    }
}
