using System.Collections.Concurrent;

namespace Lanternhold;

/// <summary>The backend in the game itself, on a file beside the save. It begins with the first call.</summary>
sealed class EmbeddedBackend : TimeProvider
{
    /// <summary>Seconds between two looks at what has to be done now and then.</summary>
    const long rest = 60;

    /// <summary>One call follows the other, as they were made.</summary>
    readonly SemaphoreSlim turn = new(1);
    readonly ConcurrentQueue<Exception> troubles = new();
    Database? database;
    Backend? backend;
    long rested;

    /// <summary>The game's own clock. It is not remembered: one that was wrong for a while locks nothing for years.</summary>
    public DateTimeOffset Now { get; set; }
    public override DateTimeOffset GetUtcNow() => Now;

    /// <summary>Where its file is; none while all is in memory.</summary>
    public string? Folder { get; set; }

    public bool HasNeighbours { get; set; }

    /// <summary>The player makes the game, and may do what others may not.</summary>
    public bool IsWorkshop { get; set; }

    /// <summary>Begins beside the start of the game, so that the first question does not wait for it.</summary>
    public void WarmUp() => Task.Run(async () =>
    {
        await turn.WaitAsync();
        try { backend ??= await Begin(); }
        // the first question tries again
        catch (Exception cause) { troubles.Enqueue(cause); }
        finally { turn.Release(); }
    });

    public async Task<Reply> Answer(Request request)
    {
        await turn.WaitAsync();
        try
        {
            backend ??= await Begin();
            var now = Now.ToUnixTimeSeconds();
            if (now - rested is < 0 or > rest)
            {
                rested = now;
                await new Chores(database!, this, HasNeighbours, troubles.Enqueue).Do();
            }
            backend.IsWorkshop = IsWorkshop;
            return await backend.Answer(request);
        }
        finally { turn.Release(); }
    }

    async Task<Backend> Begin()
    {
        database ??= Folder != null ? Database.Alone(Path.Combine(Folder, "online.db")) : Database.Memory();
        await database.Prepare();
        return new(database, this, troubles.Enqueue);
    }

    /// <summary>Writes down what went wrong; the log belongs to the game's thread.</summary>
    public void Tell() { while (troubles.TryDequeue(out var cause)) Log.Error("The backend", cause); }

    public void Close() => database?.Close();
}
