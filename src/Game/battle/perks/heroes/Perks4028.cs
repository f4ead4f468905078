/*
 * Rewards the owner for standing in a crowd and for being hit. Enjoy keeps a bonus in line with
 * the number of enemies near him, separately for each stat. Regards works without it and saves up
 * damage taken until his next attack.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Each enemy around him makes him better at something.</summary>
abstract class Sociable : PerkBase
{
    protected void Enjoy(RPGStatType stat, float part, float radius)
    {
        var (joy, guests) = (Hold(stat), 0);
        // Both callbacks share one count, so whoever enters must also leave again: at 0.1 a third
        // guest makes 0.3, and one leaving makes it 0.2.
        Surround(radius, _ => joy.Value = part * ++guests, _ => joy.Value = part * --guests);
    }
}

[Perk(4028, Rare)]
sealed class TheMore(float attack, float radius) : Sociable
{
    protected override void OnInit() => Enjoy(RPGStatType.Attack, attack, radius);
}

[Perk(4028, Unique)]
sealed class TheMerrier(float chance, float damage, float radius) : Sociable
{
    protected override void OnInit()
    {
        Enjoy(RPGStatType.CritChance, chance, radius);
        HoldByNight(RPGStatType.CritDamage, damage, RPGStatModType.BaseAdd);
    }
}

/// <summary>What he had to take, he gives back with his next hit.</summary>
[Perk(4028, Divine)]
sealed class Regards(float part) : PerkBase
{
    float taken;

    protected override void OnInit()
    {
        HearOwner(UnitEventName.TakeDamageSuccess, hit => taken += hit.finalDamage);
        HearOwner(UnitEventName.PreAttack, hit =>
        {
            // With part 0.5 and 40 taken, this hit gets 20 more; emptying the sum keeps later hits
            // from paying it again.
            hit.totalFlatDamageStatMod += part * taken;
            taken = 0;
        });
    }

    /// <summary>
    /// Damage from before nightfall is not paid back.
    /// </summary>
    protected override void OnStartNight() => taken = 0;
}
