namespace Lanternhold;

/// <summary>
/// The line to whoever answers, in the game itself or on a server, and the account that the player has there.
/// It is opened by the first call, so that a run that asks nothing pays nothing.
/// </summary>
sealed class BackendLine(string address = "")
{
    readonly EmbeddedBackend? embedded = address == "" ? new() : null;
    readonly SemaphoreSlim signing = new(1);
    AccountFile? accounts;
    string guest = "";
    volatile bool hasBegunAnew;
    Func<Request, Task<Reply>>? send;

    /// <summary>Calls are answered on other threads. Otherwise in place, so that a run without a window is the same each time.</summary>
    public bool IsBeside { get; init; }

    public bool HasNeighbours { set { if (embedded != null) embedded.HasNeighbours = value; } }

    public bool IsWorkshop { set { if (embedded != null) embedded.IsWorkshop = value; } }

    public bool HasServer => embedded == null;

    /// <summary>Another device has signed this one out, or the server lost its book: it answers nothing until the player says who he is.</summary>
    public bool IsUnknown { get; private set; }

    /// <summary>By how much the server's clock is ahead of this machine's.</summary>
    public TimeSpan Ahead { get; private set; }

    /// <summary>Something else that answers.</summary>
    public Func<Request, Task<Reply>> Send { get => send ??= embedded != null ? embedded.Answer : Line.To(new() { BaseAddress = new(address) }, now => Ahead = now.UtcDateTime - TimeService.Machine()); set => send = value; }

    public Account? Account { get => Known[address]; set => Known[address] = value; }

    AccountFile Known => accounts ??= new(Preferences.Folder);

    /// <summary>Signs the player up where he is not known yet.</summary>
    public async Task Open()
    {
        await Prepare();
        await Do(async () =>
        {
            if (Account == null) await SignUp(null);
            return 0;
        });
    }

    public async Task<Reply> Ask(string procedure, object? parameters, string? id)
    {
        await Prepare();
        var reply = await Do(async () =>
        {
            if (Account == null) await SignUp(null);
            var account = Account!;
            var reply = await new Line(Send, account.Key).Ask(procedure, parameters, id);
            if (reply.Status != 401 || embedded == null) return reply;
            // its file was damaged and has begun anew
            await SignUp(account);
            hasBegunAnew = true;
            return await new Line(Send, Account!.Key).Ask(procedure, parameters, id);
        });
        if (hasBegunAnew)
        {
            hasBegunAnew = false;
            UILoader.ShowNotification("common", "online_begins_anew");
        }
        IsUnknown = reply.Status == 401;
        if (IsUnknown)
        {
            BackendManager.IsOnline = false;
            throw new NoAnswerException("The server does not know this device") { IsUnknown = true };
        }
        if (reply.Status is 400 or 404) Log.Warn($"{procedure} was refused: {reply.Text}");
        return reply;
    }

    public async Task<Reply> AskAsNobody(string procedure, object parameters)
    {
        await Prepare();
        return await Do(() => new Line(Send).Ask(procedure, parameters));
    }

    /// <summary>For a moment, the game may wait for it.</summary>
    public Reply? AskAtTheEnd(string procedure, object parameters)
    {
        if (Account is not { } account) return null;
        var asked = Task.Run(() => new Line(Send, account.Key).Ask(procedure, parameters));
        try { return asked.Wait(TimeSpan.FromSeconds(3)) ? asked.Result : null; }
        catch (AggregateException cause)
        {
            Log.Warn($"{procedure} was not answered: {cause.InnerException!.Message}");
            return null;
        }
    }

    /// <inheritdoc cref="EmbeddedBackend.WarmUp"/>
    public void WarmUp()
    {
        Content.Folder = Assets.Root;
        if (embedded == null) return;
        embedded.Folder = Preferences.Folder;
        embedded.WarmUp();
    }

    /// <summary>Gets what another thread may not ask the game for.</summary>
    async Task Prepare()
    {
        if (!TimeService.IsKnown && !await TimeService.Ask()) throw new NoAnswerException("Nobody knows what time it is");
        (Content.Folder, Content.Language) = (Assets.Root, Texts.Language);
        if (embedded != null) (embedded.Now, embedded.Folder) = (new(TimeService.CurrentGmtTime, TimeSpan.Zero), Preferences.Folder);
        if (Account == null) guest = GuestName.Draw();
    }

    /// <summary>Whoever awaits it goes on a frame later at the earliest, so that a window is there before what it shows.</summary>
    async Task<T> Do<T>(Func<Task<T>> work)
    {
        try
        {
            var done = Task.Run(work);
            if (!IsBeside)
            {
                ((IAsyncResult)done).AsyncWaitHandle.WaitOne();
                await Wait.Frames();
            }
            var result = await done;
            BackendManager.IsOnline = true;
            return result;
        }
        catch (Exception cause)
        {
            // a server may be away, what the game brings itself may not
            if (embedded == null) Log.Warn(cause.Message);
            else Log.Error("Nobody answers", cause);
            BackendManager.IsOnline = false;
            throw new NoAnswerException(cause.Message);
        }
        finally { embedded?.Tell(); }
    }

    /// <param name="unknown">The account that nobody knows any more, or none. Of several calls that find out, one signs up.</param>
    async Task SignUp(Account? unknown)
    {
        await signing.WaitAsync();
        try
        {
            if (Account != unknown) return;
            var reply = await new Line(Send).Ask("sign_up", new { input_user_name = unknown?.Name ?? guest });
            Account = BackendManager.Read<Account>(reply) ?? throw new HttpRequestException($"Nobody could sign up: {reply}");
        }
        finally { signing.Release(); }
    }

    public void Close() => embedded?.Close();
}
