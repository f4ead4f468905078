namespace Lanternhold.Desktop;

/// <summary>The game begins on another thread while the window opens, which takes as long. Until the window has joined it, nothing else may touch the game.</summary>
sealed class HeadStart
{
    /// <summary>In so many steps the game reads what the player has, wakes its features, and lays out its first picture.</summary>
    const int Steps = 7;

    readonly Task game;

    /// <summary>Read first: the window shows them before it knows the game.</summary>
    public Task<Picture?[]> Splash { get; } = Task.Run(static () => Array.ConvertAll(Desktop.Splash.Drawings, static name => Pictures.Get(name)));

    public HeadStart(Options options) => game = Splash.ContinueWith(_ =>
    {
        Launch.Start(options.Scene, options.Game);
        // other scenes have their pictures painted in their first step, which needs the window
        if (options.Scene != null) return;
        for (var i = 0; i < Steps; i++) Host.Step();
        // for its fonts and drawings, which are read now
        Engine.Screen.Draw(new());
    }, TaskScheduler.Default);

    public bool IsDone => game.IsCompleted;

    /// <summary>The game lives on this thread from now on.</summary>
    public void Join()
    {
        game.GetAwaiter().GetResult();
        Flow.Enter();
    }
}
