namespace Lanternhold;

/// <summary>What a press on the country means: whoever stands there, or the place itself, to which the hero rides. A held one leads him.</summary>
public sealed class HomePresses : Component
{
    HomeUnits units = null!;
    HomeMapBaseUnit? pressed;
    double since;

    public override void OnCreate()
    {
        units = Get<HomeUnits>()!;
        WorldPointer.Pressed += Begin;
        WorldPointer.Released += End;
        Joystick.IsTaken = () => pressed != null;
    }

    public override void OnDestroy()
    {
        WorldPointer.Pressed -= Begin;
        WorldPointer.Released -= End;
        Joystick.IsTaken = null;
    }

    void Begin(WorldPress press) => (pressed, since) = (units.At(Camera.ToWorld(press.Position)), Time.UnscaledNow);

    void End(WorldPress press)
    {
        var unit = pressed;
        pressed = null;
        if (!press.IsTap || !UILoader.IsNoModalShowed()) return;
        if (unit.Exists()) units.Press(unit);
        else if (Time.UnscaledNow < since + BuildingPresses.Hold) Ride(Camera.ToWorld(press.Position));
    }

    static void Ride(Vector2 place)
    {
        place = PathGrid.Current?.NearestFree(place) ?? place;
        PoolService.Spawn("GamePlay/Misc/pressed", place);
        Joystick.RideTo(place);
    }
}
