using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A star falls on somebody. From Divine on it sometimes brings others.</summary>
[Perk(2012, Rare)]
sealed class FallingStars(float seconds, float attack, float radius) : PerkBase
{
    /// <summary>Seconds in which one falls, as its picture does.</summary>
    const float fall = .45f;

    protected override void OnInit() => Every(seconds, () =>
    {
        Drop();
        var shower = Told(UnitEventName.Perk2012DivineActive);
        if (!Roll(shower.a)) return;
        for (var i = 1; i < shower.b; i++) Soon(i * shower.c, Drop);
    });

    void Drop()
    {
        if (BattleManager.enemyList.Count == 0) return;
        var place = Rng.Game.Pick(BattleManager.enemyList).UnitTransform.Position;
        Burst(place, radius, one => Hurt(attack * lastAttack, one));
        After(fall, () => Owner.Observer.Emit(UnitEventName.Perk2012RareActive, place));
    }
}

/// <summary>The ground burns where it lands, and nobody is quick on it.</summary>
[Perk(2012, Unique)]
sealed class StarFire(float attack, float pulse, float slower, float radius, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var slow = Slow(slower, seconds);
        HearOwner(UnitEventName.Perk2012RareActive, place => Burst(place, radius, one =>
        {
            HurtOnGround(attack * lastAttack, one, pulse);
            Put(slow, one);
        }, one => EffectInGameService.RemoveEffect(slow, one), pulse, seconds));
    }
}
