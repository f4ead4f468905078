namespace Lanternhold;

// Kinds of units that rules name by their ids.
public static partial class BattleManager
{
    public static readonly IReadOnlyList<int>
        TowerList = [34001, 34009],
        CastleList = [31001],
        Barrack = [32002],
        AcheryRange = [32001],
        FarmList = [33003],
        WindMillList = [33002],
        HouseList = [33001],
        WallList = [35001, 35002, 35003, 35004, 35005, 35006, 35007],
        GateList = [35002, 35006, 35007],
        SmallWallList = [35001, 35003, 35004, 35005];

    /// <summary>A boss who comes with a wave. Those whom guilds fight have their own rules.</summary>
    public static bool IsBoss(UnitBattleInterface? unit) => unit != null && U.IsBoss(unit.UnitId) && !U.IsGuildBoss(unit.UnitId);

    public static bool IsHero(this int unitId) => U.IsUnitType(unitId, UnitType.Hero);
    public static bool IsTroop(this int unitId) => U.IsUnitType(unitId, UnitType.Ally);
    public static bool IsBuilding(this int unitId) => U.IsUnitType(unitId, UnitType.Build);
    public static bool IsEnemy(this int unitId) => U.IsUnitType(unitId, UnitType.Enemy);
    public static bool IsHeroFromItem(this int itemId) => itemId is >= 4000 and <= 4999;
}
