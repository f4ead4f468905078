namespace Lanternhold;

/// <summary>A window in which the player says yes or no already.</summary>
public interface IQuestion;

/// <summary>
/// Glowstones come slowly, and many of them don't go with one press: the player is asked. Who has said yes goes on buying for as much without another question.
/// </summary>
public static class ManyGlowstones
{
    const float many = 50;

    /// <summary>Seconds after the last of them in which he still goes on.</summary>
    const double spree = 60;

    static (float Price, double At) agreed;

    static ManyGlowstones() => Host.AtEnd(static () => agreed = default);

    public static void Start() => Ui.Question = Ask;

    static Action? Ask(Button button)
    {
        var price = new Resource(MoneyType.Gem, button.Cost);
        // who has too few is told so by the press itself
        if (price.number < many || button.coin != price.ResourceKey || button.Clicked is not { } pay || !MoneyService.IsEnoughMoney(price) || button.Object.GetAbove<Window>() is IQuestion) return null;
        if (price.number <= agreed.Price && Time.UnscaledNow < agreed.At + spree)
        {
            agreed.At = Time.UnscaledNow;
            return null;
        }
        var owned = MoneyService.GetMoney(MoneyType.Gem).number;
        return () => UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("common", "many_gems", U.FormatAmount(price.number)), Texts.Get("common", "many_gems_left", U.FormatAmount(owned), U.FormatAmount(owned - price.number)), () =>
        {
            agreed = (price.number, Time.UnscaledNow);
            pay();
        })).Forget("Whether to pay many Glowstones");
    }
}
