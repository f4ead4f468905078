/*
 * Toughens the owner by night and lets lightning leap between enemies. ThickCloud only holds
 * bonuses. Sparky picks its trigger by rarity, and both triggers end in Strike.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(4019, Rare)]
sealed class ThickCloud(float health, float damage) : PerkBase
{
    protected override void OnInit()
    {
        HoldByNight(RPGStatType.Health, health);
        HoldByNight(RPGStatType.MeleeResistance, damage, RPGStatModType.BaseAdd);
        HoldByNight(RPGStatType.RangeResistance, damage, RPGStatModType.BaseAdd);
    }
}

/// <summary>Lightning jumps from one enemy to the next: from who hits him, and from Divine on from whom he hits.</summary>
[Perk(4019, Unique), Perk(4019, Divine)]
sealed class Sparky(float chance, int jumps, float attack) : PerkBase
{
    const float reach = 10;

    protected override void OnInit()
    {
        // An attacker may be missing, so Unique checks for one; Divine instead wants a blow that
        // did damage.
        if (Rarity == (int)Unique) HearOwner(UnitEventName.OnTakeDamage, hit => { if (hit.GetAttacker() is { } attacker && Roll(chance)) Strike(attacker); });
        else HearOwner(UnitEventName.BasicAttackTrigger, hit => { if (hit.finalDamage > 0 && Roll(chance)) Strike(hit.defender); });
    }

    void Strike(UnitBattleInterface first)
    {
        List<UnitBattleInterface> struck = [first];
        // The first one is in the list already, so 3 jumps strike up to 4. Each search starts from
        // the last one struck, and the list goes along to keep out those already in it.
        while (struck.Count <= jumps && Nearest(struck[^1].UnitTransform.Position, reach, struck) is { } next)
        {
            Show(Chest(struck[^1]), Chest(next));
            struck.Add(next);
        }
        // Hurting waits until the chain is complete, so nobody falls to it while the next one is
        // still being looked for.
        foreach (var one in struck) Hurt(attack * lastAttack, one);
    }

    static Vector2 Chest(UnitBattleInterface one) => one.View.Place(UnitView.Torso).Position;
}
