namespace Lanternhold;

/// <summary>Items that become a better one.</summary>
sealed class FusionFeature : Feature
{
    public FusionFeature()
    {
        (Window, News) = (ModalKey.ItemFusion, () => ItemFusionService.GetMerges().Count + ItemFusionService.GetHungry().Count(item => item.isEquipInventory && ItemFusionService.IsNewGrade(item)));
        Suits = static got => got.type == ResourceType.Item && ItemFusionService.GetMeal(got.id, got.rarity) is { } meal ? Merge(meal) : null;
        // it costs nothing, as what is better than the worn one
        Help = static () => ItemService.GetAllEquips().Select(static worn => ItemFusionService.GetMeal(worn.id, worn.rarity))
            .OfType<ItemMerge>().Where(static meal => !IsSpare(meal)).Select(Merge).MaxBy(static help => help.Gain) is { } best
            ? best with { Gain = float.MaxValue } : null;
        Preview(static () => new ItemGrownProperty(ItemService.Make(3001, Rarity.Rare), ItemService.Make(3001, Rarity.Epic)));
        Preview(() =>
        {
            var bow = ItemService.Make(1001, Rarity.Legendary);
            (bow.level, bow.upgradeRarityDict![bow.rarity]) = (3, 2);
            return new ItemDownProperty(bow);
        });
    }

    /// <summary>Spare things merge by themselves while he is away.</summary>
    public override void AtHome(SceneObject home)
    {
        var grown = new HashSet<ItemResource>();
        // what came of three may be the third of others
        while (ItemFusionService.GetMerges().Exists(IsSpare)) grown.UnionWith(ItemFusionService.MergeAll(IsSpare));
        grown.IntersectWith(ItemService.GetAllItem());
        if (grown.Count > 0) Notice.Tell(Texts.Get("inventory", "merged_alone", string.Join(", ", grown.Select(static item => $"{ItemService.GetNameLocalize(item.id)} ({Texts.Get("rarity", $"rarity_{item.rarity}")})"))));
    }

    /// <summary>What comes of them is no better than what he wears: there is nothing to decide.</summary>
    static bool IsSpare(ItemMerge merge) => Worth(ItemFusionService.GetNextGrade(merge.Mains[0])) <= Worth(ItemService.GetEquip(ItemService.ItemTypeEnum(merge.Id)));

    /// <summary>Three of a kind have come together. What comes of them is seen beside what he wears, or else beside what they were.</summary>
    static QuickHelp Merge(ItemMerge meal)
    {
        var grown = ItemFusionService.GetNextGrade(meal.Mains[0]);
        var (worn, after) = (Worth(ItemService.GetEquip(ItemService.ItemTypeEnum(meal.Id))), Worth(grown));
        var help = ItemFeature.Make(grown, "merge", IsSpare(meal) ? Worth(meal.Mains[0]) : worn, after, () => Eat(meal)) with { Call = "grows_now", Gain = after / Math.Max(1, worn), Becomes = grown };
        return !IsSpare(meal) && NextBattle.Tell(grown) is { } felt ? help with { Words = felt } : help;
    }

    /// <summary>It is done before it is seen; what the hero wears changes only when the player says so there.</summary>
    static void Eat(ItemMerge meal)
    {
        var before = meal.Mains[0].GetCloneItemResource();
        if (ItemFusionService.Eat(meal) is { } grown) UILoader.ShowModal(ModalKey.ItemGrown, new ItemGrownProperty(before, grown)).Forget();
    }

    static float Worth(ItemResource? item) => ItemFeature.Worth(item);
}
