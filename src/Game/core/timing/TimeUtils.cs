namespace Lanternhold;

/// <summary>
/// Times are whole seconds since 1970-01-01 00:00 on the clock that they come from, the player's or GMT; only a conversion that says so changes the zone.
/// A day ends with its last second, 23:59:59.
/// </summary>
public static class TimeUtils
{
    public const int Minute = 60, Hour = 3600, Day = 86400;

    static readonly DateTime start = DateTime.UnixEpoch;

    public static DateTime ToDate(long seconds) => start.AddSeconds(seconds);
    public static long TotalSecondTimeStamp(DateTime date) => (date - start).Ticks / TimeSpan.TicksPerSecond;
    public static int TotalDays(DateTime date) => (int)((date - start).Ticks / TimeSpan.TicksPerDay);

    /// <summary>The same moment on the clock of the device, with the summer time that holds on that date.</summary>
    public static long ConvertGmtToLocalTime(long seconds, TimeZoneInfo? zone = null) =>
        seconds + (long)(zone ?? TimeZoneInfo.Local).GetUtcOffset(ToDate(seconds)).TotalSeconds;

    /// <summary>Last second of that day.</summary>
    public static long NextMidNightTimeStamp(long seconds) => TotalSecondTimeStamp(ToDate(seconds).Date) + Day - 1;

    /// <summary>Whether the second time lies on a later day.</summary>
    public static bool IsNextDay(long old, long now) => now > NextMidNightTimeStamp(old);

    /// <summary>1 from the end of the day of the last visit, one more with each day after it; 0 or less on that day.</summary>
    public static long GetDayCount(long lastTimeOnline, long now)
    {
        var since = now - NextMidNightTimeStamp(lastTimeOnline);
        return since < 0 ? since + 1 : since / Day + 1;
    }

    /// <summary>Whole days between two times.</summary>
    public static long GetTotalDayOnline(long first, long now) => (now - first) / Day;

    /// <summary>00:59:59, and from a day on 1d 00:59:59.</summary>
    public static string ToTimeSpanString(long seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        var clock = time.ToString(@"hh\:mm\:ss");
        return time.Days < 1 ? clock : $"{time.Days}d {clock}";
    }

    /// <summary>1d:02h:03m:04s</summary>
    public static string ToTimeSpanStringFull(long seconds) => TimeSpan.FromSeconds(seconds).ToString(@"d\d\:hh\h\:mm\m\:ss\s");

    /// <summary>The text of countdowns: 59s, 1m 0s, 24h 59m 59s; days begin at 25 hours, 1d 1h 0m.</summary>
    public static string ToTimeSpanString2(long seconds) => seconds switch
    {
        < Minute => $"{seconds % Minute}s",
        < Hour => $"{seconds / Minute}m {seconds % Minute}s",
        < Day + Hour => $"{seconds / Hour}h {seconds % Hour / Minute}m {seconds % Minute}s",
        _ => Days(seconds),
    };

    /// <summary>A coarser countdown: 59s, 1m, 1h 1m, 1d 1h 1m.</summary>
    public static string ToTimeSpanString3(long seconds) => seconds switch
    {
        < Minute => $"{seconds % Minute}s",
        < Hour => $"{seconds / Minute}m",
        < Day + Hour => $"{seconds / Hour}h {seconds % Hour / Minute}m",
        _ => Days(seconds),
    };

    /// <summary>Nobody counts minutes while there are days: 1h 1m, 1d 2h.</summary>
    public static string Shorten(long seconds) => seconds < Day + Hour ? ToTimeSpanString3(seconds) : $"{seconds / Day}d {seconds / Hour % 24}h";

    static string Days(long seconds) => $"{seconds / Day}d {seconds / Hour % 24}h {seconds % Hour / Minute}m";
}
