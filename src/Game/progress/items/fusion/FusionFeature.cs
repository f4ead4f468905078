namespace Lanternhold;

/// <summary>Items that become a better one.</summary>
sealed class FusionFeature : Feature
{
    public FusionFeature()
    {
        (Window, News) = (ModalKey.ItemFusion, () => ItemFusionService.GetMerges().Count + ItemFusionService.GetHungry().Count(item => item.isEquipInventory && ItemFusionService.IsNewGrade(item)));
        Suits = static got => got.type == ResourceType.Item && ItemFusionService.GetMeal(got.id, got.rarity) is { } meal ? Merge(meal) : null;
        Preview(() =>
        {
            var bow = ItemService.Make(1001, Rarity.Legendary);
            (bow.level, bow.upgradeRarityDict![bow.rarity]) = (3, 2);
            return new ItemDownProperty(bow);
        });
    }

    /// <summary>Three of a kind have come together.</summary>
    static QuickHelp Merge(ItemMerge meal)
    {
        var grown = ItemFusionService.GetNextGrade(meal.Mains[0]);
        var (worn, after) = (ItemFeature.Worth(ItemService.GetEquip(ItemService.ItemTypeEnum(meal.Id))), ItemFeature.Worth(grown));
        var help = ItemFeature.Make(grown, "merge", worn, after, () => ItemFusionService.Eat(meal)) with { Call = "grows_now", Gain = after / Math.Max(1, worn) };
        return after > worn ? help : help with { Words = Texts.Get("gacha", "three_alike", Texts.Get("rarity", $"rarity_{grown.rarity}")), Gain = .01f };
    }
}
