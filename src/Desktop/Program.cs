using Lanternhold.Desktop;

if (args.Contains("--help"))
{
    Console.WriteLine(Options.Help);
    return 0;
}
LogFile? log = null;
try
{
    var options = Options.Parse(args);
    log = new LogFile();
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
    Console.Error.WriteLine($"Lanternhold had to stop: {cause.Message} The log says more: {log?.Path ?? "it could not be written"}");
    return 1;
}
finally { log?.Dispose(); }
