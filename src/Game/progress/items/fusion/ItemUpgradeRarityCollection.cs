namespace Lanternhold;

/// <summary>How often an item grows within a rarity before it reaches the next. The last row is the top: nothing grows beyond it.</summary>
[Content("Collection/item/item_upgrade_rarity_config")]
public sealed class ItemUpgradeRarityCollection
{
    public ItemUpgradeRarityConfig[] dataGroups = [];

    /// <summary>The row of that rarity; the last one for a rarity without.</summary>
    public ItemUpgradeRarityConfig GetItemUpgradeRarityConfig(int rarity) => Array.FindIndex(dataGroups, row => (int)row.rarity == rarity) is >= 0 and var found ? dataGroups[found] : GetItemUpgradeRarityMaxConfig();

    public ItemUpgradeRarityConfig GetItemUpgradeRarityMaxConfig() => dataGroups[^1];
}

public struct ItemUpgradeRarityConfig
{
    public Rarity rarity;
    public int rarityUpgradeCount;
}
