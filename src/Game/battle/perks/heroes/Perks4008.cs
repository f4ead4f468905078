/*
 * Sets fire to what the owner hits, and gives archers and towers more targets through lasting
 * bonuses that each perk adds for itself.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(4008, Rare)]
sealed class Kindling(float attack, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        // One effect object serves all hits; SetValue fills it anew each time, so the fire follows
        // lastAttack at that moment.
        var burn = EffectFactory.Get(EnumBase.EffectID.Burning)!;
        HearBlows(hit =>
        {
            // Other attack types, such as AttackType.Perk, light nothing here.
            if (hit.attackType is AttackType.BasicAttack or AttackType.Active) Put(burn.SetValue(attack * lastAttack, seconds, this), hit.defender);
        });
    }
}

[Perk(4008, Unique)]
sealed class FullQuivers(float arrows) : PerkBase
{
    protected override void OnInit() => LastingBonuses.Add(this, Whom.IsArcher, RPGStatType.BuildingTargetCount, new(RPGStatModType.BaseAdd, arrows));
}

/// <summary>All who shoot do so with fire, by his strength, and at more at once.</summary>
[Perk(4008, Divine)]
sealed class FireForAll(float attack, float seconds, float arrows, float shots) : PerkBase
{
    protected override void OnInit()
    {
        LastingBonuses.Add(this, Whom.IsArcher, RPGStatType.BuildingTargetCount, new(RPGStatModType.BaseAdd, arrows));
        LastingBonuses.Add(this, Whom.IsTower, RPGStatType.BuildingTargetCount, new(RPGStatModType.BaseAdd, shots));
        FireArrows(attack, seconds);
    }
}
