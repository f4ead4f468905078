namespace Lanternhold;

public sealed class PlayerItemSaveLoad : DataSave<ItemResource>
{
    /// <summary>The number of the next new item. No number is ever given twice.</summary>
    [Key("1")] public int inventoryIdMax;

    /// <summary>What is worn: the number of an item for each kind.</summary>
    [Key("2")] public Dictionary<int, int> itemEquips = [];
}

/// <summary>The items that the player owns, and which of them the hero wears.</summary>
public sealed class PlayerItem : DataPlayerBaseGeneric<PlayerItemSaveLoad>
{
    /// <summary>What everybody begins with: a pole with a lamp, a patient horse, and Oda's old coat.</summary>
    static readonly int[] first = [1000, 3000, 4000];

    public PlayerItem() => type = DataPlayerType.PlayerItem;

    public override void StartListening()
    {
        ResourceInfo.SetOwner(ResourceType.Item, ItemService.GetNameLocalize, ItemService.GetDescriptionLocalize,
            item => UILoader.ShowModal(ModalKey.ItemInfo, new ItemInfoProperty(item)).Forget());
        RewardsService.SetOwner(ResourceType.Item, (reward, count) => { for (var i = 0; i < count; i++) AddNewItem(reward.resId, (Rarity)reward.resRarity); });
        MoneyService.OpenBoxes = GachaService.OpenBoxes;
    }

    protected override void InitData()
    {
        foreach (var id in first) Equip(AddNewItem(id, Rarity.Common));
    }

    protected override void Validate()
    {
        foreach (var (kind, number) in dataBase.itemEquips.ToArray()) if (GetItem(number) == null) dataBase.itemEquips.Remove(kind);
    }

    public ItemResource? GetItem(int inventoryId) => dataBase.dataList.Find(item => item.inventoryId == inventoryId);

    public ItemResource AddNewItem(int id, Rarity rarity)
    {
        var item = ItemService.Make(id, rarity);
        item.inventoryId = dataBase.inventoryIdMax++;
        dataBase.dataList.Add(item);
        Save();
        return item;
    }

    /// <summary>Puts an item in the place of the one of its kind.</summary>
    public void Equip(ItemResource item)
    {
        var kind = (int)ItemService.ItemTypeEnum(item.id);
        if (dataBase.itemEquips.TryGetValue(kind, out var before) && GetItem(before) is { } old) old.isEquipInventory = false;
        dataBase.itemEquips[kind] = item.inventoryId;
        item.isEquipInventory = true;
        Save();
    }
}

public sealed class ItemLevelData : DataBase { [Key("1")] public Dictionary<int, int>? levelSlot; }

/// <summary>How far the place of each kind of item was raised. Whatever is put there has that level.</summary>
public sealed class PlayerItemLevel : DataPlayerBaseGeneric<ItemLevelData>
{
    public PlayerItemLevel() => type = DataPlayerType.PlayerItemLevel;

    /// <summary>From 0; players see one more.</summary>
    public int GetLevelSlot(ItemType kind) => dataBase.levelSlot?.GetValueOrDefault((int)kind) ?? 0;

    public void SetLevelSlot(ItemType kind, int level)
    {
        (dataBase.levelSlot ??= [])[(int)kind] = level;
        Save();
    }
}
