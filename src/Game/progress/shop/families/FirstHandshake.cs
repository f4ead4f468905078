namespace Lanternhold;

[Kept(DataPlayerType.PlayerFirstPurchased)] public sealed class PlayerFirstPurchased : PlayerPackBase;

/// <summary>A thank you for the first handshake of all.</summary>
public sealed class FirstHandshake()
    : PackFamily("first_purchased", OfferType.FirstPurchase, () => PackFamilies.Load<PackConfig>("FirstPurchasedCollection"), Player.Get<PlayerFirstPurchased>)
{
    public override bool IsOffered => base.IsOffered && Packs.Any(pack => GetWay(pack) != null && (GetLock(pack) == null || WaysToPay.Has(PurchaseType.IAP)));

    public override string? GetLock(PackTemplateConfig pack) => Player.Get<PlayerShop>().purchaseIap > 0 ? null : Texts.Get("shop", "first_handshake_lock");

    public override string? Remedy => Texts.Get("shop", "handshake_yes");

    /// <summary>Shows him something to shake hands on.</summary>
    protected override void ShowLock(string reason)
    {
        if (PackFamilies.Starter.IsOffered && PackFamilies.Starter.Packs.Any(pack => PackFamilies.Starter.GetWay(pack) != null)) UILoader.ShowModal(ModalKey.StarterPack).Forget();
        else base.ShowLock(reason);
    }
}
