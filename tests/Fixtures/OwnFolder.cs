namespace Lanternhold.Tests;

/// <summary>For tests that open a save: a folder of their own, which goes with them.</summary>
public abstract class OwnFolder : AnyWindow
{
    protected readonly string folder = Directory.CreateTempSubdirectory("lanternhold").FullName;

    public override void Dispose()
    {
        Host.End();
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
