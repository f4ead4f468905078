namespace Lanternhold;

/// <summary>
/// Makes timers. A creator takes the owner's old timer, ends it, and returns a new one that does not run yet:
/// <code>cooldown = ThreadService.TimerInBattle(cooldown, 3).Subscribe(Fire).AddTo(this).Start();</code>
/// </summary>
public static class ThreadService
{
    /// <summary>Runs once, in and out of battles; lives on when the scene changes.</summary>
    public static ProgressThread Timer(ProgressThread? old, float seconds, string source = "", ThreadType type = ThreadType.ChangeTimeScale,
        long startTime = -1, long endTime = -1, long maxRangeTime = -1) => Lasting(old, seconds, false, source, type, startTime, endTime, maxRangeTime);

    /// <summary>The same, again and again.</summary>
    public static ProgressThread Interval(ProgressThread? old, float seconds, string source = "", ThreadType type = ThreadType.ChangeTimeScale,
        long startTime = -1, long endTime = -1, long maxRangeTime = -1) => Lasting(old, seconds, true, source, type, startTime, endTime, maxRangeTime);

    /// <summary>Runs once, in game time; ends with the scene.</summary>
    public static ProgressThread TimerInBattle(ProgressThread? old, float seconds, string source = "") => InBattle(old, seconds, false, source);

    /// <summary>The same, again and again.</summary>
    public static ProgressThread IntervalInBattle(ProgressThread? old, float seconds, string source = "") => InBattle(old, seconds, true, source);

    static ProgressThread Lasting(ProgressThread? old, float seconds, bool repeats, string source, ThreadType type, long start, long end, long range)
    {
        old?.Dispose();
        return new(U.DontDestroyUpdate, seconds, type == ThreadType.IgnoreTimeScale, repeats, source) { StartTime = start, EndTime = end, MaxRangeTime = range };
    }

    static ProgressThread InBattle(ProgressThread? old, float seconds, bool repeats, string source)
    {
        old?.Dispose();
        return new(U.GameplayLifeCycleUpdate, seconds, false, repeats, source);
    }
}
