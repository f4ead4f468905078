namespace Lanternhold;

/// <summary>The scenes that the game starts with. Each holds the object that runs it; what it shows comes from templates.</summary>
public static class AppScenes
{
    public static void Register()
    {
        Scenes.Register(SceneConstant.LoaderScene, () => new SceneObject("loader").Add<LoaderSceneInit>());
        Scenes.Register(SceneConstant.SplashScene, () => new SceneObject("start").Add<InitializeGameManager>());
        Scenes.Register(SceneConstant.HomeScene, () => new SceneObject("home").Add<HomeSceneInit>());
    }
}

/// <summary>The very first scene only opens the splash screen.</summary>
public sealed class LoaderSceneInit : Component
{
    public override void OnStart() => Scenes.Load(SceneConstant.SplashScene).Forget("Opening the splash screen");
}
