using System.Collections.Concurrent;

namespace Lanternhold;

/// <summary>
/// The line to whoever answers: the backend in the game itself, on a file beside the save, and the player's account there.
/// It is opened by the first call, so that a run that asks nothing pays nothing.
/// </summary>
sealed class BackendLine
{
    /// <summary>Seconds between two looks at what has to be done now and then.</summary>
    const long rest = 600;

    /// <summary>In the game itself one call follows the other, as they were made.</summary>
    readonly SemaphoreSlim turn = new(1);
    readonly GameClock clock = new();
    readonly ConcurrentQueue<Exception> troubles = new();
    Backend? backend;
    Database? database;
    AccountFile? accounts;
    string guest = "";
    long rested;

    /// <summary>Calls are answered on other threads. Otherwise in place, so that a run without a window is the same each time.</summary>
    public bool IsBeside { get; init; }

    public bool HasNeighbours { get; set; }

    public Account? Account => Known[""];

    AccountFile Known => accounts ??= new(Preferences.Folder);

    public async Task Open()
    {
        await Prepare();
        await Do(Answering);
        BackendManager.IsOnline = true;
    }

    public async Task<Reply> Ask(string procedure, object? parameters, string? id)
    {
        await Prepare();
        var reply = await Do(async () =>
        {
            var backend = await Answering();
            var reply = await new Line(backend.Answer, Account!.Key).Ask(procedure, parameters, id);
            // the file was damaged and has begun anew
            if (reply.Status == 401)
            {
                await SignUp(backend);
                reply = await new Line(backend.Answer, Account!.Key).Ask(procedure, parameters, id);
            }
            return reply;
        });
        BackendManager.IsOnline = true;
        if (reply.Status is 400 or 404) Log.Warn($"{procedure} was refused: {reply.Text}");
        return reply;
    }

    /// <summary>Gets what another thread may not ask the game for.</summary>
    async Task Prepare()
    {
        if (!TimeService.IsKnown && !await TimeService.Ask()) throw new NoAnswerException("Nobody knows what time it is");
        clock.Now = new(TimeService.CurrentGmtTime, TimeSpan.Zero);
        Content.Folder = Assets.Root;
        if (Account == null) guest = GuestName.Draw();
    }

    /// <summary>Whoever awaits it goes on a frame later at the earliest, so that a window is there before what it shows.</summary>
    async Task<T> Do<T>(Func<Task<T>> work)
    {
        async Task<T> InTurn()
        {
            await turn.WaitAsync();
            try { return await work(); }
            finally { turn.Release(); }
        }
        try
        {
            var done = Task.Run(InTurn);
            if (!IsBeside)
            {
                ((IAsyncResult)done).AsyncWaitHandle.WaitOne();
                await Wait.Frames();
            }
            return await done;
        }
        catch (Exception cause) when (cause is not NoAnswerException)
        {
            Log.Error("Nobody answers", cause);
            throw new NoAnswerException(cause.Message);
        }
        finally { while (troubles.TryDequeue(out var cause)) Log.Error("The backend", cause); }
    }

    async Task<Backend> Answering()
    {
        backend ??= await Begin();
        var now = clock.GetUtcNow().ToUnixTimeSeconds();
        if (now - rested is < 0 or > rest)
        {
            rested = now;
            await new Chores(database!, clock, HasNeighbours, troubles.Enqueue).Do();
        }
        return backend;
    }

    async Task<Backend> Begin()
    {
        database = Preferences.Folder is { } folder ? Database.Alone(Path.Combine(folder, "online.db")) : Database.Memory();
        await database.Prepare();
        var found = new Backend(database, clock, troubles.Enqueue);
        if (Account == null) await SignUp(found);
        return found;
    }

    async Task SignUp(Backend backend)
    {
        var reply = await new Line(backend.Answer).Ask("sign_up", new { input_user_name = Account?.Name ?? guest });
        Known[""] = BackendManager.Read<Account>(reply) ?? throw new HttpRequestException($"Nobody could sign up: {reply}");
    }

    public void Close() => database?.Close();

    sealed class GameClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; }
        public override DateTimeOffset GetUtcNow() => Now;
    }
}
