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
        await players.Expect("Ada", "update_halloween_point", new { input_point = 1, input_item_code = "" }, halloween_ended);
        Assert.Single(await players.Ask<List<MailData>>("Ada", "get_user_mail"), mail => mail.Id == "halloween/2026");
        players.Clock.Now = new(2027, 10, 20, 12, 0, 0, TimeSpan.Zero);
        Assert.Equal(0, await Pickaxes());
    }
}
