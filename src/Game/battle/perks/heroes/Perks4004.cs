/*
 * Brings soldiers to the keep at nightfall and strengthens troops while it is night. Volunteers
 * does the summoning and reads from Told how many more the Unique and Divine perks add.
 * MarchingSong and WordOfMouth hand their bonuses to LastingBonuses, and WordOfMouth also counts
 * fallen enemies to send further soldiers.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Soldiers march up to the keep at nightfall, more with each of the higher perks.</summary>
[Perk(4004, Rare)]
sealed class Volunteers(int soldiers, float radius, int unit) : PerkBase
{
    protected override void OnStartNight() =>
        SummonToKeep(unit, soldiers + (int)Told(UnitEventName.Perk4004UniqueActive).c + (int)Told(UnitEventName.Perk4004DivineActive).d, radius);
}

[Perk(4004, Unique)]
sealed class MarchingSong(float pace, float attack) : PerkBase
{
    protected override void OnInit()
    {
        LastingBonuses.Add(this, static one => LastingBonuses.IsNight && Whom.IsTroop(one), RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, pace));
        LastingBonuses.Add(this, static one => LastingBonuses.IsNight && Whom.IsTroop(one), RPGStatType.Attack, new(RPGStatModType.BasePercent, attack));
    }
}

/// <summary>They are tougher, and word gets around: one more comes for every so many enemies that nod off.</summary>
[Perk(4004, Divine)]
sealed class WordOfMouth(float blows, float shots, int enemies) : PerkBase
{
    const float around = 1.5f;

    int fallen;

    protected override void OnInit()
    {
        LastingBonuses.Add(this, static one => LastingBonuses.IsNight && Whom.IsTroop(one), RPGStatType.MeleeResistance, new(RPGStatModType.BaseAdd, blows));
        LastingBonuses.Add(this, static one => LastingBonuses.IsNight && Whom.IsTroop(one), RPGStatType.RangeResistance, new(RPGStatModType.BaseAdd, shots));
        var soldier = (int)Told(UnitEventName.Perk4004DivineActive).e;
        // The count is a divisor's business, so enemies must not be 0; with 5, the 5th, 10th and
        // 15th to fall each bring one soldier, whoever beat them.
        Hear(EventName.GamePlay.EnemyDie, _ => { if (++fallen % enemies == 0) BattleManager.SpawnAlly(soldier, 1, U.GetRandomPositionAroundTarget(Owner.UnitTransform.Position, around)); });
    }

    /// <summary>
    /// A remainder is not carried over: 4 of 5 at dawn count for nothing the next night.
    /// </summary>
    protected override void OnStartNight() => fallen = 0;
}
