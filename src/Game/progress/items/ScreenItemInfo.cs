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

    protected override void OnPropertySet()
    {
        var item = Property.item as ItemResource ?? ItemService.Make(Property.item.id, (Rarity)Property.item.rarity);
        icon.SetData(item);
        icon.interactable = false;
        (name.text, words.text) = (ItemService.GetNameLocalize(item.id), ItemService.GetDescriptionLocalize(item.id));
        (tag.colours, rarity.text) = (IconView.FrameColours(item.rarity), Texts.Get("rarity", $"rarity_{item.rarity}"));
        (stat.picture, stat.colours) = ItemService.GetStatIcon(item.id);
        gain.text = $"+{U.FormatStrength(ItemService.GetStatItem(item, Property.isOther ? item.level - ItemService.Level(item) : 0) ?? 0)}";
        var isWeapon = ItemService.ItemTypeEnum(item.id) == ItemType.Weapon;
        skills.Object.SetActive(isWeapon);
        if (isWeapon)
        {
            (passive.text, active.text) = (ItemService.GetLocalizePassive(item.id), ItemService.DescribeSkill(item.id));
            (reach.text, speed.text) = ItemFacts.DescribeReach(item);
            skill.picture = ItemService.GetSkillIcon(item.id);
            // beside the worn one it says with pictures how it strikes
            var worn = Property.isOther ? null : WeaponDuel.Rival(item);
            duel.Object.SetActive(worn != null);
            blow.Object.SetActive(worn == null);
            if (worn != null) duel.SetData(item, worn);
        }
        else
        {
            panel!.height -= skills.height;
            well.y -= skills.height;
        }

        var can = ItemService.GetWeaponConfig(item.id)?.perkConfigs ?? [];
        perks.Fill<PerkItemInfo, ItemPerkConfig>("Prefabs/perk_item", can, (row, perk) => row.SetData(perk, item));
        well.Object.SetActive(can.Length > 0);
        if (can.Length == 0) panel!.height -= well.height;

        var better = Property.isOther ? null : ItemService.GetBetter().FirstOrDefault(owned => owned.id == item.id && owned.rarity == item.rarity);
        wear.Object.SetActive(better != null);
        if (better != null) wear.Clicked = () => Wear(better).Forget("Putting an item on");
        else panel!.height -= wear.height;
    }

    async Task Wear(ItemResource item)
    {
        var before = HeroStatViewService.GetHeroPower();
        ItemService.Equip(item);
        await OnPressPop();
        HeroStatViewService.NotifyPowerChange(before);
    }
}
