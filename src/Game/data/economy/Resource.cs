namespace Lanternhold;

/// <summary>
/// An amount of one thing: <see cref="type"/> says what kind, <see cref="id"/> which one.
/// Balances are handed out as the live record, so that readers always see the newest amount.
/// </summary>
public class Resource
{
    [Key("0")] public ResourceType type;
    [Key("1")] public int id;
    [Key("2"), Range(0, 1e9)] public float number;
    [Key("3"), Range(0, (int)EnumBase.Rarity.Divine)] public int rarity;
    [Key("4"), Range(0, 10000)] public int level;

    public Resource() { }

    public Resource(ResourceType type, int id, float number, int level = 0, int rarity = 0)
    {
        (this.type, this.id, this.number, this.level, this.rarity) = (type, id, number, level, rarity);
    }

    public Resource(MoneyType money, float number) : this(ResourceType.MoneyType, (int)money, number) { }

    /// <summary>Path of the icon.</summary>
    [NotStored]
    public string ResourceKey => type switch
    {
        ResourceType.MoneyType => $"Graphics/IconCurrency/currency_icon_{id}",
        // pictures of items bear the id of the unit that carries them
        ResourceType.Item => $"Graphics/IconItems/4{id}",
        ResourceType.Card => $"Graphics/IconCards/{id}",
        ResourceType.Relic => $"Graphics/IconRelics/{id}",
        ResourceType.BuildingSet => $"Graphics/IconBuildingSet/IconSet/set_{id}",
        ResourceType.Pet => $"Graphics/IconPet/{id}",
        ResourceType.PetFragment => $"Graphics/IconPetFragment/{id}",
        _ => $"{id}",
    };

    /// <summary>Refuses a negative value.</summary>
    public virtual bool Add(float value)
    {
        if (!(value >= 0)) return false;
        number += value;
        return true;
    }

    /// <summary>Refuses a negative value, and one that is larger than the amount.</summary>
    public virtual bool Sub(float value)
    {
        if (!(value >= 0) || number - value < 0) return false;
        number -= value;
        return true;
    }

    /// <summary>Takes what is there when it is less than the value.</summary>
    public virtual bool SubToZero(float value)
    {
        if (!(value >= 0)) return false;
        number = Math.Max(0, number - value);
        return true;
    }

    public virtual void Set(float value) => number = value > 0 ? value : 0;

    public virtual Resource GetCopy() => new(type, id, number, level, rarity);

    public string GetNameLocalize() => ResourceInfo.Name(this);
    public string GetDescriptionLocalize() => ResourceInfo.Description(this);
    public string GetDeedLocalize() => ResourceInfo.Deed(this);
}

/// <summary>One piece of equipment.</summary>
public class ItemResource : Resource
{
    /// <summary>Tells it from others of its kind in the player's inventory.</summary>
    [Key("5")] public int inventoryId;
    [Key("7")] public bool isEquipInventory;
    /// <summary>How often it was upgraded at each rarity.</summary>
    [Key("8"), Range(0, 100)] public Dictionary<int, int>? upgradeRarityDict;

    public ItemResource() { }

    public ItemResource(ResourceType type, int id, float number, int level, int inventoryId, int rarity) : base(type, id, number, level, rarity)
    {
        this.inventoryId = inventoryId;
        upgradeRarityDict = [];
    }

    public int GetUpgradeCount() => upgradeRarityDict?.GetValueOrDefault(rarity) ?? 0;
    public int GetUpgradeMaxCount() => upgradeRarityDict?.Values.Append(0).Max() ?? 0;

    /// <summary>The same thing as one that nobody owns yet.</summary>
    public ItemResource GetCloneItemResource() => new()
    {
        type = type, id = id, number = number, rarity = rarity, level = level,
        upgradeRarityDict = upgradeRarityDict == null ? null : new(upgradeRarityDict),
    };
}

/// <summary>An item that was made of equal ones, and its grade.</summary>
public sealed record FusedItem(ItemResource Item, string Grade);
