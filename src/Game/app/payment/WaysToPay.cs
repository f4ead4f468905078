namespace Lanternhold;

/// <summary>
/// The ways in which something can be had. Nothing costs money here: a handshake stands for a purchase, a short film for an advert.
/// Who wants a game without one of them takes it out of <see cref="Open"/>, and nothing is offered for it any more.
/// </summary>
public static class WaysToPay
{
    static readonly PurchaseType[] all = [PurchaseType.Free, PurchaseType.Ads, PurchaseType.Currency, PurchaseType.IAP];

    static WaysToPay() => Host.AtEnd(() => Open = [.. all]);

    public static HashSet<PurchaseType> Open { get; private set; } = [.. all];
}
