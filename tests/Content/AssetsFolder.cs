namespace Lanternhold.Tests;

/// <summary>A folder "assets" of a test's own, in place of the game's.</summary>
sealed class AssetsFolder : IDisposable
{
    readonly string before = Assets.Root, folder = Directory.CreateTempSubdirectory("lanternhold").FullName;
    readonly Action<LogLevel, string> listen;

    /// <summary>All that was logged as an error meanwhile.</summary>
    public List<string> Errors { get; } = [];

    public AssetsFolder(params (string Path, string Text)[] files)
    {
        foreach (var (path, text) in files)
        {
            var file = Path.Combine(folder, "assets", path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        Assets.Root = Path.Combine(folder, "assets");
        Log.Written += listen = (level, text) => { if (level == LogLevel.Error) Errors.Add(text); };
        Host.Start();
    }

    public void Dispose()
    {
        Host.End();
        Log.Written -= listen;
        Assets.Root = before;
        Directory.Delete(folder, recursive: true);
    }
}
