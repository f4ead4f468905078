/*
 * Rewards attacking without a break at night. Swing serves two rarities, each with its own growing
 * bonus, and tells under its own event whether that bonus is full. OnTheBeat reads both signs and
 * adds a second blow to a hit.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Each attack makes the next ones better, until he pauses: first harder, from Unique on faster as well.</summary>
[Perk(4017, Rare), Perk(4017, Unique)]
sealed class Swing(float more, float most, float pause) : PerkBase
{
    protected override void OnInit()
    {
        var (stat, full) = Rarity == (int)Rare ? (RPGStatType.Attack, UnitEventName.Perk4017RareActive) : (RPGStatType.AttackSpeed, UnitEventName.Perk4017UniqueActive);
        var swing = Growing(stat, more, most, pause);
        ProgressThread? wait = null;
        HearOwner(UnitEventName.DoAttack, () =>
        {
            if (!IsNight) return;
            swing.Grow();
            Tell(full, swing.IsFull ? 1 : 0);
            // The last timer is handed back with each attack, so that an older countdown does not
            // take the sign away in mid-swing.
            wait = After(pause, () => Tell(full), wait);
        });
        Hear(EventName.GamePlay.FinishNight, () => Tell(full));
    }
}

/// <summary>In full swing each hit is two.</summary>
[Perk(4017, Divine)]
sealed class OnTheBeat(float attack) : PerkBase
{
    protected override void OnInit() => HearBlows(hit =>
    {
        // Both signs must be up, a full Rare bonus alone is not enough, and other attack types add
        // no blow.
        if (hit.attackType is not (AttackType.BasicAttack or AttackType.Active) || Told(UnitEventName.Perk4017RareActive).a == 0 || Told(UnitEventName.Perk4017UniqueActive).a == 0) return;
        Show(hit.defender, UnitView.Torso);
        Hurt(attack * lastAttack, hit.defender);
    });
}
