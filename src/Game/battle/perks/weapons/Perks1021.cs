using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever is slow burns too, whatever made him slow, and as long as he is.</summary>
[Perk(1021, Rare)]
sealed class Nettles(float attack) : PerkBase
{
    readonly Dictionary<UnitBattleInterface, Use> stung = [];

    protected override void OnInit()
    {
        var burn = EffectFactory.Get(EffectID.BurningNoVfx)!;
        Hear(EventName.GamePlay.Effect.UnitSlow, unit =>
        {
            if (unit is not EnemyDataContainer) return;
            Put(burn.SetValue(attack * lastAttack, 9999, this, 1), unit);
            if (!stung.ContainsKey(unit)) stung[unit] = Show(unit);
        });
        Hear(EventName.GamePlay.Effect.RemoveUnitSlow, unit =>
        {
            if (unit is EnemyDataContainer) EffectInGameService.RemoveEffect(burn, unit);
            if (stung.Remove(unit, out var seen)) seen.End();
        });
    }
}

/// <summary>Whoever has rested in the shade is stronger for a while.</summary>
[Perk(1021, Unique)]
sealed class WellRested(float attack, float speed, float seconds) : PerkBase
{
    readonly HashSet<UnitBattleInterface> rested = [];

    protected override void OnInit()
    {
        var (strength, haste) = (new RPGStatModifier(RPGStatModType.BasePercent, attack, this), new RPGStatModifier(RPGStatModType.BasePercent, speed, this));
        HearOwner(UnitEventName.Perk1021Active, friend =>
        {
            if (!rested.Add(friend)) return;
            BattleManager.BonusStats(friend, RPGStatType.Attack, strength);
            BattleManager.BonusStats(friend, RPGStatType.AttackSpeed, haste);
            After(seconds, () => Tire(friend));
        });
        Nightly(static () => { }, () => { foreach (var friend in rested.ToArray()) Tire(friend); });

        void Tire(UnitBattleInterface friend)
        {
            if (!rested.Remove(friend)) return;
            BattleManager.RemoveStat(friend, RPGStatType.Attack, strength);
            BattleManager.RemoveStat(friend, RPGStatType.AttackSpeed, haste);
        }
    }
}
