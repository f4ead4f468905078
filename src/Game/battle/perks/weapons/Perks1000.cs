using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever hits gets it back, and all around him with him.</summary>
[Perk(1000, Rare)]
sealed class HitBack(float chance, float attack, float radius) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.TakeDamageSuccess, hit =>
    {
        var better = Told(UnitEventName.Perk1000Unique);
        if (!Roll(better.IsTold ? better.e : chance) || hit.GetAttacker() is not { } attacker || BattleManager.IsDie(attacker)) return;
        var damage = attack * lastAttack;
        Burst(attacker.UnitTransform.Position, better.IsTold ? better.d : radius, one => Strike(damage, one));
        Owner.Observer.Emit(UnitEventName.Perk1000RareTriggerDivine);
    });
}

/// <summary>A blow lands once more. Its last two values are a wider reach and a better chance for hitting back.</summary>
[Perk(1000, Unique)]
sealed class HitOnceMore(float chance, float attack, float radius) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.BasicAttackTrigger, hit =>
    {
        if (!Roll(chance) || hit.DefenderIsDie()) return;
        var damage = attack * lastAttack;
        Burst(hit.defender.UnitTransform.Position, radius, one => Strike(damage, one));
    });
}

[Perk(1000, Divine)]
sealed class HealByHittingBack(float healing) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Perk1000RareTriggerDivine, () => Heal(healing));
}
