namespace Lanternhold;

/// <summary>The items that the player owns, and which of them the hero wears.</summary>
[Kept(DataPlayerType.PlayerItem)]
public sealed class PlayerItem : PlayerRecord
{
    /// <summary>What everybody begins with: a pole with a lamp, a patient horse, and Oda's old coat.</summary>
    static readonly int[] first = [1000, 3000, 4000];

    [Key("0")] public List<ItemResource> dataList = [];

    /// <summary>The number of the next new item. No number is ever given twice.</summary>
    [Key("1")] public int inventoryIdMax;

    /// <summary>What is worn: the number of an item for each kind.</summary>
    [Key("2")] public Dictionary<int, int> itemEquips = [];

    public override void OnBegin()
    {
        ResourceInfo.SetOwner(ResourceType.Item, ItemService.GetNameLocalize, ItemService.GetDescriptionLocalize,
            item => UILoader.ShowModal(ModalKey.ItemInfo, new ItemInfoProperty(item)).Forget());
        RewardsService.SetOwner(ResourceType.Item, (reward, count) => { for (var i = 0; i < count; i++) AddNewItem(reward.resId, (Rarity)reward.resRarity); },
            exists: id => ItemService.GetWeaponConfig(id) != null);
    }

    public override void OnNew()
    {
        foreach (var id in first) Equip(AddNewItem(id, Rarity.Common));
    }

    public override void OnLoad()
    {
        foreach (var (kind, number) in itemEquips.ToArray()) if (GetItem(number) == null) itemEquips.Remove(kind);
    }

    public ItemResource? GetItem(int inventoryId) => dataList.Find(item => item.inventoryId == inventoryId);

    public ItemResource AddNewItem(int id, Rarity rarity)
    {
        var item = ItemService.Make(id, rarity);
        item.inventoryId = inventoryIdMax++;
        dataList.Add(item);
        Save();
        ItemDeeds.OnRarity(item);
        return item;
    }

    /// <summary>Puts an item in the place of the one of its kind.</summary>
    public void Equip(ItemResource item)
    {
        var kind = (int)ItemService.ItemTypeEnum(item.id);
        if (itemEquips.TryGetValue(kind, out var before) && GetItem(before) is { } old) old.isEquipInventory = false;
        itemEquips[kind] = item.inventoryId;
        item.isEquipInventory = true;
        Save();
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
