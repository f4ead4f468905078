using System.Text.Json;

namespace Lanternhold;

/// <summary>
/// Sends what must neither be lost nor count twice. A call is saved in the step in which it was earned or paid, sent until it is answered, also by later
/// runs of the game, and taken off in the step that applies the answer. One follows the other.
/// </summary>
public static class KeptCalls
{
    /// <summary>Seconds until somebody who did not answer is asked again.</summary>
    public static float Patience { get; set; } = 30;

    /// <summary>For so long the backend knows what it has answered, less a day. What was sent before could happen twice.</summary>
    const long memory = 6 * TimeUtils.Day;

    /// <summary>Whoever waits for the answer has read what it brings before he pressed.</summary>
    sealed class Promise : IShowsItsGoods;

    static readonly Promise promise = new();
    static readonly Dictionary<string, TaskCompletionSource<bool>> awaited = [];
    static bool isSending;

    static KeptCalls() => Host.AtEnd(() => { awaited.Clear(); (isSending, Patience) = (false, 30); });

    static List<KeptCall> Open => Player.Get<PlayerKeptCalls>().calls;

    /// <summary>Whether a call waits for its answer.</summary>
    public static bool IsOpen(Predicate<KeptCall> which) => Open.Exists(which);

    /// <summary>
    /// Keeps a call and sends it. The task ends with the answer, and says whether it was yes; when nobody answers for now, the player is told so and it is cancelled.
    /// Nobody has to wait for it.
    /// </summary>
    /// <param name="take">Paid when the answer is yes.</param>
    /// <param name="give">Handed over then.</param>
    /// <param name="isShown">Shows at once what was given. Otherwise, and when the game was ended meanwhile, it waits at home.</param>
    /// <param name="yes">Where it isn't <see cref="ErrorCode.Success"/>.</param>
    public static Task<bool> Keep(string procedure, object? parameters = null, IEnumerable<Resource>? take = null, IEnumerable<Reward>? give = null, string source = "", bool isShown = true,
        params ErrorCode[] yes)
    {
        var call = Add(procedure, parameters);
        (call.taken, call.given, call.source, call.isShown, call.yes) = ([.. take ?? []], [.. give ?? []], source, isShown, [.. yes]);
        return (awaited[call.id] = new()).Task;
    }

    /// <summary>
    /// Adds to a number that the backend counts: <c>KeptCalls.Add("update_halloween_resource", new { input_resource_id = 747 }, "input_value", -1)</c>.
    /// What comes while one call is under way goes together with the next.
    /// </summary>
    public static void Add(string procedure, object? parameters, string sum, long amount)
    {
        var same = JsonSerializer.Serialize(parameters ?? new { });
        var call = Open.Find(call => call.sentAt == 0 && call.sum == sum && call.procedure == procedure && call.parameters == same) ?? Add(procedure, parameters);
        Player.Change<PlayerKeptCalls>();
        (call.sum, call.amount) = (sum, call.amount + amount);
    }

    /// <summary>Ends when all were answered: then a balance can be read. When nobody answers, the player is told so and it is cancelled.</summary>
    public static async Task Settled()
    {
        while (Next() is { } call) await (awaited.TryGetValue(call.id, out var waiting) ? waiting : awaited[call.id] = new()).Task;
    }

    static KeptCall Add(string procedure, object? parameters)
    {
        var call = new KeptCall { procedure = procedure, parameters = JsonSerializer.Serialize(parameters ?? new { }), player = BackendManager.Account?.PlayerId ?? "" };
        Player.Change<PlayerKeptCalls>().calls.Add(call);
        Send().Forget("Sending kept calls");
        return call;
    }

    /// <summary>The oldest of this player. Who has not signed up yet is the one who will.</summary>
    static KeptCall? Next() => Open.Find(call => call.player == "" || BackendManager.Account is not { } account || call.player == account.PlayerId);

    /// <summary>Sends all that are open, in their order, those of earlier runs as well.</summary>
    public static async Task Send()
    {
        if (isSending) return;
        isSending = true;
        try
        {
            // whoever adds one fills it first
            await Wait.Frames();
            while (Next() is { } call)
            {
                while (!TimeService.IsKnown && !await TimeService.Ask()) await Wait.Seconds(Patience, Clock.Real);
                if (call.sentAt != 0 && TimeService.GetCurrentTimeGmt0() - call.sentAt > memory)
                {
                    Log.Warn($"{call.procedure} was sent too long ago to ask whether it was heard");
                    End(call, new(200, "-1"));
                    continue;
                }
                // all that are open are on disk before anybody hears of one: a kill can't make another out of it
                if (call.sentAt == 0)
                {
                    Player.Change<PlayerKeptCalls>().calls.FindAll(static open => open.sentAt == 0).ForEach(static open => open.sentAt = TimeService.GetCurrentTimeGmt0());
                    await Preferences.Saved();
                }
                try { End(call, await BackendManager.Call(call.procedure, call.Parameters, call.id)); }
                catch (NoAnswerException cause)
                {
                    if (awaited.Count > 0) BackendManager.Tell(cause);
                    foreach (var waiting in awaited.Values.ToArray()) waiting.TrySetCanceled();
                    awaited.Clear();
                    await Wait.Seconds(Patience, Clock.Real);
                }
            }
        }
        finally { isSending = false; }
    }

    /// <summary>In one step: the call is gone, and what it brings is there.</summary>
    static void End(KeptCall call, Reply reply)
    {
        // another save may have come from the cloud meanwhile
        Player.Change<PlayerKeptCalls>().calls.RemoveAll(other => other.id == call.id);
        awaited.Remove(call.id, out var waiting);
        var isYes = BackendManager.IsYes(reply, [.. call.yes]);
        if (isYes)
        {
            if (call.taken.Count > 0) MoneyService.SubManyMoneyToZero(call.taken, call.source);
            if (waiting != null && call.isShown) RewardsService.RecieveManyRewards(call.given, source: call.source, sourceObject: promise);
            else foreach (var reward in call.given) MoneyService.AddDailyReward(reward);
        }
        waiting?.TrySetResult(isYes);
    }
}
