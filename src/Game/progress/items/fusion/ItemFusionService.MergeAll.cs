namespace Lanternhold;

/// <summary>So many equal items that grow, and the two that each of them eats.</summary>
public sealed record ItemMerge(int Id, int Rarity, IReadOnlyList<ItemResource> Mains, IReadOnlyList<ItemResource> Foods);

public static partial class ItemFusionService
{
    /// <summary>
    /// What can be merged without a thought, the rarest first: equal items up to Epic. What is worn stays as it is, and so does what another set holds;
    /// what comes of it merges only the next time.
    /// </summary>
    public static List<ItemMerge> GetMerges()
    {
        var kept = ItemSetService.GetKept();
        return
        [
            .. from item in itemWeapon.dataList
               where IsLow(item) && IsFresh(item) && !kept.Contains(item.inventoryId)
               group item by (item.rarity, item.id) into same
               let grown = same.Count() / (Foods + 1)
               where grown > 0
               orderby same.Key.rarity descending, same.Key.id
               select new ItemMerge(same.Key.id, same.Key.rarity, [.. same.Take(grown)], [.. same.Skip(grown).Take(grown * Foods)]),
        ];
    }

    /// <summary>What a thing of that kind and two others like it make better without a thought: the worn one if there is such. Nothing when there are too few.</summary>
    public static ItemMerge? GetMeal(int id, int rarity)
    {
        var kept = ItemSetService.GetKept();
        var alike = itemWeapon.dataList.Where(item => item.id == id && item.rarity == rarity && IsLow(item) && (item.isEquipInventory || IsFresh(item) && !kept.Contains(item.inventoryId)))
            .OrderByDescending(static item => item.isEquipInventory).ToList();
        return alike.Count > Foods ? new(id, rarity, alike[..1], alike[1..(Foods + 1)]) : null;
    }

    /// <summary>Merges these alone, and returns what has grown.</summary>
    public static ItemResource? Eat(ItemMerge meal)
    {
        Clear();
        foreach (var item in meal.Mains.Concat(meal.Foods)) EquipFusion(GetItemTypeEquipInfusion(), item);
        return FusionSuccess();
    }

    /// <summary>Merges all that the player wants to, and returns what has grown.</summary>
    public static List<ItemResource> MergeAll(Predicate<ItemMerge>? wants = null)
    {
        var merges = GetMerges().FindAll(merge => wants?.Invoke(merge) != false);
        var grown = merges.SelectMany(merge => merge.Mains).ToList();
        itemWeapon.Remove(merges.SelectMany(merge => merge.Foods));
        foreach (var item in grown)
        {
            OnFusionItem(item);
            ItemDeeds.OnRarity(item);
        }
        itemWeapon.Sort();
        EventManager.Emit(EventName.ItemInventory.MergeAllSuccess);
        return grown;
    }
}
