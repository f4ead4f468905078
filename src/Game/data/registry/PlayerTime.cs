namespace Lanternhold;

/// <summary>Times are seconds on the player's clock unless they say GMT; one of 1000 or less was never set.</summary>
public sealed class PlayerTimeData : DataBase
{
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
}

/// <summary>Knows when the player was here, and turns the days, weeks and months of the clock into the resets that features listen to.</summary>
public sealed class PlayerTime : DataPlayerBaseGeneric<PlayerTimeData>
{
    const int week = 7, month = 30;

    public PlayerTime() => type = DataPlayerType.PlayerTime;

    public static bool IsSet(long time) => time > 1000;

    /// <summary>Now, or the last time that is known while the clock is not.</summary>
    public long GetCurrentTime() => IsSet(TimeService.GetCurrentTime()) ? TimeService.GetCurrentTime() : dataBase.lastTimeOnline;
    public long GetLastTimeOnline() => dataBase.lastTimeOnline;
    public long GetFirstTimeOnline() => dataBase.firstTimeOnline;
    public long GetWeeklyResetTime() => dataBase.mileStoneResetWeeklyOnline;
    public long GetMonthlyResetTime() => dataBase.mileStoneResetMonthlyOnline;
    /// <summary>Seconds of play today.</summary>
    public long GetTimeOnlineADay() => dataBase.timeStampOnlineADay;
    /// <summary>On how many days the player played.</summary>
    public int GetDayLogin() => dataBase.dayPlayList?.Count ?? 0;

    /// <summary>Called once a second; <paramref name="count"/> seconds were counted in this run.</summary>
    public void SetLastTimeOnlineWithTimeInterval(long count, long now)
    {
        dataBase.timeStampOnlineADay = Math.Min(dataBase.timeStampOnlineADay + 1, TimeUtils.Day);
        SetLastTimeOnline(now);
        if (count % GameConstant.TIME_INTERVAL_SAVE_TIME == 0) Save();
    }

    /// <summary>Takes the time, and begins a new day when it lies on one.</summary>
    public void SetLastTimeOnline(long now)
    {
        if (IsSet(dataBase.lastTimeOnline) && TimeUtils.IsNextDay(dataBase.lastTimeOnline, now)) BeginDay(now);
        dataBase.lastTimeOnline = now;

        var gmt = TimeService.GetCurrentTimeGmt0();
        if (IsSet(dataBase.lastTimeOnlineGMT) && TimeUtils.IsNextDay(dataBase.lastTimeOnlineGMT, gmt)) EventManager.Emit(EventName.Time.ResetDailyFeatureGMT);
        dataBase.lastTimeOnlineGMT = gmt;
    }

    // listeners still read the old time of the last visit
    void BeginDay(long now)
    {
        dataBase.timeStampOnlineADay = 0;
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        if (IsDue(dataBase.mileStoneResetWeeklyOnline, now, week))
        {
            EventManager.Emit(EventName.Time.ResetWeeklyFeature);
            dataBase.mileStoneResetWeeklyOnline = Next(dataBase.mileStoneResetWeeklyOnline, now, week);
        }
        if (IsDue(dataBase.mileStoneResetMonthlyOnline, now, month))
        {
            EventManager.Emit(EventName.Time.ResetMonthlyFeature);
            dataBase.mileStoneResetMonthlyOnline = Next(dataBase.mileStoneResetMonthlyOnline, now, month);
        }
        // a day that began must not begin again after a kill
        dataBase.lastTimeOnline = now;
        Save();
    }

    // one that lies too far ahead was set while the machine's clock was wrong
    static bool IsDue(long milestone, long now, int days) => now >= milestone || milestone > now + (long)days * TimeUtils.Day;

    /// <summary>The first milestone after now, in whole periods from the old one.</summary>
    static long Next(long milestone, long now, int days) =>
        IsSet(milestone) && milestone <= now ? milestone + (long)days * TimeUtils.Day * (1 + (now - milestone) / (days * TimeUtils.Day)) : FirstMilestone(now, days);

    /// <summary>Last second of the last of so many days, the given one included.</summary>
    static long FirstMilestone(long time, int days) => TimeUtils.NextMidNightTimeStamp(time) + (days - 1) * TimeUtils.Day;

    /// <summary>Counts only the first time it is called.</summary>
    public void SetFirstTimeOnline(long now)
    {
        if (dataBase.isSetFirstTimeOnline) return;
        dataBase.isSetFirstTimeOnline = true;
        dataBase.firstTimeOnline = now;
        dataBase.mileStoneResetWeeklyOnline = FirstMilestone(now, week);
        dataBase.mileStoneResetMonthlyOnline = FirstMilestone(now, month);
        Save();
    }

    /// <summary>Notes that the player played on this day.</summary>
    public void SetRetenDay()
    {
        var day = TimeUtils.TotalDays(TimeUtils.ToDate(dataBase.lastTimeOnline)) - TimeUtils.TotalDays(TimeUtils.ToDate(dataBase.firstTimeOnline));
        if (day == dataBase.dayReten) return;
        dataBase.dayReten = day;
        dataBase.dayPlayList ??= [];
        if (!dataBase.dayPlayList.Contains(day)) dataBase.dayPlayList.Add(day);
        Save();
    }

    /// <summary>For developers: as if everything had happened so many days earlier.</summary>
    public void Cheat(int days)
    {
        var time = (long)days * TimeUtils.Day;
        dataBase.startTimeOnline -= time;
        dataBase.lastTimeOnline -= time;
        dataBase.firstTimeOnline -= time;
        dataBase.mileStoneResetWeeklyOnline -= time;
        dataBase.mileStoneResetMonthlyOnline -= time;
        EventManager.Emit(EventName.Time.NextDay);
    }
}
