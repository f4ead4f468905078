using System.Net;
using Lanternhold.Online;
using PlayerHome = Lanternhold.Engine.Home;

namespace Lanternhold.Tests;

/// <summary>What features get when they ask.</summary>
public sealed class BackendManagerTests : OwnFolder
{
    readonly List<string> told = [];

    public BackendManagerTests() => Start();

    void Start()
    {
        Host.Start();
        Preferences.Open(folder);
        told.Clear();
        UILoader.Asked += (_, shown) => told.Add(shown as string ?? "");
    }

    static T Now<T>(Task<T> call)
    {
        Assert.False(call.IsCompleted, "It was answered before the window could be there");
        Host.Run(.1f);
        return call.GetAwaiter().GetResult();
    }

    [Fact]
    public void The_first_question_signs_the_player_up_and_later_runs_know_him()
    {
        Assert.False(BackendManager.IsOnline);
        Assert.Null(CloudServicesUtility.GetCloudUser());
        Assert.Equal("1", Now(BackendManager.GetDataFromFunction<SeasonConfigData>("get_current_season")).Season);
        var (id, name) = (LoginActionWrapper.GetUserId(), LoginActionWrapper.GetUserName());
        Assert.Equal((true, 12, true), (BackendManager.IsOnline, id.Length, name.Contains(' ')));

        Start();
        Assert.Equal((id, name), (LoginActionWrapper.GetUserId(), LoginActionWrapper.GetUserName()));
        Assert.Equal(id, Now(BackendManager.GetDataFromFunction<PlayerInfo>("get_player_info")).Uid);

        // nobody knows him any more
        Host.End();
        File.WriteAllText(Path.Combine(folder, "online.db"), "damaged");
        Start();
        Assert.NotEqual(id, Now(BackendManager.GetDataFromFunction<PlayerInfo>("get_player_info")).Uid);
    }

    [Fact]
    public void A_code_is_told_to_the_player_unless_it_was_hoped_for()
    {
        Assert.False(Now(BackendManager.CallBoolFunction("leave_guild")));
        Assert.Equal([Texts.Get("logic_code", "not_in_a_guild")], told);
        Assert.True(Now(BackendManager.CallVoidFunction("leave_guild", null, null, true, ErrorCode.not_in_a_guild)));
        Assert.Equal((8000, new GuildData().GuildId), (Now(BackendManager.GetDataFromFunctionInt("leave_guild", null, null, false)), Now(BackendManager.GetDataFromFunction<GuildData>("leave_guild", null, null, false)).GuildId));
        Assert.Single(told);

        var failed = 0;
        EventManager.Listen(new Event("Failed"), () => failed++);
        Assert.False(Now(BackendManager.CallVoidFunction("nothing", null, new Event("Failed"))));
        Assert.Equal((1, 1), (failed, told.Count));
    }

    [Fact]
    public void A_price_is_paid_when_the_answer_is_yes()
    {
        Task<bool> Found(string name) => BackendManager.AskThenPay("create_guild", new { p_guild_name = name, p_guild_des = "", p_avatar_id = 1, p_power_require = 0 },
            new(MoneyType.Gem, 300), "guild", ErrorCode.create_guild_success);
        MoneyService.SetOne(MoneyType.Gem, 299);
        Assert.True(Found("Night Bakers").IsCompletedSuccessfully, "Somebody was asked who can't be paid");
        MoneyService.SetOne(MoneyType.Gem, 700);
        Assert.True(Now(Found("Night Bakers")));
        Assert.False(Now(Found("Day Bakers")));
        Assert.Equal((400, Texts.Get("logic_code", "user_already_in_guild")), ((int)MoneyService.GetMoney(MoneyType.Gem).number, told[^1]));
    }

    [Fact]
    public void Tables_are_read_by_name_whether_they_are_content_or_not()
    {
        Assert.Equal([200, 400], Now(BackendManager.client.Read<Dictionary<string, int>>("guild_level_config")).Take(2).Select(row => row["exp_require"]));
        Now(BackendManager.Call("create_guild", new { p_guild_name = "Night Bakers", p_guild_des = "", p_avatar_id = 1, p_power_require = 0 }));
        var me = Assert.Single(Now(BackendManager.client.Read<GuildMemberData>("guild_member", "member_id", LoginActionWrapper.GetUserId())));
        Assert.Equal("Night Bakers", Assert.Single(Now(BackendManager.client.Read<GuildData>("guild", "guild_id", me.GuildId))).GuildName);
    }

    [Fact]
    public void A_server_puts_the_clock_right()
    {
        Host.End();
        using var server = new HttpListener();
        var address = $"http://127.0.0.1:{Players.FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        _ = Task.Run(async () =>
        {
            while (await server.GetContextAsync() is { Response: var answer })
            {
                answer.Headers["Date"] = DateTime.UtcNow.AddHours(3).ToString("R");
                answer.Close();
            }
        });
        (var home, PlayerHome.Folder) = (PlayerHome.Folder, folder);
        File.WriteAllText(Path.Combine(PlayerHome.Saves, "preferences.json"), $$"""{"online.server": "{{address}}"}""");
        Launch.Start();
        TimeSpan Ahead() => TimeService.Source().Result!.Value - DateTime.UtcNow;
        for (var patience = 500; patience > 0 && Ahead().TotalHours < 1; patience--)
        {
            Host.Step();
            Thread.Sleep(20);
        }
        var ahead = Ahead();
        PlayerHome.Folder = home;
        Assert.Equal(3, ahead.TotalHours, .01);
    }
}
