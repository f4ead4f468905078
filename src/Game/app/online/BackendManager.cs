using System.Text.Json;

namespace Lanternhold;

/// <summary>
/// What players have in common: rankings, guilds, seasons. Features ask here and await the answer; no call holds up a frame. The same rules answer in the
/// game itself or on a server, and nobody has to know which. The README beside this file tells when to use which call.
/// </summary>
public static class BackendManager
{
    static BackendLine line = new();

    static BackendManager() => Host.AtEnd(() =>
    {
        line.Close();
        (line, IsOnline, isProduction) = (new(), false, true);
    });

    /// <summary>Somebody answers: always so in the game itself, and while the server can be reached.</summary>
    public static bool IsOnline { get; internal set; }

    /// <summary>Somebody else answers than the game itself.</summary>
    public static bool HasServer => line.HasServer;

    /// <inheritdoc cref="BackendLine.IsUnknown"/>
    public static bool IsSignedOut => line.IsUnknown;

    /// <summary>Of two servers in the setting the first is where people play; the other is for trying things out. Taken at the next <see cref="Init"/>.</summary>
    public static bool isProduction { get; set; } = true;

    /// <summary>The tables that are read by name.</summary>
    public static readonly BackendClient client = new();

    /// <summary>Who the player is there.</summary>
    public static Account? Account { get => line.Account; set => line.Account = value; }

    /// <summary>There is a window: what is asked is answered beside the game, neighbours live on, and the start opens the line.</summary>
    internal static void Begin()
    {
        line = new(Address) { IsBeside = true, HasNeighbours = true };
        line.WarmUp();
        CloudServicesUtility.Connect = async () =>
        {
            await Init();
            if (!HasServer) return;
            if (await CloudServicesUtility.DocumentGetData<GameRemoteConfigData>("game_config", "game_config") is { AppVersion: var oldest }) CloudServicesUtility.RequiredVersion = oldest;
            await CloudStorageManager.GetDatas(isStart: true);
        };
        var machine = TimeService.Source;
        TimeService.Source = async () => await machine() + line.Ahead;
    }

    /// <summary>The setting "online.server" of the player's file, or LANTERNHOLD_SERVER: one address or two. Empty for the backend in the game itself.</summary>
    static string Address
    {
        get
        {
            var addresses = (Environment.GetEnvironmentVariable("LANTERNHOLD_SERVER") is { Length: > 0 } chosen ? chosen : Preferences.GetText("online.server")).Split(' ', StringSplitOptions.RemoveEmptyEntries);
            return (isProduction ? addresses.FirstOrDefault() : addresses.LastOrDefault()) ?? "";
        }
    }

    /// <summary>Opens the line anew. Without a window it is opened by the first call.</summary>
    public static async Task Init()
    {
        if (!HasServer) await line.Open();
        // he may have changed his name on another device
        else if (Read<PlayerInfo>(await Call("get_player_info")) is { } me && Account is { } known && known.PlayerId == me.Uid && known.Name != me.UserName) Account = known with { Name = me.UserName };
    }

    /// <summary>Lets a server answer, whatever the setting says.</summary>
    /// <param name="send">Not by the network.</param>
    public static void Visit(string address, Func<Request, Task<Reply>>? send = null) => line = send != null ? new(address) { Send = send } : new(address) { IsBeside = true };

    /// <summary>Lets somebody else answer, who may lose what he is asked.</summary>
    public static void Answer(Func<Func<Request, Task<Reply>>, Func<Request, Task<Reply>>> other) => line.Send = other(line.Send);

    /// <summary>Whoever has the workshop open may do what those who make the game may do: in his own game, never on a server.</summary>
    public static void OpenWorkshop() => line.IsWorkshop = true;

    // ---- calls

    /// <summary>
    /// Asks for a procedure. What changes something happens once, however often it has to be sent. Ends the flow that awaits it, after its "finally",
    /// when nobody answers.
    /// </summary>
    /// <param name="parameters">Their names and values: <c>new { input_point = 120 }</c>. Who asks is known and need not be said.</param>
    /// <param name="id">Only for what is asked again in a later run.</param>
    public static Task<Reply> Call(string procedure, object? parameters = null, string? id = null) => line.Ask(procedure, parameters, id);

    /// <summary>Asks once more while the game ends, and lets it wait for that; null when there is no answer in time.</summary>
    internal static Reply? AskAtTheEnd(string procedure, object parameters) => line.AskAtTheEnd(procedure, parameters);

    /// <summary>The record of the reply; a new one when it failed or says nothing.</summary>
    /// <param name="eventEmitIfFail">Told to everybody when the request was not accepted.</param>
    /// <param name="isShowLogicCode">Tells the player what a code in place of a record means.</param>
    /// <param name="successCode">Codes that need no word.</param>
    public static async Task<T> GetDataFromFunction<T>(string procedure, object? parameters = null, Event? eventEmitIfFail = null, bool isShowLogicCode = true, params ErrorCode[] successCode) where T : new() =>
        Read<T>(await Ask(procedure, parameters, eventEmitIfFail, isShowLogicCode, successCode)) ?? new();

