namespace Lanternhold;

/// <summary>All about an item of the player's: what it gives beside what is worn there now, and its perks, those that are still to come, too.</summary>
public sealed class ScreenItemUpgrade : ModalGeneric<ItemUpgradeProperties>
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text name = null!, rarity = null!, level = null!, old = null!, now = null!, scrolls = null!;
    [Field(Required = true)] public Element swap = null!, perks = null!, none = null!, well = null!;
    [Field(Required = true)] public ItemFacts facts = null!;
    [Field(Required = true)] public Image scroll = null!;
    [Field(Required = true)] public Button wear = null!, upgrade = null!;

    /// <summary>So much more room it takes to stand beside the worn weapon.</summary>
    const float duel = 122;

    ItemResource Item => Property.item;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.ItemInventory.UpgradeItemSuccess, EventName.Resources.UpdateResource, EventName.ItemFusion.GradeDownSuccess, EventName.ItemFusion.LevelDownSuccess);
        Hear(EventName.ItemInventory.UpgradeItemSuccess, _ =>
        {
            facts.Swell();
            icon.Object.Swell(1.15f, .4f);
        });
        wear.Clicked = () => Wear().Forget("Putting an item on");
        UpgradeButton.Bind(upgrade, raise => HeroStatViewService.ChangeStatAndNotifyPower(() => raise(Item)));
    }

    protected override void OnPropertySet()
    {
        MakeRoom();
        Screen.Resized += MakeRoom;
        UpdateView();
    }

    public override void OnDestroy()
    {
        Screen.Resized -= MakeRoom;
        base.OnDestroy();
    }

    /// <summary>A wide window has that room anyway. Whenever its size changes, all of these have the measures of the template again.</summary>
    void MakeRoom()
    {
        if (Wide.IsNow || ItemService.Rival(Item) == null) return;
        facts.height += duel;
        well.y += duel;
        panel!.height += duel;
    }

    protected override void UpdateView()
    {
        icon.SetData(Item);
        icon.interactable = false;
        name.text = ItemService.GetNameLocalize(Item.id);
        (tag.colours, rarity.text) = (IconView.FrameColours(Item.rarity), Texts.Get("rarity", $"rarity_{Item.rarity}"));
        level.text = Texts.Get("inventory", "level", ItemService.Level(Item) + 1);
        facts.SetData(Item);
        var isOwned = ItemService.GetItemResource(Item.inventoryId) == Item;
        wear.interactable = isOwned && !Item.isEquipInventory;
        (wear.text, wear.colours) = (Texts.Get("inventory", Item.isEquipInventory ? "worn" : "wear"), wear.interactable ? "main=blue" : "main=grey");
        UpgradeButton.Show(Item, upgrade, scroll, scrolls);
        upgrade.interactable &= isOwned;

        // his power as he is, and with this on
        swap.Object.SetActive(wear.interactable);
        if (wear.interactable)
        {
            var (before, after) = (HeroStatViewService.GetHeroPower(), HeroStatViewService.GetTotalPower(HeroStatViewService.GetHeroStatDelivery(isCalculateNonPowerStat: false, tried: Item)));
            (old.text, now.text) = (U.FormatAmount(before), ColorUtils.GetStringWithColor(after >= before ? ColorUtils.Green : ColorUtils.Color5, U.FormatAmount(after)));
        }
        perks.Fill<PerkItemInfo, ItemPerkConfig>("Prefabs/perk_item", ItemService.GetWeaponConfig(Item.id)?.perkConfigs ?? [], (row, perk) => row.SetData(perk, Item), none);
    }

    async Task Wear()
    {
        var before = HeroStatViewService.GetHeroPower();
        ItemService.Equip(Item);
        await OnPressPop();
        HeroStatViewService.NotifyPowerChange(before);
    }
}

/// <summary>A perk, and the rarity that opens it. The template is "Prefabs/perk_item".</summary>
public sealed class PerkItemInfo : Panel
{
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text rarity = null!, words = null!;
    [Field(Required = true)] public Element iconLock = null!, iconOpen = null!;

    public void SetData(ItemPerkConfig perk, ItemResource item)
    {
        var isOpen = (int)perk.rarityUnlock <= item.rarity;
        (tag.colours, rarity.text) = (IconView.FrameColours((int)perk.rarityUnlock), Texts.Get("rarity", $"rarity_{(int)perk.rarityUnlock}"));
        words.text = perk.GetLocalize(item.id);
        words.opacity = isOpen ? 1 : .65f;
        iconLock.Object.SetActive(!isOpen);
        iconOpen.Object.SetActive(isOpen);
    }
}
