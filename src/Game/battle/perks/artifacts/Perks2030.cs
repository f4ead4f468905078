using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever is caught in his skill burns: whom it hits, and who comes into what it leaves behind.</summary>
[Perk(2030, Unique)]
sealed class LingeringHeat(float attack, float tick, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var burn = EffectFactory.Get(EnumBase.EffectID.Burning)!;
        HearOwner(UnitEventName.ActiveSkill, hit => Light(hit.defender));
        HearOwner(UnitEventName.CaughtInSkill, Light);

        void Light(UnitBattleInterface one) => Put(burn.SetValue(attack * lastAttack, seconds, this, tick), one);
    }
}
