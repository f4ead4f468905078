using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A blow splashes, and from Divine on sometimes twice.</summary>
[Perk(1002, Rare)]
sealed class Splash(float chance, float attack) : PerkBase
{
    /// <summary>Seconds from one splash to the next.</summary>
    const float again = .3f;

    protected override void OnInit() => HearOwner(UnitEventName.BasicAttackTrigger, hit =>
    {
        if (!Roll(chance)) return;
        var damage = attack * lastAttack;
        Wet(hit.defender, damage);
        if (Roll(Told(UnitEventName.Perk1002DivineActive).a)) Soon(again, () => Wet(hit.defender, damage));
    });

    void Wet(UnitBattleInterface whom, float damage)
    {
        if (BattleManager.IsDie(whom)) return;
        ShowAbove(whom);
        Hurt(damage, whom);
    }
}

[Perk(1002, Unique)]
sealed class StunningRings(float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var stun = Lasting(EnumBase.EffectID.Stun, seconds);
        HearOwner(UnitEventName.ActiveSkill, hit => Put(stun, hit.defender));
    }
}
