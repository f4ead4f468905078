namespace Lanternhold;

/// <summary>
/// Knows when the player was here, and turns the days, weeks and months of the clock into the resets that features listen to.
/// Times are seconds on the player's clock unless they say GMT; one of 1000 or less was never set.
/// </summary>
[Kept(DataPlayerType.PlayerTime)]
public sealed class PlayerTime : PlayerRecord
{
    const int week = 7, month = 30;

    [Key("0")] public long lastTimeOnline;
    [Key("1")] public long startTimeOnline;
    [Key("2")] public long firstTimeOnline = -1;
    [Key("3")] public bool isSetFirstTimeOnline;
    /// <summary>Days since the first one, as last counted.</summary>
    [Key("4")] public int dayReten = -1;
    /// <summary>Those counts on which the player played.</summary>
    [Key("5")] public List<int>? dayPlayList;
    /// <summary>When the next weekly and monthly resets fall due.</summary>
    [Key("7")] public long mileStoneResetWeeklyOnline;
    [Key("8")] public long mileStoneResetMonthlyOnline;
    /// <summary>Seconds of play today.</summary>
    [Key("9")] public long timeStampOnlineADay;
    /// <summary>Kept for older versions; nothing counts it.</summary>
    [Key("10")] public long timeStampOnline;
    [Key("11")] public long lastTimeOnlineGMT;

    public static bool IsSet(long time) => time > 1000;

    /// <summary>Now, or the last time that is known while the clock is not.</summary>
    public long GetCurrentTime() => IsSet(TimeService.GetCurrentTime()) ? TimeService.GetCurrentTime() : lastTimeOnline;
    public long GetWeeklyResetTime() => mileStoneResetWeeklyOnline;
    public long GetMonthlyResetTime() => mileStoneResetMonthlyOnline;
    /// <summary>Seconds of play today.</summary>
    public long GetTimeOnlineADay() => timeStampOnlineADay;
    /// <summary>On how many days the player played.</summary>
    public int GetDayLogin() => dayPlayList?.Count ?? 0;

    /// <summary>Called once a second; <paramref name="count"/> seconds were counted in this run.</summary>
    public void SetLastTimeOnlineWithTimeInterval(long count, long now)
    {
        timeStampOnlineADay = Math.Min(timeStampOnlineADay + 1, TimeUtils.Day);
        SetLastTimeOnline(now);
        if (count % GameConstant.TIME_INTERVAL_SAVE_TIME == 0) Save();
    }

    /// <summary>Takes the time, and begins a new day when it lies on one.</summary>
    public void SetLastTimeOnline(long now)
    {
        // one that lies too far ahead was set while the machine's clock was wrong
        mileStoneResetWeeklyOnline = Math.Min(mileStoneResetWeeklyOnline, FirstMilestone(now, week));
        mileStoneResetMonthlyOnline = Math.Min(mileStoneResetMonthlyOnline, FirstMilestone(now, month));
        if (IsSet(lastTimeOnline) && TimeUtils.IsNextDay(lastTimeOnline, now)) BeginDay(now);
        lastTimeOnline = now;

        // no summer time here: no hour is given or taken
        var gmt = TimeService.GetCurrentTimeGmt0();
        MoneyService.GrowStamina(lastTimeOnlineGMT, gmt);
        if (IsSet(lastTimeOnlineGMT) && TimeUtils.IsNextDay(lastTimeOnlineGMT, gmt)) EventManager.Emit(EventName.Time.ResetDailyFeatureGMT);
        lastTimeOnlineGMT = gmt;
        SaveWithOthers();
    }

    // listeners still read the old time of the last visit
    void BeginDay(long now)
    {
        timeStampOnlineADay = 0;
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        if (now >= mileStoneResetWeeklyOnline)
        {
            EventManager.Emit(EventName.Time.ResetWeeklyFeature);
            mileStoneResetWeeklyOnline = Next(mileStoneResetWeeklyOnline, now, week);
        }
        if (now >= mileStoneResetMonthlyOnline)
        {
            EventManager.Emit(EventName.Time.ResetMonthlyFeature);
            mileStoneResetMonthlyOnline = Next(mileStoneResetMonthlyOnline, now, month);
        }
        // a day that began must not begin again after a kill
        lastTimeOnline = now;
        SetRetenDay();
        Save();
    }

    /// <summary>The first milestone after now, in whole periods from the old one.</summary>
    static long Next(long milestone, long now, int days) =>
        IsSet(milestone) && milestone <= now ? milestone + (long)days * TimeUtils.Day * (1 + (now - milestone) / (days * TimeUtils.Day)) : FirstMilestone(now, days);

    /// <summary>Last second of the last of so many days, the given one included.</summary>
    static long FirstMilestone(long time, int days) => TimeUtils.NextMidNightTimeStamp(time) + (days - 1) * TimeUtils.Day;

    /// <summary>Counts only the first time it is called.</summary>
    public void SetFirstTimeOnline(long now)
    {
        if (isSetFirstTimeOnline) return;
        isSetFirstTimeOnline = true;
        firstTimeOnline = now;
        mileStoneResetWeeklyOnline = FirstMilestone(now, week);
        mileStoneResetMonthlyOnline = FirstMilestone(now, month);
        Save();
    }

    /// <summary>Notes that the player played on this day.</summary>
    public void SetRetenDay()
    {
        var day = TimeUtils.TotalDays(TimeUtils.ToDate(lastTimeOnline)) - TimeUtils.TotalDays(TimeUtils.ToDate(firstTimeOnline));
        if (day == dayReten) return;
        dayReten = day;
        dayPlayList ??= [];
        Save();
        if (dayPlayList.Contains(day)) return;
        dayPlayList.Add(day);
        EventManager.Emit(EventName.Time.DayPlayed);
    }
}
