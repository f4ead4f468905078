using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Each whom the thud meets may stun the one whom it was meant for.</summary>
[Perk(1013, Rare)]
sealed class StunningThud(float chance, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var stun = Lasting(EffectID.Stun, seconds);
        HearOwner(UnitEventName.BasicAttackTrigger, hit => { if (Roll(chance)) Put(stun, Owner.Observer.Target ?? hit.defender); });
    }
}

/// <summary>After the skill he is faster for a while, and whoever he sends to bed then brings it back sooner.</summary>
[Perk(1013, Unique)]
sealed class Momentum(float speed, float sooner, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var haste = Growing(RPGStatType.AttackSpeed, speed, cap: speed, pause: seconds);
        HearOwner(UnitEventName.StartActiveSkill, haste.Grow);
        HearOwner(UnitEventName.Kill, _ => { if (haste.IsFull) Owner.Observer.Emit(UnitEventName.ReductionActiveCooldown, sooner); });
    }
}

/// <summary>Hits of three grades.</summary>
[Perk(1013, Divine)]
sealed class Grades(float chance, float more, float rareChance, float muchMore, float rest) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit =>
    {
        if (hit.attackType is AttackType.BasicAttack or AttackType.Active)
            hit.totalPercentDamageStatMod += U.GetIndexInRate([rest, chance, rareChance]) switch { 1 => more, 2 => muchMore, _ => 0 };
    });
}
