/*
 * The rare perk gives him shields, the unique one answers the loss of any shield on him with a
 * burst around him, and the divine one counts his attacks by itself.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>His turtle closes its shutters.</summary>
[Perk(3017, Rare)]
sealed class Shutters(float seconds, float health) : PerkBase
{
    protected override void OnInit() => ShieldEvery(seconds, health, atOnce: true);
}

/// <summary>They fly off when they break, and so does any other shield of his.</summary>
[Perk(3017, Unique)]
sealed class FlyingShutters(float attack, float radius) : PerkBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.Effect.UnitRemoveShield, whom =>
    {
        // The event is heard for everybody, so others' shields must be sorted out here.
        if (whom == Owner && IsNight) Burst(Owner.UnitTransform.Position, radius, one => Hurt(attack * lastAttack, one));
    });
}

[Perk(3017, Divine)]
sealed class SlowButSure(int hits, float more) : PerkBase
{
    int count;

    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit =>
    {
        // With hits at 4, three attacks pass and the fourth gets more, before its damage is dealt;
        // then the count starts over.
        if (++count < hits) return;
        count = 0;
        hit.totalPercentDamageStatMod += more;
    });

    /// <summary>
    /// Attacks counted last night do not bring the first bonus nearer.
    /// </summary>
    protected override void OnStartNight() => count = 0;
}
