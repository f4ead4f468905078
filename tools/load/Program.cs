using System.Diagnostics;
using System.Text.Json;
using Dapper;
using Lanternhold.Online;
using Lanternhold.Tools;
using Npgsql;

// Puts load on a backend and prints what came of it. SERVERS are addresses with commas between them; all have to use one database.
//   embedded FILE                      how long a call takes in the game's own process
//   people DATABASE COUNT              invents so many players, all of them in this week's ranking
//   rate SERVERS PLAYERS SECONDS       calls a second, as players mix them
//   rush SERVERS PLAYERS               all report their points in the same instant, and a hundred join one guild, each sending twice
//   endure SERVERS PLAYERS SECONDS     points all the time, whatever happens to servers and database; then counts what was answered

Content.Folder = Path.Combine(AppContext.BaseDirectory, "../../../../../assets");
switch (args)
{
    case ["embedded", var file]: await Embedded(file); break;
    case ["people", var address, var count]: await People(Open(address), int.Parse(count)); break;
    case ["rate", var servers, var players, var seconds]: await Rate(await Crowd.Meet(servers, int.Parse(players)), int.Parse(seconds)); break;
    case ["rush", var servers, var players]: await Rush(await Crowd.Meet(servers, int.Parse(players))); break;
    case ["endure", var servers, var players, var seconds]: await Endure(await Crowd.Meet(servers, int.Parse(players)), int.Parse(seconds)); break;
    default: Console.Error.WriteLine("See the first lines of Program.cs."); return 1;
}
return 0;

static Database Open(string address) => address.Contains('=') ? Database.Shared(NpgsqlDataSource.Create(address)) : Database.Alone(address);

static async Task Embedded(string file)
{
    var start = Stopwatch.StartNew();
    var database = Open(file);
    await database.Prepare();
    var backend = new Backend(database, TimeProvider.System) { IsWorkshop = true };
    var account = Crowd.Read<Account>(await new Line(backend.Answer).Ask("sign_up", new { input_user_name = "Ada" }));
    Console.WriteLine($"opened and signed up in {start.ElapsedMilliseconds} ms");
    for (var hour = 0; hour < 3; hour++)
    {
        start.Restart();
        await new Chores(database, new Later(hour), hasNeighbours: true, cause => throw cause).Do();
        Console.WriteLine($"the neighbours have {(hour == 0 ? "moved in" : "lived on")} in {start.Elapsed.TotalMilliseconds:0.0} ms");
    }
    var line = new Line(backend.Answer, account.Key);
    foreach (var (name, parameters) in Crowd.Calls(account.PlayerId))
    {
        var times = new Times();
        for (var i = 0; i < 1000; i++) await times.Take(() => line.Ask(name, parameters));
        Console.WriteLine($"{name,-30} {times}");
    }
}

static async Task People(Database database, int count)
{
    await database.Prepare();
    var now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
    var watch = Stopwatch.StartNew();
    await database.Change(async connection =>
    {
        const string everybody = "WITH RECURSIVE people (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM people WHERE i < @count)";
        var values = new { count, now, board = DailyChallenge.Plan(Season.NumberAt(now)).Board(0) };
        await connection.ExecuteAsync($"INSERT INTO player (player_id, name, created, recovery_hash) {everybody} SELECT 'person-' || i, 'Neighbour ' || i, @now, 'nobody-' || i FROM people", values, commandTimeout: 600);
        // scattered, and with many of equal points
        return await connection.ExecuteAsync($"""
            INSERT INTO standing {everybody}
            SELECT 'person-' || i, @board, CAST(i AS bigint) * 48271 % 20011 * 1073741824 + 1000000000 + CAST(i AS bigint) * 69621 % 600000 FROM people
            """, values, commandTimeout: 600);
    });
    Console.WriteLine($"{count} people in {watch.Elapsed.TotalSeconds:0.0} s");
    watch.Restart();
    await new Chores(database, TimeProvider.System, hasNeighbours: false, cause => throw cause).Do();
    Console.WriteLine($"milestones set in {watch.ElapsedMilliseconds} ms");
}

