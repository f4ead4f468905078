namespace Lanternhold;

/// <summary>What the hero wears.</summary>
sealed class ItemFeature : Feature
{
    public ItemFeature() : base(FeatureType.ItemEquipment)
    {
        (Window, News, Rest) = (ModalKey.ItemInventory, static () => CountBag() + Features.CountNews(ModalKey.Draws), static () => CountBag() + Features.CountRest(ModalKey.Draws));
        (Help, IsForGrowth, Opens) = (GetHelp, true, static () => Features.CountRest(ModalKey.Draws) > 0);
        Suits = static got => got.type != ResourceType.Item ? null
            : ItemService.GetBetter().FirstOrDefault(item => (item.id, item.rarity) == (got.id, got.rarity)) is { } better ? Wear(better, isTold: true)
            : ItemService.GetOther(got.id, got.rarity) is { } other ? Try(other, "fights_otherwise") : null;
        Wanted = static got => got.type != ResourceType.Item || ItemService.IsSpecialUpgradeItem(got.id) ? null
            : ItemService.GetAllItem().LastOrDefault(item => (item.id, item.rarity) == (got.id, got.rarity)) is { isEquipInventory: false } bought ? Try(bought, "yours_now") : null;
        CanGrow = static () => ItemService.GetAllEquips().Where(static worn => !ItemService.IsLevelMax(worn)).Select(static worn => new Growth(ItemService.GetNameLocalize(worn.id), ItemService.GetResourceUpgrade(worn)));
        Ways = [new(QuestGoToType.ItemInventory), new(QuestGoToType.GachaItem, Window: ModalKey.Draws), new(GoToType.GachaItem, Window: ModalKey.Draws)];
        Preview(() => new ToastResourcesProperties([.. ItemService.GetAllId().Take(14).Select((id, i) => ItemService.Make(id, (Rarity)(i % 6)))]));
        Preview(() => new ItemUpgradeProperties(ItemService.Make(1002, Rarity.Epic)));
        Preview(() => new ItemInfoProperty(ItemService.Make(1002, Rarity.Epic)));
    }

    static int CountBag() => ItemService.CountUpgrades() + ItemService.GetBetter().Count() + Features.CountNews(ModalKey.ItemFusion);

    public override void AtHome(SceneObject home) => ItemReport.TrackingInventory();

    /// <summary>By so much better must be what he wears, or it is not worth a press.</summary>
    const float felt = 1.05f;

    /// <summary>To put on something better costs nothing; then whatever grows most.</summary>
    static QuickHelp? GetHelp() => ItemService.GetBetter().Select(static item => Wear(item)).FirstOrDefault(static help => help != null) is { } better ? better with { Gain = float.MaxValue }
        : ItemService.GetAllEquips().Where(ItemService.CanUpgrade).Select(static worn => Make(worn, "upgrade", Worth(worn), Grown(worn), () => ItemService.UpgradeToNextStop(worn)) with
        {
            Price = ItemService.GetResourceUpgrade(worn)[0], Gain = (Grown(worn) - Worth(worn)) / HeroStatViewService.GetStatValue(ItemService.GetItemRPGStatType(worn.id)) * (ItemService.GetItemRPGStatType(worn.id) == RPGStatType.Health ? .5f : 1),
        }).MaxBy(static help => help.Worth);

    /// <summary>What it changes to put that on; nothing when that is hardly felt.</summary>
    /// <param name="isTold">There is room to say what it does in the next battle, and how else a weapon differs from the worn one.</param>
    static QuickHelp? Wear(ItemResource item, bool isTold = false)
    {
        var worn = ItemService.GetEquip(ItemService.ItemTypeEnum(item.id));
        var (before, after) = (Worth(worn), Worth(item));
        return after < felt * before ? null : PutOn(item, isTold);
    }

    /// <summary>No stronger than his own, but another one: anything that really helps comes first.</summary>
    static QuickHelp Try(ItemResource item, string call)
    {
        var help = PutOn(item, isTold: false);
        var isEqual = Worth(item) == Worth(ItemService.GetEquip(ItemService.ItemTypeEnum(item.id)));
        return help with { Call = call, Words = isEqual ? item.GetDeedLocalize() : $"{item.GetDeedLocalize()}\n{help.Words}", Gain = .01f };
    }

    internal static QuickHelp PutOn(ItemResource item, bool isTold)
    {
        var kind = ItemService.ItemTypeEnum(item.id);
        var worn = ItemService.GetEquip(kind);
        var (before, after) = (Worth(worn), Worth(item));
        var help = Make(item, kind == ItemType.Mount ? "ride" : "wear", before, after, () => ItemService.Equip(item)) with { Gain = AgainstAll(item) / Math.Max(1, AgainstAll(worn)) };
        var isWeaker = help.Gain < 1;
        help = help with { Call = worn == null ? "used_none_yet" : isWeaker ? "fights_otherwise" : "better_than_yours" };
        if (!isTold) return help;
        var reach = HeroStatViewService.GetReaches(item) is (var had, var has) ? Texts.Get("inventory", has > had ? "reaches_further" : "reaches_nearer") : "";
        var many = isWeaker ? Texts.Get("inventory", "weaker_with_many") : "";
        return help with { Words = $"{NextBattle.Tell(item) ?? help.Words}\n{$"{reach} {many}".Trim()}".Trim() };
    }

    /// <summary>Of two weapons that are as strong, one may reach many guests at once and the other only a few.</summary>
    static float AgainstAll(ItemResource? item) => item == null ? 0 : Worth(item) * (ItemService.GetWeaponConfig(item.id)?.crowd ?? 1);

    internal static float Worth(ItemResource? item) => item == null ? 0 : ItemService.GetStatItem(item) ?? 0;
    static float Grown(ItemResource item) => ItemService.GetStatItem(item, ItemService.GetLeap(item)) ?? 0;

    internal static string DescribeGain(ItemResource item, float before, float after) =>
        $"{Texts.Get("stats", $"stat_{(int)ItemService.GetItemRPGStatType(item.id)}")}: {U.Change(U.FormatStrength(before), U.FormatStrength(after), isLoss: after < before)}";

    internal static QuickHelp Make(ItemResource item, string what, float before, float after, Action take) =>
        new(item.ResourceKey, ItemService.GetNameLocalize(item.id), DescribeGain(item, before, after), Texts.Get("inventory", what), () => HeroStatViewService.ChangeStatAndNotifyPower(take), Rarity: (Rarity)item.rarity);
}

/// <summary>Nobody goes into a battle without a weapon.</summary>
sealed class ItemBattleService() : BattleService(ItemService.EquipDefault);
