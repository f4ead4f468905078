/*
 * Makes the owner's fires stronger. MoreLogs replaces a new burn with one that stacks, WarmHands
 * gives arrows fire, and DryWood raises burn damage before it lands. The height of the stack is
 * MoreLogs' own number, or Divine's once that is told.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A fire that his weapon sets on somebody who burns already makes him burn more. From Divine on still more.</summary>
[Perk(4024, Rare)]
sealed class MoreLogs(int most) : PerkBase
{
    protected override void OnInit()
    {
        var pile = EffectFactory.Get(EffectID.BurningDOT)!;
        UnitBattleInterface? burning = null;
        // OnAddBurn brings the effect but not its target, so the target is remembered here and
        // must be announced first.
        HearOwner(UnitEventName.OnAddBurnToTarget, one => burning = one);
        HearOwner(UnitEventName.OnAddBurn, fire =>
        {
            if (fire.type is not (EffectID.Burning or EffectID.BurningDOT)) return;
            var (logs, numbers) = (Told(UnitEventName.Perk4024Divine) is { IsTold: true, b: var better } ? better : most, fire.GetEffectConfig());
            pile.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, numbers.value, numbers.duration, this, (int)logs);
            // The pile has taken over value and duration, so the new fire goes; left in place, it
            // would burn beside the pile.
            EffectInGameService.RemoveEffect(fire, burning);
            Put(pile, burning);
        });
    }
}

[Perk(4024, Unique)]
sealed class WarmHands(float attack, float tick, float seconds) : PerkBase
{
    protected override void OnInit() => FireArrows(attack, seconds, tick);
}

[Perk(4024, Divine)]
sealed class DryWood(float damage) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit => { if (hit.GetDamageType() == DamageType.Burn) hit.totalPercentDamageStatMod += damage; });
}
