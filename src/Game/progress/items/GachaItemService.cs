namespace Lanternhold;

/// <summary>Draws of items: all that have a perk, and whose kind the player's way has opened. The others only stay with those who own them.</summary>
public sealed class GachaItemService : IGachaSystem
{
    public GachaItemService() => type = GachaMode.Item;

    protected override string TypeConfig => "gacha_type_config";
    protected override PlayerGacha Counts => Player.Get<PlayerGacha>();
    protected override Event News => EventName.Shop.GachaItem;

    protected override IReadOnlyList<(Reward Reward, float Weight)> GetRewards(Rarity rarity) =>
        GetThings(rarity, ItemService.Places.Where(kind => IsOpen(kind) && IsWanting(kind, rarity)).ToList() is { Count: > 0 } wanting ? wanting.Contains : IsOpen);

    /// <summary>
    /// He has nothing of that kind, or only plain things. Until that changes no other comes: who hears what the chests hold now finds it in the first one.
    /// Where a chest keeps a promise, a kind is wanting in which he has nothing as good.
    /// </summary>
    bool IsWanting(ItemType kind, Rarity rarity) =>
        ItemService.GetItemWithType(kind).Select(static item => item.rarity).Concat(Coming.Where(item => ItemService.ItemTypeEnum(item.resId) == kind).Select(static item => item.resRarity)).DefaultIfEmpty(-1).Max() is var best
        && best < (int)rarity && (best <= (int)Rarity.Common || IsSpecial);

    /// <summary>The first chests bring mostly what he has never seen.</summary>
    const int first = 12;

    /// <summary>What he has comes so much more seldom then, and no fourth one before three can become a better one.</summary>
    const float seen = .5f;

    bool IsBeginning => Counts.AllCount <= first;

    protected override bool IsMindful => IsBeginning || ItemService.Places.Any(kind => IsOpen(kind) && IsWanting(kind, Rarity.Divine));

    /// <summary>Who is given a box with a hat gets a hat, also before the chests have any.</summary>
    protected override IReadOnlyList<(Reward Reward, float Weight)> GetContents(Rarity rarity, ItemType? kind) => kind == null ? GetRewards(rarity) : GetThings(rarity, of => of == kind);

    IReadOnlyList<(Reward Reward, float Weight)> GetThings(Rarity rarity, Func<ItemType, bool> isAsked) =>
        [.. ItemService.GetAllId().Where(id => isAsked(ItemService.ItemTypeEnum(id)) && ItemService.GetWeaponConfig(id) is { perkConfigs.Length: > 0 })
            .Select(id => (new Reward(ResourceType.Item, id, 1, (int)rarity), Weight(ItemService.ItemGrade(id)) * Use(id, rarity)))];

    /// <summary>
    /// So many times as often as others that are as rare comes what is of use: what he wears, once more or finer, for a place in which he wears less, or like one
    /// that he has, since three make a better one. The third comes soonest. Another weapon that is finer comes seldom: he is to grow fond of his own.
    /// </summary>
    float Use(int id, Rarity rarity)
    {
        if (IsBeginning && GetRarities(id) is { Count: > 0 } had && had.Count(own => own == (int)rarity) < 2) return had.Count < 3 ? seen : 0;
        var kind = ItemService.ItemTypeEnum(id);
        var worn = ItemService.GetEquip(kind);
        if (worn?.id == id && IsFavourite(worn)) return 12;
        if (worn == null || worn.rarity < (int)rarity) return kind == ItemType.Weapon ? 1 : 3;
        return ItemService.CountAlike(id, (int)rarity) switch { 0 => 1, 1 => 3, _ => 8 };
    }

    /// <summary>How rare each is of those that he has.</summary>
    List<int> GetRarities(int id) => [.. ItemService.GetAllItem().Where(item => item.id == id).Select(static item => item.rarity), .. Coming.Where(item => item.resId == id).Select(static item => item.resRarity)];

    /// <summary>Until then three alike are all that it needs to grow.</summary>
    static bool IsFavourite(ItemResource worn) => worn.rarity < (int)Rarity.Unique;

    public override Resource? Favourite => IsBeginning ? null : ItemService.GetAllEquips().FirstOrDefault(IsFavourite);

    protected override bool IsFirstBought(GachaType type, Resource price) => type == GachaType.Premium && price.id == (int)MoneyType.Gem && !Counts.HasBought;

    /// <summary>Each draw may be the certain one.</summary>
    protected override int CertainEach(int draws) => 1;

    protected override void Report(GachaType type, int count, bool isFilm)
    {
        PublisherService.NotifyListener(SubjectType.GachaEquipmentCount, count);
        if (!isFilm) PublisherService.NotifyListener(SubjectType.GachaEquipmentChestType, count, QuestLocation.All, (int)type);
    }

    protected override bool IsOwned(int id) => ItemService.GetItemWithType(ItemService.ItemTypeEnum(id)).Any(item => item.id == id);

    static float Weight(Grade grade) => grade switch { Grade.S => 5, Grade.SR => 2, _ => 10 };

    /// <summary>What opens a kind; weapons come from the beginning.</summary>
    static readonly Dictionary<ItemType, FeatureType> openedBy = new()
    {
        [ItemType.Artifact] = FeatureType.GachaArtifact, [ItemType.Mount] = FeatureType.GachaMount, [ItemType.Hero] = FeatureType.GachaHero,
    };

    static bool IsOpen(ItemType kind) => !openedBy.TryGetValue(kind, out var feature) || FeatureService.IsUnlockFeature(feature);
}
