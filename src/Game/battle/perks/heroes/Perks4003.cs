/*
 * Brings guards at nightfall and turns the owner's kills into attack speed, for himself in OnARoll
 * and for nearby troops in InStep, which counts the same kills with a growing bonus of its own.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(4003, Rare)]
sealed class GuardDuty(int guards, float radius, int unit) : PerkBase
{
    protected override void OnStartNight() => SummonToKeep(unit, guards, radius);
}

/// <summary>Faster with each enemy that he sends to bed.</summary>
[Perk(4003, Unique)]
sealed class OnARoll(float speed, float most) : PerkBase
{
    protected override void OnInit()
    {
        var haste = Growing(RPGStatType.AttackSpeed, speed, most);
        HearOwner(UnitEventName.Kill, _ => haste.Grow());
    }
}

/// <summary>And so are the troops around him.</summary>
[Perk(4003, Divine)]
sealed class InStep : PerkBase
{
    protected override void OnInit()
    {
        // Step and cap are those told under Unique's event, as this perk has no numbers of its
        // own.
        var (speed, most) = (Told(UnitEventName.Perk4003UniqueActive).a, Told(UnitEventName.Perk4003UniqueActive).b);
        // One modifier is shared: HoldNear gives it to the troops, and haste raises it from 0 with
        // each kill.
        var bonus = new RPGStatModifier(RPGStatModType.BasePercent, 0);
        var haste = new GrowingBonus(bonus, speed, most, pause: 0);
        HoldNear(RPGStatType.AttackSpeed, bonus, Whom.IsTroop);
        HearOwner(UnitEventName.Kill, _ => haste.Grow());
        Hear(EventName.GamePlay.FinishNight, haste.Reset);
    }
}
