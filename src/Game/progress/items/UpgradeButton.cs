namespace Lanternhold;

/// <summary>Raises the place of an item: a press by one level, a held one by more and more. Shows their price, and the scrolls that the player has of those that it takes.</summary>
static class UpgradeButton
{
    /// <param name="act">Raises what it is about, by the given means, which tell whether they could.</param>
    public static void Bind(Button upgrade, Action<Func<ItemResource, bool>> act) => HeldButton.Bind(upgrade, isFirst =>
    {
        var isRaised = false;
        act(item => isRaised = (isFirst || CanPay(item)) && ItemService.UpgradeItem(item));
        return isRaised;
    });

    static List<Resource> PriceOf(ItemResource item) => ItemService.GetPriceTo(item, ItemService.Level(item) + 1);
    static bool CanPay(ItemResource item) => MoneyService.IsEnoughManyMoney(PriceOf(item));

    public static void Show(ItemResource item, Button upgrade, Image scroll, Text scrolls)
    {
        var price = PriceOf(item);
        var isMax = ItemService.IsLevelMax(item);
        var paper = isMax ? null : price.Find(cost => cost.id != (int)MoneyType.Gold);
        scroll.Object.SetActive(paper != null);
        scrolls.text = paper == null ? "" : $"{U.FormatAmount(MoneyService.GetMoney((MoneyType)paper.id).number)}/{U.FormatAmount(paper.number)}";
        if (paper != null) scroll.picture = paper.ResourceKey;
        upgrade.interactable = !isMax;
        upgrade.colours = !isMax && CanPay(item) ? "main=green" : "main=grey";
        if (isMax || price.Count == 0)
        {
            (upgrade.text, upgrade.price) = (Texts.Get("inventory", "max"), "");
            return;
        }
        // the scarcest of all that it costs
        var shown = price.Find(cost => !MoneyService.IsEnoughMoney(cost)) ?? price[0];
        upgrade.text = Texts.Get("inventory", "upgrade");
        upgrade.ShowPrice(shown);
    }
}
