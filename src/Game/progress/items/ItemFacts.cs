namespace Lanternhold;

/// <summary>What an item does for the hero, in numbers that hold in a battle. The template is "Prefabs/item_facts".</summary>
public sealed class ItemFacts : Group
{
    [Field(Required = true)] public Image stat = null!, skill = null!;
    [Field(Required = true)] public Text gain = null!, next = null!, reach = null!, speed = null!, words = null!;
    /// <summary>The value after one more level, and what only weapons have.</summary>
    [Field(Required = true)] public Element more = null!, blow = null!, own = null!;
    /// <summary>The same beside the worn weapon.</summary>
    [Field(Required = true)] public WeaponDuel duel = null!;
    [Field(Required = true)] public WeaponLine line = null!;

    /// <summary>Only the numbers, where there is no room for words.</summary>
    [Field] public bool isShort;

    /// <summary>It has just become more.</summary>
    public void Swell() => gain.Object.Swell(1.35f, .5f);

    public void SetData(ItemResource item)
    {
        var worn = ItemService.Rival(item);
        own.Object.SetActive(worn == null);
        line.Object.SetActive(worn != null && isShort);
        duel.Object.SetActive(worn != null && !isShort);
        if (worn != null && isShort) line.SetData(item, worn);
        else if (worn != null) duel.SetData(item, worn);

        (stat.picture, stat.colours) = ItemService.GetStatIcon(item.id);
        gain.text = $"+{U.FormatStrength(ItemService.GetStatItem(item) ?? 0)}";
        more.Object.SetActive(!ItemService.IsLevelMax(item));
        next.text = $"+{U.FormatStrength(ItemService.GetStatItem(item, 1) ?? 0)}";

        var isWeapon = ItemService.ItemTypeEnum(item.id) == ItemType.Weapon;
        blow.Object.SetActive(isWeapon);
        skill.Object.SetActive(isWeapon && !isShort);
        words.Object.SetActive(!isShort);
        (words.x, words.width) = isWeapon ? (33, -66) : (0, 0);
        if (!isWeapon)
        {
            words.text = ItemService.GetDescriptionLocalize(item.id);
            return;
        }
        (reach.text, speed.text) = DescribeReach(item);
        skill.picture = ItemService.GetSkillIcon(item.id);
        words.text = ItemService.DescribeSkill(item.id);
    }

    /// <summary>How far a weapon reaches in the hero's hand, and how often it strikes.</summary>
    public static (string Reach, string Speed) DescribeReach(ItemResource weapon) =>
        (U.FormatStat(HeroStatViewService.GetStatValue(RPGStatType.AttackRange, weapon)), Texts.Get("inventory", "speed", U.FormatStat(HeroStatViewService.GetStatValue(RPGStatType.AttackSpeed, weapon))));
}
