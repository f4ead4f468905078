using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Takes a part of the target's whole health as well. Not from bosses.</summary>
[Perk(1014, Rare)]
sealed class PartOfAll(float chance, float health) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit =>
    {
        if (hit.attackType == AttackType.BasicAttack && !U.IsBoss(hit.defender.UnitId) && Roll(chance)) hit.totalFlatDamageStatMod += health * hit.defender.MaxHealth;
    });
}

[Perk(1014, Unique)]
sealed class TimeIsUp(float chance) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.BasicAttackTrigger, hit => { if (Roll(chance)) Finish(hit.defender); });
}

/// <summary>Whoever he sends to bed bursts into sand. Bosses take it as a blow.</summary>
[Perk(1014, Divine)]
sealed class Sandburst(float health, float radius) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Kill, hit =>
        Burst(hit.defender.UnitTransform.Position, radius, one => Hurt(U.IsBoss(one.UnitId) ? lastAttack : health * one.MaxHealth, one)));
}
