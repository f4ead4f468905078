namespace Lanternhold;

/// <summary>Something that covers the window while a scene changes. The flags say whether it fades.</summary>
public sealed record SceneCover(Action<bool> Show, Action<bool> Hide);

/// <summary>Changes the scene. What belongs to the old one ends with it: its pools, timers, steps and the waits that are bound to <see cref="WhileScene"/>.</summary>
public static class SceneLoadAsync
{
    static CancellationTokenSource current = new();

    /// <summary>The loading screen and the splash screen; the application sets them.</summary>
    public static SceneCover? LoadingScreen { get; set; }
    public static SceneCover? SplashScreen { get; set; }

    /// <summary>Covers a scene that begins anew: nobody has to read anything, or to wait.</summary>
    public static SceneCover? ShortCover { get; set; }

    /// <summary>Cancelled when the next scene begins to load. Give it to waits that must not reach into that one.</summary>
    public static CancellationToken WhileScene => current.Token;

    static SceneLoadAsync() => Host.AtEnd(() => { EndScene(); LoadingScreen = SplashScreen = ShortCover = null; });

    /// <summary>
    /// Changes the scene behind the loading screen: 2.2 seconds or more, for the home scene 2.7. A battle that is fought once more is there at once.
    /// <paramref name="preload"/> begins when the scene is there; <paramref name="loaded"/> is called after it.
    /// </summary>
    public static Task LoadAndShowLoading(string scene, Action? callback = null, Action? callbackBefore = null, Action? loaded = null,
        bool isFade = true, Func<Task>? preload = null, float waitTimeToHide = 0) =>
        LoadCovered(IsAgain(scene) ? ShortCover : LoadingScreen, true, scene, callback, callbackBefore, loaded, isFade, preload, waitTimeToHide);

    static bool IsAgain(string scene) => scene == Scenes.Active && scene != SceneConstant.HomeScene;

    /// <summary>The same behind the splash screen.</summary>
    public static Task LoadAndShowSplash(string scene, Action? callback = null, Action? callbackBefore = null, Action? loaded = null,
        bool isFade = true, Func<Task>? preload = null, float waitTimeToHide = 0) =>
        LoadCovered(SplashScreen, false, scene, callback, callbackBefore, loaded, isFade, preload, waitTimeToHide);

    /// <summary>Changes the scene with nothing in front of it. The first callback comes when the new scene is there, the other a moment later.</summary>
    public static async Task Load(string scene, Action? callback = null, Action? callbackBefore = null)
    {
        var load = Scenes.Load(scene);
        // there is no such scene: the player stays in this one
        if (load.IsFaulted) await load;
        EndScene();
        EventManager.Emit(EventName.Scene.LoadSceneStart);
        await load;
        callbackBefore?.Invoke();
        // unscaled: a battle may be left from its pause
        await Wait.Seconds(.1, Clock.Unscaled);
        callback?.Invoke();
    }

    static async Task LoadCovered(SceneCover? cover, bool showFading, string scene, Action? callback, Action? callbackBefore, Action? loaded,
        bool hideFading, Func<Task>? preload, float waitTimeToHide)
    {
        // neither a tap nor a key reaches what is behind
        using var blocked = Ui.Block();
        var isAgain = IsAgain(scene);
        var (before, after) = isAgain ? (.3, .15) : (1.6, .5);
        try { cover?.Show(showFading); }
        catch (Exception cause)
        {
            Log.Error("The scene changes without a cover", cause);
            cover = null;
        }
        try
        {
            EventManager.Emit(EventName.Scene.ShowLoading);
            await Wait.Seconds(before, Clock.Unscaled);
            await Load(scene, callback, callbackBefore);
            if (preload != null) await preload();
            if (scene == SceneConstant.HomeScene) await Wait.Seconds(.5, Clock.Unscaled);
            if (!isAgain) Memory.GiveBack();
            loaded?.Invoke();
            await Wait.Seconds(after, Clock.Unscaled);
        }
        finally
        {
            // whatever failed, the player gets the window back
            EventManager.Emit(EventName.Scene.HideLoading);
            if (waitTimeToHide > 0) await Wait.Seconds(waitTimeToHide, Clock.Unscaled);
            cover?.Hide(hideFading);
        }
    }

    static void EndScene()
    {
        PoolService.Clear();
        U.NextSceneClear();
        var ending = current;
        current = new();
        ending.Cancel();
    }
}
