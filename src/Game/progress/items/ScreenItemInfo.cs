namespace Lanternhold;

/// <summary>Tells what an item is, how rare, what it gives, its perks and, of a weapon, what it can do. One that is better than what the hero wears can be put on here.</summary>
public sealed class ScreenItemInfo : ModalGeneric<ItemInfoProperty>
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text name = null!, rarity = null!, words = null!, gain = null!, passive = null!, active = null!, reach = null!, speed = null!;
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Image stat = null!, skill = null!;
    [Field(Required = true)] public Element skills = null!, blow = null!, well = null!, perks = null!;
    [Field(Required = true)] public WeaponDuel duel = null!;
    [Field(Required = true)] public Button wear = null!;

    bool isWeapon, hasPerks;

    protected override void OnPropertySet()
    {
        var item = Property.item as ItemResource ?? ItemService.Make(Property.item.id, (Rarity)Property.item.rarity);
        icon.SetData(item);
        icon.interactable = false;
        (name.text, words.text) = (ItemService.GetNameLocalize(item.id), ItemService.GetDescriptionLocalize(item.id));
        if (ItemService.ItemGrade(item.id) == Grade.S) words.text = $"{Texts.Get("inventory", "well_made")} {words.text}";
        (tag.colours, rarity.text) = (IconView.FrameColours(item.rarity), Texts.Get("rarity", $"rarity_{item.rarity}"));
        (stat.picture, stat.colours) = ItemService.GetStatIcon(item.id);
        gain.text = $"+{U.FormatStrength(ItemService.GetStatItem(item, Property.isOther ? item.level - ItemService.Level(item) : 0) ?? 0)}";
        isWeapon = ItemService.ItemTypeEnum(item.id) == ItemType.Weapon;
        skills.Object.SetActive(isWeapon);
        if (isWeapon)
        {
            (passive.text, active.text) = (ItemService.GetLocalizePassive(item.id), ItemService.DescribeSkill(item.id));
            (reach.text, speed.text) = ItemFacts.DescribeReach(item);
            skill.picture = ItemService.GetSkillIcon(item.id);
            // beside the worn one it says with pictures how it strikes
            var worn = Property.isOther ? null : ItemService.Rival(item);
            duel.Object.SetActive(worn != null);
            blow.Object.SetActive(worn == null);
            if (worn != null) duel.SetData(item, worn);
        }

        var can = ItemService.GetWeaponConfig(item.id)?.perkConfigs ?? [];
        perks.Fill<PerkItemInfo, ItemPerkConfig>("Prefabs/perk_item", can, (row, perk) => row.SetData(perk, item));
        hasPerks = can.Length > 0;
        well.Object.SetActive(hasPerks);

        var better = Property.isOther ? null : ItemService.GetBetter().FirstOrDefault(owned => owned.id == item.id && owned.rarity == item.rarity);
        wear.Object.SetActive(better != null);
        if (better != null) wear.Clicked = () => Wear(better).Forget("Putting an item on");
        Fit();
        Screen.Resized += Fit;
    }

    public override void OnDestroy()
    {
        Screen.Resized -= Fit;
        base.OnDestroy();
    }

    /// <summary>Takes no room for what is not shown. Whenever the window's size changes, the panel has the measures of the template again.</summary>
    void Fit()
    {
        if (!wear.Object.ActiveSelf) panel!.height -= wear.height;
        if (Wide.IsNow)
        {
            // the perks stand beside the rest
            if (hasPerks) return;
            panel!.width -= well.width;
            if (!isWeapon) panel.height -= skills.height;
            return;
        }
        if (!hasPerks) panel!.height -= well.height;
        if (isWeapon) return;
        panel!.height -= skills.height;
        well.y -= skills.height;
    }

    async Task Wear(ItemResource item)
    {
        var before = HeroStatViewService.GetHeroPower();
        ItemService.Equip(item);
        await OnPressPop();
        HeroStatViewService.NotifyPowerChange(before);
    }
}