static async Task Rate(Crowd crowd, int seconds)
{
    var end = Stopwatch.GetTimestamp() + seconds * Stopwatch.Frequency;
    var kinds = Crowd.Calls("").ToDictionary(call => call.Name, _ => new Times());
    var watch = Stopwatch.StartNew();
    await Task.WhenAll(crowd.People.Select(async person =>
    {
        while (Stopwatch.GetTimestamp() < end)
            foreach (var (name, parameters) in Crowd.Calls(person.Account.PlayerId))
                await kinds[name].Take(() => person.Line.Ask(name, parameters));
    }));
    Console.WriteLine($"{kinds.Values.Sum(times => times.Count) / watch.Elapsed.TotalSeconds:0} calls a second of {crowd.People.Length} players");
    foreach (var (name, times) in kinds) Console.WriteLine($"  {name,-30} {times}");
}

static async Task Rush(Crowd crowd)
{
    await crowd.People[0].Line.Ask("create_guild", new { p_guild_name = $"{Guid.NewGuid():N}"[..12], p_guild_des = "", p_avatar_id = 1, p_power_require = 0 });
    var guild = Crowd.Read<List<GuildMemberData>>(await crowd.People[0].Line.Ask("read", new { table = "guild_member", column = "member_id", value = crowd.People[0].Account.PlayerId }))[0].GuildId;
    var gate = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
    var times = new Times();
    var calls = crowd.People.Select(async (person, index) =>
    {
        await gate.Task;
        Task<Reply> Send(string procedure, object parameters) => times.Take(() => person.Send(new(procedure, JsonSerializer.Serialize(parameters), person.Account.Key, procedure)));
        Task<Reply>[] Twice(string procedure, object parameters) => [Send(procedure, parameters), Send(procedure, parameters)];
        return await Task.WhenAll([.. Twice("update_point", new { input_point = 100, input_item_code = "" }), .. index < 100 ? Twice("request_join_guild", new { p_guild_id = guild }) : []]);
    }).ToArray();
    var watch = Stopwatch.StartNew();
    gate.SetResult();
    var answers = (await Task.WhenAll(calls)).SelectMany(all => all).ToList();
    Console.WriteLine($"{answers.Count} requests of {calls.Length} players were answered within {watch.ElapsedMilliseconds} ms; {answers.Count(answer => answer.Status != 200)} of them refused; {times}");
    var members = Crowd.Read<List<GuildMemberData>>(await crowd.People[0].Line.Ask("read", new { table = "guild_member", column = "guild_id", value = guild }));
    var room = Crowd.Read<List<GuildData>>(await crowd.People[0].Line.Ask("read", new { table = "guild", column = "guild_id", value = guild }))[0].MaxMember;
    Console.WriteLine($"members: {members.Count} of {room} places; points: {await crowd.Points()} of {calls.Length * 100L}");
}

static async Task Endure(Crowd crowd, int seconds)
{
    var end = Stopwatch.GetTimestamp() + seconds * Stopwatch.Frequency;
    var (answered, longest) = (0L, 0L);
    await Task.WhenAll(crowd.People.Select(async person =>
    {
        while (Stopwatch.GetTimestamp() < end)
        {
            var watch = Stopwatch.StartNew();
            if (await AskUntilAnswered(person.Line, "update_point", new { input_point = 7, input_item_code = "" }) is { IsSuccess: false } refused) throw new InvalidOperationException($"Points were refused: {refused}");
            Interlocked.Increment(ref answered);
            InterlockedMax(ref longest, watch.ElapsedMilliseconds);
        }
    }));
    Console.WriteLine($"answered: {answered}; points on the boards: {await crowd.Points()} of {answered * 7}; longest wait {longest} ms");
}

/// <summary>As the game does with what must not be lost: the same again, however long it takes.</summary>
static async Task<Reply> AskUntilAnswered(Line line, string procedure, object parameters)
{
    var id = Guid.NewGuid().ToString("N");
    while (true)
    {
        try { return await line.Ask(procedure, parameters, id); }
        catch (HttpRequestException) { }
    }
}

static void InterlockedMax(ref long place, long value)
{
    for (var seen = Volatile.Read(ref place); seen < value;)
    {
        var now = Interlocked.CompareExchange(ref place, value, seen);
        if (now == seen) return;
        seen = now;
    }
}

/// <summary>Some hours later than now.</summary>
sealed class Later(int hours) : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => DateTimeOffset.UtcNow.AddHours(hours);
}
