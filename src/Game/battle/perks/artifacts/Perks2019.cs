using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>More health by night, and some of it back every few seconds.</summary>
[Perk(2019, Rare)]
sealed class NightAir(float health, float healing, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        HoldByNight(RPGStatType.Health, health);
        Every(seconds, () => Heal(healing));
    }
}

/// <summary>Faster with each blow.</summary>
[Perk(2019, Unique)]
sealed class Rhythm(float speed, float most, float pause) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.BasicAttackTrigger, Growing(RPGStatType.AttackSpeed, speed, most, pause).Grow);
}

/// <summary>During the skill each blow heals.</summary>
[Perk(2019, Divine)]
sealed class DeepBreath(float healing) : PerkBase
{
    bool isSkill;

    protected override void OnInit()
    {
        DuringSkill(() => isSkill = true, () => isSkill = false);
        HearBlows(hit => { if (isSkill && hit.attackType == AttackType.BasicAttack) Heal(healing); });
    }
}
