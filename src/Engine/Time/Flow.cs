using System.Collections.Concurrent;

namespace Lanternhold.Engine;

/// <summary>Flows that nobody awaits, and the scheduler that brings results of other threads back to the game's one thread.</summary>
public static class Flow
{
    sealed class GameThread : SynchronizationContext
    {
        public readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> Posted = new();
        public override void Post(SendOrPostCallback call, object? state) => Posted.Enqueue((call, state));
        public override SynchronizationContext CreateCopy() => this;
    }

    static GameThread thread = new();

    /// <summary>Lets a flow run on its own. A failure is logged and ends that flow alone; a cancelled wait ends it silently.</summary>
    public static void Forget(this Task flow, string? name = null) => _ = Watch(flow, name);

    // a task of its own and not "async void", for whose end a test would wait
    static async Task Watch(Task flow, string? name)
    {
        try { await flow; }
        catch (OperationCanceledException) { }
        catch (Exception cause) { Log.Error(name ?? "A flow ended", cause); }
    }

    internal static void Reset()
    {
        thread = new GameThread();
        Enter();
    }

    /// <summary>Makes the calling thread the game's thread.</summary>
    internal static void Enter() => SynchronizationContext.SetSynchronizationContext(thread);

    internal static void Step()
    {
        for (var left = thread.Posted.Count; left > 0 && thread.Posted.TryDequeue(out var post); left--)
        {
            try { post.Call(post.State); }
            catch (Exception cause) { Log.Error("A posted call failed", cause); }
        }
    }
}
