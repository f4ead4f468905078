using System.Diagnostics;
using Lanternhold.Online;
using Npgsql;

namespace Lanternhold.Tests;

/// <summary>
/// Players earn points while somebody kills games, servers and the database at random moments. At the end what each saved game says of itself has to be
/// what the boards say, to the last point, and all mail was paid once. <c>dotnet run --project tests -c Release -- books 120</c> does so for two minutes.
/// </summary>
sealed class Books : IDisposable
{
    const int players = 4, letters = 40;

    /// <summary>One for each server; others may run the same test beside this one.</summary>
    readonly int[] ports = [Players.FreePort(), Players.FreePort()];

    readonly string root = Directory.CreateTempSubdirectory("books").FullName;
    readonly Dictionary<string, Process> running = [];
    readonly Random dice = new();
    readonly string address;

    Books() => address = Shell("").Trim();

    static string Script => Path.Combine(Assets.Root, "../tests/online/postgres.sh");

    string Shell(string before)
    {
        // what the database leaves open would keep a pipe open
        var answer = Path.Combine(root, "address");
        using var shell = Process.Start("bash", ["-c", $"chmod a+x '{root}'; '{Script}' {before} '{root}/db' > '{answer}' 2> '{root}/trouble'"]);
        shell.WaitForExit();
        return shell.ExitCode == 0 ? File.ReadAllText(answer) : throw new InvalidOperationException(File.ReadAllText($"{root}/trouble"));
    }

    public void Dispose()
    {
        foreach (var process in running.Values) End(process);
        NpgsqlConnection.ClearAllPools();
        Shell("stop");
        Directory.Delete(root, recursive: true);
    }

