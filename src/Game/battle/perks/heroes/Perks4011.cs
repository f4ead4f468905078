/*
 * Spreads fear by night and makes use of it. Boo frightens those around the owner, while
 * JellyKnees hears the game's own fear events, so fear that did not come from Boo counts as well.
 * Indignant stands apart and grows his attack when troops fall.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>When it gets too much for him, he says boo. Once a night.</summary>
[Perk(4011, Rare)]
sealed class Boo(float health, float speed, float lasts, float radius, float fear) : PerkBase
{
    bool isReady = true;

    protected override void OnInit()
    {
        var fright = Lasting(EffectID.Fear, fear);
        // Step and cap are the same, so one Grow gives the whole bonus.
        var haste = Growing(RPGStatType.AttackSpeed, speed, cap: speed, pause: lasts);
        HearOwner(UnitEventName.HealthChange, () =>
        {
            // With health 0.3 and 200 at full health, he must be at 60 or below.
            if (!isReady || !IsNight || Owner.CurrentHealth > health * Owner.MaxHealth) return;
            // Cleared first, so that a health change during the burst cannot start a second one.
            isReady = false;
            haste.Grow();
            Burst(Owner.UnitTransform.Position, radius, one => Put(fright, one));
        });
    }

    protected override void OnStartNight() => isReady = true;
}

/// <summary>Whoever is afraid takes more damage, from everybody.</summary>
[Perk(4011, Unique)]
sealed class JellyKnees(float damage) : PerkBase
{
    protected override void OnInit()
    {
        Hear(EventName.GamePlay.Effect.UnitFear, unit =>
        {
            if (IsNight && Whom.IsGloam(unit)) Watch(unit, UnitEventName.PreTakeDamage, hit => hit.totalPercentDamageStatMod += damage);
        });
        // Another fear may still be at work; only when none is left does the enemy stop being
        // watched.
        Hear(EventName.GamePlay.Effect.UnitRemoveFear, unit => { if (!EffectInGameService.HasEffect(unit, EffectID.Fear)) Leave(unit); });
    }
}

/// <summary>He takes it to heart when a soldier tires out.</summary>
[Perk(4011, Divine)]
sealed class Indignant(float chance, float attack) : PerkBase
{
    protected override void OnInit()
    {
        var fury = Growing(RPGStatType.Attack, attack);
        Hear(EventName.GamePlay.TroopsDie, _ => { if (IsNight && Roll(chance)) fury.Grow(); });
    }
}
