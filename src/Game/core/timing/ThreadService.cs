namespace Lanternhold;

/// <summary>
/// Makes and drives timers. A creator takes the owner's old timer, ends it, and returns a new one that does not run yet:
/// <code>cooldown = ThreadService.TimerInBattle(cooldown, 3).Subscribe(Fire).AddTo(this).Start();</code>
/// </summary>
public static class ThreadService
{
    /// <summary>Once, in and out of battles; lives on when the scene changes.</summary>
    public static ProgressThread Timer(ProgressThread? old, float seconds, string source = "", ThreadType type = ThreadType.ChangeTimeScale,
        long startTime = -1, long endTime = -1, long maxRangeTime = -1) =>
        Make(old, seconds, source, false, type, startTime, endTime, maxRangeTime);

    /// <summary>The same, again and again.</summary>
    public static ProgressThread Interval(ProgressThread? old, float seconds, string source = "", ThreadType type = ThreadType.ChangeTimeScale,
        long startTime = -1, long endTime = -1, long maxRangeTime = -1) =>
        Loop(Make(old, seconds, source, false, type, startTime, endTime, maxRangeTime));

    /// <summary>Once, in game time; ends with the scene.</summary>
    public static ProgressThread TimerInBattle(ProgressThread? old, float seconds, string source = "") =>
        Make(old, seconds, source, true, ThreadType.ChangeTimeScale, -1, -1, -1);

    /// <summary>Again and again, in game time; ends with the scene.</summary>
    public static ProgressThread IntervalInBattle(ProgressThread? old, float seconds, string source = "") =>
        Loop(Make(old, seconds, source, true, ThreadType.ChangeTimeScale, -1, -1, -1));

    /// <summary>When the time is over, the timer pauses and the action runs. Replaces an earlier one.</summary>
    public static ProgressThread Subscribe(this ProgressThread thread, Action? action)
    {
        thread.CallBack = () => { thread.Stop(); action?.Invoke(); };
        return thread;
    }

    public static ProgressThread SubscribePerFrame(this ProgressThread thread, Action? action)
    {
        thread.CallBackPerFrame = action;
        return thread;
    }

    /// <summary>Ends the timer, at its next running step, once the component is gone or switched off; then calls the action.</summary>
    public static ProgressThread AddTo(this ProgressThread thread, Component owner, Action? ended = null)
    {
        thread.CallBackForMono = () =>
        {
            if (owner is { IsActive: true }) return;
            thread.Dispose();
            ended?.Invoke();
        };
        return thread;
    }

    /// <summary>Ends the timer, at its next running step, once the object is gone or switched off.</summary>
    public static ProgressThread AddTo(this ProgressThread thread, SceneObject owner)
    {
        thread.CallBackForMono = () => { if (!owner.ActiveInHierarchy) thread.Dispose(); };
        return thread;
    }

    public static ProgressThread SetSource(this ProgressThread thread, object? source) { thread.Source = source; return thread; }

    /// <summary>Runs on from where it stands. A timer with a negative time never runs.</summary>
    public static ProgressThread Start(this ProgressThread thread) { thread.Start(); return thread; }
    public static ProgressThread Stop(this ProgressThread thread) { thread.Stop(); return thread; }
    public static ProgressThread Restart(this ProgressThread thread) { thread.Restart(); return thread; }
    public static void Dispose(this ProgressThread? thread) => thread?.Dispose();

    static ProgressThread Make(ProgressThread? old, float seconds, string source, bool inBattle, ThreadType type, long start, long end, long range)
    {
        old?.Dispose();
        return new(seconds, inBattle, type) { Source = source, StartTime = start, EndTime = end, MaxRangeTime = range };
    }

    static ProgressThread Loop(ProgressThread thread)
    {
        thread.CallBackForLoop = thread.Restart;
        return thread;
    }
}
