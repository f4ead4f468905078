namespace Lanternhold;

/// <summary>Below a film: the handshake that spares the player all others.</summary>
public sealed class NoMoreFilms : Button
{
    static PackFamily Films => PackFamilies.NoAds;

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked = static () => Films.Purchase(Films.Packs[0]);
        new Listeners { { EventName.Shop.PackPurchased, Show } }.Begin(EventManager, WhileAlive);
        Show();
    }

    void Show() => Object.SetActive(FeatureService.HasHandshakes && ShopPurchase.Left > 0 && Films.IsOffered);
}
