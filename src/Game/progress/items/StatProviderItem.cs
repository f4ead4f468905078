namespace Lanternhold;

/// <summary>What the hero wears.</summary>
sealed class StatProviderItem() : StatProviderBase(StatProviderType.Item)
{
    public override void ApplyStatProvider(StatDelivery hero) =>
        Wear(hero, hero.Tried is { } tried ? [.. ItemService.GetAllEquips().Where(worn => ItemService.ItemTypeEnum(worn.id) != ItemService.ItemTypeEnum(tried.id)), tried] : ItemService.GetAllEquips(), isOwn: true);

    /// <summary>Each with the level of the place where it is worn.</summary>
    public override string GetOnlineCode()
    {
        var items = ItemService.GetAllEquips().Select(item => item.GetCloneItemResource()).ToList();
        foreach (var item in items) item.level = ItemService.Level(item);
        return ResourceDecodeHelper.GetResourcesCode(items, withRarityLevel: true);
    }

    /// <summary>Another player's things, by their places.</summary>
    public override void ApplyOnlineStatProvider(StatDelivery hero, object data) { if (data is IReadOnlyDictionary<int, ItemResource> items) Wear(hero, [.. items.Values], isOwn: false); }

    static void Wear(StatDelivery hero, IReadOnlyCollection<ItemResource> items, bool isOwn)
    {
        U.Wear(hero.statCollection, items, isOwn);
        hero.totalRarity += items.Sum(item => item.rarity);
    }
}
