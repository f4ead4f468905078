namespace Lanternhold;

/// <summary>How often an item grows within a rarity before it reaches the next.</summary>
[Content("Collection/item/item_upgrade_rarity_config")]
public sealed class ItemUpgradeRarityCollection
{
    public ItemUpgradeRarityConfig[] dataGroups = [];
    public int Steps(int rarity) => Array.Find(dataGroups, row => (int)row.rarity == rarity).rarityUpgradeCount;
}

public struct ItemUpgradeRarityConfig
{
    public Rarity rarity;
    public int rarityUpgradeCount;
}

/// <summary>An item as it was and as it is then, and how many equal ones it took, itself included.</summary>
public sealed record ItemFusion(ItemResource Before, ItemResource After, int Count);

/// <summary>Three equal items become a better one. The worn one grows and is never eaten.</summary>
public static class ItemFusionService
{
    const int food = 2;

    static PlayerItem itemWeapon => Player.Get<PlayerItem>();
    static ItemUpgradeRarityCollection collection => Assets.Load<ItemUpgradeRarityCollection>() ?? new();

    /// <summary>What <see cref="MergeAll"/> would make now.</summary>
    public static List<ItemFusion> GetAll() => Merge([.. itemWeapon.dataList.Select(Copy)]);

    public static int Count() => GetAll().Count;

    /// <summary>Merges whatever can be merged, also what comes of it.</summary>
    public static List<ItemFusion> MergeAll()
    {
        var made = Merge(itemWeapon.dataList);
        itemWeapon.Save();
        foreach (var (before, after, _) in made)
        {
            if (after.rarity <= before.rarity) continue;
            ItemDeeds.OnRarity(after);
            EventManager.Emit(EventName.Resources.ItemFused, new FusedItem(after, ItemService.ItemGrade(after.id).ToString()));
        }
        ItemDeeds.OnWear();
        EventManager.Emit(EventName.ItemInventory.MergeAllSuccess);
        return made;
    }

    static List<ItemFusion> Merge(List<ItemResource> items)
    {
        var made = new Dictionary<ItemResource, ItemFusion>();
        foreach (var id in items.Select(item => item.id).Distinct().Order().ToList())
            for (var rarity = 0; rarity <= U.GetRarityMax(); rarity++)
                while (Next(items, id, rarity) is var (main, eaten))
                {
                    var before = made.GetValueOrDefault(main) ?? new(Copy(main), main, 1);
                    made[main] = before with { Count = before.Count + eaten.Sum(item => made.Remove(item, out var earlier) ? earlier.Count : 1) };
                    items.RemoveAll(eaten.Contains);
                    Grow(main);
                }
        return [.. made.Values.OrderByDescending(fusion => fusion.After.rarity).ThenBy(fusion => fusion.After.id)];
    }

    /// <summary>Who can grow next, and by whom.</summary>
    static (ItemResource Main, List<ItemResource> Eaten)? Next(List<ItemResource> items, int id, int rarity)
    {
        var same = items.Where(item => item.id == id && item.rarity == rarity)
            .OrderByDescending(item => item.isEquipInventory).ThenByDescending(item => item.GetUpgradeCount()).ThenBy(item => item.inventoryId).ToList();
        if (same.Find(CanGrow) is not { } main) return null;
        var eaten = same.Where(item => item != main && !item.isEquipInventory && item.GetUpgradeCount() == 0).TakeLast(food).ToList();
        return eaten.Count == food ? (main, eaten) : null;
    }

    static bool CanGrow(ItemResource item) => item.rarity < U.GetRarityMax() || item.GetUpgradeCount() < collection.Steps(item.rarity);

    static void Grow(ItemResource item)
    {
        if (item.GetUpgradeCount() < collection.Steps(item.rarity)) (item.upgradeRarityDict ??= [])[item.rarity] = item.GetUpgradeCount() + 1;
        else item.rarity++;
    }

    static ItemResource Copy(ItemResource item)
    {
        var copy = item.GetCloneItemResource();
        (copy.inventoryId, copy.isEquipInventory) = (item.inventoryId, item.isEquipInventory);
        return copy;
    }
}
