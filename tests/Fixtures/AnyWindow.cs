namespace Lanternhold.Tests;

/// <summary>For tests that resize the window: the next one finds it as it was.</summary>
public abstract class AnyWindow : IDisposable
{
    public virtual void Dispose()
    {
        Screen.Resize(new(1080, 1920));
        GC.SuppressFinalize(this);
    }
}
