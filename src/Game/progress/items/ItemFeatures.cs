namespace Lanternhold;

/// <summary>What the hero wears.</summary>
sealed class ItemFeature : Feature
{
    public ItemFeature() : base(FeatureType.ItemEquipment)
    {
        (Window, News) = (ModalKey.ItemInventory, () => ItemService.CountUpgrades() + ItemService.GetBetter().Count() + Features.CountNews(ModalKey.Draws) + Features.CountNews(ModalKey.ItemFusion));
        Ways = [new(QuestGoToType.ItemInventory), new(QuestGoToType.GachaItem, Window: ModalKey.Draws), new(GoToType.GachaItem, Window: ModalKey.Draws)];
        Preview(() => new ToastResourcesProperties([.. ItemService.GetAllId().Take(14).Select((id, i) => ItemService.Make(id, (Rarity)(i % 6)))]));
        Preview(() => new ItemUpgradeProperties(ItemService.Make(1002, Rarity.Epic)));
        Preview(() => new ItemInfoProperty(ItemService.Make(1002, Rarity.Epic)));
    }

    public override void AtHome(SceneObject home) => ItemReport.TrackingInventory();
}

/// <summary>Nobody goes into a battle without a weapon.</summary>
sealed class ItemBattleService() : BattleService(ItemService.EquipDefault);
