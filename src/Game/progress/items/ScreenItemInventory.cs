namespace Lanternhold;

/// <summary>The hero with all that he wears, what else there is to wear, and the price of the next level.</summary>
public sealed class ScreenItemInventory : ModalCommon
{
    static readonly ItemType[] kinds = [ItemType.Weapon, ItemType.Artifact, ItemType.Mount, ItemType.Hero];

    [Field(Required = true)] public Figure hero = null!;
    [Field(Required = true)] public IconView weapon = null!, artifact = null!, mount = null!, helmet = null!;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Element items = null!, nothing = null!, chosen = null!;
    [Field(Required = true)] public Text attack = null!, health = null!, name = null!, scrolls = null!;
    [Field(Required = true)] public ItemFacts facts = null!;
    [Field(Required = true)] public Image scroll = null!;
    [Field(Required = true)] public Button wear = null!, upgrade = null!;

    ItemResource? current;

    ItemType Kind => kinds[Math.Max(0, tabs.current)];
    IconView[] Places => [weapon, artifact, mount, helmet];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.GachaItem, EventName.ItemInventory.MergeAllSuccess, EventName.ItemFusion.FusionItemSuccess, EventName.ItemFusion.GradeDownSuccess, EventName.ItemSet.EquipSet, EventName.ItemInventory.EquipItemWeapon);
        wear.Clicked = () => Change(() =>
        {
            foreach (var item in ToWear()) ItemService.Equip(item);
            current = null;
        });
        upgrade.Clicked = () => Change(() => { if (current != null) ItemService.UpgradeItem(current); });
        for (var i = 0; i < kinds.Length; i++)
        {
            var number = i;
            Places[i].SetCallBack(() => tabs.UpdateView(number));
        }
        tabs.Load([.. kinds.Select(kind => Texts.Get("inventory", $"tab_{kind.ToString().ToLowerInvariant()}"))], _ =>
        {
            current = null;
            UpdateView();
        });
    }

    /// <summary>The chosen item; if it is worn already, whatever is better.</summary>
    List<ItemResource> ToWear() => current is { isEquipInventory: false } ? [current] : [.. ItemService.GetBetter()];

    void Change(Action change)
    {
        HeroStatViewService.ChangeStatAndNotifyPower(change);
        Refresh();
    }

    protected override void UpdateView()
    {
        hero.rig = ItemService.GetHero();
        var stats = HeroStatViewService.GetHeroStatDelivery().statCollection;
        (attack.text, health.text) = (U.FormatStat(stats.GetValue(RPGStatType.Attack)), U.FormatStat(stats.GetValue(RPGStatType.Health)));
        for (var i = 0; i < kinds.Length; i++)
        {
            Show(Places[i], ItemService.GetEquip(kinds[i]), isWorn: false);
            // it is the place that grows, whatever lies in it
            if (ItemService.GetEquip(kinds[i]) is { } worn) Places[i].value.text = string.Format(Texts.Get("inventory", "level"), ItemService.Level(worn) + 1);
        }

        var owned = ItemService.GetItemWithType(Kind);
        if (current == null || !owned.Contains(current)) current = owned.FirstOrDefault();
        items.Fill<IconView, ItemResource>("Prefabs/item_view", owned, (view, item) =>
        {
            Show(view, item, item.isEquipInventory);
            view.IsRinged = item == current;
            view.SetCallBack(() =>
            {
                current = item;
                UpdateView();
            });
        }, nothing);
        var better = ItemService.GetBetter().Select(item => ItemService.ItemTypeEnum(item.id)).ToList();
        for (var i = 0; i < kinds.Length; i++)
            if (tabs.Tabs[i].badge is { } badge) badge.Count = better.Contains(kinds[i]) || (ItemService.GetEquip(kinds[i]) is { } worn && ItemService.CanUpgrade(worn)) ? 1 : 0;
        chosen.Object.SetActive(current != null);
        if (current != null) ShowChosen(current);
    }

    static void Show(IconView view, ItemResource? item, bool isWorn)
    {
        view.claimLabel?.Object.SetActive(isWorn);
        view.drawing.Object.SetActive(item != null);
        if (item == null)
        {
            (view.picture, view.value.text) = ("slot-empty", "");
            view.crest?.Object.SetActive(false);
            return;
        }
        view.picture = "frame";
        view.SetData(item);
    }

    void ShowChosen(ItemResource item)
    {
        name.text = ItemService.GetNameLocalize(item.id);
        facts.SetData(item);
        var canWear = ToWear().Count > 0;
        wear.text = Texts.Get("inventory", !item.isEquipInventory ? "wear" : canWear ? "wear_best" : "worn");
        (wear.interactable, wear.colours) = (canWear, canWear ? "main=blue" : "main=grey");
        var paper = ItemService.GetResourceUpgrade(item).Find(cost => cost.id != (int)MoneyType.Gold);
        scroll.Object.SetActive(paper != null);
        scrolls.text = paper == null ? "" : $"{U.FormatAmount(MoneyService.GetMoney((MoneyType)paper.id).number)}/{U.FormatAmount(paper.number)}";
        if (paper != null) scroll.picture = paper.ResourceKey;
        if (ItemService.IsLevelMax(item))
        {
            (upgrade.text, upgrade.price, upgrade.interactable) = (Texts.Get("inventory", "max"), "", false);
            return;
        }
        var price = ItemService.GetResourceUpgrade(item);
        // the scarcest of all that it costs
        var shown = price.Find(cost => !MoneyService.IsEnoughMoney(cost)) ?? price[0];
        (upgrade.text, upgrade.price, upgrade.coin) = (Texts.Get("inventory", "upgrade"), U.FormatAmount(shown.number), shown.ResourceKey);
        upgrade.interactable = true;
        upgrade.colours = ItemService.CanUpgrade(item) ? "main=green" : "main=grey";
    }
}
