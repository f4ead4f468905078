namespace Lanternhold;

/// <summary>Whom a kind of enemy looks for, and whom of those it likes best; of equals the nearest.</summary>
/// <param name="layers">One bit each.</param>
/// <param name="capacity">How many of the nearest it looks at.</param>
/// <param name="counts">Which units count, by their ids.</param>
/// <param name="rank">The lowest comes first.</param>
public sealed record Sight(int layers = Sight.Everybody, int capacity = 20, Func<int, bool>? counts = null, Func<int, int>? rank = null)
{
    public const int
        Buildings = 1 << GameConstant.Faction.Layer.Building,
        Hero = 1 << GameConstant.Faction.Layer.BuildingIgnoreHero,
        Everybody = Buildings | Hero | 1 << GameConstant.Faction.Layer.Ally;

    static readonly List<Collider> touched = [];
    static readonly List<int> ranks = [];

    /// <summary>Fills a list with what is seen from a place, the best first.</summary>
    public void Look(Vector2 from, float radius, List<string> tags, List<UnitBattleInterface> into)
    {
        into.Clear();
        ranks.Clear();
        if (CheatService.isStopFindTarget) return;
        Physics.OverlapCircle(from, radius, layers, touched, capacity);
        foreach (var collider in touched)
        {
            if (tags.Count > 0 && !tags.Contains(collider.Tag) || collider.Unit() is not { } unit) continue;
            if (counts?.Invoke(unit.UnitId) == false || into.Contains(unit)) continue;
            // they come nearest first
            if (rank == null) { into.Add(unit); continue; }
            var own = rank(unit.UnitId);
            var at = ranks.Count;
            while (at > 0 && ranks[at - 1] > own) at--;
            ranks.Insert(at, own);
            into.Insert(at, unit);
        }
    }

    /// <summary>The same for whom it may go for: the last few of a night hold nobody up at a fence that they could walk around.</summary>
    public void Seek(Vector2 from, float radius, List<string> tags, List<UnitBattleInterface> into)
    {
        Look(from, radius, tags, into);
        if (BattleManager.IsLastFew && !BattleManager.IsBossThere) into.RemoveAll(static one => one.Is(UnitTag.Wall));
    }

    // ---- who counts

    static bool IsA(int id, UnitType type) => U.IsUnitType(id, type);

    public static bool NoWall(int id) => !id.Is(UnitTag.Wall);
    public static bool Castle(int id) => id.Is(UnitTag.Castle);
    public static bool CastleAndIncome(int id) => id.Is(UnitTag.Castle) || id.Is(UnitTag.Income);
    public static bool CastleAndWalls(int id) => id.Is(UnitTag.Castle) || !NoWall(id);
    public static bool HeroCastleAndWalls(int id) => IsA(id, UnitType.Hero) || CastleAndWalls(id);

    // ---- who comes first

    public static int HeroFirst(int id) => IsA(id, UnitType.Hero) ? 0 : IsA(id, UnitType.Ally) ? 1 : 2;
    public static int TroopsFirst(int id) => IsA(id, UnitType.Ally) ? 0 : 1;
    public static int BuildingsFirst(int id) => IsA(id, UnitType.Build) ? 0 : 1;
    public static int IncomeFirst(int id) => id.Is(UnitTag.Income) ? 0 : 1;
    public static int WallsFirst(int id) => NoWall(id) ? 1 : 0;
    public static int CastleFirst(int id) => id.Is(UnitTag.Castle) ? 0 : NoWall(id) ? 2 : 1;
    public static int TowersFirst(int id) => !IsA(id, UnitType.Build) ? 4 : id.Is(UnitTag.Tower) ? 0 : id.Is(UnitTag.Wall) ? 1 : id.Is(UnitTag.Income) ? 2 : 3;
}
