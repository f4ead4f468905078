namespace Lanternhold;

/// <summary>
/// The ways in which something can be had. Nothing costs money here: a handshake stands for a purchase, a short film for an advert.
/// Who wants a game without one of them takes it out of <see cref="Open"/>, and nothing is offered for it any more.
/// </summary>
public static class WaysToPay
{
    static readonly PurchaseType[] all = [PurchaseType.Free, PurchaseType.Ads, PurchaseType.Currency, PurchaseType.IAP];

    static WaysToPay() => Host.AtEnd(() => (Open, IsTooEarly) = ([.. all], null));

    public static HashSet<PurchaseType> Open { get; private set; } = [.. all];

    /// <summary>What the player has to wait for: who is new has enough to look at.</summary>
    public static Func<PurchaseType, bool>? IsTooEarly { get; set; }

    /// <summary>Something may be offered for it now.</summary>
    public static bool Has(PurchaseType way) => Open.Contains(way) && IsTooEarly?.Invoke(way) != true;
}
