using static Lanternhold.RPGStatType;
using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Some of the player's own, and what they have less of.</summary>
public enum CatchKind { None, SlowTowers, SlowOthers, SlowHero, WeakKeep, WeakRoofs }

/// <summary>What a mighty card takes of the player's own as long as it works. So which one is best hangs on what he has built, and on what he buys that day.</summary>
public sealed class Catch
{
    /// <summary>Over whom it is told: a word for each soldier would be a heap of words.</summary>
    readonly record struct Taken(Func<UnitBattleInterface, bool> Whose, RPGStatType Stat, Func<UnitBattleInterface, bool> Over);

    static readonly Dictionary<CatchKind, Taken> all = new()
    {
        [CatchKind.SlowTowers] = new(IsTower, AttackSpeed, IsTower), [CatchKind.SlowOthers] = new(static unit => IsTower(unit) || IsTroop(unit), AttackSpeed, static unit => IsTower(unit) || IsHall(unit)), [CatchKind.SlowHero] = new(IsHero, AttackSpeed, IsHero),
        [CatchKind.WeakKeep] = new(IsKeep, Health, IsKeep), [CatchKind.WeakRoofs] = new(static unit => IsBuilding(unit) && !IsKeep(unit), Health, static unit => IsBuilding(unit) && !IsKeep(unit) && !IsFence(unit)),
    };

    static readonly Tint red = Tint.Parse("#FF8A7A");
    const float high = 1.6f;

    /// <summary>None where the card itself takes something, such as the silver that it wants kept.</summary>
    public CatchKind kind;
    public float part;

    internal void Begin(FavorBase favor, Func<bool> lasts)
    {
        if (all.TryGetValue(kind, out var taken)) LastingBonuses.Add(favor, unit => lasts() && taken.Whose(unit), taken.Stat, new(EnumBase.RPGStatModType.TotalPercent, -part));
    }

    /// <summary>His town says what it costs him, as long as there is silver to answer that.</summary>
    internal void Show()
    {
        if (!all.TryGetValue(kind, out var taken)) return;
        foreach (var unit in LastingBonuses.Everybody)
            if (taken.Over(unit) && unit.Unit.Object.ActiveInHierarchy && unit is not BuildingDataContainer { Level: 0 })
                PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", unit.UnitTransform.Position + new Vector2(0, high))?.InitData($"−{MathF.Round(part * 100)}%", red);
    }
}
