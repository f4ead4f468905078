namespace Lanternhold.Tests;

/// <summary>For tests that open a save: a folder of their own, which goes with them.</summary>
public abstract class OwnFolder : IDisposable
{
    protected readonly string folder = Directory.CreateTempSubdirectory("lanternhold").FullName;

    public virtual void Dispose()
    {
        Host.End();
        Screen.Resize(new(1080, 1920));
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }
}
