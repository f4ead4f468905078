namespace Lanternhold.Tests;

public sealed class FeastTests
{
    /// <summary>Where the years meet, where a feast becomes its stalls, and the last second of both.</summary>
    [Theory]
    [InlineData("2026-01-02 12:00", "Christmas", false, 20251)]
    [InlineData("2026-01-04 00:00", null)]
    [InlineData("2028-02-14 23:59:59", "LuckyDraw", true, 20281)]
    [InlineData("2026-02-15 00:00", null)]
    [InlineData("2026-08-08 00:00", "LuckyDraw", true, 20262)]
    [InlineData("2026-04-04 23:59:59", "EasterEgg", true, 20261)]
    [InlineData("2026-04-05 00:00", "EasterEgg", false, 20261)]
    [InlineData("2026-11-03 12:00", "Halloween", false, 20261)]
    [InlineData("2026-12-24 03:00", "Christmas", true, 20261)]
    public void The_calendar_says_what_is_on(string time, string? feast, bool runs = false, int run = 0)
    {
        Home.Begin();
        Home.GoTo(time);
        Assert.Equal((feast, run), ($"{EventService.Current?.EventType}" is not "" and var found ? found : null, EventService.Current?.EventId ?? 0));
        if (feast != null) Assert.Equal((runs, !runs), (EventService.IsRunning(EventService.Current!.EventType), EventService.IsExchangeRewardTime(EventService.Current.EventType)));
    }

    /// <summary>Somebody who travels has no longer or shorter feast, and no two feasts ever meet.</summary>
    [Fact]
    public void Feasts_are_on_one_at_a_time_with_days_of_rest_between()
    {
        Home.Begin();
        TimeService.Zone = TimeZoneInfo.CreateCustomTimeZone("far", TimeSpan.FromHours(13), "far", "far");
        Home.GoTo("2026-12-31 23:59:50");
        Assert.Equal(10, EventService.GetDuration(GameEvent.EventType.Christmas));
        var runs = Assets.Load<EventCollection>()!.dataGroups.SelectMany(row => new[] { row.In(2027, 0), row.In(2028, 0) }).OrderBy(run => run.StartTime).ToList();
        Assert.All(runs.Zip(runs.Skip(1)), pair => Assert.True(pair.Second.StartTime - pair.First.CloseTime > 2 * TimeUtils.Day, $"{pair}"));
    }

    [Fact]
    public void What_belongs_to_a_feast_begins_anew_once_when_it_is_over_and_its_money_becomes_gold()
    {
        Home.Begin();
        Home.OpenAll();
        var begun = 0;
        EventManager.Listen(EventName.Feasts.Reset(GameEvent.EventType.Halloween), () => begun++);
        (int, float) On(string day)
        {
            Home.GoTo(day);
            Player.Get<PlayerFeasts>().Look();
            return (begun, MoneyService.GetMoney(MoneyType.HalloweenPumpkin).number);
        }
        On("2026-10-20");
        MoneyService.SetOne(MoneyType.HalloweenPumpkin, 100);
        Assert.Equal([(0, 100), (0, 100), (1, 0), (1, 0), (1, 0), (2, 0)], new[] { "2026-10-30", "2026-11-04 23:59", "2026-11-05", "2026-11-06", "2027-10-20", "2028-03-01" }.Select(On));
        var gold = MoneyService.GetMoney(MoneyType.Gold).number;
        MoneyService.ClaimDailyReward();
        Assert.Equal(gold + 3000, MoneyService.GetMoney(MoneyType.Gold).number);
        // he is told why, once
        Assert.Equal((true, ""), (Player.Get<PlayerFeasts>().TakeOver().StartsWith("Pumpkin Night", StringComparison.Ordinal), Player.Get<PlayerFeasts>().TakeOver()));
    }

    /// <summary>Gifts of the fund that wait at home are pumpkins, too, and a clock that was wrong for a while costs nothing.</summary>
    [Fact]
    public void Nothing_is_lost_or_left_over_at_the_end_whatever_the_clock_said_meanwhile()
    {
        Home.Begin();
        Home.OpenAll();
        void On(string day)
        {
            Home.GoTo(day);
            Player.Get<PlayerFeasts>().Look();
        }
        On("2026-10-20");
        MoneyService.SetOne(MoneyType.HalloweenPumpkin, 100);
        MoneyService.SetOne(MoneyType.HalloweenGrowthFundPoint, 50);
        On("2020-05-01");
        On("2026-10-21");
        Assert.Equal(100, MoneyService.GetMoney(MoneyType.HalloweenPumpkin).number);
        On("2026-11-05");
        Assert.Equal([(MoneyType.Gold, 115 * 30f)], Player.Get<PlayerDailyReward>().dailyRewards.Select(reward => ((MoneyType)reward.resId, reward.resNumber)));
        // one that was written to come once is over after it, too
        EventService.UpdateEvent(GameEvent.EventType.Halloween, new() { startTime = 1800000000, endTime = 1800100000, eventId = 5 });
        On("2027-01-15 12:00");
        MoneyService.SetOne(MoneyType.HalloweenPumpkin, 100);
        On("2027-01-17");
        Assert.Equal(0, MoneyService.GetMoney(MoneyType.HalloweenPumpkin).number);
    }

