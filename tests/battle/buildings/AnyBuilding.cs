namespace Lanternhold.Tests;

/// <summary>For tests that press a building, or look at its sign.</summary>
public abstract class AnyBuilding : AnyWindow
{
    protected const int tower = 34001, barracks = 32001, gate = 35006;

    protected static BuildingBaseUnitView View(int unitId) => BuildingService.buildingDict.Values.First(b => b.UnitId == unitId).Unit.Object.Get<BuildingBaseUnitView>()!;

    protected static void Press(Battle battle, Vector2 at, float held, float pause)
    {
        Input.Push(new(InputKind.PointerDown, at));
        battle.Run(held);
        Input.Push(new(InputKind.PointerUp, at));
        battle.Run(pause);
    }
}
