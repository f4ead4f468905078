using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A drum roll every few seconds: all friends around attack faster for a moment.</summary>
[Perk(4000, Rare)]
sealed class DrumRoll(float seconds, float speed, float lasts) : PerkBase
{
    protected override void OnInit()
    {
        var pace = new RPGStatModifier(RPGStatModType.BasePercent, speed, this);
        Every(seconds, () => Burst(Owner.UnitTransform.Position, 0, one => { if (Whom.IsHero(one) || Whom.IsTroop(one)) BattleManager.BonusStats(one, RPGStatType.AttackSpeed, pace, lasts); }));
    }
}

[Perk(4000, Unique)]
sealed class CloseRanks(float blows, float shots) : PerkBase
{
    protected override void OnInit()
    {
        LastingBonuses.Add(this, Whom.IsTroop, RPGStatType.MeleeResistance, new(RPGStatModType.BaseAdd, blows));
        LastingBonuses.Add(this, Whom.IsTroop, RPGStatType.RangeResistance, new(RPGStatModType.BaseAdd, shots));
    }
}

/// <summary>The more soldiers, the braver he is.</summary>
[Perk(4000, Divine)]
sealed class Marshal(float attack, float most) : PerkBase
{
    protected override void OnInit() => LastingBonuses.Add(this, Owner, RPGStatType.Attack, RPGStatModType.BasePercent,
        _ => MathF.Min(most, attack * BattleManager.allyList.Count), EventName.GamePlay.TroopsSpawn, EventName.GamePlay.TroopsDie);
}
