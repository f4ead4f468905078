using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(1017, Rare)]
sealed class BreathOfTheGlaive(float chance, float healing) : PerkBase
{
    protected override void OnInit() => HearBlows(_ => { if (Roll(chance)) Heal(healing); });
}

/// <summary>Faster with each enemy that he sends to bed, as long as he goes on hitting.</summary>
[Perk(1017, Unique)]
sealed class SwingOfTheGlaive(float speed, float cap, float pause) : PerkBase
{
    protected override void OnInit()
    {
        var haste = Growing(RPGStatType.AttackSpeed, speed, cap, pause);
        HearBlows(_ => haste.Keep());
        HearOwner(UnitEventName.Kill, _ => haste.Grow());
    }
}

/// <summary>Harder blows. Its other values are for the skill of the weapon.</summary>
[Perk(1017, Divine)]
sealed class LongerPole(float attack) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit => { if (hit.attackType == AttackType.BasicAttack) hit.totalPercentDamageStatMod += attack; });
}
