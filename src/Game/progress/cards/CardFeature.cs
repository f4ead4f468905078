namespace Lanternhold;

sealed class CardFeature : Feature
{
    public CardFeature() : base(FeatureType.CardEquipment)
    {
        (Window, News) = (ModalKey.CardInventory, () => CardService.CountUpgrades() + GachaService.Of(GachaMode.Card).CountWaiting());
    }

    public override void AtHome(SceneObject home) => CardService.CheckOpenSlots();
}
