namespace Lanternhold;

/// <summary>
/// The game's time: seconds since 1970 on the player's clock and on that of GMT. <see cref="GameConstant.NULL_NUMBER"/> stands for no time yet.
/// It comes from a <see cref="Source"/> once and then runs with the game, also while that is suspended.
/// </summary>
public static class TimeService
{
    /// <summary>Where a run without a window begins, so that it is the same on every day.</summary>
    static readonly DateTime headlessStart = new(2026, 1, 1, 12, 0, 0);

    /// <summary>Seconds that the game's clock may be late.</summary>
    const int tolerance = 2;

    static DateTime? told;
    static double toldAt;

    static TimeService() => Host.AtEnd(Reset);

    /// <summary>What the machine takes for the time in GMT. A run without a window has a clock of its own.</summary>
    public static Func<DateTime> Machine { get; set; } = Headless;

    /// <summary>Tells the time in GMT, or null when it cannot be had now.</summary>
    public static Func<Task<DateTime?>> Source { get; set; } = AskMachine;
    public static TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    static DateTime Headless() => headlessStart.AddSeconds(Time.RealNow);
    static Task<DateTime?> AskMachine() => Task.FromResult<DateTime?>(Machine());

    public static bool IsKnown => told != null;

    static async Task<DateTime?> Hear()
    {
        try { return await Source(); }
        catch (Exception cause)
        {
            Log.Warn($"The time cannot be had: {cause.Message}");
            return null;
        }
    }

    /// <summary>Asks the source; what it answers counts from this moment on.</summary>
    public static async Task<bool> Ask()
    {
        var now = await Hear();
        if (now != null) (told, toldAt) = (now, Time.RealNow);
        return now != null;
    }

    /// <summary>Asks again, and goes on from the answer if it is later than the game thinks. The clock never goes back while the game runs.</summary>
    public static async Task CatchUp()
    {
        if (await Hear() is { } now && now > CurrentGmtTime.AddSeconds(tolerance)) (told, toldAt) = (now, Time.RealNow);
    }

    public static DateTime CurrentGmtTime => told is { } then ? then.AddSeconds(Time.RealNow - toldAt) : default;
    public static long GetCurrentTimeGmt0() => IsKnown ? TimeUtils.TotalSecondTimeStamp(CurrentGmtTime) : GameConstant.NULL_NUMBER;
    public static long GetCurrentTime() => IsKnown ? TimeUtils.ConvertGmtToLocalTime(GetCurrentTimeGmt0(), Zone) : GameConstant.NULL_NUMBER;

    /// <summary>The number of the day by which the backend counts.</summary>
    public static long GetCurrentDayGmt0() => GetCurrentTimeGmt0() / TimeUtils.Day;

    /// <summary>Seconds until what is new every day is new again.</summary>
    public static long TimeToTomorrow() => !IsKnown ? 0 : TimeUtils.NextMidNightTimeStamp(GetCurrentTime()) + 1 - GetCurrentTime();

    static void Reset() => (told, Machine, Source, Zone) = (null, Headless, AskMachine, TimeZoneInfo.Utc);
}
