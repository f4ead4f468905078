namespace Lanternhold;

/// <summary>A tool. Those for Glowstones cost more with each one of a day.</summary>
public sealed class HalloweenPickaxePackConfig : PackConfig { public PurchaseCostIncreaseConfig[] arrPurchaseCostIncreaseConfig = []; }

/// <summary>What miners need: pickaxes for a film or for Glowstones, Sniffers, Bang Sticks, and the card that holds as long as the feast.</summary>
sealed class ToolShed() : PackFamily("halloween_pickaxe_pack", OfferType.HalloweenPickaxePack, () => Rows, Player.Get<PlayerHalloweenPickaxePack>)
{
    static ShopOfferBase<HalloweenPickaxePackConfig>? Rows => PackFamilies.Load<HalloweenPickaxePackConfig>("HalloweenPickaxePackCollection");

    /// <summary>The card also brings what it would have brought on the days before.</summary>
    public override Reward[] GetRewards(PackTemplateConfig pack)
    {
        var rewards = base.GetRewards(pack);
        if (Array.Find(rewards, reward => reward.resId == (int)MoneyType.HalloweenPickaxeDaily) is { } daily) rewards[0].resNumber += daily.resNumber * CardPacks.GetEventDayPass(GameEvent.EventType.Halloween);
        return rewards;
    }

    public override void Purchase(PackTemplateConfig pack)
    {
        var steps = Rows!.dataGroups.First(row => row.config == pack).arrPurchaseCostIncreaseConfig;
        if (steps.Length == 0 || GetLock(pack) != null || GetWay(pack) is not { purchaseType: PurchaseType.Currency } way) { base.Purchase(pack); return; }
        ScreenPurchaseCostIncreaseProperty shown = null!;
        shown = new(GetRewards(pack)[0], pack.GetResource(), way.purchaseCount, () => CountLeft(pack, way), steps,
            count => HandOver([pack], way.purchaseType, new(pack.idCurrency, shown.GetPrice(count)), count, $"{Source}_{pack.id}"));
        UILoader.ShowModal(ModalKey.PurchaseCostIncrease, shown).Forget($"How many of {Source}_{pack.id}");
    }
}

public static class HalloweenPickaxePackService
{
    static PackTemplateConfig? Find(MoneyType tool, PurchaseType way) =>
        PackFamilies.HalloweenPickaxes.Packs.FirstOrDefault(pack => pack.rewards[0].reward.resId == (int)tool && PackFamilies.HalloweenPickaxes.GetWay(pack)?.purchaseType == way);

    /// <summary>Somebody without pickaxes can have some for a film.</summary>
    public static bool IsAbleShowAdsPack() => MoneyService.GetMoney(MoneyType.HalloweenPickaxe).number < 1 && Find(MoneyType.HalloweenPickaxe, PurchaseType.Ads) != null;

    /// <summary>Somebody needs a tool: how many of it does he want for his Glowstones? Where there is another way, too, he sees both.</summary>
    public static void OpenScreenPurchase(MoneyType tool)
    {
        if (Find(tool, PurchaseType.Ads) == null && Find(tool, PurchaseType.Currency) is { } pack) PackFamilies.HalloweenPickaxes.Purchase(pack);
        else UILoader.ShowModal(ModalKey.HalloweenPickaxePack).Forget("The tool shed");
    }
}
