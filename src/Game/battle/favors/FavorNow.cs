namespace Lanternhold;

/// <summary>What a card changes at once with what the player has now: a drawing and two figures, such as 120 and 168, or how many there are of what it counts.</summary>
public readonly record struct FavorNow(string Picture, string Before, string After, string Colours = "")
{
    static readonly Dictionary<RPGStatType, (string Picture, string Colours, Func<float, string> Format)> shown = new()
    {
        [RPGStatType.Attack] = ("stat-attack", "", static value => U.FormatStrength(value)), [RPGStatType.Health] = ("heal", "main=red", static value => U.FormatStrength(value)),
        [RPGStatType.AttackSpeed] = ("stat-haste", "", static value => value.ToString("0.##", System.Globalization.CultureInfo.CurrentCulture)),
    };

    /// <summary>So many of his get it, or will come.</summary>
    internal static FavorNow? Many(string picture, int count) => count > 0 ? new(picture, "", $"+{count}") : null;

    /// <summary>Silver in the hand.</summary>
    internal static FavorNow Purse(float more) => Silver("silver", EconomyInGameService.coinInGamePlay, more);

    /// <summary>Silver of the next morning.</summary>
    internal static FavorNow? Morning(float more) => more > 0 ? Silver("dusk", EconomyInGameService.NextMorning(), more) : null;

    static FavorNow Silver(string picture, float before, float more) => new(picture, U.FormatAmount(before), U.FormatAmount(before + EconomyInGameService.ShowCoinAdd(more)));

    /// <summary>Attack or health of some of his by night, of all of them together, so that a card for many can be told from one for the hero; and their pace.</summary>
    internal static FavorNow? Stronger(IEnumerable<UnitBattleInterface> units, RPGStatType stat, float part)
    {
        var (before, after) = ByNight(units, stat, part);
        var many = stat == RPGStatType.AttackSpeed ? 1 : units.Count();
        return Pair(stat, before * many, after * many);
    }

    /// <summary>Each of their blows brings a part of it once more.</summary>
    internal static FavorNow? Again(IEnumerable<UnitBattleInterface> units, float part)
    {
        var (before, _) = ByNight(units, RPGStatType.Attack, 0);
        before *= units.Count();
        return Pair(RPGStatType.Attack, before, before * (1 + part));
    }

    static FavorNow? Pair(RPGStatType stat, float before, float after) =>
        before > 0 && shown.TryGetValue(stat, out var look) ? new(look.Picture, look.Format(before), look.Format(after), look.Colours) : null;

    /// <summary>A stat of one of them, and what a further part of its base makes of it: other bonuses are parts of the same base, so the whole grows by less than that.</summary>
    internal static (float Before, float After) ByNight(IEnumerable<UnitBattleInterface> units, RPGStatType stat, float part, Func<object?, bool>? counts = null)
    {
        var (before, after, count) = (0f, 0f, 0);
        foreach (var unit in units)
        {
            var type = BattleManager.OwnStat(unit, stat);
            if (unit.Stats?.GetStat(type) is not { } own) continue;
            count++;
            before += LastingBonuses.AtNight(unit, type, own.StatBaseValue, counts: counts);
            after += LastingBonuses.AtNight(unit, type, own.StatBaseValue, new(RPGStatModType.BasePercent, part), counts);
        }
        return count == 0 ? default : (before / count, after / count);
    }
}
