namespace Lanternhold;

/// <summary>
/// The hero with all that he wears, and the bag. A press chooses a thing, which can then be put on or raised with one more;
/// a second press on it tells all about it.
/// </summary>
public sealed class ScreenItemInventory : ModalCommon
{
    static readonly IReadOnlyList<ItemFilter> filters = EnumService.Values<ItemFilter>();

    [Field(Required = true)] public Figure hero = null!;
    [Field(Required = true)] public ItemEquipmentView weapon = null!, artifact = null!, mount = null!, helmet = null!;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Dropdown rarities = null!, orders = null!;
    [Field(Required = true)] public ListView items = null!;
    [Field(Required = true)] public Element nothing = null!, chosen = null!, sorting = null!;
    [Field(Required = true)] public FeatureDoor merge = null!;
    [Field(Required = true)] public Text attack = null!, health = null!, power = null!, name = null!, scrolls = null!;
    [Field(Required = true)] public ItemFacts facts = null!;
    [Field(Required = true)] public Image scroll = null!;
    [Field(Required = true)] public Button wear = null!, growAll = null!, upgrade = null!, details = null!;

    const float counting = .6f;

    /// <summary>With fewer things than that all can be seen at once: nobody has to choose among them.</summary>
    const int many = 13;

    /// <summary>How strong he was when he was last looked at.</summary>
    (float Attack, float Health, float Power)? seen;
    List<ItemResource> shown = [], better = [];

    CommonGrowth? growth;

    /// <summary>A weapon that reaches less than this part of the last one is another way to fight.</summary>
    const float shorter = .8f;

    /// <summary>With one press on it the hero grows stronger. Only one thing calls at a time.</summary>
    ItemResource? next;
    HashSet<int> kept = [];
    ItemResource? current;

    /// <summary>He has chosen it himself, and means that one thing.</summary>
    bool isPicked;

