namespace Lanternhold;

/// <summary>Raises the place of an item: by how many levels, their price, and the scrolls that the player has of those that it takes.</summary>
static class UpgradeButton
{
    /// <summary>What a press buys. When the next one would buy more levels, the button rests: who presses quickly has not read that yet.</summary>
    public static bool Buy(ItemResource item, Button upgrade)
    {
        var levels = ItemService.GetLeap(item);
        if (!ItemService.UpgradeToNextStop(item)) return false;
        if (ItemService.GetLeap(item) > levels) upgrade.Rest();
        return true;
    }

    public static void Show(ItemResource item, Button upgrade, Image scroll, Text scrolls)
    {
        var price = ItemService.GetResourceUpgrade(item);
        var isMax = ItemService.IsLevelMax(item);
        var paper = isMax ? null : price.Find(cost => cost.id != (int)MoneyType.Gold);
        scroll.Object.SetActive(paper != null);
        scrolls.text = paper == null ? "" : $"{U.FormatAmount(MoneyService.GetMoney((MoneyType)paper.id).number)}/{U.FormatAmount(paper.number)}";
        if (paper != null) scroll.picture = paper.ResourceKey;
        upgrade.interactable = !isMax;
        upgrade.colours = !isMax && ItemService.CanUpgrade(item) ? "main=green" : "main=grey";
        if (isMax || price.Count == 0)
        {
            (upgrade.text, upgrade.price) = (Texts.Get("inventory", "max"), "");
            return;
        }
        // the scarcest of all that it costs
        var shown = price.Find(cost => !MoneyService.IsEnoughMoney(cost)) ?? price[0];
        upgrade.text = ItemService.GetLeap(item) is > 1 and var levels ? Texts.Get("inventory", "upgrade_levels", levels) : Texts.Get("inventory", "upgrade");
        upgrade.ShowPrice(shown);
    }
}