    static void End(Process process)
    {
        if (!process.HasExited) process.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    void Start(string name)
    {
        if (running.Remove(name, out var last)) End(last);
        var number = int.Parse(name[^1..]);
        string[] what = name.StartsWith("server")
            ? [Path.Combine(Assets.Root, "../src/Server/bin/Release/net10.0/Lanternhold.Server.dll"), "--urls", $"http://127.0.0.1:{ports[number]}", "--database", address, "--assets", Assets.Root, "--workshop", "yes",
                "--calls-a-second", "10000", "--strangers-a-minute", "10000"]
            : [typeof(Books).Assembly.Location, "earn", Path.Combine(root, name), $"http://127.0.0.1:{ports[number % 2]}"];
        running[name] = Process.Start(new ProcessStartInfo("dotnet", what) { RedirectStandardOutput = true })!;
        running[name].BeginOutputReadLine();
    }

    /// <summary>Lets them play and be killed for some seconds, then compares; the reply says what does not agree.</summary>
    public static async Task<string> Compare(int seconds)
    {
        SynchronizationContext.SetSynchronizationContext(null);
        Content.Folder = Assets.Root;
        using var books = new Books();
        return await books.Run(seconds);
    }

    async Task<string> Run(int seconds)
    {
        await Open().Prepare();
        foreach (var server in new[] { "server0", "server1" }) Start(server);
        for (var player = 0; player < players; player++) Start($"player{player}");
        var watch = Stopwatch.StartNew();
        var kills = new Dictionary<string, int>();
        while (watch.Elapsed.TotalSeconds < seconds)
        {
            await Task.Delay(dice.Next(50, 900));
            var victim = dice.Next(10) switch { 0 => "database", < 3 => $"server{dice.Next(2)}", _ => $"player{dice.Next(players)}" };
            kills[victim.TrimEnd('0', '1', '2', '3')] = kills.GetValueOrDefault(victim.TrimEnd('0', '1', '2', '3')) + 1;
            if (victim == "database") { Shell("stop"); Shell(""); }
            else Start(victim);
            if (watch.Elapsed.TotalSeconds > seconds / 3) await SendMail();
        }
        // on a busy machine somebody may only just have come, perhaps anew: whoever was killed before he had noted who he is signs up again
        for (var patience = 90; patience > 0 && !Enumerable.Range(0, players).All(player => File.Exists(Path.Combine(root, $"player{player}", "account.json"))); patience--) await Task.Delay(1000);
        await SendMail();
        // they finish what is open, then stop by themselves
        for (var player = 0; player < players; player++) File.WriteAllText(Path.Combine(root, $"player{player}", "enough"), "");
        for (var player = 0; player < players; player++)
            if (!running[$"player{player}"].WaitForExit(TimeSpan.FromSeconds(180))) return $"player{player} never finished: {File.ReadAllText(Path.Combine(root, $"player{player}", "log"))}";
        Console.WriteLine($"killed: {string.Join(", ", kills.Select(kill => $"{kill.Key} {kill.Value} times"))}");
        return await Differences();
    }

    // connections that are kept do not outlive the database
    Database Open() => Database.Shared(NpgsqlDataSource.Create(address + ";Pooling=false"));

    /// <summary>Each player is sent the same letters again and again; they are one each.</summary>
    Task SendMail() => Open().Change(async connection =>
    {
        var call = new Call(connection, Open(), TimeProvider.System, default);
        foreach (var player in await call.All<string>("SELECT player_id FROM player"))
        {
            call.Device = new() { PlayerId = player };
            for (var letter = 0; letter < letters; letter++) await Mail.Send(call, $"letter/{letter}", "", "0-1-1-0-0");
        }
        return 0;
    });

    async Task<string> Differences()
    {
        var wrong = new List<string>();
        for (var player = 0; player < players; player++)
        {
            if (File.ReadAllText(Path.Combine(root, $"player{player}", "books")).Split(' ') is not [var id, var gold, var gems]) throw new FormatException();
            var (points, paid) = await Open().Read(async connection =>
            {
                var call = new Call(connection, Open(), TimeProvider.System, default);
                return ((await Ranking.Find(call, (await Season.Now(call, DailyChallenge.Plan)).Board(0), id))?.Points ?? 0,
                    await call.One<long>("SELECT count(*) FROM mail WHERE player_id = @id AND claimed", new { id }));
            });
            Console.WriteLine($"player{player}, {id}: earned {gold}, on the board {points}; letters paid {gems} of {paid} opened");
            if (points == 0 || $"{points}" != gold || $"{paid}" != gems || paid != letters) wrong.Add($"player{player} earned {gold} and has {points}; {gems} of {paid} letters were paid");
        }
        return string.Join('\n', wrong);
    }

    /// <summary>A player, in a process of his own: what he earns he notes as gold in the same step.</summary>
    public static void Earn(string folder, string server)
    {
        Host.Start((ulong)Environment.ProcessId);
        Preferences.Open(Directory.CreateDirectory(folder).FullName);
        Log.Written += (level, text) => File.AppendAllText(Path.Combine(folder, "log"), $"{DateTime.Now:HH:mm:ss.fff} {level} {text}\n");
        TimeService.Source = () => Task.FromResult<DateTime?>(DateTime.UtcNow);
        BackendManager.Visit(server);
        KeptCalls.Patience = .5f;
        KeptCalls.Send().Forget();
        var (next, look) = (0, 0);
        while (true)
        {
            Host.Step();
            Thread.Sleep(2);
            var isEnough = File.Exists(Path.Combine(folder, "enough"));
            if (next-- <= 0 && !isEnough)
            {
                next = Rng.Game.Range(5, 60);
                var points = Rng.Game.Range(1, 500);
                KeptCalls.Keep("update_point", new { input_point = points, input_item_code = "" }).Forget();
                MoneyService.AddOne(MoneyType.Gold, points);
            }
            if (look-- > 0) continue;
            look = 150;
            var mail = MailService.Init();
            mail.Forget();
            if (!isEnough) continue;
            // a server whose database has just been killed has no mail for anybody: only an empty box is an answer
            var left = BackendManager.Call("get_user_mail");
            for (var steps = 0; steps < 10_000 && !(mail.IsCompleted && left.IsCompleted); steps++) { Host.Step(); Thread.Sleep(1); }
            if (left is { IsCompletedSuccessfully: true, Result: { IsSuccess: true, Text: "[]" } } && !KeptCalls.IsOpen(_ => true)) break;
        }
        var gems = Player.Get<PlayerDailyReward>().dailyRewards.Sum(reward => reward.resNumber);
        File.WriteAllText(Path.Combine(folder, "books"), $"{LoginActionWrapper.GetUserId()} {MoneyService.GetMoney(MoneyType.Gold).number} {gems}");
        Host.End();
    }
}

public class BooksTests
{
    [Fact]
    public async Task All_books_agree_whoever_was_killed()
    {
        // it needs a database that it may kill: ./test has one installed
        if (Players.Server != null) Assert.Equal("", await Books.Compare(seconds: 10));
    }
}
