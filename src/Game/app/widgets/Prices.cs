namespace Lanternhold;

/// <summary>What a press costs stands on the button.</summary>
public static class Prices
{
    const float reading = .9f;

    /// <summary>Who presses before he can have read a new price is told it.</summary>
    public static void Start() => Ui.Unread = static button => TooltipView.Show(button, Texts.Get("common", "now_costs", button.price), "", reading);

    public static void ShowPrice(this Button button, Resource? price) => (button.coin, button.price, button.Cost) = price == null ? ("", "", 0) : (price.ResourceKey, U.FormatAmount(price.number), (float)price.number);

    /// <summary>The same; for whoever can't pay it the button is grey.</summary>
    public static void ShowPrice(this Button button, Resource? price, string colours)
    {
        button.ShowPrice(price);
        button.colours = price == null || MoneyService.IsEnoughMoney(price) ? colours : "main=grey";
    }
}
