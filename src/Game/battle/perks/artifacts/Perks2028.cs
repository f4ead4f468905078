using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The egg pops at the nearest enemy, and all around him. From Divine on more often.</summary>
[Perk(2028, Rare)]
sealed class PoppingEgg(float seconds, float attack, float reach) : PerkBase
{
    const float speed = 13;

    protected override void OnInit() => Every(() => Told(UnitEventName.Perk2028Divine) is { IsTold: true, a: var sooner } ? sooner : seconds, () =>
    {
        if (Nearest(Owner.UnitTransform.Position, reach) is not { } nearest) return;
        Throw(nearest, speed, place =>
        {
            Hurt(attack * lastAttack, nearest);
            Burst(place, 0, one => Hurt(attack * lastAttack, one), look: "_exploder");
        });
    });
}

/// <summary>A surprise every few seconds: stronger or healthier until morning, or faster for a while.</summary>
[Perk(2028, Unique)]
sealed class Surprise(float seconds, float attack, float health, float speed, float speedSeconds) : PerkBase
{
    protected override void OnInit()
    {
        (GrowingBonus Bonus, string Look)[] surprises =
        [
            (Growing(RPGStatType.Attack, attack), "_attack"), (Growing(RPGStatType.Health, health), "_health"),
            (Growing(RPGStatType.AttackSpeed, speed, cap: speed, pause: speedSeconds), "_speed"),
        ];
        Every(() => Told(UnitEventName.Perk2028Divine) is { IsTold: true, b: var sooner } ? sooner : seconds, () =>
        {
            var (bonus, look) = Rng.Game.Pick(surprises);
            bonus.Grow();
            Show(Owner, look: look);
        });
    }
}
