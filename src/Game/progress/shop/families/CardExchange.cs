namespace Lanternhold;

/// <summary>Which cards lie there now, by the places of the packs.</summary>
[Kept(DataPlayerType.PlayerShopExchangeCard)]
public sealed class PlayerShopExchangeCard : PlayerRolledPack
{
    [Key("7")] public List<int> listRandom = [];

    public override void Reset()
    {
        listRandom = CardExchange.Draw();
        base.Reset();
    }
}

/// <summary>Cards for crumbs of others: new ones each day and with each roll, and mostly such as can still grow.</summary>
public sealed class CardExchange() : RolledPackFamily("shop_exchange_card", OfferType.ShopExchangeCard, "Collection/shop/shop_exchange_card_reroll", "ReRollShopExchangeCardBtn",
    Load, Player.Get<PlayerShopExchangeCard>)
{
    static ShopOfferBase<PackGroupConfig>? Load() => PackFamilies.Load<PackGroupConfig>("ShopExchangeCardsCollection");

    internal static List<int> Draw() => [.. Load()?.GetTemplateConfig().Select(pack => Draw((Rarity)pack.rewards[0].reward.resRarity)) ?? []];

    static int Draw(Rarity rarity)
    {
        var cards = GachaService.Of(GachaMode.Card);
        return (cards.Pick(rarity, isOfUse: card => !cards.IsFull(card.resId)) ?? cards.Pick(rarity))?.resId ?? 0;
    }

    /// <summary>Drawn when somebody looks for the first time, and when there are more or fewer places than before.</summary>
    static List<int> GetDrawn(int places)
    {
        if (Player.Get<PlayerShopExchangeCard>().listRandom.Count != places) Player.Change<PlayerShopExchangeCard>().listRandom = Draw();
        return Player.Get<PlayerShopExchangeCard>().listRandom;
    }

    /// <summary>Always one card, never more with the campaign.</summary>
    public override Reward[] GetRewards(PackTemplateConfig pack)
    {
        var (card, packs) = (pack.rewards[0].GetReward(0), Packs.ToList());
        var drawn = card.GetCopy();
        drawn.resId = GetDrawn(packs.Count).ElementAtOrDefault(packs.IndexOf(pack));
        return [RewardsService.CanGrant(drawn) ? drawn : card];
    }

    public override bool IsFull(PackTemplateConfig pack) => GachaService.Of(GachaMode.Card).IsFull(GetRewards(pack)[0].resId);
}
