using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Marbles drop on enemies, one after the other. From Divine on there are more.</summary>
[Perk(2024, Rare)]
sealed class Marbles(float seconds, int marbles, float attack, float radius, float gap) : PerkBase
{
    /// <summary>Seconds in which one falls, as its picture does.</summary>
    const float fall = .45f;

    protected override void OnInit() => Every(seconds, () =>
    {
        if (BattleManager.enemyList.ToArray() is not { Length: > 0 } enemies) return;
        var count = Told(UnitEventName.Perk2024Divine) is { IsTold: true, a: var more } ? (int)more : marbles;
        for (var i = 0; i < count; i++) Soon(i * gap, () => Drop(Rng.Game.Pick(enemies).UnitTransform.Position));
    });

    void Drop(Vector2 place)
    {
        Burst(place, radius, one => Hurt(attack * lastAttack, one));
        After(fall, () => Owner.Observer.Emit(UnitEventName.Perk2024Landing, place));
    }
}

/// <summary>The ground burns where they land. Whoever leaves it stays slow for a moment.</summary>
[Perk(2024, Unique)]
sealed class HotMarbles(float attack, float seconds, float slower, float radius, float after) : PerkBase
{
    const float pulse = 1;

    protected override void OnInit()
    {
        var (inside, outside) = (Slow(slower, seconds), Slow(slower, after));
        HearOwner(UnitEventName.Perk2024Landing, place => Burst(place, radius, one =>
        {
            Hurt(attack * lastAttack, one);
            Put(inside, one);
        }, one =>
        {
            EffectInGameService.RemoveEffect(inside, one);
            Put(outside, one);
        }, pulse, seconds));
    }
}
