namespace Lanternhold;

/// <summary>The version of the game, and whether it is too old.</summary>
public static class AppVersion
{
    public static string Current { get; set; } = typeof(AppVersion).Assembly.GetName().Version is { } version ? $"{version.Major}.{version.Minor}.{version.Build}" : "1.0.0";

    /// <summary>Compares number by number; a text that is no version asks for nothing.</summary>
    public static bool IsOlderThan(string remoteVersion) => Version.TryParse(remoteVersion, out var remote) && Version.TryParse(Current, out var own) && own < remote;
}
