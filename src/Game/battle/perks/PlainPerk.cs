using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Epic and Legendary are alike in all items: a little more of what such an item is for, by night.</summary>
sealed class PlainPerk(float value) : PerkBase
{
    /// <summary>The Epic perk of these mounts adds to the whole speed, not to that of the rider himself.</summary>
    static readonly int[] onTop = [3018, 3019, 3021, 3022, 3024, 3025];

    public static bool Is(Rarity rarity) => rarity is Epic or Legendary;

    protected override void OnInit()
    {
        var (stat, kind) = ItemService.ItemTypeEnum(ItemId) switch
        {
            ItemType.Artifact => (RPGStatType.Health, RPGStatModType.BasePercent),
            ItemType.Mount => (RPGStatType.MoveSpeed, Rarity == (int)Epic && onTop.Contains(ItemId) ? RPGStatModType.TotalAdd : RPGStatModType.BaseAdd),
            _ => (RPGStatType.Attack, RPGStatModType.BasePercent),
        };
        LastingBonuses.Add(this, Owner, stat, kind, _ => LastingBonuses.IsNight ? value * Times : 0);
    }

    /// <summary>An outfit makes those of all that is worn with it larger.</summary>
    float Times => Told(UnitEventName.PerkDivine4018) is { IsTold: true, a: var times } ? times : 1;
}

/// <summary>Does nothing by itself: others read what it tells.</summary>
sealed class SilentPerk : PerkBase;
