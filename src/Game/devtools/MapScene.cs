namespace Lanternhold;

/// <summary>A whole stage with all its plots: <c>./play --scene Map --stage 101003 --size 1000x1080</c>. After three seconds all is built, after six it is night.</summary>
public sealed class MapScene : Component
{
    [Scene("Map")] static void Open() => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<MapScene>();

    public override void OnStart()
    {
        CameraFollow.Instance?.stop = true;
        foreach (var canvas in Object.GetAll<Canvas>()) canvas.Object.SetActive(false);
        Show().Forget("The map");
    }

    public override void OnLateFrame() => (Camera.Position, Camera.Size) = (Vector2.Zero, 25);

    async Task Show()
    {
        await Wait.Seconds(1, Clock.Scaled, WhileAlive);
        foreach (var building in BuildingService.buildingDict.Values) building.Unit.Object.SetActive(true);
        await Wait.Seconds(2, Clock.Scaled, WhileAlive);
        Town.Grow(3);
        await Wait.Seconds(3, Clock.Scaled, WhileAlive);
        World.Night = 1;
    }
}
