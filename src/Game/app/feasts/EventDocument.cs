namespace Lanternhold;

/// <summary>How the days of a written event come again.</summary>
public enum EventLoopTypes { Custom, WeekLoop, MonthLoop, YearLoop }

/// <summary>
/// What those who make the game have written about a feast on their server, as the document "event_christmas" of "event_config". It holds in place of the
/// calendar, so that a feast can be moved or left out without a new version. Days are whole ones of GMT, and they alone decide: without a first one there is
/// no feast, and one that "is_enable" calls disabled has its days all the same.
/// </summary>
public sealed class EventDocument
{
    /// <summary>"event_easter_egg_reskin"</summary>
    public static string NameOf(GameEvent.EventType feast) => $"event_{U.ToSnakeCase($"{feast}")}";

    /// <summary>Of a run that comes once. One that is only prolonged keeps its number: with another everybody begins anew.</summary>
    [Key("event_id")] public int eventId;

    [Key("loop_type")] public EventLoopTypes loopType;
    [Key("custom_value")] public string customValues = "";

    /// <summary>Which of its custom values holds, where a feast takes one of several.</summary>
    [Key("count"), Range(0, 1e9)] public int count;

    /// <summary>Seconds, for a run that comes once.</summary>
    [Key("start_time_long")] public long startTime;
    [Key("end_time_long")] public long endTime;
    [Key("close_time_long")] public long closeTime;

    /// <summary>Days by their name, its first three letters or their number: "Monday", "mon" and "1" are the same.</summary>
    [Key("week_start_day")] public string weekStart = "";
    [Key("week_end_day")] public string weekEnd = "";
    [Key("week_close_day")] public string weekClose = "";

    /// <summary>From 1.</summary>
    [Key("month_start_day")] public int monthStart;
    [Key("month_end_day")] public int monthEnd;
    [Key("month_close_day")] public int monthClose;

    /// <summary>Days after the first of January.</summary>
    [Key("year_start_day")] public int yearStart;
    [Key("year_end_day")] public int yearEnd;
    [Key("year_close_day")] public int yearClose;

    /// <summary>The runs around a time.</summary>
    /// <exception cref="FormatException">It names a day that there is not.</exception>
    public IEnumerable<BaseEventDocumentData> GetRuns(GameEvent.EventType type, DateTime now)
    {
        int[] around = [-1, 0, 1];
        var (week, month, year) = (now.Date.AddDays(-(int)now.DayOfWeek), new DateTime(now.Year, now.Month, 1), new DateTime(now.Year, 1, 1));
        return loopType switch
        {
            EventLoopTypes.WeekLoop when Day(weekStart) is { } first && Day(weekEnd) is { } last => around.Select(k => Run(week.AddDays(7 * k), week.AddDays(7 * k + 7), first, last, Day(weekClose) ?? last)),
            EventLoopTypes.MonthLoop when monthStart > 0 => around.Select(k => Run(month.AddMonths(k), month.AddMonths(k + 1), monthStart - 1, monthEnd - 1, (monthClose > 0 ? monthClose : monthEnd) - 1)),
            EventLoopTypes.YearLoop when yearEnd > 0 => around.Select(k => Run(year.AddYears(k), year.AddYears(k + 1), yearStart, yearEnd, yearClose > 0 ? yearClose : yearEnd)),
            EventLoopTypes.Custom when startTime > 0 => [new(type, eventId, startTime, endTime, Math.Max(endTime, closeTime), customValues, count)],
            _ => [],
        };

        BaseEventDocumentData Run(DateTime begin, DateTime next, int first, int last, int close)
        {
            var start = begin.AddDays(first);
            var end = Since(last, start);
            // each time that it comes is a run of its own
            return new(type, TimeUtils.TotalDays(start), TimeUtils.TotalSecondTimeStamp(start), LastSecond(end), LastSecond(Since(close, end)), customValues, count);

            // a day before the one that it follows lies in the next week, month or year
            DateTime Since(int day, DateTime other) => begin.AddDays(day) >= other ? begin.AddDays(day) : next.AddDays(day);
        }

        static long LastSecond(DateTime day) => TimeUtils.NextMidNightTimeStamp(TimeUtils.TotalSecondTimeStamp(day));
    }

    /// <summary>Sunday is 0; nothing when no day is named.</summary>
    static int? Day(string name)
    {
        if (string.IsNullOrWhiteSpace(name)) return null;
        foreach (var day in Enum.GetValues<DayOfWeek>())
            if (new[] { $"{day}", $"{day}"[..3], $"{(int)day}" }.Contains(name.Trim(), StringComparer.OrdinalIgnoreCase)) return (int)day;
        throw new FormatException($"\"{name}\" is no day of the week");
    }
}
