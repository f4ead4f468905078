namespace Lanternhold;

/// <summary>Runs a battle scene: begins the battle when it opens, ends it when it closes.</summary>
public sealed class BattleSceneInit : Component
{
    /// <summary>Each mode has a scene of its own; all of them run alike.</summary>
    public static void Register()
    {
        foreach (var scene in (string[])[SceneConstant.BattleHome, SceneConstant.Adventure, SceneConstant.DailyChallenge, SceneConstant.BossGuild, SceneConstant.BossWorld])
            Scenes.Register(scene, static () => new SceneObject("battle").Add<BattleSceneInit>());
    }

    public override void OnCreate()
    {
        SceneConstant.Battle = Object;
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
