namespace Lanternhold;

/// <summary>What the bag shows; the kinds are those of <see cref="ItemType"/>.</summary>
public enum ItemFilter { All, Weapon, Artifact, Mount, Hero }

/// <summary>One rarity, or all.</summary>
public enum RarityFilter { Common, Rare, Epic, Unique, Legendary, Divine, all }

public enum SortItemNew { Default, Grade, Rarity, Type }

/// <summary>Lists of items, as the bag and the table of fusions show them.</summary>
public static class ItemLists
{
    /// <summary>
    /// What the bag shows. The order is one of the whole bag, and kept: choosing one sorts all that there is, and a single kind shows it, too.
    /// </summary>
    public static List<ItemResource> GetAllItemWithFilter(ItemFilter filter, RarityFilter rarityFilter, SortItemNew sortItem)
    {
        if (filter != ItemFilter.All) return FilterRarityItem(ItemService.GetItemWithType((ItemType)filter), rarityFilter);
        Player.Get<PlayerItem>().Sort(sortItem);
        return FilterRarityItem([.. ItemService.GetAllItem()], rarityFilter);
    }

    public static List<ItemResource> FilterRarityItem(List<ItemResource> items, RarityFilter rarityFilter) =>
        rarityFilter == RarityFilter.all ? items : items.FindAll(item => item.rarity == (int)rarityFilter);

    /// <summary>Sorts that list. What is equal stays as it was.</summary>
    public static List<ItemResource> CheckSort(List<ItemResource> items, SortItemNew sortItem)
    {
        var sorted = items.OrderBy(item => Place(item, sortItem)).ToList();
        items.Clear();
        items.AddRange(sorted);
        return items;
    }

    /// <summary>What is worn comes first in every order, then the stones.</summary>
    static (bool, bool, (int, int, int, int), int) Place(ItemResource item, SortItemNew order)
    {
        var (kind, grade, rarity) = ((int)ItemService.ItemTypeEnum(item.id), -(int)ItemService.ItemGrade(item.id), -item.rarity);
        return (!item.isEquipInventory, !ItemService.IsSpecialUpgradeItem(item.id), order switch
        {
            SortItemNew.Default => (rarity, -item.GetUpgradeCount(), kind, grade),
            SortItemNew.Grade => (grade, rarity, 0, 0),
            SortItemNew.Rarity => (rarity, grade, 0, 0),
            _ => (kind, rarity, grade, 0),
        }, item.id);
    }
}