    ItemFilter Filter => filters[Math.Max(0, tabs.current)];
    ItemEquipmentView[] Places => [weapon, artifact, mount, helmet];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.GachaItem, EventName.ItemInventory.MergeAllSuccess, EventName.ItemFusion.FusionItemSuccess, EventName.ItemFusion.GradeDownSuccess,
            EventName.ItemFusion.LevelDownSuccess, EventName.ItemSet.EquipSet, EventName.ItemInventory.EquipItemWeapon, EventName.ItemInventory.UnEquipItemWeapon, EventName.ItemInventory.UpgradeItemSuccess);
        Hear(EventName.ItemInventory.UpgradeItemSuccess, _ =>
        {
            facts.Swell();
            hero.Object.Swell(1.12f, .4f);
            if (current != null) Places[ItemService.Places.ToList().IndexOf(ItemService.ItemTypeEnum(current.id))].Object.Swell(1.25f, .4f);
        });
        // he has changed it elsewhere, and a habitual press would put the old one on again
        Hear(EventName.ItemInventory.UnEquipItemWeapon, off =>
        {
            if (current?.inventoryId == off.inventoryId) (current, isPicked) = (ItemService.GetEquip(off.index) ?? current, false);
        });
        wear.Clicked = () => Change(() =>
        {
            var before = ItemService.GetEquip(ItemType.Weapon);
            foreach (var item in ToWear()) ItemService.Equip(item);
            isPicked = false;
            TellReach(before);
            // what he has taken off is no longer chosen, or a second press would put it on again
            if (current != null && !ItemService.IsSpecialUpgradeItem(current.id)) current = ItemService.GetEquip(ItemService.ItemTypeEnum(current.id)) ?? current;
        });
        growAll.Clicked = () => Change(() =>
        {
            // next it may cost more
            growAll.Rest();
            growth?.Buy();
        });
        UpgradeButton.Bind(upgrade, Upgrade);
        details.Clicked = ShowDetails;
        for (var i = 0; i < Places.Length; i++)
        {
            var kind = ItemService.Places[i];
            Places[i].SetCallBack(() => { if (ItemService.GetEquip(kind) is { } worn) Choose(worn); else tabs.UpdateView((int)kind); });
        }
        var cell = Assets.Load<Template>("Prefabs/fusion_item")!;
        items.Load(0, new RowKind(150, row => cell.Create(row)), (row, index) => ShowCell(row.Get<FusionItemView>()!, shown[index]));
        ItemFilters.Load(tabs, rarities, orders, ShowFromTop);
    }

    void ShowFromTop()
    {
        (current, isPicked, shown) = (null, false, []);
        UpdateView();
        items.GoTo(Vector2.Zero);
    }

    /// <summary>The item that he has chosen; else whatever is better than what he wears.</summary>
    List<ItemResource> ToWear() => IsForOne ? [current!] : better;

    /// <summary>Another weapon is another way to fight, which he chooses himself. Only the one with which everybody begins is nobody's choice.</summary>
    static bool FightsAlike(ItemResource item) => ItemService.Rival(item) is not { } worn || worn.id == item.id || worn.id == (int)WeaponType.WeaponDefault;

    bool IsForOne => current is { isEquipInventory: false } && !ItemService.IsSpecialUpgradeItem(current.id) && (isPicked || better.Count == 0);

    /// <summary>What it brought is seen in his own figures: no news has to lie over them.</summary>
    void Change(Action change)
    {
        change();
        Refresh();
    }

    static void TellReach(ItemResource? before)
    {
        if (before == null || ItemService.GetEquip(ItemType.Weapon) is not { } weapon) return;
        var (had, has) = (HeroStatViewService.GetStatValue(RPGStatType.AttackRange, before), HeroStatViewService.GetStatValue(RPGStatType.AttackRange, weapon));
        if (has < had * shorter) UILoader.ShowNotificationWithIcon(Texts.Get("inventory", "reaches_less", ItemService.GetNameLocalize(weapon.id), U.FormatStat(has), U.FormatStat(had)), "stat-range");
    }

    /// <summary>It is the figures of the thing itself that tell what it brought.</summary>
    void Upgrade(Func<ItemResource, bool> raise)
    {
        if (current is not { } item) return;
        var before = ItemService.GetStatItem(item) ?? 0;
        if (raise(item)) RisingGain.Show(hero, item, (ItemService.GetStatItem(item) ?? 0) - before);
        Refresh();
    }

    void Choose(ItemResource item)
    {
        if (item == current) ShowDetails();
        (current, isPicked) = (item, true);
        UpdateView();
    }

    void ShowDetails()
    {
        if (current == null) return;
        if (ItemService.IsSpecialUpgradeItem(current.id)) UILoader.ShowModal(ModalKey.ResourceInfo, new ResourceInfoProperty(current, true)).Forget();
        else UILoader.ShowModal(ModalKey.ItemUpgrade, new ItemUpgradeProperties(current)).Forget();
    }

    protected override void UpdateView()
    {
        List<ItemResource> calling = [.. ItemService.GetBetter()];
        (better, kept) = (calling.FindAll(FightsAlike), ItemSetService.GetKept());
        growth = CommonGrowth.Find();
        next = calling.FirstOrDefault() ?? ItemService.GetAllEquips().Where(ItemService.CanUpgrade).MinBy(ItemService.Level);
        ShowHero();
        ShowBag();
        chosen.Object.SetActive(current != null);
        if (current != null) ShowChosen(current);
    }

    void ShowHero()
    {
        hero.rig = ItemService.GetHero();
        var all = HeroStatViewService.GetHeroStatDelivery();
        var strength = (all.statCollection.GetValue(RPGStatType.Attack), all.statCollection.GetValue(RPGStatType.Health), (float)HeroStatViewService.GetTotalPower(all));
        CountUp(attack, seen?.Attack, strength.Item1);
        CountUp(health, seen?.Health, strength.Item2);
        CountUp(power, seen?.Power, strength.Item3, U.FormatAmount);
        seen = strength;
        for (var i = 0; i < Places.Length; i++)
        {
            var worn = ItemService.GetEquip(ItemService.Places[i]);
            Places[i].SetData(ItemService.Places[i], worn, worn == null ? 0 : ItemService.Level(worn));
        }
    }

    void ShowBag()
    {
        // the whole bag is put in order, whichever kind is shown
        var isFull = ItemLists.GetAllItemWithFilter(ItemFilter.All, RarityFilter.all, (SortItemNew)orders.value).Count >= many;
        sorting.Object.SetActive(isFull);
        merge.Object.SetActive(isFull || Features.CountNews(ModalKey.ItemFusion) > 0);
        // one order holds for the whole bag: it is chosen where all of it is seen
        orders.interactable = Filter == ItemFilter.All;
        orders.opacity = orders.interactable ? 1 : .5f;
        // nothing moves under the hand, whatever he puts on or raises; new things came while he was elsewhere, and all is in order when he is back
        var there = ItemLists.GetAllItemWithFilter(Filter, (RarityFilter)rarities.value, (SortItemNew)orders.value);
        if (there.Except(shown).Any()) (shown, isPicked) = ([.. there], false);
        else shown = [.. shown.Where(there.ToHashSet().Contains)];
        if (current == null || !shown.Contains(current)) current = current is { isEquipInventory: true } && ItemService.GetItemResource(current.inventoryId) == current
            ? current : shown.Find(Calls) ?? shown.Find(static item => item.isEquipInventory) ?? shown.FirstOrDefault();
        nothing.Object.SetActive(shown.Count == 0);
        items.Reload(shown.Count);
        for (var i = 1; i < filters.Count; i++)
            if (tabs.Tabs[i].badge is { } badge) (badge.Count, badge.IsForGrowth) = (next != null && !shown.Contains(next) && ItemService.ItemTypeEnum(next.id) == (ItemType)i ? 1 : 0, true);
    }

    bool Calls(ItemResource item) => item == next;

    /// <summary>What has grown runs up to its new value, and jumps for joy.</summary>
    static void CountUp(Text text, float? before, float now, Func<double, string>? write = null)
    {
        write ??= U.FormatStrength;
        if (before is not { } from || from == now)
        {
            if (before == null) text.text = write(now);
            return;
        }
        Tween.Run(text, from, now, counting, value => text.text = write(value)).On(Clock.Unscaled);
        if (now > from) text.Object.Swell(1.5f, counting).On(Clock.Unscaled);
    }

    void ShowCell(FusionItemView view, ItemResource item)
    {
        view.SetData(item, item == current, Calls(item), kept.Contains(item.inventoryId));
        view.icon.SetCallBack(() => Choose(item));
        view.icon.chooses = true;
    }

    void ShowChosen(ItemResource item)
    {
        var isStone = ItemService.IsSpecialUpgradeItem(item.id);
        name.text = ItemService.GetNameLocalize(item.id);
        facts.Object.SetActive(!isStone);
        if (!isStone) facts.SetData(item);
        var canWear = ToWear().Count > 0;
        wear.text = Texts.Get("inventory", IsForOne ? "wear" : canWear ? "wear_best" : "worn");
        (wear.colours, wear.interactable) = (canWear ? "main=blue" : "main=grey", canWear);
        growAll.Object.SetActive(growth != null);
        if (growth != null)
        {
            growAll.text = Texts.Get("inventory", "grow_all", growth.Level + 1);
            growAll.ShowPrice(growth.Price, "main=green");
        }
        (wear.main, upgrade.main) = (canWear, !canWear);
        upgrade.Object.SetActive(!isStone);
        UpgradeButton.Show(item, upgrade, scroll, scrolls);
    }
}
