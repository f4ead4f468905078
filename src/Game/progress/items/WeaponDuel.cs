namespace Lanternhold;

/// <summary>A weapon below the one that the hero wears, in the same columns. The template is "Prefabs/weapon_duel".</summary>
public sealed class WeaponDuel : Group
{
    [Field(Required = true)] public IconView wornIcon = null!, triedIcon = null!;
    [Field(Required = true)] public WeaponLine wornLine = null!, triedLine = null!;

    public void SetData(ItemResource tried, ItemResource worn)
    {
        foreach (var (icon, line, item) in ((IconView, WeaponLine, ItemResource)[])[(wornIcon, wornLine, worn), (triedIcon, triedLine, tried)])
        {
            icon.SetData(item);
            icon.interactable = false;
            line.SetData(item, worn);
        }
    }
}

/// <summary>How a weapon fights, with arrows where another fights differently. The template is "Prefabs/weapon_line".</summary>
public sealed class WeaponLine : Group
{
    [Field(Required = true)] public Text attack = null!, reach = null!, speed = null!;
    [Field(Required = true)] public Image attackArrow = null!, reachArrow = null!, speedArrow = null!, skill = null!;

    public void SetData(ItemResource weapon, ItemResource worn)
    {
        Show(attack, attackArrow, static item => ItemService.GetStatItem(item) ?? 0, static value => U.FormatStrength(value));
        Show(reach, reachArrow, static item => HeroStatViewService.GetStatValue(RPGStatType.AttackRange, item), U.FormatStat);
        Show(speed, speedArrow, static item => HeroStatViewService.GetStatValue(RPGStatType.AttackSpeed, item), U.FormatStat);
        skill.picture = ItemService.GetSkillIcon(weapon.id);

        void Show(Text text, Image arrow, Func<ItemResource, float> value, Func<float, string> format)
        {
            var (now, before) = (value(weapon), value(worn));
            text.text = format(now);
            // what reads the same is the same
            arrow.Object.SetActive(text.text != format(before));
            (arrow.picture, arrow.colours) = now > before ? ("up", "main=green") : ("down", "main=red");
        }
    }
}
