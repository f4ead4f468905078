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
