namespace Lanternhold;

/// <summary>
/// Brings the game up while the splash screen shows, one step a frame, then opens the first scene: home, or the first battle.
/// A step that fails or never ends costs a line in the log and a notice to the player, never the start.
/// </summary>
public sealed class InitializeGameManager : Component
{
    /// <summary>Longest time for one step.</summary>
    const float patience = 10;

    /// <summary>What the steps fill of the splash screen's bar; the first scene fills the rest.</summary>
    const float share = .7f;

    TimeManager clock = null!;
    ScreenSplash? splash;

    /// <summary>All steps, in their order. What only one feature needs is its own <see cref="Feature.AtStart"/>.</summary>
    (string Name, Func<Task> Run)[] Steps =>
    [
        ("the player's data", Now(DataPlayer.InitNew)),
        // it speaks the player's language
        ("the splash screen", Now(() => { splash = ShowSplash(); SoundManager.PlayHome(); })),
        ("online services", CloudServicesUtility.Init),
        ("the time", clock.StartCoroutine),
        ("the features", Features.Start),
    ];

    static Func<Task> Now(Action step) => () => { step(); return Task.CompletedTask; };

    public override void OnStart()
    {
        var app = new SceneObject("app");
        Scenes.Keep(app);
        clock = app.Add<TimeManager>();
        app.Add<SaveWatch>();
        app.Add<TouchHighlight>();
        BackKeyManager.Start();
        ManyGlowstones.Start();
        Prices.Start();
        ScreenLoading.Register();
        Run().Forget("Starting the game");
    }

    async Task Run()
    {
        var failed = false;
        var steps = Steps;
        foreach (var (name, run) in steps)
        {
            try { await run().WithinSeconds(patience); }
            catch (Exception cause)
            {
                failed = true;
                Log.Error($"At the start, {name} failed", cause);
            }
            EventManager.Emit(EventName.Ui.UpdateLoading, share / steps.Length);
            await Wait.Frames();
        }
        if (AppVersion.IsOlderThan(CloudServicesUtility.RequiredVersion)) { await AppVersion.AskForUpdate(); return; }
        var isNew = !PopupPolicy.IsAccepted && !WorldMapService.IsPassed(WorldMapService.firstStage) && !ResumeCampaignService.HaveResumeData();
        if (splash != null) await splash.Consent();
        // who is new begins with his first evening; home, with all that is still locked there, comes after it
        if (isNew) WorldMapService.Choose(WorldMapService.firstStage);
        await SceneLoadAsync.LoadAndShowSplash(isNew ? SceneConstant.BattleHome : SceneConstant.HomeScene, waitTimeToHide: 1);
        if (DataPlayer.TakeDamaged().Length > 0 || Preferences.HasGaps) UILoader.ShowNotification("common", "save_damaged");
        else if (Preferences.WasDamaged) UILoader.ShowNotification("common", "save_restored");
        else if (failed) UILoader.ShowNotification("common", "start_failed");
    }

    /// <summary>The splash screen outlives its scene: it covers the change to the next one.</summary>
    static ScreenSplash? ShowSplash()
    {
        var layer = new SceneObject("splash");
        layer.Add<Canvas>().order = 100;
        Scenes.Keep(layer);
        var splash = Assets.Load<Template>("Screen/screen_splash")?.Create<ScreenSplash>(layer);
        if (splash != null) SceneLoadAsync.SplashScreen = new(_ => splash.Finish(), _ => splash.Hide());
        return splash;
    }
}
