using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever is hit walks slower. How often and how much harder the wand pops, it asks the other perks itself.</summary>
[Perk(1007, Rare)]
sealed class SlowedByPops(float slower, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var slow = Slow(slower, seconds);
        HearOwner(UnitEventName.BasicAttackTrigger, hit => Put(slow, hit.defender));
    }
}
