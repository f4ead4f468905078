using System.Runtime;
using Lanternhold.Desktop;

if (args.Contains("--help"))
{
    Console.WriteLine(Options.Help);
    return 0;
}
LogFile? log = null;
Options? options = null;
try
{
    options = Options.Parse(args);
    log = new LogFile();
    _ = Task.Run(Libraries.Prepare);
    Memory.KeepForFrames();
    Memory.StartUncollected();
    // what the last start compiled, another thread compiles ahead of this one; a single scene would leave a list of its own behind
    if (options.Scene == null)
    {
        ProfileOptimization.SetProfileRoot(Home.Cache);
        ProfileOptimization.StartProfile("start");
    }
    // the game's classes, files and fonts are looked through over there, too, while the window opens
    _ = Task.Run(static () => Lanternhold.PlayerRecord.Prepare());
    _ = Task.Run(static () => { Assets.Prepare(); Fonts.Prepare(); });
    Mixer.Prepare();
    using var window = new GameWindow(options);
    window.Run();
    return 0;
}
catch (FormatException mistake) when (log == null)
{
    Console.Error.WriteLine($"{mistake.Message}\n{Options.Help}");
    return 2;
}
catch (Exception cause)
{
    Log.Error("The game had to stop", cause);
    var message = $"Lanternhold had to stop: {cause.Message.TrimEnd('.')}.\n" +
        (log != null ? $"The log says more: {log.Path}" : "Its folder can't be used. The variable LANTERNHOLD_HOME may name another one.");
    Console.Error.WriteLine(message);
    // on Linux the box is a process of its own that outlives the game, and the game is started from a terminal
    if (options is { Shot: null } && !OperatingSystem.IsLinux()) Sdl.Tell(message);
    return 1;
}
finally { log?.Dispose(); }
