namespace Lanternhold;

/// <summary>The items that the player owns, and which of them the hero wears.</summary>
[Kept(DataPlayerType.PlayerItem)]
public sealed class PlayerItem : PlayerRecord
{
    /// <summary>What everybody begins with: a pole with a lamp, a patient horse, and Oda's old coat.</summary>
    static readonly int[] first = [1000, 3000, 4000];

    [Key("0")] public List<ItemResource> dataList = [];
    Dictionary<int, ItemResource> inventoryDic = [];

    /// <summary>The number of the next new item. No number is ever given twice.</summary>
    [Key("1")] public int inventoryIdMax;

    /// <summary>What is worn: the number of an item for each kind.</summary>
    [Key("2")] public Dictionary<int, int> itemEquips = [];

    /// <summary>He took a weapon although another gives more: he likes to fight with it, and knows all others below that number.</summary>
    [Key("4")] public int refusedWeapons;

    public override void OnBegin()
    {
        ResourceInfo.SetOwner(ResourceType.Item, ItemService.GetNameLocalize, ItemService.GetDescriptionLocalize, static item =>
        {
            // a stone has neither strength nor perks
            if (ItemService.IsSpecialUpgradeItem(item.id)) Notice.Open(ModalKey.ResourceInfo, new ResourceInfoProperty(item, true));
            else Notice.Open(ModalKey.ItemInfo, new ItemInfoProperty(item));
        });
        ResourceInfo.SetDeed(ResourceType.Item, static item => ItemService.GetDeed(item.id, (Rarity)item.rarity));
        ResourceInfo.SetStep(ResourceType.Item, static item => ItemService.CountAlike(item.id, item.rarity) is > 0 and var alike
            ? Texts.Get("inventory", "alike", Math.Min(3, alike), Texts.Get("rarity", $"rarity_{item.rarity + 1}")) : null);
        RewardsService.SetOwner(ResourceType.Item, (reward, count) => { for (var i = 0; i < count; i++) AddNewItem(reward.resId, (Rarity)reward.resRarity); },
            exists: id => ItemService.GetWeaponConfig(id) != null || ItemService.IsSpecialUpgradeItem(id));
        EventManager.Listen(EventName.ApplicationStatus.Quit, ItemReport.TrackingInventory);
    }

    public override void OnNew()
    {
        foreach (var id in first) Wear(ItemService.ItemTypeEnum(id), AddNewItem(id, Rarity.Common));
    }

    /// <summary>Numbers are unique, the table names only what is there, and what is worn knows it.</summary>
    public override void OnLoad()
    {
        inventoryDic = [];
        inventoryIdMax = Math.Max(inventoryIdMax, dataList.Select(item => item.inventoryId + 1).DefaultIfEmpty().Max());
        var known = new HashSet<int>();
        foreach (var item in dataList) if (!known.Add(item.inventoryId)) item.inventoryId = inventoryIdMax++;
        foreach (var (kind, number) in itemEquips.ToArray()) if (GetItem(number) is not { } worn || (int)ItemService.ItemTypeEnum(worn.id) != kind) itemEquips.Remove(kind);
        foreach (var item in dataList) item.isEquipInventory = itemEquips.ContainsValue(item.inventoryId);
    }

    /// <summary>By its number. Null once it is gone.</summary>
    public ItemResource? GetItem(int inventoryId)
    {
        if (inventoryDic.Count != dataList.Count) inventoryDic = dataList.DistinctBy(item => item.inventoryId).ToDictionary(item => item.inventoryId);
        return inventoryDic.GetValueOrDefault(inventoryId);
    }

    public ItemResource AddNewItem(int id, Rarity rarity)
    {
        var item = ItemService.Make(id, rarity);
        item.inventoryId = inventoryIdMax++;
        dataList.Add(item);
        Sort();
        Save();
        ItemDeeds.OnRarity(item);
        return item;
    }

    /// <summary>Takes things out of the bag for good. What is worn stays.</summary>
    public void Remove(IEnumerable<ItemResource> items)
    {
        var gone = items.Where(item => !item.isEquipInventory).ToHashSet();
        dataList.RemoveAll(gone.Contains);
        inventoryDic = [];
        Save();
    }

    /// <summary>Puts an item in that place, or nothing, and hands back what was there.</summary>
    public ItemResource? Wear(ItemType kind, ItemResource? item)
    {
        var before = itemEquips.Remove((int)kind, out var number) ? GetItem(number) : null;
        if (before != null) before.isEquipInventory = false;
        if (item != null) (itemEquips[(int)kind], item.isEquipInventory) = (item.inventoryId, true);
        Sort();
        Save();
        return before;
    }

    /// <summary>The bag keeps its things in this order until something changes in it.</summary>
    public void Sort(SortItemNew order = SortItemNew.Default)
    {
        ItemLists.CheckSort(dataList, order);
        SaveWithOthers();
    }
}

/// <summary>How far the place of each kind of item was raised. Whatever is put there has that level.</summary>
[Kept(DataPlayerType.PlayerItemLevel)]
public sealed class PlayerItemLevel : PlayerRecord
{
    [Key("1"), Range(0, 1000)] public Dictionary<int, int>? levelSlot;

    /// <summary>From 0; players see one more.</summary>
    public int GetLevelSlot(ItemType kind) => levelSlot?.GetValueOrDefault((int)kind) ?? 0;

    public void SetLevelSlot(ItemType kind, int level)
    {
        (levelSlot ??= [])[(int)kind] = level;
        Save();
    }
}
