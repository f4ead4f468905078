using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(2005, Rare)]
sealed class WideAwake(float sooner) : PerkBase
{
    protected override void OnInit() =>
        HoldByNight(RPGStatType.ReductionActiveCooldown, sooner, RPGStatModType.BaseAdd);
}

/// <summary>His skill leaves him stronger for a while.</summary>
[Perk(2005, Unique)]
sealed class Upswing(float attack, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var strength = Growing(RPGStatType.Attack, attack, cap: attack, pause: seconds);
        HearOwner(UnitEventName.ActiveSkillStart, () =>
        {
            strength.Grow();
            Show(Owner);
        });
    }
}

/// <summary>Sometimes his skill is ready again at once.</summary>
[Perk(2005, Divine)]
sealed class OnceMore(float chance) : PerkBase
{
    /// <summary>Seconds, longer than any skill takes.</summary>
    const float all = 9999;

    // the time until the next one has begun by then
    protected override void OnInit() => HearOwner(UnitEventName.ActiveSkillSuccess, () => { if (Roll(chance)) Owner.Observer.Emit(UnitEventName.ReductionActiveCooldown, all); });
}
