using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever nods off bursts. One who nods off by that does not.</summary>
[Perk(1018, Rare)]
sealed class StarBurst(float attack, float radius) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Kill, hit =>
    {
        if (hit.attackType == AttackType.Perk1018Rare) return;
        var damage = attack * lastAttack;
        Burst(hit.defender.UnitTransform.Position, radius, one => Strike(damage, one, AttackType.Perk1018Rare, DamageType.RangedDamage));
    });
}

[Perk(1018, Unique)]
sealed class CometVolley(float attack, float chance, int comets, float speed) : PerkBase
{
    const float gap = .1f;

    protected override void OnInit() => HearOwner(UnitEventName.BasicAttackTrigger, hit =>
    {
        if (!Roll(chance)) return;
        var (damage, target) = (attack * lastAttack, Owner.GetTargetToAttack() ?? hit.defender);
        for (var i = 0; i < comets; i++) Soon(i * gap, () => Throw(target, speed, _ => Strike(damage, target, type: DamageType.RangedDamage)));
    });
}

/// <summary>Comets for some at once, again and again while the skill is at work.</summary>
[Perk(1018, Divine)]
sealed class CometShower(float attack, int targets, float gap, float pause, float speed) : PerkBase
{
    ProgressThread? next;

    protected override void OnInit() => DuringSkill(Shower, () => next?.Dispose());

    void Shower()
    {
        var (damage, wait) = (attack * lastAttack, 0f);
        foreach (var target in Owner.GetDetectTargetList(targets))
        {
            Soon(wait, () => Throw(target, speed, _ => Strike(damage, target, type: DamageType.RangedDamage)));
            wait += gap;
        }
        next = After(wait + pause, Shower, next);
    }
}
