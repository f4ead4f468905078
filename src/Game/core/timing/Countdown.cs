namespace Lanternhold;

/// <summary>Shows how long it is until a reset, from when it is switched on; after the reset, until the next one.</summary>
public abstract class Countdown : Component
{
    [Field(Required = true)] public ProgressView? timeToNextDay;

    ProgressThread? thread;

    protected virtual long Now => TimeService.GetCurrentTime();

    /// <summary>Last second before the reset, on the same clock.</summary>
    protected abstract long End(long now);

    public override void OnEnable()
    {
        var now = Now;
        if (!PlayerTime.IsSet(now))
        {
            timeToNextDay!.SetTimeError();
            return;
        }
        thread = ThreadService.Timer(thread, End(now) - now, GetType().Name, ThreadType.IgnoreTimeScale)
            .Subscribe(OnEnable).SetView(timeToNextDay).AddTo(this).Start();
    }

    public override void OnDestroy() => thread?.Dispose();
}

public sealed class TimeToNextDay : Countdown
{
    protected override long End(long now) => TimeUtils.NextMidNightTimeStamp(now);
}

/// <summary>The day of GMT, by which all players' ranks are counted.</summary>
public sealed class TimeToNextDayGmt0 : Countdown
{
    protected override long Now => TimeService.GetCurrentTimeGmt0();
    protected override long End(long now) => TimeUtils.NextMidNightTimeStamp(now);
}

public sealed class TimeToNextWeek : Countdown
{
    protected override long End(long now) => Player.Get<PlayerTime>().GetWeeklyResetTime();
}

public sealed class TimeToNextMonth : Countdown
{
    protected override long End(long now) => Player.Get<PlayerTime>().GetMonthlyResetTime();
}
