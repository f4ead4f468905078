/*
 * Breeze gives him shields, and the other two perks wait for a shield to go, on whomever it was,
 * since neither looks at the unit. Both answer only by night and while Owner lives. Tailwind
 * strengthens him alone; Headwind also raises his resistances and weakens those around him for as
 * long as its wind blows.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(3019, Rare)]
sealed class Breeze(float seconds, float health) : PerkBase
{
    protected override void OnInit() => ShieldEvery(seconds, health);
}

/// <summary>A shield that ends, whoever had it, leaves a wind that carries him.</summary>
[Perk(3019, Unique)]
sealed class Tailwind(float speed, float attackSpeed, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        // The step is as large as the cap, so more shields ending do not pile up speed.
        var (legs, arms) = (Growing(RPGStatType.MoveSpeed, speed, cap: speed, pause: seconds), Growing(RPGStatType.AttackSpeed, attackSpeed, cap: attackSpeed, pause: seconds));
        Hear(EventName.GamePlay.Effect.UnitRemoveShield, _ =>
        {
            if (!IsNight || BattleManager.IsDie(Owner)) return;
            legs.Grow();
            arms.Grow();
        });
        // What he gained does not outlast his fall.
        HearOwner(UnitEventName.Die, () => { legs.Reset(); arms.Reset(); });
    }
}

/// <summary>And one that blows into the faces of all around him.</summary>
[Perk(3019, Divine)]
sealed class Headwind(float seconds, float resistance, float walk, float blows, float pause, float radius) : PerkBase
{
    protected override void OnInit()
    {
        RPGStatModifier[] guards = [Hold(RPGStatType.MeleeResistance, kind: RPGStatModType.BaseAdd), Hold(RPGStatType.RangeResistance, kind: RPGStatModType.BaseAdd)];
        // Made once and shared, because Rest must take away the very objects that Tire gave.
        var (slow, weary) = (Slow(walk, seconds), new RPGStatModifier(RPGStatModType.BasePercent, blows, this));
        var isReady = true;
        var wind = default(Use);
        Hear(EventName.GamePlay.FinishNight, () => isReady = true);
        Nightly(static () => { }, () => { wind.End(); Guard(0); });
        Hear(EventName.GamePlay.Effect.UnitRemoveShield, _ =>
        {
            if (!isReady || !IsNight || BattleManager.IsDie(Owner)) return;
            // Shields that end during the pause are passed over. The pause counts from the start
            // of the wind, not from its end.
            isReady = false;
            After(pause, () => isReady = true);
            Guard(resistance);
            After(seconds, () => Guard(0));
            wind = SurroundFor(seconds, radius, Tire, Rest);
        });

        // Sets both resistances outright, so 0 takes the whole guard away however often it is
        // called.
        void Guard(float part) { foreach (var guard in guards) guard.Value = part; }

        void Tire(UnitBattleInterface one)
        {
            Put(slow, one);
            BattleManager.BonusStats(one, RPGStatType.AttackSpeed, weary);
        }

        void Rest(UnitBattleInterface one)
        {
            EffectInGameService.RemoveEffect(slow, one);
            BattleManager.RemoveStat(one, RPGStatType.AttackSpeed, weary);
        }
    }
}
