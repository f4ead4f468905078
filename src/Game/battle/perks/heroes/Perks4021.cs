using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever hits him pricks himself.</summary>
[Perk(4021, Rare)]
sealed class Prickly(float attack) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.TakeDamageSuccess, hit => { if (hit.finalDamage > 0) Hurt(attack * lastAttack, hit.GetAttacker()); });
}

/// <summary>And has to look after his fingers for a while.</summary>
[Perk(4021, Unique)]
sealed class SoreFingers(float attackSpeed, float pace, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var (slow, sore) = (Slow(pace, seconds), new RPGStatModifier(RPGStatModType.BasePercent, attackSpeed, this));
        HearOwner(UnitEventName.TakeDamageSuccess, hit =>
        {
            if (hit.GetAttacker() is not { } attacker || BattleManager.IsDie(attacker)) return;
            BattleManager.BonusStats(attacker, RPGStatType.AttackSpeed, sore, seconds);
            Put(slow, attacker);
        });
    }
}

/// <summary>The mere sight of him makes all of them careful.</summary>
[Perk(4021, Divine)]
sealed class MindTheThorns(float damage) : PerkBase
{
    protected override void OnInit() => LastingBonuses.Add(this, Whom.IsGloam, RPGStatType.Attack, new(RPGStatModType.BasePercent, damage));
}
