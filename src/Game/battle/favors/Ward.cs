using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Whom a card helps against thieves.</summary>
public enum WardKind { Towers, Gates, Halls, Lofts, Hero, Keep, Silver }

/// <summary>
/// What a card does about those who walk past everybody before a boss: each of some buildings stops so many more of them, the hero needs so many blows fewer,
/// or they get so much less of the keep's light, always or for each silver that is kept. So what it is worth hangs on what he has built, and the day shows it in stars.
/// </summary>
public sealed class Ward
{
    static readonly Dictionary<WardKind, Func<UnitBattleInterface, bool>> all = new()
    {
        [WardKind.Towers] = IsTower, [WardKind.Gates] = static unit => unit.Is(UnitTag.Gate), [WardKind.Halls] = IsHall, [WardKind.Lofts] = IsLoft, [WardKind.Hero] = IsHero, [WardKind.Keep] = IsKeep, [WardKind.Silver] = IsKeep,
    };

    public WardKind kind;
    public float many;

    /// <summary>It stops nobody, but spares the light.</summary>
    internal bool IsPart => kind is WardKind.Keep or WardKind.Silver;

    /// <summary>The most frequent of those whom it is good against, in the first night that tells of any; for the light rather than for the houses. 0 as long as nobody needs to hear of them.</summary>
    public int Thief => BattleManager.ForetoldSoon.Select(night => night.enemies.Where(entry => RoadGuard.IsThief(entry.enemyId) && !(IsPart && RoadGuard.IsForHouses(entry.enemyId))).GroupBy(static entry => entry.enemyId)
        .MaxBy(static kind => (!RoadGuard.IsForHouses(kind.Key), kind.Sum(static entry => entry.SpawnNumber)))?.Key ?? 0).FirstOrDefault(static thief => thief != 0);

    /// <summary>What it does about them; his face stands beside that.</summary>
    internal string Words(string colour) => Texts.Get("favor", $"ward_{kind}", U.GetValueLocalize(many, IsPart ? "%" : "", colour));

    /// <summary>The same where no face is.</summary>
    internal string Named => Thief is not 0 and var thief ? $"{Texts.Get("unit", $"unit_{thief}")}: {Words(ColorUtils.Green)}" : "";

    /// <param name="kept">So much silver counts now.</param>
    internal float Of(UnitBattleInterface unit, float kept) => !all[kind](unit) ? 0 : kind == WardKind.Silver ? many * kept : many;
}
