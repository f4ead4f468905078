/*
 * HardShell holds two resistances by night. Encrusted turns his blows into extra health up to a
 * cap, at most one blow per pause, and drops it all when the night's part ends.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(3022, Rare)]
sealed class HardShell(float less) : PerkBase
{
    protected override void OnInit()
    {
        HoldByNight(RPGStatType.MeleeResistance, less, RPGStatModType.BaseAdd);
        HoldByNight(RPGStatType.RangeResistance, less, RPGStatModType.BaseAdd);
    }
}

/// <summary>His blows add to his health until morning. Whoever falls loses his crust, and a new one does not grow in one night.</summary>
[Perk(3022, Divine)]
sealed class Encrusted(float attack, float most, float pause) : PerkBase
{
    bool isReady, hasFallen;

    protected override void OnInit()
    {
        var crust = Hold(RPGStatType.Health, kind: RPGStatModType.BaseAdd);
        var cap = 0f;
        HearOwner(UnitEventName.Die, () => hasFallen = true);
        // The cap is taken once at the start, so crust does not raise its own limit. After a fall
        // it is 0, and the check on each blow then lets nothing grow.
        Nightly(() => (cap, isReady) = (hasFallen ? 0 : most * Owner.MaxHealth, true), () => crust.Value = 0);
        HearOwner(UnitEventName.BasicAttackTrigger, () =>
        {
            if (!isReady || crust.Value >= cap) return;
            // With a cap of 100, a crust of 95 and 10 more, it stops at 100.
            crust.Value = MathF.Min(cap, crust.Value + attack * lastAttack);
            isReady = false;
            After(pause, () => isReady = true);
        });
    }

    protected override void OnFinishNight() => hasFallen = false;
}
