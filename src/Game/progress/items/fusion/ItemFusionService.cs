namespace Lanternhold;

/// <summary>
/// An item eats two others and grows. Up to Epic it eats copies of itself and reaches the next rarity; from Unique on it first grows some steps,
/// for which anything that is worn in the same place will do. What is worn is never eaten.
/// </summary>
public static partial class ItemFusionService
{
    /// <summary>The place of the item that grows; its foods have those after it.</summary>
    public const int Main = 0;

    public const int Foods = 2;

    /// <summary>What lies on the table, by its numbers in the bag: what grows, and its foods.</summary>
    static readonly Dictionary<int, int> itemFusionEquips = [];

    static ItemFusionService() => Host.AtEnd(itemFusionEquips.Clear);

    static PlayerItem itemWeapon => Player.Get<PlayerItem>();
    static ItemUpgradeRarityCollection collection => Assets.Load<ItemUpgradeRarityCollection>()!;

    // ---- who eats what

    static bool IsLow(ItemResource item) => item.rarity < (int)Rarity.Unique;

    /// <summary>It can't grow any more.</summary>
    public static bool IsTop(ItemResource item) => collection.GetItemUpgradeRarityMaxConfig() is var top && item.rarity >= (int)top.rarity && item.GetUpgradeCount() >= top.rarityUpgradeCount;

    /// <summary>With its next meal it reaches the next rarity, for which it needs copies of itself.</summary>
    public static bool IsNewGrade(ItemResource item) => !IsTop(item) && (IsLow(item) || item.GetUpgradeCount() >= collection.GetItemUpgradeRarityConfig(item.rarity).rarityUpgradeCount);

    /// <summary>Where it is worn, also for the stones that only feed others.</summary>
    static ItemType Place(int itemId) => ItemService.IsSpecialUpgradeItem(itemId) ? (ItemType)(itemId % GameConstant.ITEM_CONVERT) : ItemService.ItemTypeEnum(itemId);

    /// <summary>What has grown itself is nobody's food.</summary>
    static bool IsFresh(ItemResource item) => !item.isEquipInventory && item.GetUpgradeCount() == 0;

    public static bool IsFoodForMainItem(ItemResource main, ItemResource food) =>
        food != main && IsFresh(food) && food.rarity == main.rarity && !IsTop(main) && (IsNewGrade(main) ? food.id == main.id : Place(food.id) == Place(main.id));

    public static List<ItemResource> GetFoodItemWithFusion(ItemResource main) => itemWeapon.dataList.FindAll(item => IsFoodForMainItem(main, item));

    /// <summary>All that could grow right now.</summary>
    public static HashSet<ItemResource> GetHungry()
    {
        var (copies, kin) = (new Dictionary<(int, int), int>(), new Dictionary<(int, ItemType), int>());
        foreach (var food in itemWeapon.dataList.Where(IsFresh))
        {
            copies[(food.rarity, food.id)] = copies.GetValueOrDefault((food.rarity, food.id)) + 1;
            kin[(food.rarity, Place(food.id))] = kin.GetValueOrDefault((food.rarity, Place(food.id))) + 1;
        }
        return [.. itemWeapon.dataList.Where(item => !ItemService.IsSpecialUpgradeItem(item.id) && !IsTop(item)
            && (IsNewGrade(item) ? copies.GetValueOrDefault((item.rarity, item.id)) : kin.GetValueOrDefault((item.rarity, Place(item.id)))) - (IsFresh(item) ? 1 : 0) >= Foods)];
    }

    // ---- the table

    /// <summary>What lies in that place, if anything does.</summary>
    public static ItemResource? GetItem(int index) => itemFusionEquips.TryGetValue(index, out var number) ? itemWeapon.GetItem(number) : null;

    static List<ItemResource> GetFoods() => [.. Enumerable.Range(Main + 1, Foods).Select(GetItem).OfType<ItemResource>()];

    /// <summary>The first free place; <see cref="GameConstant.NULL_NUMBER"/> when all are taken.</summary>
    public static int GetItemTypeEquipInfusion() => Enumerable.Range(Main, Foods + 1).Where(index => GetItem(index) == null).DefaultIfEmpty(GameConstant.NULL_NUMBER).First();

    /// <summary>Where an item lies; <see cref="GameConstant.NULL_NUMBER"/> for one that does not.</summary>
    public static int GetIndexUnEquipFusion(ItemResource item) => itemFusionEquips.Where(place => place.Value == item.inventoryId).Select(place => place.Key).DefaultIfEmpty(GameConstant.NULL_NUMBER).First();

    public static bool IsEquipItemInFusion(ItemResource item) => itemFusionEquips.ContainsValue(item.inventoryId);

    /// <summary>Lays an item in a free place. The player is told why if it can't lie there.</summary>
    public static bool EquipFusion(int index, ItemResource item)
    {
        var refusal = itemWeapon.GetItem(item.inventoryId) == null || GetItem(index) != null || IsEquipItemInFusion(item) ? "equip_fail"
            : index == Main ? ItemService.IsSpecialUpgradeItem(item.id) ? "equip_main_item_plz" : null
            : GetItem(Main) is { } main && IsFoodForMainItem(main, item) ? null : "equip_fail";
        if (refusal == null) itemFusionEquips[index] = item.inventoryId;
        else UILoader.ShowNotification("fusion", refusal);
        return refusal == null;
    }

    /// <summary>Takes an item back. Without the one that should grow, its foods go, too.</summary>
    public static void UnEquipFusion(int index)
    {
        if (index == Main) Clear();
        else itemFusionEquips.Remove(index);
    }

    public static void Clear() => itemFusionEquips.Clear();

    public static bool CanFusionItem() => GetItem(Main) is { } main && GetFoods() is { Count: Foods } foods && foods.TrueForAll(food => IsFoodForMainItem(main, food));

    /// <summary>What lies on the table becomes one. Nothing when something of it is gone meanwhile, which the player is told.</summary>
    public static ItemResource? FusionSuccess()
    {
        var (can, main, foods) = (CanFusionItem(), GetItem(Main), GetFoods());
        Clear();
        if (!can)
        {
            UILoader.ShowNotification("fusion", "equip_fail");
            return null;
        }
        itemWeapon.Remove(foods);
        OnFusionItem(main!);
        itemWeapon.Sort();
        ItemDeeds.OnRarity(main!);
        if (main!.isEquipInventory) ItemDeeds.OnWear();
        EventManager.Emit(EventName.Resources.ItemFused, new FusedItem(main, ItemService.ItemGrade(main.id).ToString()));
        ItemReport.TrackingInventory();
        EventManager.Emit(EventName.ItemFusion.FusionItemSuccess);
        return main;
    }

    /// <summary>One meal's growth.</summary>
    static void OnFusionItem(ItemResource item)
    {
        if (IsNewGrade(item)) item.rarity++;
        else (item.upgradeRarityDict ??= [])[item.rarity] = item.GetUpgradeCount() + 1;
    }

    /// <summary>An item as it will be after its next meal; as it is when it can't grow.</summary>
    public static ItemResource GetNextGrade(ItemResource item)
    {
        var next = item.GetCloneItemResource();
        if (!IsTop(item)) OnFusionItem(next);
        return next;
    }
}