    /// <summary>What is written on the server holds in place of the calendar. Days come again, and may reach over the end of a week, a month or a year.</summary>
    [Theory]
    [InlineData("""{"loop_type":"WeekLoop","week_start_day":"Friday","week_end_day":"Monday","week_close_day":"Tuesday"}""", "2026-05-03 12:00", true)]
    [InlineData("""{"loop_type":"WeekLoop","week_start_day":"Friday","week_end_day":"Monday","week_close_day":"Tuesday"}""", "2026-05-05 12:00", false)]
    [InlineData("""{"loop_type":"WeekLoop","week_start_day":" FRIDAY","week_end_day":"mon","week_close_day":"2"}""", "2026-05-05 12:00", false)]
    [InlineData("""{"loop_type":"WeekLoop","week_start_day":"Friday","week_end_day":"Monday","week_close_day":"Tuesday"}""", "2026-05-06 12:00", null)]
    [InlineData("""{"loop_type":"MonthLoop","month_start_day":28,"month_end_day":2}""", "2026-05-02 23:59:59", true)]
    [InlineData("""{"loop_type":"MonthLoop","month_start_day":28,"month_end_day":2}""", "2026-05-03", null)]
    [InlineData("""{"loop_type":"YearLoop","year_start_day":0,"year_end_day":9,"year_close_day":14}""", "2026-01-12", false)]
    [InlineData("""{"start_time_long":1777000000,"end_time_long":1777100000,"close_time_long":1777200000,"event_id":7,"week_start_day":"","custom_value":null}""", "2026-04-24 12:00", true)]
    [InlineData("""{"start_time_long":1777000000,"end_time_long":1777100000,"is_enable":false}""", "2026-04-24 12:00", true)]
    [InlineData("{}", "2026-10-20", null)]
    public void A_feast_can_be_moved_from_afar(string document, string time, bool? runs)
    {
        Home.Begin();
        Home.GoTo(time);
        EventService.UpdateEvent(GameEvent.EventType.Halloween, Json.Read<EventDocument>(document));
        Assert.Equal(runs, EventService.IsActiveEvent(GameEvent.EventType.Halloween) ? EventService.IsRunning(GameEvent.EventType.Halloween) : null);
        // it is kept as it was written
        Assert.Equal(Json.Write(Json.Mend(Json.Read<EventDocument>(document)!)), Json.Write(Json.Read<PlayerFeasts>(Json.Write(Player.Get<PlayerFeasts>()))!.written[GameEvent.EventType.Halloween]));
        EventService.UpdateEvent(GameEvent.EventType.Halloween, null);
        Assert.Equal(20261, EventService.GetEvent(GameEvent.EventType.Halloween)!.EventId);
        Assert.Equal("event_easter_egg_reskin", EventDocument.NameOf(GameEvent.EventType.EasterEggReskin));
    }

    static Players Server() => Task.Run(() => Players.Meet("")).GetAwaiter().GetResult();

    [Fact]
    public void A_server_that_does_not_answer_changes_no_feast()
    {
        var server = Server();
        Home.Begin();
        Home.GoTo("2026-05-02");
        var answers = true;
        BackendManager.Visit("http://server", request => !answers ? Task.FromResult(new Online.Reply(403, "")) : request.Procedure != "get_document" ? server.Backend.Answer(request)
            : Task.FromResult(new Online.Reply(200, request.Parameters.Contains("event_mid_autumn") ? """{"loop_type":"MonthLoop","month_start_day":1,"month_end_day":9}"""
                // a slip of the pen in one stops no other
                : request.Parameters.Contains("event_christmas") ? """{"loop_type":"WeekLoop","week_start_day":"mo","week_end_day":"tue"}""" : request.Parameters.Contains("event_black") ? "{" : "null")));
        Features.All.First(feature => feature.GetType().Name == "CalendarFeature").AtHome(new SceneObject("home"));
        Host.Run(10);
        Assert.Equal((GameEvent.EventType.MidAutumn, true), (EventService.Current?.EventType, EventService.IsRunning(GameEvent.EventType.MidAutumn)));
        answers = false;
        Host.Run(65);
        Assert.Equal(GameEvent.EventType.MidAutumn, EventService.Current?.EventType);
    }
}
