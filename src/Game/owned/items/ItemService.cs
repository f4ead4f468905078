namespace Lanternhold;

/// <summary>The items of the player's hero, what they give him, and how they grow.</summary>
public static class ItemService
{
    static PlayerItem itemWeapon => Player.Get<PlayerItem>();
    static PlayerItemLevel itemLevelData => Player.Get<PlayerItemLevel>();

    static ItemCollection? collection => Assets.Load<ItemCollection>();
    static ItemGradeStatCollection? itemGradeStatCollection => Assets.Load<ItemGradeStatCollection>();
    static ItemUpgradeCollection? itemUpgradeCollection => Assets.Load<ItemUpgradeCollection>();

    public static ItemType ItemTypeEnum(int itemId) => (ItemType)(itemId / GameConstant.ITEM_CONVERT);

    // ---- what is owned and worn

    /// <summary>The best of a kind first, and before all the one that is worn.</summary>
    public static List<ItemResource> GetItemWithType(ItemType kind) =>
    [
        .. itemWeapon.dataList.Where(item => ItemTypeEnum(item.id) == kind).OrderByDescending(item => item.isEquipInventory)
            .ThenByDescending(item => item.rarity).ThenByDescending(item => item.GetUpgradeCount()).ThenByDescending(item => ItemGrade(item.id)).ThenBy(item => item.id),
    ];

    /// <summary>One item for each kind, in the order of the kinds.</summary>
    public static IReadOnlyCollection<ItemResource> GetAllEquips() =>
        [.. itemWeapon.itemEquips.OrderBy(place => place.Key).Select(place => itemWeapon.GetItem(place.Value)).OfType<ItemResource>()];

    public static ItemResource? GetEquip(ItemType kind) => itemWeapon.itemEquips.TryGetValue((int)kind, out var number) ? itemWeapon.GetItem(number) : null;

    public static void Equip(ItemResource item)
    {
        itemWeapon.Equip(item);
        ItemDeeds.OnWear();
        EventManager.Emit(EventName.ItemInventory.EquipItemWeapon, item.inventoryId);
    }

    /// <summary>What gives the most of each kind, where that is more than what is worn.</summary>
    public static IEnumerable<ItemResource> GetBetter() => EnumService.Values<ItemType>()
        .Select(kind => GetItemWithType(kind).MaxBy(item => GetStatItem(item) ?? 0)).OfType<ItemResource>()
        .Where(item => GetEquip(ItemTypeEnum(item.id)) is not { } worn || GetStatItem(item) > GetStatItem(worn));

    /// <summary>Gives the player a new item, and puts it on.</summary>
    public static void Equip(int itemId, Rarity rarity = Rarity.Common) => Equip(itemWeapon.AddNewItem(itemId, rarity));

    /// <summary>An item that nobody owns.</summary>
    public static ItemResource Make(int itemId, Rarity rarity = Rarity.Common) => new(ResourceType.Item, itemId, 1, 0, GameConstant.NULL_NUMBER, (int)rarity);

    public static int GetHorsePick() => GetEquip(ItemType.Mount)?.id ?? GameConstant.NULL_NUMBER;

    /// <summary>The rigs that items lay over a rider: "hero-4000+weapon-1000+mount-3000". The outfit comes first, since the night lights of a mount win over those of a hat.</summary>
    public static string GetWear(IEnumerable<ItemResource> items) => string.Join('+', items.Select(item => (Kind: ItemTypeEnum(item.id), item.id))
        .Where(worn => worn.Kind is ItemType.Hero or ItemType.Weapon or ItemType.Mount).OrderBy(worn => worn.Kind == ItemType.Hero ? 0 : worn.id)
        .Select(worn => $"{worn.Kind.ToString().ToLowerInvariant()}-{worn.id}"));

    /// <summary>The hero's rig as he is dressed now, with what a picture lays over it.</summary>
    public static string GetHero(string over = "") => string.Join('+', new[] { $"unit-{GameConstant.HERO_ID}", GetWear(GetAllEquips()), over }.Where(part => part != ""));

    // ---- what it gives

    /// <summary>The items that exist.</summary>
    public static IEnumerable<int> GetAllId() => (collection?.dataGroups ?? []).Select(item => item.id);