    /// <summary>The number in the reply; 0 when it failed.</summary>
    public static async Task<int> GetDataFromFunctionInt(string procedure, object? parameters = null, Event? eventEmitIfFail = null, bool isShowLogicCode = true, params ErrorCode[] successCode) =>
        CodeOf(await Ask(procedure, parameters, eventEmitIfFail, isShowLogicCode, successCode)) ?? 0;

    /// <summary>Whether the request was accepted, whatever the reply says.</summary>
    public static async Task<bool> CallVoidFunction(string procedure, object? parameters = null, Event? eventEmitIfFail = null, bool isShowLogicCode = true, params ErrorCode[] successCode) =>
        (await Ask(procedure, parameters, eventEmitIfFail, isShowLogicCode, successCode)).IsSuccess;

    /// <summary>Whether the reply is <see cref="ErrorCode.Success"/>.</summary>
    public static async Task<bool> CallBoolFunction(string procedure, object? parameters = null, Event? eventEmitIfFail = null, bool isShowLogicCode = true, params ErrorCode[] successCode) =>
        CodeOf(await Ask(procedure, parameters, eventEmitIfFail, isShowLogicCode, successCode)) == 0;

    static async Task<Reply> Ask(string procedure, object? parameters, Event? eventEmitIfFail, bool isShowLogicCode, ErrorCode[] successCode)
    {
        var reply = await (isShowLogicCode ? Insist(procedure, parameters) : Call(procedure, parameters));
        if (isShowLogicCode) ShowLogicCode(reply, eventEmitIfFail, successCode);
        return reply;
    }

    /// <summary>Tells the player when nobody answers.</summary>
    internal static async Task<Reply> Insist(string procedure, object? parameters, bool asNobody = false)
    {
        try { return await (asNobody ? line.AskAsNobody(procedure, parameters!) : Call(procedure, parameters)); }
        catch (NoAnswerException cause)
        {
            Tell(cause);
            throw;
        }
    }

    internal static void Tell(NoAnswerException cause) => UILoader.ShowNotification(cause.IsUnknown ? Texts.Get("setting", "account_signed_out") : Texts.Get("common", "internet_require"));

    /// <summary>Asks for what costs something: it is paid in the step that hears yes. Who can't pay is told so and nobody is asked.</summary>
    /// <param name="yes">Where it isn't <see cref="ErrorCode.Success"/>. Anything else is told to the player.</param>
    public static async Task<bool> AskThenPay(string procedure, object? parameters, Resource price, string source, params ErrorCode[] yes)
    {
        if (!MoneyService.IsEnoughMoney(price, showPopup: true)) return false;
        if (!IsYes(await Insist(procedure, parameters), yes)) return false;
        MoneyService.SubManyMoneyToZero([price], source);
        return true;
    }

    // ---- replies

    /// <summary>True for <see cref="ErrorCode.Success"/>, for what needs no word, and for those codes. Any other is told to the player.</summary>
    internal static bool IsYes(Reply reply, params ErrorCode[] yes) => reply.IsSuccess && CodeOf(reply) == 1 || ShowLogicCode(reply, null, [ErrorCode.Success, .. yes]);

    /// <summary>True for a code that was hoped for; any other is told to the player.</summary>
    public static bool ShowLogicCode(Reply reply, Event? eventEmitIfFail = null, params ErrorCode[] successCode)
    {
        if (ShowLogicCodeNoNoti(reply, eventEmitIfFail, successCode)) return true;
        if (!reply.IsSuccess || CodeOf(reply) is not { } code || code is 1 or (int)ErrorCode.unknow_error) return false;
        if (Texts.Find("logic_code", $"{(ErrorCode)code}") is { } text) UILoader.ShowNotification(text);
        return false;
    }

    /// <summary>The same without a word to the player.</summary>
    public static bool ShowLogicCodeNoNoti(Reply reply, Event? eventEmitIfFail = null, params ErrorCode[] successCode)
    {
        if (!reply.IsSuccess && eventEmitIfFail is { } failed) EventManager.Emit(failed);
        return reply.IsSuccess && CodeOf(reply) is { } code && code != 1 && successCode.Contains((ErrorCode)code);
    }

    static int? CodeOf(Reply reply) => reply.IsSuccess && int.TryParse(reply.Text.Trim('[', ']'), out var code) ? code : null;

    internal static T? Read<T>(Reply reply)
    {
        // a code stands where a record would
        if (!reply.IsSuccess || reply.Text == "" || CodeOf(reply) != null && !typeof(T).IsPrimitive) return default;
        try { return JsonSerializer.Deserialize<T>(reply.Text, Backend.Json); }
        catch (JsonException cause)
        {
            Log.Error($"The reply is no {typeof(T).Name}", cause);
            return default;
        }
    }
}

/// <summary>Nobody answers. Whoever awaits it ends quietly, as with any wait that was cancelled: the player was told.</summary>
public sealed class NoAnswerException(string message) : OperationCanceledException(message)
{
    /// <summary>The server answers, but does not know this device.</summary>
    public bool IsUnknown { get; init; }
}
