using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using Lanternhold.Online;
using Npgsql;

namespace Lanternhold.Tests;

/// <summary>
/// A backend with players who ask it by their names: <c>await players.Ask("Ada", "leave_guild")</c>. Its rules are the same on a file and on a real
/// PostgreSQL, so their tests take the database as a parameter: <c>[Theory, Databases]</c>.
/// </summary>
public sealed class Players
{
    readonly Dictionary<string, Account> accounts = [];

    /// <summary>Where the tests find a PostgreSQL; ./test starts one.</summary>
    public static string? Server => Environment.GetEnvironmentVariable("LANTERNHOLD_POSTGRES") is { Length: > 0 } address ? address : null;

    /// <summary>For a server on this machine.</summary>
    public static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    public Calendar Clock { get; }
    public required Backend Backend { get; init; }
    public required Database Database { get; init; }

    /// <param name="address">Of a PostgreSQL; empty for a file.</param>
    public static async Task<Players> Meet(string address, params string[] names)
    {
        // a test before this one may have left the game's own way to wait on this thread
        SynchronizationContext.SetSynchronizationContext(null);
        Content.Folder = Assets.Root;
        var database = address == "" ? Database.Memory() : Database.Shared(NpgsqlDataSource.Create(await NewDatabase(address)));
        await database.Prepare();
        var clock = new Calendar();
        var players = new Players(clock) { Database = database, Backend = new(database, clock) };
        foreach (var name in names) await players.SignUp(name);
        return players;
    }

    /// <summary>Whoever else is tested on the same PostgreSQL has other boards and guilds.</summary>
    public static async Task<string> NewDatabase(string address)
    {
        var name = "new_" + Guid.NewGuid().ToString("N");
        await using var server = NpgsqlDataSource.Create(address);
        await server.CreateCommand($"CREATE DATABASE {name}").ExecuteNonQueryAsync();
        return new NpgsqlConnectionStringBuilder(address) { Database = name }.ConnectionString;
    }

    Players(Calendar clock) => Clock = clock;

    public async Task SignUp(string name) => accounts[name] = Read<Account>(await new Line(Backend.Answer).Ask("sign_up", new { input_user_name = name }));

    public Account this[string name] => accounts[name];

    /// <param name="id">The same again for what is asked twice.</param>
    public Task<Reply> Ask(string who, string procedure, object? parameters = null, string? id = null) => new Line(Backend.Answer, accounts[who].Key).Ask(procedure, parameters, id);

    public async Task<T> Ask<T>(string who, string procedure, object? parameters = null) => Read<T>(await Ask(who, procedure, parameters));

    public Task<List<T>> Rows<T>(string who, string table, string column, object value) => Ask<List<T>>(who, "read", new { table, column, value });

    /// <summary>Asks, and says who got another answer than this one.</summary>
    public async Task Expect(string who, string procedure, object? parameters, ErrorCode answer)
    {
        var reply = await Ask(who, procedure, parameters);
        Assert.True(reply == new Reply(200, $"{(int)answer}"), $"{who}: {procedure} {parameters} was answered with {reply}, not {answer}");
    }

    public Task DoChores(bool hasNeighbours = false) => new Chores(Database, Clock, hasNeighbours, cause => throw cause).Do();

    public static T Read<T>(Reply reply) => reply.Status == 200 ? JsonSerializer.Deserialize<T>(reply.Text, Backend.Json)! : throw new InvalidOperationException($"{reply}");

    /// <summary>Begins on a Monday at noon.</summary>
    public sealed class Calendar : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new DateTimeOffset(2026, 3, 2, 12, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
        public void Pass(double days = 0, double hours = 0) => Now = Now.AddDays(days).AddHours(hours);
    }
}

/// <summary>The test runs on a file, and on a real PostgreSQL where there is one.</summary>
public sealed class DatabasesAttribute : Xunit.Sdk.DataAttribute
{
    public override IEnumerable<object[]> GetData(System.Reflection.MethodInfo test) => Players.Server is { } address ? [[""], [address]] : [[""]];
}
