namespace Lanternhold;

/// <summary>How often in a battle the player can still have other things to choose from: for a film, and then for Glowstones.</summary>
/// <param name="name">Of what is offered, for films and payments.</param>
/// <param name="deal">Lays others on the table.</param>
public sealed class OtherCards(string name, Action deal)
{
    int films, paid;
    Resource price = new(MoneyType.Gem, 0);

    public void Begin(int films, int paid, float price)
    {
        (this.films, this.paid, this.price) = (WaysToPay.Has(PurchaseType.Ads) ? films : 0, paid, new(MoneyType.Gem, price));
        // nobody pays for what others begin with for nothing
        if (WaysToPay.IsTooEarly?.Invoke(PurchaseType.Ads) == true) this.paid = 0;
    }

    /// <summary>The button says what it costs.</summary>
    public void Show(Button other)
    {
        other.Object.SetActive(films > 0 || paid > 0);
        var film = AdsService.Price;
        (other.icon, other.price, other.coin) = films > 0 ? (film.Icon, film.Text, "") : ("", $"{price.number}", "gem");
    }

    /// <param name="dealt">Shows them.</param>
    public void Ask(Action dealt)
    {
        if (films > 0) AdsService.ShowRewardedVideo($"{name}_ads_reroll", () => Deal(ref films));
        else if (paid > 0 && MoneyService.Pay(price, $"{name}_gem_reroll", $"{name}_gem_reroll")) Deal(ref paid);

        void Deal(ref int left)
        {
            left--;
            deal();
            dealt();
        }
    }
}
