namespace Lanternhold;

/// <summary>
/// The table on which an item eats two others. Below lies what can grow; as soon as something lies on the table, what it would eat.
/// Who presses while they eat sees the end at once.
/// </summary>
public sealed class ScreenItemFusion : ModalCommon
{
    [Field(Required = true)] public IconView main = null!, food1 = null!, food2 = null!, result = null!;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Dropdown rarities = null!, orders = null!;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Element facts = null!, glow = null!, nothing = null!;
    [Field(Required = true)] public Text name = null!, rarity = null!, old = null!, gain = null!, perk = null!, hint = null!, wish = null!, rule = null!;
    [Field(Required = true)] public Image stat = null!;
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Badge merges = null!;
    [Field(Required = true)] public Button another = null!, fuse = null!, mergeAll = null!, down = null!, skip = null!;

    static readonly IReadOnlyList<ItemFilter> kinds = EnumService.Values<ItemFilter>();

    List<ItemResource> shown = [];
    HashSet<ItemResource> hungry = [];
    HashSet<int> kept = [];
    readonly FusionShow show = new();

    IconView[] Places => [main, food1, food2];

    protected override void OnPrepareSet()
    {
        ItemFusionService.Clear();
        UpdateOn(EventName.ItemInventory.MergeAllSuccess, EventName.ItemFusion.FusionItemSuccess, EventName.ItemFusion.GradeDownSuccess, EventName.ItemFusion.LevelDownSuccess);
        for (var i = 0; i < Places.Length; i++)
        {
            var index = i;
            Places[i].SetCallBack(() =>
            {
                ItemFusionService.UnEquipFusion(index);
                UpdateView();
            });
        }
        another.Clicked = () =>
        {
            ItemFusionService.Clear();
            UpdateView();
        };
        result.interactable = false;
        fuse.Clicked = () => Fuse().Forget("Merging items");
        mergeAll.Clicked = () => UILoader.ShowModal(ModalKey.MergeAllConfirm).Forget();
        down.Clicked = () => UILoader.ShowModal(ModalKey.GradeDown, new ItemDownProperty(ItemFusionService.GetItem(ItemFusionService.Main)!)).Forget();
        skip.Clicked = show.Skip;
        var cell = Assets.Load<Template>("Prefabs/fusion_item")!;
        list.Load(0, new RowKind(180, row => cell.Create(row)), (row, index) => ShowCell(row.Get<FusionItemView>()!, shown[index]));
        ItemFilters.Load(tabs, rarities, orders, UpdateView);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        ItemFusionService.Clear();
    }

    protected override void UpdateView()
    {
        // what is being eaten is still to be seen
        if (show.IsRunning) return;
        var grows = ItemFusionService.GetItem(ItemFusionService.Main);
        (hungry, kept) = (grows == null ? ItemFusionService.GetHungry() : [], ItemSetService.GetKept());
        ShowTable(grows);
        ShowList(grows);
    }

    void ShowList(ItemResource? grows)
    {
        tabs.Object.SetActive(grows == null);
        wish.Object.SetActive(grows != null);
        if (grows != null) wish.text = Texts.Get("fusion", ItemFusionService.IsTop(grows) ? "top" : ItemFusionService.IsNewGrade(grows) ? "wants_copies" : "wants_kin");
        var kind = kinds[Math.Max(0, tabs.current)];
        var items = grows != null ? ItemFusionService.GetFoodItemWithFusion(grows) : kind == ItemFilter.All ? [.. ItemService.GetAllItem()] : ItemService.GetItemWithType((ItemType)kind);
        shown = ItemLists.CheckSort(ItemLists.FilterRarityItem(items, (RarityFilter)rarities.value), (SortItemNew)orders.value);
        // stones first, then the least: two quick presses never feed the best away
        if (grows != null) shown = [.. shown.OrderBy(food => kept.Contains(food.inventoryId)).ThenBy(static food => !ItemService.IsSpecialUpgradeItem(food.id)).ThenBy(static food => ItemService.ItemGrade(food.id))];
        nothing.Object.SetActive(shown.Count == 0);
        another.Object.SetActive(shown.Count == 0 && grows != null);
        list.Reload(shown.Count);
    }

    void ShowCell(FusionItemView view, ItemResource item)
    {
        var isLaid = ItemFusionService.IsEquipItemInFusion(item);
        view.SetData(item, isLaid, hungry.Contains(item) && (item.rarity >= (int)Rarity.Epic || item.isEquipInventory), kept.Contains(item.inventoryId));
        // what could not grow now is only there to be looked at
        view.icon.opacity = ItemFusionService.GetItem(ItemFusionService.Main) != null || hungry.Contains(item) ? 1 : .45f;
        view.icon.SetCallBack(() =>
        {
            if (isLaid) ItemFusionService.UnEquipFusion(ItemFusionService.GetIndexUnEquipFusion(item));
            else ItemFusionService.EquipFusion(ItemFusionService.GetItemTypeEquipInfusion(), item);
            UpdateView();
        });
    }

