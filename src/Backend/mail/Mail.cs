namespace Lanternhold.Online;

/// <summary>
/// Looks what the end of a day or a season means for the player who asks: <c>static Task PayTheDay(Call call)</c>. Nothing happens at midnight;
/// this is called when he comes, before he is told of his mail.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SettlesAttribute : Attribute;

/// <summary>A letter as the game is told of it.</summary>
public sealed class MailData
{
    public string Id { get; init; } = "";
    /// <summary>A text of the game: "table/key", and after it what stands in its gaps, all with "|" between them.</summary>
    public string Title { get; init; } = "";
    public string Content { get; init; } = "";
    /// <summary>Resources as codes, with "," between them.</summary>
    public string RewardCode { get; init; } = "";
    public DateTime CreatedTime { get; init; }
    public DateTime EndTime { get; init; }
    public bool Claimed { get; init; }
}

/// <summary>What a player is sent, mostly for his place in a ranking.</summary>
static class Mail
{
    /// <summary>Days until a letter is gone.</summary>
    const int patience = 60;

    /// <summary>Days for which it is known who was paid. What ended before is not paid any more.</summary>
    public const int Remembered = 2 * patience;

    static readonly Func<Call, Task>[] settles = [.. Found.Methods<SettlesAttribute>().Select(found => found.Method.CreateDelegate<Func<Call, Task>>())];

    /// <summary>True the first time that a player is paid for a board: <c>if (await Mail.IsFirst(call, season.Board()))</c>.</summary>
    public static async Task<bool> IsFirst(Call call, string board) =>
        await call.Do("INSERT INTO settled VALUES (@Player, @board, @Now) ON CONFLICT DO NOTHING", new { call.Player, board, call.Now }) > 0;

    public static async Task<bool> WasPaid(Call call, string board) =>
        await call.One<string>("SELECT board FROM settled WHERE player_id = @Player AND board = @board", new { call.Player, board }) != null;

    /// <param name="id">What it is for: the same is not sent twice.</param>
    public static Task Send(Call call, string id, string title, string rewards, string content = "") => call.Do("""
        INSERT INTO mail (player_id, id, title, content, reward_code, created_time, end_time) VALUES (@Player, @id, @title, @content, @rewards, @Now, @end) ON CONFLICT DO NOTHING
        """, new { call.Player, id, title, content, rewards, call.Now, end = call.Now + patience * Call.Day });

    public static async Task Settle(Call call) { foreach (var settle in settles) await settle(call); }

    /// <summary>What waits for him, the oldest first.</summary>
    [Procedure("get_user_mail", MayRepeat = true)]
    static async Task<object> Read(Call call)
    {
        await Settle(call);
        return await call.All<MailData>("SELECT * FROM mail WHERE player_id = @Player AND NOT claimed AND end_time > @Now ORDER BY created_time, id LIMIT 100", new { call.Player, call.Now });
    }

    [Procedure("claim_mail")]
    static async Task<object> Claim(Call call) =>
        await call.Do("UPDATE mail SET claimed = TRUE WHERE player_id = @Player AND id = @id AND NOT claimed AND end_time > @Now",
            new { call.Player, id = call.Text("input_mail"), call.Now }) > 0 ? ErrorCode.Success : ErrorCode.request_not_found;

    [Chore(86_400)]
    static async Task TidyUp(Call call)
    {
        await call.Do("DELETE FROM mail WHERE end_time < @Now", new { call.Now });
        await call.Do("DELETE FROM settled WHERE created < @old", new { old = call.Now - Remembered * Call.Day });
    }
}
