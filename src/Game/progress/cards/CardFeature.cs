namespace Lanternhold;

sealed class CardFeature : Feature
{
    public CardFeature() : base(FeatureType.CardEquipment)
    {
        (Window, News) = (ModalKey.Card, static () => CardService.CountUpgrades() + CardCollectionRewardService.CountNews() + GachaService.Of(GachaMode.Card).CountWaiting());
        (Rest, IsForGrowth, Opens) = (static () => CardService.CountUpgrades() + GachaService.Of(GachaMode.Card).CountRest(), true, static () => GachaService.Of(GachaMode.Card).CountRest() > 0);
        (Pays, Collect) = (static () => CardCollectionRewardService.CountNews() > 0, CardCollectionRewardService.ClaimAll);
        Help = static () => GachaService.GetUnopened(GachaMode.Card) ?? GrowAll();
        Suits = static got => got.type != ResourceType.Card || CardService.GetCard(got.id) is not { } card ? null
            : CardService.CanUpgrade(card) && Grows(card) >= felt ? Grow(card)
            : card.count == got.number && CardService.GetCardRarity(card.id) is >= Rarity.Epic and var rarity
                ? Grow(card) with { Words = CardService.GetStatDesTxt(card.id, card.star), Press = "", Gain = (int)rarity, Call = "helps_now" } : null;
        Ways = [new(QuestGoToType.CardInventory), new(QuestGoToType.GachaCard, Tab: 2), new(GoToType.GachaCard, Tab: 2)];
        Preview(static () => new CardUpgradeProperties(50012));
        Preview(static () => new CardInfoProperty(50012));
        Preview(static () => new CardSetPackProperty(2));
    }

    /// <summary>A card that grows by less is no great find; a new one of the dear ones is, and there is nothing to do: it helps from now on.</summary>
    const float felt = .1f;

    /// <summary>It costs nothing, so there is nothing to choose: one press for all of them, told by the best.</summary>
    static QuickHelp? GrowAll()
    {
        var ready = CardService.GetAllItem().Where(CardService.CanUpgrade).ToList();
        if (ready.MaxBy(Grows) is not { } best) return null;
        var help = Grow(best);
        return ready.Count == 1 ? help : help with { Words = $"{help.Words} {Texts.Get("common", "more_finds", ready.Count - 1)}", Take = static () => CardService.UpgradeAllCard() };
    }

    static QuickHelp Grow(CardResource card) =>
        new(CardService.GetIconResourcePath(card.id), CardService.GetNameLocalize(card.id), CardService.GetDescriptionLocalize(card.id), Texts.Get("inventory", "upgrade"), () => CardService.UpgradeCard(card), Gain: Grows(card));

    /// <summary>What one more star adds, as a part; whole numbers are silver or troops, and of those one is little.</summary>
    static float Grows(CardResource card) => CardService.GetCardInfo(card.id)?.data is { bonusStarType: "%" } data ? Math.Abs(data.bonusStar) : 0;

    public override void AtHome(SceneObject home)
    {
        CardService.CheckOpenSlots();
        foreach (var card in CardService.GetAllItem()) CardService.Exchange(card);
    }
}
