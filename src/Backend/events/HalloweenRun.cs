using System.Globalization;

namespace Lanternhold.Online;

/// <summary>The mining feast as the game reads it.</summary>
public sealed class HalloweenEventServerConfig
{
    public int Id { get; init; }
    public DateTime StartTime { get; init; }
    public DateTime EndTime { get; init; }
    public DateTime CloseTime { get; init; }
    public DateTime RankingTimeEnd { get; init; }
    public bool IsEnable { get; init; }
}

/// <summary>A run of the mining feast, from the calendar that all feasts have, or from what was written in its place.</summary>
/// <param name="Number">Its year, or that which was written.</param>
sealed record HalloweenRun(int Number, long StartTime, long EndTime, long CloseTime)
{
    sealed record Row(string EventType, string FirstDay, string LastDay, string? CloseDay);
    sealed record Written(int EventId, long StartTimeLong, long EndTimeLong, long CloseTimeLong);

    public string Board => $"halloween/{Number}";

    /// <summary>Points count until the run ends, money until its stalls close.</summary>
    public bool IsPlayed(Call call) => call.Now >= StartTime && call.Now <= EndTime;
    /// <summary>The game's calendar numbers the runs of each year.</summary>
    public bool Is(long eventId) => eventId == Number || eventId == Number * 10L + 1;
    public bool IsOpen(Call call) => call.Now >= StartTime && call.Now <= CloseTime;

    /// <summary>The run that is on, or the last one. Of what was written only one that comes once is ranked.</summary>
    public static async Task<HalloweenRun> Last(Call call)
    {
        if (await Documents.Find<Written>(call, "event_config", "event_halloween") is { StartTimeLong: > 0 } moved && moved.StartTimeLong <= call.Now)
        {
            // one that is only prolonged goes on under the number that the game's calendar gives it
            var year = Season.DateOf(moved.StartTimeLong).Year;
            return new(moved.EventId == year * 10 + 1 ? year : moved.EventId, moved.StartTimeLong, moved.EndTimeLong, Math.Max(moved.EndTimeLong, moved.CloseTimeLong));
        }
        return In(Season.DateOf(call.Now).Year) is var run && run.StartTime <= call.Now ? run : In(Season.DateOf(call.Now).Year - 1);
    }

    static HalloweenRun In(int year)
    {
        var row = Content.Rows<Row>("event_config").First(row => row.EventType == "Halloween");
        long Time(string? day, int daysLater) => (long)(DateTime.ParseExact($"{year}-{day}", "yyyy-MM-dd", CultureInfo.InvariantCulture).AddDays(daysLater) - DateTime.UnixEpoch).TotalSeconds;
        return new(year, Time(row.FirstDay, 0), Time(row.LastDay, 1) - 1, Time(row.CloseDay ?? row.LastDay, 1) - 1);
    }

    [Procedure("get_event_halloween_config", Reads = true)]
    static async Task<object> Tell(Call call)
    {
        var run = await Last(call);
        return new[] { new HalloweenEventServerConfig
        {
            Id = run.Number, StartTime = Season.DateOf(run.StartTime), EndTime = Season.DateOf(run.EndTime), CloseTime = Season.DateOf(run.CloseTime), RankingTimeEnd = Season.DateOf(run.EndTime), IsEnable = run.IsOpen(call),
        } };
    }
}
