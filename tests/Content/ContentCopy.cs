namespace Lanternhold.Tests;

/// <summary>The game's content in a folder of its own, where it can be changed.</summary>
class ContentCopy : IDisposable
{
    readonly string before = Assets.Root, folder = Directory.CreateTempSubdirectory("lanternhold").FullName;

    protected string Root => Path.Combine(folder, "assets");

    public ContentCopy()
    {
        foreach (var file in Directory.EnumerateFiles(before, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(Root, Path.GetRelativePath(before, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        Assets.Root = Root;
    }

    public void Dispose()
    {
        Host.End();
        Assets.Root = before;
        Directory.Delete(folder, recursive: true);
    }
}
