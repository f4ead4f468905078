using Lanternhold.Online;
using static Lanternhold.Online.ErrorCode;

namespace Lanternhold.Tests;

public class HalloweenRulesTests
{
    [Theory, Databases]
    public async Task The_mining_feast_keeps_its_books_for_one_run(string address)
    {
        var players = await Players.Meet(address, "Ada");
        object Change(int value) => new { input_resource_id = 747, input_value = value };
        Task<int> Pickaxes() => players.Ask<int>("Ada", "get_halloween_resource", new { input_resource_id = 747 });
        players.Clock.Now = new(2026, 9, 1, 12, 0, 0, TimeSpan.Zero);
        await players.Expect("Ada", "update_halloween_resource", Change(5), halloween_ended);
        players.Clock.Now = new(2026, 10, 20, 12, 0, 0, TimeSpan.Zero);
        foreach (var (what, with, answer) in new (string, object, ErrorCode)[]
        {
            ("update_halloween_resource", Change(20), Success), ("update_halloween_resource", Change(-8), Success), ("update_halloween_resource", Change(-13), nagative_pickaxe),
            ("set_halloween_resource", Change(10), (ErrorCode)1), ("update_halloween_point", new { input_point = 700, input_item_code = "" }, Success),
        }) await players.Expect("Ada", what, with, answer);
        Assert.Equal(400, (await players.Ask("Ada", "update_halloween_resource", Change(990))).Status);
        Assert.Equal(10, await Pickaxes());
        await players.DoChores(hasNeighbours: true);
        var first = (await players.Ask<ListHalloweenLeaderboardQueryData>("Ada", "get_top_100_halloween_event")).Datas;
        Assert.Contains(first, line => (line.Name, line.Point) == ("Ada", 700));
        Assert.True(first.Count > 50);

        players.Clock.Now = new(2026, 11, 20, 12, 0, 0, TimeSpan.Zero);
        await players.DoChores(hasNeighbours: true);
        // those of the last evening come late
        foreach (var (run, answer) in new[] { (20251, halloween_ended), (20261, Success) }) await players.Expect("Ada", "update_halloween_point", new { input_point = 50, input_item_code = "", input_run = run }, answer);
        Assert.Contains((await players.Ask<ListHalloweenLeaderboardQueryData>("Ada", "get_top_100_halloween_event")).Datas, static line => (line.Name, line.Point) == ("Ada", 750));
        await players.Expect("Ada", "update_halloween_point", new { input_point = 1, input_item_code = "" }, halloween_ended);
        Assert.Single(await players.Ask<List<MailData>>("Ada", "get_user_mail"), mail => mail.Id == "halloween/2026");
        await players.Expect("Ada", "update_halloween_point", new { input_point = 50, input_item_code = "", input_run = 20261 }, halloween_ended);
        // nobody remembers in spring whom he has paid
        players.Clock.Now = new(2027, 4, 20, 12, 0, 0, TimeSpan.Zero);
        await players.DoChores();
        Assert.Empty(await players.Ask<List<MailData>>("Ada", "get_user_mail"));
        players.Clock.Now = new(2027, 10, 20, 12, 0, 0, TimeSpan.Zero);
        Assert.Equal(0, await Pickaxes());
    }

    /// <summary>Those who make the game have moved the feast, or made it longer: its ranking comes along, and no slip of the pen stops it. In a year that no other test reaches: each begins ten weeks after the one before.</summary>
    [Theory, Databases]
    public async Task A_feast_that_was_moved_has_its_ranking(string address)
    {
        var players = await Players.Meet(address, "Ada");
        players.Backend.IsWorkshop = true;
        Task Write(object content) => players.Ask("Ada", "set_document", new { collection = "event_config", document = "event_halloween", content });
        Task Plan(int id, object start, DateTimeOffset end) => Write(new { event_id = id, start_time_long = start, end_time_long = end.ToUnixTimeSeconds() });
        async Task Dig(DateTimeOffset when, int points)
        {
            players.Clock.Now = when;
            await players.Expect("Ada", "update_halloween_point", new { input_point = 30, input_item_code = "" }, points > 0 ? Success : halloween_ended);
            if (points > 0) Assert.Contains((await players.Ask<ListHalloweenLeaderboardQueryData>("Ada", "get_top_100_halloween_event")).Datas, line => (line.Uid, line.Point) == (players["Ada"].PlayerId, points));
        }
        static DateTimeOffset On(int month, int day) => new(2099, month, day, 12, 0, 0, TimeSpan.Zero);

        await Plan(77, "soon", On(5, 20));
        await Dig(On(5, 10), 0);
        await Plan(77, On(5, 9).ToUnixTimeSeconds(), On(5, 20));
        await Dig(On(5, 8), 0);
        await Dig(On(5, 10), 30);
        await Dig(On(5, 21), 0);
        Assert.Single(await players.Ask<List<MailData>>("Ada", "get_user_mail"), mail => mail.Id == "halloween/77");
        await Write(new { });
        await Dig(On(10, 30), 30);
        await Dig(On(11, 3), 0);
        await Plan(20991, On(10, 19).ToUnixTimeSeconds(), On(11, 5));
        await Dig(On(11, 3), 60);
        // the server is shared by all tests
        await Write(new { });
    }
}
