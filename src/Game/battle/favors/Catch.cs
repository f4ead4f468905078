using static Lanternhold.RPGStatType;
using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Some of the player's own, and what they have less of; or the guests, and what they have more of.</summary>
public enum CatchKind { None, SlowTowers, SlowTroops, SlowOthers, SlowHero, WeakKeep, WeakRoofs, FastGuests, Thirst }

/// <summary>What a mighty card takes as long as it works. So which one is best hangs on what he has built, and on what he buys that day.</summary>
public sealed class Catch
{
    /// <param name="Over">Over whom it is told: a word for each soldier would be a heap of words.</param>
    readonly record struct Taken(string Picture, Func<UnitBattleInterface, bool> Whose, RPGStatType Stat, Func<UnitBattleInterface, bool> Over, int Sign = -1);

    static readonly Dictionary<CatchKind, Taken> all = new()
    {
        [CatchKind.SlowTowers] = new("wick-tower", IsTower, AttackSpeed, IsTower),
        [CatchKind.SlowTroops] = new("people", IsTroop, AttackSpeed, IsHall),
        [CatchKind.SlowOthers] = new("people", static unit => IsTower(unit) || IsTroop(unit), AttackSpeed, static unit => IsTower(unit) || IsHall(unit)),
        [CatchKind.SlowHero] = new("hat-wick", IsHero, AttackSpeed, IsHero),
        [CatchKind.WeakKeep] = new("stronghold", IsKeep, Health, IsKeep),
        [CatchKind.WeakRoofs] = new("home", IsRoof, Health, IsRoof),
        [CatchKind.FastGuests] = new("Graphics/IconEnemy/unit_11001", IsGloam, MoveSpeed, IsGloam, 1),
        // the favor itself tells how much more thieves get
        [CatchKind.Thirst] = new("lamp", static _ => false, None, IsKeep, 1),
    };

    /// <summary>What pays, and what sends soldiers.</summary>
    static bool IsRoof(UnitBattleInterface unit) => unit.Is(UnitTag.Income) || IsHall(unit);

    /// <summary>None for what it does by itself, such as the silver that it wants kept.</summary>
    public CatchKind kind;
    public float part;

    /// <summary>Whose it is, and how much of what; none where the card itself takes something.</summary>
    internal (string Picture, string Words) Told => all.TryGetValue(kind, out var taken) ? (taken.Picture, Texts.Get("favor", taken.Stat switch { Health => "takes_health", None => "takes_loot", _ => "takes_speed" }, Figure(taken))) : ("", "");

    string Figure(in Taken taken) => $"{(taken.Sign < 0 ? '−' : '+')}{U.FormatPercent(part)}";

    internal void Begin(FavorBase favor, Func<bool> lasts)
    {
        if (all.TryGetValue(kind, out var taken)) LastingBonuses.Add(favor, unit => lasts() && taken.Whose(unit), taken.Stat, new(EnumBase.RPGStatModType.TotalPercent, taken.Sign * part));
    }

    /// <summary>His town says what that card costs him, as long as there is silver to answer that.</summary>
    internal void Show(FavorBase card)
    {
        if (!all.TryGetValue(kind, out var taken)) return;
        var what = taken.Stat switch { Health => "heal", None => taken.Picture, _ => "stat-haste" };
        foreach (var unit in FavorBase.There(taken.Over)) Say(card, unit, what, Figure(taken));
    }

    internal static void Say(FavorBase card, UnitBattleInterface over, string what, string loss) =>
        PoolService.Spawn<FavorSign>("GamePlay/Misc/paid_more", over.UnitTransform.Position)?.Show(what, loss, card.GetIconPath());
}
