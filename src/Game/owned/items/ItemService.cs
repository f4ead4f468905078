namespace Lanternhold;

/// <summary>The items of the player's hero, what they give him, and how they grow.</summary>
public static class ItemService
{
    static PlayerItem itemWeapon => Player.Get<PlayerItem>();
    static PlayerItemLevel itemLevelData => Player.Get<PlayerItemLevel>();

    static ItemCollection? collection => Assets.Load<ItemCollection>();
    static ItemGradeStatCollection? itemGradeStatCollection => Assets.Load<ItemGradeStatCollection>();
    static ItemUpgradeCollection? itemUpgradeCollection => Assets.Load<ItemUpgradeCollection>();

    /// <summary>Where the hero wears something, as players know it.</summary>
    public static readonly IReadOnlyList<ItemType> Places = [ItemType.Weapon, ItemType.Artifact, ItemType.Mount, ItemType.Hero];

    public static ItemType ItemTypeEnum(int itemId) => (ItemType)(itemId / GameConstant.ITEM_CONVERT);

    /// <summary>A stone: it is never worn, but feeds what is.</summary>
    public static bool IsSpecialUpgradeItem(int itemId) => ItemTypeEnum(itemId) == ItemType.Stone;

    /// <summary>The stone for what is worn in the same place: 5001 for weapons.</summary>
    public static int GetSpecialUpgradeItem(int itemId) => (int)ItemType.Stone * GameConstant.ITEM_CONVERT + (int)ItemTypeEnum(itemId);

    // ---- what is owned and worn

    /// <summary>The bag, in its order.</summary>
    public static IReadOnlyList<ItemResource> GetAllItem() => itemWeapon.dataList;

    public static List<ItemResource> GetItemWithType(ItemType kind) => itemWeapon.dataList.FindAll(item => ItemTypeEnum(item.id) == kind);

    public static ItemResource? GetItemResource(int inventoryId) => itemWeapon.GetItem(inventoryId);

    /// <summary>One item for each kind, in the order of the kinds.</summary>
    public static IReadOnlyCollection<ItemResource> GetAllEquips() => [.. Places.Select(GetEquip).OfType<ItemResource>()];

    public static ItemResource? GetEquip(ItemType kind) => itemWeapon.itemEquips.TryGetValue((int)kind, out var number) ? itemWeapon.GetItem(number) : null;

    /// <summary>The weapon that another would take the place of: nothing when it is worn itself or is no weapon.</summary>
    public static ItemResource? Rival(ItemResource item) =>
        ItemTypeEnum(item.id) == ItemType.Weapon && GetEquip(ItemType.Weapon) is { } worn && (worn.id, worn.rarity) != (item.id, item.rarity) ? worn : null;

    /// <summary>Puts an item on, in place of the one of its kind. False for what the player has not, and for stones; he is told.</summary>
    public static bool Equip(ItemResource item)
    {
        if (itemWeapon.GetItem(item.inventoryId) != item || IsSpecialUpgradeItem(item.id))
        {
            Notice.Tell(Texts.Get("common", "equip_fail"));
            return false;
        }
        if (item.isEquipInventory) return true;
        var kind = ItemTypeEnum(item.id);
        if (kind == ItemType.Weapon && GetEquip(kind) is { } last && last.id != item.id)
            Player.Change<PlayerItem>().refusedWeapons = GetItemWithType(kind).Exists(other => Worth(other).CompareTo(Worth(item)) > 0) ? itemWeapon.inventoryIdMax : 0;
        if (itemWeapon.Wear(kind, item) is { } before) EventManager.Emit(EventName.ItemInventory.UnEquipItemWeapon, new(kind, before.inventoryId));
        ItemDeeds.OnWear();
        EventManager.Emit(EventName.ItemInventory.EquipItemWeapon, new(kind, item.inventoryId));
        return true;
    }

    /// <summary>Takes off what is worn there. False when nothing is.</summary>
    public static bool UnEquip(ItemType kind)
    {
        if (itemWeapon.Wear(kind, null) is not { } before) return false;
        EventManager.Emit(EventName.ItemInventory.UnEquipItemWeapon, new(kind, before.inventoryId));
        return true;
    }

    /// <summary>For a hero without a weapon: puts the first thing of its kind in each place that is free.</summary>
    public static void EquipDefault()
    {
        if (GetEquip(ItemType.Weapon) != null) return;
        foreach (var kind in Places) if (GetEquip(kind) == null && GetItemWithType(kind) is [var item, ..]) Equip(item);
    }

