namespace Lanternhold;

/// <summary>Runs a battle scene: begins the battle when it opens, ends it when it closes.</summary>
public sealed class BattleSceneInit : Component
{
    public static void Register() => Scenes.Register(SceneConstant.BattleHome, () => new SceneObject("battle").Add<BattleSceneInit>());

    public override void OnCreate()
    {
        Object.Add<NightAndDayManager>();
        Object.Add<DoShakeCam>();
        Object.Add<PreviewRangeManager>();
        Object.Add<CameraFollow>();
        Assets.Load<Template>("GamePlay/Hud/gameplay_canvas")?.Create(Object);
        ModeService.InitScene();
    }

    public override void OnDestroy()
    {
        ModeService.DestroyScene();
        // no weather over a land that is gone
        World.Look = null;
    }

    public override void OnQuit() => ModeService.OnApplicationQuitDoSomething();
}
