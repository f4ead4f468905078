namespace Lanternhold;

/// <summary>What the player's hero wears, and what that gives him.</summary>
public static class ItemService
{
    /// <summary>What everybody begins with: a pole with a lamp, and a patient horse.</summary>
    static readonly int[] first = [1000, 3000];

    static readonly SortedDictionary<int, ItemResource> equipped = [];

    static ItemService() => Host.AtEnd(equipped.Clear);

    static ItemCollection? collection => Assets.Load<ItemCollection>(PathUtils.itemConfig);
    static ItemGradeStatCollection? itemGradeStatCollection => Assets.Load<ItemGradeStatCollection>(PathUtils.itemGradeConfig);

    public static ItemType ItemTypeEnum(int itemId) => (ItemType)(itemId / GameConstant.ITEM_CONVERT);

    // ---- what is worn

    /// <summary>One item for each kind, in the order of the kinds.</summary>
    public static IReadOnlyCollection<ItemResource> GetAllEquips()
    {
        if (equipped.Count == 0) foreach (var id in first) Equip(id);
        return equipped.Values;
    }

    /// <summary>Puts an item in the place of the one of its kind.</summary>
    public static void Equip(int itemId, Rarity rarity = Rarity.Common, int level = 0) =>
        equipped[(int)ItemTypeEnum(itemId)] = Make(itemId, rarity, level);

    public static ItemResource Make(int itemId, Rarity rarity = Rarity.Common, int level = 0) => new(ResourceType.Item, itemId, 1, level, itemId, (int)rarity);

    public static int GetCurrentWeaponPick() => Pick(ItemType.Weapon);
    public static int GetHorsePick() => Pick(ItemType.Mount);
    public static int GetHeroPick() => Pick(ItemType.Hero);

    static int Pick(ItemType type) => GetAllEquips().FirstOrDefault(item => ItemTypeEnum(item.id) == type)?.id ?? GameConstant.NULL_NUMBER;

    /// <summary>The rigs that items lay over a rider: "weapon-1000+mount-3000".</summary>
    public static string GetWear(IEnumerable<ItemResource> items) => string.Join('+', items.Where(item => ItemTypeEnum(item.id) is ItemType.Weapon or ItemType.Mount)
        .Select(item => $"{(ItemTypeEnum(item.id) == ItemType.Weapon ? "weapon" : "mount")}-{item.id}"));

    // ---- what it gives

    public static ItemConfig? GetWeaponConfig(int id) => collection?.GetItemConfig(id);
    public static int Level(ItemResource item) => item.level;
    public static RPGStatType GetItemRPGStatType(int itemId) => itemGradeStatCollection?.Of(ItemTypeEnum(itemId))?.statType ?? RPGStatType.None;

    /// <summary>The value of its main stat; none when there is no row for it.</summary>
    public static float? GetStatItem(ItemResource item)
    {
        var type = ItemTypeEnum(item.id);
        if (itemGradeStatCollection?.Of(type) is not { } kind
            || itemGradeStatCollection.GetStatWithGradeAndRarity(type, Grade.A, (Rarity)item.rarity, item.GetUpgradeCount()) is not { } row) return null;
        return U.CalculatorStatFormula(kind.formula, kind.bonus, row.value, Level(item));
    }

    // ---- how it is called

    public static string GetNameLocalize(int id) => Texts.Get("item", $"item_name_{id}");
    public static string GetLocalizeActive(int id) => Texts.Get("item", $"item_4{id}_active_des");
    public static string GetLocalizePassive(int id) => Texts.Get("item", $"item_4{id}_passive_des");
    public static string GetIconResourcePath(int itemId) => string.Format(PathResourceUtils.iconItems, itemId);
}