    /// <summary>What gives the most of each kind, where that is more than what is worn. A weapon that he likes gives way only to its own kind, and to a rarer one that he has not seen yet.</summary>
    public static IEnumerable<ItemResource> GetBetter() => Places
        .Select(kind => GetItemWithType(kind).Where(item => kind != ItemType.Weapon || item.inventoryId >= itemWeapon.refusedWeapons || item.id == GetEquip(kind)?.id).MaxBy(Worth)).OfType<ItemResource>()
        .Where(item => GetEquip(ItemTypeEnum(item.id)) is not { } worn || Worth(item).CompareTo(Worth(worn)) > 0 && (Rival(item) == null || item.id == worn.id || item.rarity > worn.rarity));

    /// <summary>A weapon of another kind than the worn one, and as good: the first such that he has.</summary>
    public static ItemResource? GetOther(int id, int rarity) => GetAllItem().Where(item => item.id == id && item.rarity >= rarity).ToList() is [var only]
        && Rival(only) is { } worn && only.id != worn.id && Worth(only).CompareTo(Worth(worn)) >= 0 ? only : null;

    static (int, float) Worth(ItemResource item) => (item.rarity, GetStatItem(item) ?? 0);

    /// <summary>How many he has of those of which three become a better one; 0 for what grows in other ways.</summary>
    public static int CountAlike(int id, int rarity) => rarity < (int)Rarity.Unique && !IsSpecialUpgradeItem(id) ? itemWeapon.dataList.Count(item => item.id == id && item.rarity == rarity) : 0;

    /// <summary>Gives the player a new item, and puts it on.</summary>
    public static void Equip(int itemId, Rarity rarity = Rarity.Common) => Equip(itemWeapon.AddNewItem(itemId, rarity));

    /// <summary>An item that nobody owns.</summary>
    public static ItemResource Make(int itemId, Rarity rarity = Rarity.Common) => new(ResourceType.Item, itemId, 1, 0, GameConstant.NULL_NUMBER, (int)rarity);

    public static int GetHorsePick() => GetEquip(ItemType.Mount)?.id ?? GameConstant.NULL_NUMBER;

    /// <summary>The rigs that items lay over a rider: "hero-4000+weapon-1000+mount-3000". The outfit comes first, since the night lights of a mount win over those of a hat.</summary>
    public static string GetWear(IEnumerable<ItemResource> items) => string.Join('+', items
        .Where(item => ItemTypeEnum(item.id) is ItemType.Hero or ItemType.Weapon or ItemType.Mount).OrderBy(item => ItemTypeEnum(item.id) == ItemType.Hero ? 0 : item.id).Select(GetRig));

    /// <summary>Some things look grander when they are Divine.</summary>
    static string GetRig(ItemResource item)
    {
        var rig = $"{ItemTypeEnum(item.id).ToString().ToLowerInvariant()}-{item.id}";
        return item.rarity == (int)Rarity.Divine && Rigs.Exists($"{rig}-divine") ? $"{rig}+{rig}-divine" : rig;
    }

    /// <summary>From these levels on, from 0, his weapon shines more and more.</summary>
    static readonly int[] shines = [4, 12, 24];

    /// <summary>What the player's own hero wears, and how his weapon shines by now: the weapon comes later and may say where.</summary>
    public static string GetOwnWear()
    {
        var shine = GetEquip(ItemType.Weapon) is { } weapon ? shines.Count(level => Level(weapon) >= level) : 0;
        return (shine > 0 ? $"weapon-shine-{shine}+" : "") + GetWear(GetAllEquips());
    }

    /// <summary>The hero's rig as he is dressed now, or in other things, with what a picture lays over it.</summary>
    public static string GetHero(IEnumerable<ItemResource>? items = null, string over = "") =>
        string.Join('+', new[] { $"unit-{GameConstant.HERO_ID}", items == null ? GetOwnWear() : GetWear(items), over }.Where(part => part != ""));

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

    /// <summary>Those of all that the hero wears, by the ids of the items. What has none is not there.</summary>
    public static Dictionary<int, List<ItemPerkConfig>> GetPerksDict() =>
        GetAllEquips().Select(item => (item.id, Perks: GetPerks(item).ToList())).Where(item => item.Perks.Count > 0).ToDictionary();

