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
    }
}
