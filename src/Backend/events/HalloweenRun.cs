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

/// <summary>The run of the mining feast in a year, from the calendar that all feasts have.</summary>
sealed record HalloweenRun(int Year, long StartTime, long EndTime, long CloseTime)
{
    sealed record Row(string EventType, string FirstDay, string LastDay, string? CloseDay);

    public string Board => $"halloween/{Year}";

    /// <summary>Points count until the run ends, money until its stalls close.</summary>
    public bool IsPlayed(Call call) => call.Now >= StartTime && call.Now <= EndTime;
    public bool IsOpen(Call call) => call.Now >= StartTime && call.Now <= CloseTime;

    /// <summary>The run that is on, or the last one.</summary>
    public static HalloweenRun Last(Call call) => In(Season.DateOf(call.Now).Year) is var run && run.StartTime <= call.Now ? run : In(Season.DateOf(call.Now).Year - 1);

    static HalloweenRun In(int year)
    {
        var row = Content.Rows<Row>("event_config").First(row => row.EventType == "Halloween");
        long Time(string? day, int daysLater) => (long)(DateTime.ParseExact($"{year}-{day}", "yyyy-MM-dd", CultureInfo.InvariantCulture).AddDays(daysLater) - DateTime.UnixEpoch).TotalSeconds;
        return new(year, Time(row.FirstDay, 0), Time(row.LastDay, 1) - 1, Time(row.CloseDay ?? row.LastDay, 1) - 1);
    }

    [Procedure("get_event_halloween_config", Reads = true)]
    static Task<object> Tell(Call call)
    {
        var run = Last(call);
        return Task.FromResult<object>(new[] { new HalloweenEventServerConfig
        {
            Id = run.Year, StartTime = Season.DateOf(run.StartTime), EndTime = Season.DateOf(run.EndTime), CloseTime = Season.DateOf(run.CloseTime), RankingTimeEnd = Season.DateOf(run.EndTime), IsEnable = run.IsOpen(call),
        } });
    }
}
