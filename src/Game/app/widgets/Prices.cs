namespace Lanternhold;

/// <summary>What a press costs stands on the button.</summary>
public static class Prices
{
    static readonly string[] glowstones = ["gem", new Resource(MoneyType.Gem, 0).ResourceKey];

    /// <summary>Glowstones are rare: what costs some wants a second press. Who can't pay is not asked.</summary>
    public static string? Doubt(Button button) =>
        glowstones.Contains(button.price != "" ? button.coin : button.costs ? button.icon : "") && button.colours != "main=grey" ? Texts.Get("common", "press_again") : null;

    public static void ShowPrice(this Button button, Resource? price) => (button.coin, button.price, button.Cost) = price == null ? ("", "", 0) : (price.ResourceKey, U.FormatAmount(price.number), (float)price.number);

    /// <summary>The same; for whoever can't pay it the button is grey.</summary>
    public static void ShowPrice(this Button button, Resource? price, string colours)
    {
        button.ShowPrice(price);
        button.colours = price == null || MoneyService.IsEnoughMoney(price) ? colours : "main=grey";
    }
}
