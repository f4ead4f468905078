using Lanternhold.Online;
using Npgsql;

namespace Lanternhold.Tests;

/// <summary>What holds for everything that is asked.</summary>
public class BackendTests
{
    [Fact]
    public async Task Servers_that_start_together_prepare_the_tables_once()
    {
        if (Players.Server is not { } server) return;
        SynchronizationContext.SetSynchronizationContext(null);
        var address = await Players.NewDatabase(server);
        await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Database.Shared(NpgsqlDataSource.Create(address)).Prepare()));
    }

    [Theory, Databases]
    public async Task What_is_asked_twice_happens_once(string address)
    {
        var players = await Players.Meet(address, "Ada");
        Task<Reply> Rename(string id) => players.Ask("Ada", "update_account_name", new { input_account_name = "Ada of the Hill" }, id);

        Assert.All(await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Rename("first"))), reply => Assert.Equal(new(200, "1"), reply));
        Assert.Equal(new(200, "2002"), await Rename("second"));
        // the game was ended before it wrote down the answer, and asks for other things first when it begins again
        players.Clock.Pass(days: 2);
        Assert.Equal(new(200, "1"), await Rename("first"));
        Assert.Equal(new(200, "1"), await Rename("third"));
    }

    [Theory, Databases]
    public async Task What_no_game_sends_is_refused(string address)
    {
        var players = await Players.Meet(address, "Ada");
        var key = players["Ada"].Key;
        var cases = new (string Procedure, string Parameters, string Key, int Status)[]
        {
            ("update_account_name", """{"input_account_name":12}""", key, 400), ("update_account_name", "[]", key, 400), ("update_account_name", "null", key, 400), ("update_account_name", "", key, 400),
            ("update_account_name", """{"input_account_name":"Bo"}""", players["Ada"].PlayerId, 401), ("update_account_name", """{"input_account_name":"Bo"}""", "", 401),
            ("read", """{"table":"device","column":"key_hash","value":"x"}""", key, 400), ("read", """{"table":"guild_member","column":"1=1 OR member_id","value":"x"}""", key, 400),
            ("read", """{"table":"guild_member","column":"guild_id","value":"x"}""", key, 400), ("set_document", """{"collection":"event_config","document":"x","content":{}}""", key, 200),
            ("sign_up", """{"input_user_name":"\ud800"}""", "", 400), ("sign_up", """{"input_user_name":"\u200b\u3164"}""", "", 400), ("sign_up", """{"input_user_name":"Old BASTARD"}""", "", 400),
            ("sign_up", """{"input_user_name":"bas\u200btard"}""", "", 400), ("sign_up", """{"input_user_name":"\uff42astard"}""", "", 400), ("nothing", "{}", key, 404),
        };
        foreach (var (procedure, parameters, who, status) in cases)
            Assert.True(await players.Backend.Answer(new(procedure, parameters, who)) is var reply && reply.Status == status, $"{procedure} {parameters} was answered with {reply}, not {status}");
        Assert.Equal("null", (await players.Ask("Ada", "get_document", new { collection = "event_config", document = "x" })).Text);
    }

    [Fact]
    public async Task A_player_alone_goes_on_when_his_file_is_damaged()
    {
        SynchronizationContext.SetSynchronizationContext(null);
        Content.Folder = Assets.Root;
        var file = Path.GetTempFileName();
        File.WriteAllText(file, string.Concat(Enumerable.Repeat("no table at all ", 1000)));
        var database = Database.Alone(file);
        await database.Prepare();
        Assert.Equal(200, (await new Line(new Backend(database, TimeProvider.System).Answer).Ask("sign_up", new { input_user_name = "Ada" })).Status);
        Assert.StartsWith("no table", File.ReadAllText(file + ".damaged"));

        // tables of a later game are not those that this one asks for
        await database.Change(connection => Dapper.SqlMapper.ExecuteAsync(connection, "INSERT INTO schema_step VALUES ('later')"));
        database.Close();
        database = Database.Alone(file);
        await database.Prepare();
        Assert.Equal(0, await database.Read(connection => Dapper.SqlMapper.QueryFirstAsync<int>(connection, "SELECT count(*) FROM player")));
    }

    [Theory, Databases]
    public async Task A_code_in_a_notebook_brings_the_account_to_another_device(string address)
    {
        var players = await Players.Meet(address, "Ada");
        var (old, code) = (players["Ada"], players["Ada"].RecoveryCode!);
        async Task<Reply> Recover(string written) => await new Line(players.Backend.Answer).Ask("recover", new { recovery_code = written });
        Assert.Equal(new(200, "5000"), await Recover("0123456789ABCDEFGHJK"));
        var found = Players.Read<Account>(await Recover($"{code[..5].ToLowerInvariant()} {code[5..10]}-{code[10..]}"));
        Assert.Equal((old.PlayerId, "Ada"), (found.PlayerId, found.Name));
        Assert.NotEqual(old.Key, found.Key);

        // a device that was sold
        var line = new Line(players.Backend.Answer, found.Key);
        var fresh = Players.Read<string>(await line.Ask("sign_out_others"));
        Assert.Equal(401, (await players.Ask("Ada", "get_player_info")).Status);
        Assert.Equal(new(200, "5000"), await Recover(code));
        Assert.Equal(old.PlayerId, Players.Read<Account>(await Recover(fresh)).PlayerId);
    }

    /// <summary>The same rows each year, a day earlier, and no road twice under one name.</summary>
    [Theory]
    [InlineData("2026-01-05", 1, "walk_1")]
    [InlineData("2026-12-31", 13, "walk_13")]
    [InlineData("2027-01-04", 1, "walk_1_2027")]
    [InlineData("2028-01-05", 1, "walk_1_2028")]
    public async Task The_long_walk_goes_on_for_years(string day, int season, string run)
    {
        var players = await Players.Meet("", "Ada");
        players.Clock.Now = new(DateTime.Parse(day), TimeSpan.Zero);
        Task<Dictionary<string, object>> Document(string document) => players.Ask<Dictionary<string, object>>("Ada", "get_document", new { collection = "adventure_config", document });
        Assert.Equal($"{season}", $"{(await Document("current_season"))["season_id"]}");
        Assert.Equal(run, $"{(await Document($"season_{season}"))["eventId"]}");
    }
}
