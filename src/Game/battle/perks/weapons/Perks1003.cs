using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A shot hops on from whom it has hit to others, and does less to each.</summary>
[Perk(1003, Rare)]
sealed class HoppingShots(int hops, float attack, float change) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.BasicAttackTrigger, hit =>
    {
        var (damage, met) = (attack * lastAttack, 0);
        Burst(hit.defender.UnitTransform.Position, 0).ModifyMechanicProperty(new() { bulletCount = hops, success = Land });

        void Land(int id)
        {
            // it begins with the one who has just been hit
            if (met++ == 0) return;
            Hurt(damage, BattleManager.GetUnitBattle(id));
            damage *= 1 + change;
        }
    });
}

/// <summary>Whoever is hit walks slower. How often and how much harder the wand of 1007 pops, it asks its other perks itself.</summary>
[Perk(1003, Unique), Perk(1007, Rare)]
sealed class SlowingHits(float slower, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var slow = Slow(slower, seconds);
        HearOwner(UnitEventName.BasicAttackTrigger, hit => Put(slow, hit.defender));
    }
}

/// <summary>A blot where a hopping shot ends.</summary>
[Perk(1003, Divine)]
sealed class Blot(float attack, float radius) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.LastRicochet, place =>
    {
        var damage = attack * lastAttack;
        Burst(place, radius, one => Hurt(damage, one));
    });
}
