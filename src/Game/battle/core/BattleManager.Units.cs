namespace Lanternhold;

// Kinds of units that rules name, as their templates say it.
public static partial class BattleManager
{
    public static IReadOnlyList<int> TowerList => UnitTags.All(UnitTag.Tower);
    public static IReadOnlyList<int> CastleList => UnitTags.All(UnitTag.Castle);
    public static IReadOnlyList<int> Barrack => UnitTags.All(UnitTag.Barracks);
    public static IReadOnlyList<int> AcheryRange => UnitTags.All(UnitTag.Loft);
    public static IReadOnlyList<int> FarmList => UnitTags.All(UnitTag.Farm);
    public static IReadOnlyList<int> WindMillList => UnitTags.All(UnitTag.Windmill);
    public static IReadOnlyList<int> HouseList => UnitTags.All(UnitTag.House);
    public static IReadOnlyList<int> WallList => UnitTags.All(UnitTag.Wall);
    public static IReadOnlyList<int> GateList => UnitTags.All(UnitTag.Gate);
    public static IReadOnlyList<int> SmallWallList => UnitTags.All(UnitTag.SmallWall);

    public static bool Is(this UnitBattleInterface unit, UnitTag tag) => unit.UnitId.Is(tag);

    /// <summary>Whatever stands there but the keep, and fences with their gates.</summary>
    public static bool IsHouse(this UnitBattleInterface building) => !building.Is(UnitTag.Castle) && !building.Is(UnitTag.Wall);

    /// <summary>A house whose fall is a loss: fields are there to be trampled.</summary>
    public static bool IsTown(this UnitBattleInterface building) => building.IsHouse() && !building.Is(UnitTag.Farm);

    /// <summary>A boss who comes with a wave. Those whom guilds fight have their own rules.</summary>
    public static bool IsBoss(UnitBattleInterface? unit) => unit != null && U.IsBoss(unit.UnitId) && !U.IsGuildBoss(unit.UnitId);
    public static bool IsBossThere => bossList.Count > 0;

    public static bool IsHero(this int unitId) => U.IsUnitType(unitId, UnitType.Hero);
    public static bool IsTroop(this int unitId) => U.IsUnitType(unitId, UnitType.Ally);
    public static bool IsBuilding(this int unitId) => U.IsUnitType(unitId, UnitType.Build);
    public static bool IsEnemy(this int unitId) => U.IsUnitType(unitId, UnitType.Enemy);
    public static bool IsHeroFromItem(this int itemId) => itemId is >= 4000 and <= 4999;
}