    void ShowTable(ItemResource? grows)
    {
        for (var i = 0; i < Places.Length; i++) ShowPlace(Places[i], ItemFusionService.GetItem(i), grows);
        var next = grows == null ? null : ItemFusionService.GetNextGrade(grows);
        result.Object.SetActive(next != null);
        if (next != null) ShowPlace(result, next, null);
        var can = ItemFusionService.CanFusionItem();
        result.opacity = can ? 1 : .55f;
        glow.Object.SetActive(can);
        fuse.Object.SetActive(grows != null);
        fuse.interactable = can;
        fuse.colours = can ? "main=orange" : "main=grey";
        var count = merges.Count = ItemFusionService.GetMerges().Count;
        mergeAll.Object.SetActive(grows == null && count > 0);
        rule.Object.SetActive(grows == null && count == 0);
        down.Object.SetActive(grows != null && (ItemDownService.CanGradeDown(grows) || ItemDownService.CanLevelDown(grows)));
        facts.Object.SetActive(grows != null);
        hint.Object.SetActive(grows == null);
        hint.text = Texts.Get("fusion", hungry.Count > 0 ? "hint" : "none_yet");
        if (grows == null) return;
        name.text = ItemService.GetNameLocalize(grows.id);
        (tag.colours, rarity.text) = (IconView.FrameColours(next!.rarity), Texts.Get("rarity", $"rarity_{next.rarity}"));
        (stat.picture, stat.colours) = ItemService.GetStatIcon(grows.id);
        (old.text, gain.text) = (ItemMergeView.Value(grows), ItemMergeView.Value(next));
        perk.text = next.rarity > grows.rarity ? ItemService.GetWeaponConfig(grows.id)?.GetItemPerkConfig((Rarity)next.rarity)?.GetLocalize(grows.id) ?? "" : "";
    }

    /// <summary>An empty place for food shows what the other one wants to eat.</summary>
    static void ShowPlace(IconView view, ItemResource? item, ItemResource? eater)
    {
        view.drawing.opacity = item == null ? .4f : 1;
        view.drawing.Object.SetActive(item != null || eater == null || !ItemFusionService.IsTop(eater));
        if (item != null)
        {
            view.picture = "frame";
            view.SetData(item);
            return;
        }
        (view.picture, view.colours, view.value.text, view.upgrades!.text) = ("slot-empty", "", "", "");
        view.crest?.Object.SetActive(false);
        view.grade?.Object.SetActive(false);
        view.drawing.picture = eater == null ? "plus" : ItemFusionService.IsNewGrade(eater) ? ItemService.GetIconResourcePath(eater.id) : $"Graphics/IconFusions/{(int)ItemService.ItemTypeEnum(eater.id)}";
    }

    async Task Fuse()
    {
        var before = HeroStatViewService.GetHeroPower();
        var rises = ItemFusionService.GetItem(ItemFusionService.Main) is { } eater && ItemFusionService.IsNewGrade(eater);
        // it is done before it is seen
        if (ItemFusionService.FusionSuccess() is not { } grown)
        {
            UpdateView();
            return;
        }
        skip.Object.SetActive(true);
        await show.Play(main, [food1, food2], result, glow);
        skip.Object.SetActive(false);
        UpdateView();
        await UILoader.ShowModal(ModalKey.ToastResource, new ToastResourcesProperties([grown]));
        await Wait.Until(static () => !UILoader.IsShowModal(ModalKey.ToastResource), SceneLoadAsync.WhileScene);
        if (rises) UILoader.ShowNotificationWithIcon(Texts.Get("fusion", "unlock_perk", Texts.Get("rarity", $"rarity_{grown.rarity}")), "medal");
        HeroStatViewService.NotifyPowerChange(before);
    }

    /// <summary>The way back, too, first shows what came of it.</summary>
    public override Task OnPressPop()
    {
        if (!show.IsRunning) return base.OnPressPop();
        show.Skip();
        return Task.CompletedTask;
    }
}

/// <summary>An item that can be laid on the table. The template is "Prefabs/fusion_item".</summary>
public sealed class FusionItemView : Group
{
    [Field(Required = true)] public IconView icon = null!;
    /// <summary>Its food is there.</summary>
    [Field(Required = true)] public Badge badge = null!;
    /// <summary>Another set holds it.</summary>
    [Field(Required = true)] public Element inSet = null!;

    public void SetData(ItemResource item, bool isLaid, bool isHungry, bool isKept)
    {
        icon.SetData(item);
        icon.IsRinged = isLaid;
        icon.SetClaimLabel(item.isEquipInventory);
        (badge.Count, badge.IsForGrowth) = (isHungry ? 1 : 0, true);
        inSet.Object.SetActive(isKept && !item.isEquipInventory);
    }
}
