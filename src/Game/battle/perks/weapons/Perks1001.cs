using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Some shots burst where they hit, and all the arrows of such a shot.</summary>
[Perk(1001, Rare)]
sealed class BurstingArrows(float chance, float attack, float radius) : PerkBase
{
    bool bursts;

    protected override void OnInit()
    {
        HearOwner(UnitEventName.DoAttack, () => bursts = Roll(chance));
        HearOwner(UnitEventName.BasicAttackTrigger, Land);
        HearOwner(UnitEventName.ActiveSkill, Land);
    }

    void Land(TakeDamageBaseDelivery hit)
    {
        if (bursts) Burst(hit.defender.UnitTransform.Position, radius, one => Strike(attack * lastAttack, one, AttackType.Perk41001Rare));
    }
}

[Perk(1001, Unique)]
sealed class SkillSooner(float seconds) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.BasicAttackTrigger, () => Owner.Observer.Emit(UnitEventName.ReductionActiveCooldown, seconds));
}

/// <summary>Lucky hits. The skill is lucky as a whole, or not.</summary>
[Perk(1001, Divine)]
sealed class LuckyArrows(float chance, float damage) : PerkBase
{
    bool isLucky;

    protected override void OnInit()
    {
        HearOwner(UnitEventName.StartActiveSkill, () => isLucky = Roll(Owner.GetStat(RPGStatType.CritChance) + chance));
        HearOwner(UnitEventName.PreAttack, hit =>
        {
            if (hit.attackType is not (AttackType.BasicAttack or AttackType.Active or AttackType.Perk41001Rare)) return;
            if (hit.attackType == AttackType.Active) hit.isForceCritical = isLucky;
            hit.criticalRateBonus += chance;
            hit.criticalDamageBonus += damage;
        });
    }
}
