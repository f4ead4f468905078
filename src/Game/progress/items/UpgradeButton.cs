namespace Lanternhold;

/// <summary>Raises the place of an item: a press by one level, a held one by more and more. Shows their price, and the scrolls that the player has of those that it takes.</summary>
static class UpgradeButton
{
    /// <summary>Seconds from one level to the next while it is held.</summary>
    const float again = .18f;

    /// <param name="act">Raises what it is about, by the given means, which tell whether they could.</param>
    public static void Bind(Button upgrade, Action<Func<ItemResource, bool>> act)
    {
        var isHeld = false;
        upgrade.Clicked = () => act(ItemService.UpgradeItem);
        upgrade.Touch.Hold = _ => RaiseOn().Forget("Raising an item on and on");
        upgrade.Touch.Up = _ => isHeld = false;

        async Task RaiseOn()
        {
            // what is missing is said to who can't pay at all, not to who has held it until the last coin
            var isFirst = true;
            for (isHeld = true; isHeld && upgrade.interactable; await Wait.Seconds(again, Clock.Unscaled, upgrade.WhileActive))
            {
                act(item => isHeld = (isFirst || CanPay(item)) && ItemService.UpgradeItem(item));
                isFirst = false;
            }
        }
    }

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
