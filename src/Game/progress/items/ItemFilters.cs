namespace Lanternhold;

/// <summary>By what a list of items is chosen and ordered: its tabs for each kind, and what can be picked above it.</summary>
static class ItemFilters
{
    public static void Load(TabHelper tabs, Dropdown rarities, Dropdown orders, Action changed)
    {
        rarities.Options = [.. EnumService.Values<RarityFilter>().Select(static rarity =>
            new Option(rarity == RarityFilter.all ? Texts.Get("inventory", "filter_any_rarity") : Texts.Get("rarity", $"rarity_{(int)rarity}"), $"Graphics/IconItemRarity/icon_item_rarity_{(int)rarity}"))];
        rarities.value = (int)RarityFilter.all;
        orders.Options = [.. EnumService.Values<SortItemNew>().Select(static order => new Option(Texts.Get("inventory", $"sort_{order.ToString().ToLowerInvariant()}"), "sort"))];
        rarities.Changed = orders.Changed = _ => changed();
        var kinds = EnumService.Values<ItemFilter>().Skip(1);
        tabs.Load([Texts.Get("inventory", "filter_rarity_all"), .. kinds.Select(static _ => "")], _ => changed(), drawings: ["", .. kinds.Select(static kind => $"Graphics/IconFusions/{(int)kind}")]);
    }
}