    // ---- how it grows

    public static bool IsLevelMax(ItemResource item) => Level(item) + 1 >= (itemUpgradeCollection?.Of(item.id)?.levelUpgradeMax ?? 1);

    /// <summary>So many levels are worth a call: a badge and an offer of help speak of all of them, the button of an item raises one at a time.</summary>
    public static int GetLeap(ItemResource item) => itemUpgradeCollection?.GetLeap(item.id, Level(item)) ?? 0;

    /// <summary>Their price.</summary>
    public static List<Resource> GetResourceUpgrade(ItemResource item) => itemUpgradeCollection?.GetCostRequire(item.id, Level(item), GetLeap(item)) ?? [];

    /// <summary>The price of all levels until that one, from 0, or until its last.</summary>
    public static List<Resource> GetPriceTo(ItemResource item, int level) =>
        itemUpgradeCollection?.Of(item.id) is { } row ? itemUpgradeCollection.GetCostRequire(item.id, Level(item), Math.Max(0, Math.Min(level, row.levelUpgradeMax - 1) - Level(item))) : [];

    /// <summary>It can still grow, and there is money for all of them.</summary>
    public static bool CanUpgrade(ItemResource item) => !IsLevelMax(item) && MoneyService.IsEnoughManyMoney(GetResourceUpgrade(item));

    /// <summary>Pays for the next level of its place. When that can't be, the player is told what is missing.</summary>
    public static bool UpgradeItem(ItemResource item)
    {
        var price = itemUpgradeCollection?.GetCostRequire(item.id, Level(item)) ?? [];
        if (IsLevelMax(item) || !MoneyService.IsEnoughManyMoney(price, showPopup: true)) return false;
        MoneyService.SubManyMoney(price, "item_upgrade", $"{item.id}");
        itemLevelData.SetLevelSlot(ItemTypeEnum(item.id), Level(item) + 1);
        ItemDeeds.OnUpgrade(item);
        EventManager.Emit(EventName.ItemInventory.UpgradeItemSuccess, item.inventoryId);
        return true;
    }

    /// <summary>All of them, or none.</summary>
    public static bool UpgradeToNextStop(ItemResource item)
    {
        if (IsLevelMax(item) || !MoneyService.IsEnoughManyMoney(GetResourceUpgrade(item), showPopup: true)) return false;
        for (var levels = GetLeap(item); levels > 0; levels--) UpgradeItem(item);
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

    /// <summary>What will be seen of it in the next battle: the skill of a weapon, the trick of all others. Nothing for one that is too plain for tricks.</summary>
    public static string? GetDeed(int id, Rarity rarity) => ItemTypeEnum(id) == ItemType.Weapon ? Texts.Get("inventory", "skill", GetLocalizeActive(id))
        : rarity >= Rarity.Rare ? GetWeaponConfig(id)?.GetItemPerkConfig(Rarity.Rare)?.GetLocalize(id) : null;

    /// <summary>What a thing that has just come does; of an item that he knows, or that is no better than his own, what it is good for.</summary>
    public static string GetUse(Resource got)
    {
        var deed = got.GetDeedLocalize();
        if (got.type != ResourceType.Item) return deed;
        var isSpare = GetEquip(ItemTypeEnum(got.id)) is { } worn && GetStatItem(worn) > GetStatItem(Make(got.id, (Rarity)got.rarity));
        var use = CountAlike(got.id, got.rarity) switch
        {
            > 1 and var alike => Texts.Get("gacha", "alike", alike),
            1 when isSpare || GetAllItem().Count(item => item.id == got.id) > 1 => Texts.Get("gacha", "three_alike", Texts.Get("rarity", $"rarity_{got.rarity + 1}")),
            _ => deed,
        };
        return isSpare ? $"{Texts.Get("gacha", "spare")} {use}" : use;
    }

    /// <summary>What the skill of a weapon does, and how often.</summary>
    public static string DescribeSkill(int weaponId) => $"{GetLocalizeActive(weaponId)} {Texts.Get("inventory", "cooldown", GetWeaponConfig(weaponId)?.Cooldown)}";

    public static string GetSkillIcon(int weaponId) => $"Graphics/IconSkill/icon_skill_4{weaponId}";
    public static string GetIconResourcePath(int itemId) => $"Graphics/IconItems/4{itemId}";
}