    public static ItemConfig? GetWeaponConfig(int id) => collection?.GetItemConfig(id);
    public static Grade ItemGrade(int itemId) => itemUpgradeCollection?.Of(itemId)?.grade ?? Grade.A;

    /// <summary>The level of its place, from 0.</summary>
    public static int Level(ItemResource item) => itemLevelData.GetLevelSlot(ItemTypeEnum(item.id));

    public static RPGStatType GetItemRPGStatType(int itemId) => itemGradeStatCollection?.Of(ItemTypeEnum(itemId))?.statType ?? RPGStatType.None;

    /// <summary>The value of its main stat, now or after some more levels; none when there is no row for it.</summary>
    public static float? GetStatItem(ItemResource item, int levelsMore = 0)
    {
        var type = ItemTypeEnum(item.id);
        if (itemGradeStatCollection?.Of(type) is not { } kind
            || itemGradeStatCollection.GetStatWithGradeAndRarity(type, ItemGrade(item.id), (Rarity)item.rarity, item.GetUpgradeCount()) is not { } row) return null;
        return U.CalculatorStatFormula(kind.formula, kind.bonus, row.value, Level(item) + levelsMore);
    }

    // ---- what it can do

    /// <summary>The perks that an item has at its rarity, by rising rarity.</summary>
    public static IEnumerable<ItemPerkConfig> GetPerks(ItemResource item) => (GetWeaponConfig(item.id)?.perkConfigs ?? []).Where(perk => (int)perk.rarityUnlock <= item.rarity);

    // ---- how it grows

    public static bool IsLevelMax(ItemResource item) => Level(item) + 1 >= (itemUpgradeCollection?.Of(item.id)?.levelUpgradeMax ?? 1);

    /// <summary>The price of its next level.</summary>
    public static List<Resource> GetResourceUpgrade(ItemResource item) => itemUpgradeCollection?.GetCostRequire(item.id, Level(item)) ?? [];

    /// <summary>There is a next level, and money for it.</summary>
    public static bool CanUpgrade(ItemResource item) => !IsLevelMax(item) && MoneyService.IsEnoughManyMoney(GetResourceUpgrade(item));

    /// <summary>Pays for the next level of its place. When that can't be, the player is told what is missing.</summary>
    public static bool UpgradeItem(ItemResource item)
    {
        var price = GetResourceUpgrade(item);
        if (IsLevelMax(item) || !MoneyService.IsEnoughManyMoney(price, showPopup: true)) return false;
        MoneyService.SubManyMoney(price, "item_upgrade", $"{item.id}");
        itemLevelData.SetLevelSlot(ItemTypeEnum(item.id), Level(item) + 1);
        ItemDeeds.OnUpgrade(item);
        EventManager.Emit(EventName.ItemInventory.UpgradeItemSuccess, item.inventoryId);
        return true;
    }

    /// <summary>How many of the things that the hero wears could grow now.</summary>
    public static int CountUpgrades() => GetAllEquips().Count(CanUpgrade);

    // ---- how it is called

    public static (string Picture, string Colours) GetStatIcon(int itemId) => GetItemRPGStatType(itemId) == RPGStatType.Attack ? ("stat-attack", "") : ("heal", "main=red");

    public static string GetNameLocalize(int id) => Texts.Get("item", $"item_name_{id}");
    public static string GetDescriptionLocalize(int id) => Texts.Get("item", $"item_des_{id}");
    public static string GetLocalizeActive(int id) => Texts.Get("item", $"item_4{id}_active_des");
    public static string GetLocalizePassive(int id) => Texts.Get("item", $"item_4{id}_passive_des");

    /// <summary>What the skill of a weapon does, and how often.</summary>
    public static string DescribeSkill(int weaponId) => $"{GetLocalizeActive(weaponId)} {string.Format(Texts.Get("inventory", "cooldown"), GetWeaponConfig(weaponId)?.Cooldown)}";

    public static string GetSkillIcon(int weaponId) => $"Graphics/IconSkill/icon_skill_4{weaponId}";
    public static string GetIconResourcePath(int itemId) => $"Graphics/IconItems/4{itemId}";
}
