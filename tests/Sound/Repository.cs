namespace Lanternhold.Tests;

/// <summary>Where the tests find the game's content.</summary>
static class Repository
{
    public static readonly string Folder = Find(AppContext.BaseDirectory);

    static string Find(string folder) => Directory.Exists(Path.Combine(folder, "assets")) ? folder : Find(Path.GetDirectoryName(folder)!);
}
