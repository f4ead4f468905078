using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>By night each thing he wears counts that is better than Common: for his health, and from Unique on for his attack. Divine is in <see cref="PlainPerk"/>.</summary>
[Perk(4018, Rare), Perk(4018, Unique)]
sealed class GoodTaste(float more) : PerkBase
{
    protected override void OnInit() =>
        HoldByNight(Rarity == (int)Rare ? RPGStatType.Health : RPGStatType.Attack, more * ItemService.GetAllEquips().Count(static item => item.rarity > (int)Common), RPGStatModType.TotalPercent);
}
