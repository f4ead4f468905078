namespace Lanternhold.Engine;

/// <summary>The player's own folder: LANTERNHOLD_HOME, or the usual place of the system. Its folders are made when they are asked for.</summary>
public static class Home
{
    public static string Folder { get; set; } = Environment.GetEnvironmentVariable("LANTERNHOLD_HOME") is { Length: > 0 } chosen
        ? Path.GetFullPath(chosen)
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Lanternhold");

    public static string Saves => Made("saves");
    public static string Cache => Made("cache");
    public static string Log => Made("log");

    static string Made(string name) => Directory.CreateDirectory(Path.Combine(Folder, name)).FullName;
}
