namespace Lanternhold;

[Content("Collection/shop/shop_chained_pack")]
public sealed class ChainPackCollection { public ChainPackConfig[] dataGroups = []; }

/// <summary>What goes with an item of some grade.</summary>
public sealed class ChainPackConfig
{
    public string grade = "A";
    /// <summary>Of the items in it.</summary>
    public Rarity rarity;
    /// <summary>Seconds that it is there.</summary>
    public float duration;
    public PackTemplateConfig[] pack = [];
}

[Kept(DataPlayerType.PlayerChainPack)]
public sealed class PlayerChainPack : PlayerPackBase
{
    /// <summary>In the order in which they came.</summary>
    public List<ChainPackItemData> currentChainPackItemData = [];

    public override void OnBegin() => EventManager.Listen(EventName.Resources.ItemFused, item =>
    {
        // from its second step on it eats only its like
        if (item.Item.rarity != (int)Rarity.Unique || item.Item.GetUpgradeMaxCount() < 2 || !TimeService.IsKnown || ChainedPacks.Of(item.Grade) is not { } row) return;
        currentChainPackItemData.Add(new() { id = item.Item.id, grade = item.Grade, endTime = TimeService.GetCurrentTime() + (long)row.duration });
        Save();
    });

    public override void OnNewDay() => currentChainPackItemData.RemoveAll(entry => entry.endTime <= TimeService.GetCurrentTime());
}

/// <summary>An item of which two more can be had.</summary>
public sealed class ChainPackItemData
{
    public int id;
    public string grade = "";
    public long endTime;
}

/// <summary>Whose Unique item needs others of its kind next can have two small ones of it for some days, once for each.</summary>
public sealed class ChainedPacks() : PackFamily("ChainPack", OfferType.ChainPack, () => null, Player.Get<PlayerChainPack>)
{
    const int items = 2;

    /// <summary>A pack for one of the player's items.</summary>
    sealed class ItemPack : PackTemplateConfig { internal ChainPackItemData entry = null!; }

    static List<ChainPackItemData> Entries => Player.Get<PlayerChainPack>().currentChainPackItemData;

    internal static ChainPackConfig? Of(string grade) => Array.Find(Assets.Load<ChainPackCollection>()!.dataGroups, row => row.grade == grade);

    public override IReadOnlyList<PackTemplateConfig> Packs => [.. Entries.Where(entry => entry.endTime > TimeService.GetCurrentTime()).Select(PackOf).OfType<ItemPack>()];

    static ItemPack? PackOf(ChainPackItemData entry) => Of(entry.grade) is { pack: [var pack, ..] } row ? new()
    {
        entry = entry, id = pack.id, purchaseList = pack.purchaseList, packAndroid = $"{pack.packAndroid}.{entry.id}", packIos = $"{pack.packIos}.{entry.id}", localize = pack.localize,
        rewards = [new() { reward = new(ResourceType.Item, entry.id, items, (int)row.rarity) }, .. pack.rewards],
    } : null;

    public override bool IsOffered => Packs.Count > 0;

    public override long GetEndTime() => Entries.Select(entry => entry.endTime).Where(end => end > TimeService.GetCurrentTime()).DefaultIfEmpty().Min();

    protected override bool IsOwned(PackTemplateConfig pack) => pack is ItemPack { entry: var entry } && (!Entries.Contains(entry) || entry.endTime <= TimeService.GetCurrentTime());

    protected override void OnPurchased(PackTemplateConfig pack)
    {
        if (pack is ItemPack { entry: var entry }) Player.Change<PlayerChainPack>().currentChainPackItemData.Remove(entry);
    }
}
