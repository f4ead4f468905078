namespace Lanternhold;

public static partial class PackFamilies
{
    public static readonly PackFamily LampFund = new FundDeal(GrowthFunds.Normal), ErrandFund = new FundDeal(GrowthFunds.Quest);
}

/// <summary>The second row of a fund, as Pim offers it: with all that lies there beside the way so far. That it was taken keeps the fund.</summary>
public sealed class FundDeal(GrowthFund fund) : PackFamily($"fund_{fund.Name}", OfferType.QuestGrowthFund, static () => null, Player.Get<PlayerSlotCard>)
{
    /// <summary>So many of its gifts have room beside its name.</summary>
    const int few = 3;

    static readonly PackData handshake = new() { purchaseType = PurchaseType.IAP };

    PackTemplateConfig Pack => field ??= new() { localize = $"fund_{fund.Name}", packAndroid = fund.Product, purchaseList = [handshake] };

    public override IReadOnlyList<PackTemplateConfig> Packs => [Pack];
    protected override bool IsOfUse(PackTemplateConfig pack) => true;
    public override bool IsDeal => true;
    public override bool IsOffered => fund.IsThere;
    public override PackData? GetWay(PackTemplateConfig pack) => fund.GetIsPurchasePack() || !WaysToPay.Has(PurchaseType.IAP) ? null : handshake;
    public override string GetPicture(PackTemplateConfig pack) => $"Graphics/IconFund/{fund.Name}";

    public override Reward[] GetRewards(PackTemplateConfig pack) => [.. RewardsService.FixDuplicateRewardsListMail(fund.Growths.Where(fund.IsReached).SelectMany(static growth => growth.GetRewards(isPremium: true)))];
    public override Reward[] GetShown(PackTemplateConfig pack) => [.. GetRewards(pack).OrderByDescending(static reward => Worth.Of([reward])).Take(few)];

    public override void Purchase(PackTemplateConfig pack) => ShopPurchase.Buy(pack.packAndroid, () =>
    {
        fund.OpenSecondRow();
        fund.ClaimAll();
    }, GetName(pack));
}
