namespace Lanternhold;

sealed class CardFeature : Feature
{
    public CardFeature() : base(FeatureType.CardEquipment)
    {
        (Window, News) = (ModalKey.Card, () => CardService.CountUpgrades() + CardCollectionRewardService.CountNews() + GachaService.Of(GachaMode.Card).CountWaiting());
        (Pays, Collect) = (static () => CardCollectionRewardService.CountNews() > 0, CardCollectionRewardService.ClaimAll);
        Help = static () => CardService.GetAllItem().FirstOrDefault(CardService.CanUpgrade) is { } card
            ? new(CardService.GetIconResourcePath(card.id), CardService.GetNameLocalize(card.id), CardService.GetDescriptionLocalize(card.id), Texts.Get("inventory", "upgrade"), () => CardService.UpgradeCard(card)) : null;
        Ways = [new(QuestGoToType.CardInventory), new(QuestGoToType.GachaCard, Tab: 2), new(GoToType.GachaCard, Tab: 2)];
        Preview(static () => new CardUpgradeProperties(50012));
        Preview(static () => new CardInfoProperty(50012));
        Preview(static () => new CardSetPackProperty(2));
    }

    public override void AtHome(SceneObject home)
    {
        CardService.CheckOpenSlots();
        foreach (var card in CardService.GetAllItem()) CardService.Exchange(card);
    }
}
