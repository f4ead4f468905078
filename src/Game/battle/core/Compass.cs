namespace Lanternhold;

/// <summary>On which side of the keep something lies: that is read where a name alone does not say which one is meant.</summary>
public static class Compass
{
    /// <summary>Ends the names of texts about it.</summary>
    public static string Side(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? way.X > 0 ? "east" : "west" : way.Y > 0 ? "north" : "south";

    /// <summary>What a building is called, and where others of that name stand on other sides, on which it does.</summary>
    public static string NameOf(UnitBattleInterface building)
    {
        var (name, side) = (Texts.Get("building", $"building_name_{building.UnitId}"), SideOf(building));
        return BattleManager.buildings.Any(other => other.UnitId == building.UnitId && !BattleManager.IsDie(other) && SideOf(other) != side) ? Texts.Get("battle", $"in_{side}", name) : name;
    }

    static string SideOf(UnitBattleInterface building) => Side(building.UnitTransform.Position - ModeService.CenterPoint);
}
