using Lanternhold.Online;
using static Lanternhold.Online.ErrorCode;

namespace Lanternhold.Tests;

public class ChallengeRulesTests
{
    static object Points(int points) => new { input_point = points, input_item_code = "1-4001-1-2-5" };

    static Task<PlayerDailyChallengeRankingTopInfo> Place(Players players, string who) => players.Ask<PlayerDailyChallengeRankingTopInfo>(who, "get_player_rank_top_info");

    [Theory, Databases]
    public async Task Each_try_takes_a_ticket_and_brings_no_more_than_it_can(string address)
    {
        var players = await Players.Meet(address, "Ada");
        const ErrorCode Done = (ErrorCode)1;
        foreach (var (what, with, answer) in new (string, object, ErrorCode)[]
        {
            ("skip_update_point", new { }, win_one_battle_to_unlock_skip),
            ("update_point", Points(250), Done), ("update_point", Points(100), Done), ("update_point", Points(150), Done), ("update_point", Points(150), max_play_time_a_day),
            ("buy_ticket", new { ticket_type = 0 }, Done), ("buy_ticket", new { ticket_type = 0 }, max_play_time_a_day), ("buy_ticket", new { ticket_type = 1 }, Done),
            ("skip_update_point", new { }, win_one_battle_to_unlock_skip), ("buy_weekly_pack", new { }, Success), ("skip_update_point", new { }, Success),
        }) await players.Expect("Ada", what, with, answer);
        foreach (var points in new[] { 99, 581, -1 }) Assert.Equal(400, (await players.Ask("Ada", "update_point", Points(points))).Status);
        var me = await Place(players, "Ada");
        Assert.Equal((650, 4, 4 + 1 + 1), (me.Point, me.TotalPlayTime, me.MaxPlayTime));
        var row = Assert.Single(await players.Rows<BackendDailyChallengeSeasonRanking>("Ada", "daily_challenge_season_ranking", "uid", players["Ada"].PlayerId));
        Assert.Equal((650, 150, "Ada", "1-4001-1-2-5"), (row.Point, row.LastUpdatePoint, row.AccountName, row.ItemCode));

        // the season has ended, but a battle from before still counts
        players.Clock.Pass(days: 6, hours: 9);
        await players.Expect("Ada", "skip_update_point", new { }, season_ended);
        await players.Expect("Ada", "update_point", Points(100), Done);
    }

    [Theory, Databases]
    public async Task The_best_move_up_and_everybody_is_paid_when_he_comes(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo", "Cleo", "Dan");
        foreach (var (who, points) in new[] { ("Ada", 400), ("Bo", 300), ("Cleo", 200), ("Dan", 100) }) await players.Ask(who, "update_point", Points(points));
        Assert.Equal((1, 4, 2), ((await Place(players, "Ada")).Top, (await Place(players, "Dan")).Top, (await Place(players, "Dan")).TopToPromote));
        async Task<string> Mail(string who) => string.Join(", ", (await players.Ask<List<MailData>>(who, "get_user_mail")).Select(mail => mail.Id.Split('/')[0]).Order());

        Assert.Equal("", await Mail("Ada"));
        players.Clock.Pass(days: 1);
        Assert.Equal("challenge_day", await Mail("Ada"));
        Assert.Equal("challenge_day", await Mail("Ada"));

        // on Monday, or weeks later
        players.Clock.Pass(days: 6);
        Assert.Equal("challenge, challenge_day, challenge_day", await Mail("Ada"));
        players.Clock.Pass(days: 14);
        Assert.Equal("challenge", await Mail("Cleo"));
        Assert.Equal((1, 0), ((await Place(players, "Ada")).Rank, (await Place(players, "Cleo")).Rank));
        Assert.Single(await players.Rows<BackendDailyChallengeTopHistory>("Ada", "daily_challenge_top_history", "uid", players["Ada"].PlayerId));
        var last = Assert.Single(await players.Rows<BackendDailyChallengeRanking>("Ada", "daily_challenge_ranking", "uid", players["Ada"].PlayerId));
        Assert.Equal((400L, 1L, 0L), (last.LastPoint, last.LastRankingTop, last.LastRank));
    }

    [Theory, Databases]
    public async Task Points_count_for_the_season_in_which_they_were_won_until_that_is_paid(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo");
        var season = (await Place(players, "Ada")).Season;
        object Won(int points) => new { input_point = points, input_item_code = "", input_season = season };
        foreach (var (who, points) in new[] { ("Ada", 200), ("Bo", 300) }) await players.Expect(who, "update_point", Won(points), (ErrorCode)1);

        // Sunday's points arrive on Monday
        players.Clock.Pass(days: 7);
        await players.Expect("Ada", "update_point", Won(250), (ErrorCode)1);
        Assert.Equal((0, 3), ((await Place(players, "Ada")).Point, (await players.Ask<DailyChallengeTicketInfo>("Ada", "get_daily_challenge_ticket_info")).TicketNumber));
        await players.Ask("Ada", "get_user_mail");
        var last = Assert.Single(await players.Rows<BackendDailyChallengeRanking>("Ada", "daily_challenge_ranking", "uid", players["Ada"].PlayerId));
        Assert.Equal((season, 450L, 1L), (last.LastSeason, last.LastPoint, last.LastRankingTop));

        await players.Expect("Ada", "update_point", Won(250), season_ended);
        players.Clock.Pass(days: 7);
        await players.Expect("Bo", "update_point", Won(250), season_ended);
    }

    [Fact]
    public async Task Whoever_has_a_clock_that_is_years_behind_sees_all_boards()
    {
        var players = await Players.Meet("", "Ada");
        players.Clock.Now = DateTimeOffset.UnixEpoch;
        foreach (var board in new[] { "get_leader_board_by_ranking", "get_leader_board_by_ranking_all_time" })
            Assert.Equal(200, (await players.Backend.Answer(new(board, """{"input_rank": 0}""", players["Ada"].Key))).Status);
    }

    [Theory, Databases]
    public async Task Only_those_who_make_the_game_change_seasons(string address)
    {
        var players = await Players.Meet(address, "Ada");
        var week = new { season = 999, start_time = "2045-01-01", end_time = "2045-01-06", close_time = "2045-01-08", random_mutator_seed = 1, map_id = 2001 };
        foreach (var (what, with) in new (string, object)[]
        {
            ("get_daily_challenge_seasons", new { }), ("upsert_daily_challenge_season_config", week), ("set_is_maintain", new { is_maintain_server = true }), ("cron_check_end_season", new { }),
            ("cheat_send_daily_challenge_daily_reward", new { day = 1 }),
        }) await players.Expect("Ada", what, with, not_authorized);
        players.Backend.IsWorkshop = true;
        await players.Expect("Ada", "upsert_daily_challenge_season_config", week, (ErrorCode)1);
    }
}
