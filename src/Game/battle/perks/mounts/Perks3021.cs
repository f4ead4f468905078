/*
 * Bark owns the two resistances, and ThickBark never touches them: it sends the thicker value over
 * the Owner's observer and later the signal to go back. ThickBark itself keeps only the time, the
 * readiness and the aura.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Less hurts him. When his bark thickens, that counts instead.</summary>
[Perk(3021, Unique)]
sealed class Bark(float part) : PerkBase
{
    protected override void OnInit()
    {
        var (blows, shots) = (Hold(RPGStatType.MeleeResistance, part, RPGStatModType.BaseAdd), Hold(RPGStatType.RangeResistance, part, RPGStatModType.BaseAdd));
        // It replaces the part: 0.1 with a thicker 0.3 gives 0.3, not 0.4.
        HearOwner(UnitEventName.Perk3021Active, thicker => blows.Value = shots.Value = thicker);
        HearOwner(UnitEventName.Perk3021ActiveEnd, () => blows.Value = shots.Value = part);
    }
}

/// <summary>It thickens for a while when he is badly hurt.</summary>
[Perk(3021, Divine)]
sealed class ThickBark(float health, float part, float seconds, float pause) : PerkBase
{
    protected override void OnInit()
    {
        var (isReady, bark) = (true, default(Use));
        HearOwner(UnitEventName.HealthChange, left =>
        {
            // At 0 or below he has fallen, and bark comes too late.
            if (!isReady || left > health || left <= 0 || !IsNight) return;
            isReady = false;
            Owner.Observer.Emit(UnitEventName.Perk3021Active, part);
            bark = SurroundFor(seconds, 0);
            After(seconds, End);
            // Ready again only when the bark has run out and the pause after it has passed.
            After(seconds + pause, () => isReady = true);
        });
        Hear(EventName.GamePlay.FinishNight, () => isReady = true);
        Nightly(static () => { }, () =>
        {
            bark.End();
            End();
        });

        // May come twice, from the timer and from the night's end; Bark then just sets its usual
        // part again.
        void End() => Owner.Observer.Emit(UnitEventName.Perk3021ActiveEnd);
    }
}
