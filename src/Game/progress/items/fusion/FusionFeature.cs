namespace Lanternhold;

/// <summary>Items that become a better one.</summary>
sealed class FusionFeature : Feature
{
    public FusionFeature()
    {
        (Window, News) = (ModalKey.ItemFusion, () => ItemFusionService.GetMerges().Count + ItemFusionService.GetHungry().Count(item => item.isEquipInventory && ItemFusionService.IsNewGrade(item)));
        Preview(() =>
        {
            var bow = ItemService.Make(1001, Rarity.Legendary);
            (bow.level, bow.upgradeRarityDict![bow.rarity]) = (3, 2);
            return new ItemDownProperty(bow);
        });
    }
}
