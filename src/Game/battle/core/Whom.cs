namespace Lanternhold;

/// <summary>Who is meant by what strengthens or weakens: <c>using static Lanternhold.Whom;</c></summary>
public static class Whom
{
    public static bool IsHero(UnitBattleInterface unit) => unit is HeroDataContainer;
    public static bool IsTroop(UnitBattleInterface unit) => unit is TroopsDataContainer;
    public static bool IsFootman(UnitBattleInterface unit) => unit is TroopsDataContainer && U.IsMeleeTroop(unit.UnitId);
    public static bool IsArcher(UnitBattleInterface unit) => unit is TroopsDataContainer && U.IsRangeTroop(unit.UnitId);
    public static bool IsGloam(UnitBattleInterface unit) => unit is EnemyDataContainer;
    public static bool IsBuilding(UnitBattleInterface unit) => unit is UnitContainer { IsBuilding: true };
    public static bool IsKeep(UnitBattleInterface unit) => unit.Is(UnitTag.Castle);
    public static bool IsTower(UnitBattleInterface unit) => unit.Is(UnitTag.Tower);
    public static bool IsFence(UnitBattleInterface unit) => unit.Is(UnitTag.Wall);
    public static bool IsBootHall(UnitBattleInterface unit) => unit.Is(UnitTag.Barracks);
    public static bool IsLoft(UnitBattleInterface unit) => unit.Is(UnitTag.Loft);
    public static bool IsHall(UnitBattleInterface unit) => IsBootHall(unit) || IsLoft(unit);
}
