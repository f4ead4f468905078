/*
 * Trail lays a row of mist patches along his way, at nightfall and again every pause, and tells
 * the Owner's observer when mist begins and when the last of it is gone. InTheMist lives on those
 * two signals alone, plus the end of the night.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Mist stays where he rides, and hurts. From Divine on longer, and it slows.</summary>
[Perk(3005, Rare)]
sealed class MistTrail(float pause, float life, float attack, float pulse, float radius, float seconds, float gap) : PerkBase
{
    ProgressThread? clear;
    Use aura;

    protected override void OnInit()
    {
        Nightly(Trail, () => aura.End());
        Every(pause, Trail);
    }

    void Trail()
    {
        Owner.Observer.Emit(UnitEventName.Perk3005RareActive);
        aura.End();
        aura = Show(Owner);
        After(seconds, () => aura.End());
        var better = Told(UnitEventName.Perk3005DivineActive);
        // Slow and life are settled once for the whole row, so a change in the Divine perk counts
        // from the next Trail.
        var slow = better.IsTold ? Slow(better.b, better.c) : null;
        var lasts = life + better.a;
        for (var at = 0f; at < seconds; at += gap) After(at, Drop);
        // With seconds 3 and gap 1, patches drop at 0, 1 and 2, and the last fades at 2 + lasts,
        // which is 3 - 1 + lasts. The former timer is handed back, so that an older row does not
        // announce the end of a newer one.
        clear = After(seconds - gap + lasts, () => Owner.Observer.Emit(UnitEventName.Perk3005RareClear), clear);

        void Drop() { if (!BattleManager.IsDie(Owner)) Burst(Owner.UnitTransform.Position, radius, Meet, interval: pulse, seconds: lasts, look: "_hitbox"); }

        void Meet(UnitBattleInterface one)
        {
            if (slow != null) Put(slow, one);
            HurtOnGround(attack * lastAttack, one, pulse);
        }
    }
}

/// <summary>He is at his best in the mist.</summary>
[Perk(3005, Unique)]
sealed class InTheMist(float attack, float speed) : PerkBase
{
    protected override void OnInit()
    {
        var (fury, haste) = (Hold(RPGStatType.Attack), Hold(RPGStatType.MoveSpeed));
        // Set, not added, so a second trail before the first has cleared does not double it.
        HearOwner(UnitEventName.Perk3005RareActive, () => (fury.Value, haste.Value) = (attack, speed));
        HearOwner(UnitEventName.Perk3005RareClear, End);
        Hear(EventName.GamePlay.FinishNight, End);

        void End() => fury.Value = haste.Value = 0;
    }
}
