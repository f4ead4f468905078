namespace Lanternhold;

public enum ThreadType
{
    /// <summary>Game time: stands still in a pause, runs faster at higher speed.</summary>
    ChangeTimeScale = 0,
    IgnoreTimeScale = 1,
}

/// <summary>
/// A timer, made and driven through <see cref="ThreadService"/>. Each step it publishes the time that had passed at the end of the step before,
/// then completes if that reached the maximum, then moves its clock on: it completes one step after the time has passed.
/// </summary>
public sealed class ProgressThread : Stepped, IProgress
{
    readonly StepList steps;
    readonly ThreadType type;
    readonly bool inBattle;

    // the runs in which the clock moves: a pause and a start within one run don't cost it a step
    long clockFrom = long.MaxValue, clockUntil = -1;
    float elapsed, jump, current, max;
    bool running, jumps, disposed;
    ObservableFloat? watchedCurrent, watchedMax;
    BaseStat? baseStat;
    float baseMax;

    internal Action? CallBack, CallBackForLoop, CallBackPerFrame, CallBackForMono;
    internal object? Source;

    internal ProgressThread(float seconds, bool inBattle, ThreadType type)
    {
        (baseMax, max, this.inBattle, this.type) = (seconds, MathF.Round(seconds, 5), inBattle, type);
        steps = inBattle ? U.GameplayLifeCycleUpdate : U.DontDestroyUpdate;
        steps.Add(this);
    }

    /// <summary>Seconds passed, as of the last step.</summary>
    public float Current => current;
    public float Max => max;

    /// <summary>The same two as values that views can listen to.</summary>
    public ObservableFloat CooldownCurrent => watchedCurrent ??= new(current);
    public ObservableFloat CooldownMax => watchedMax ??= new(max);

    /// <summary>Seconds since 1970, or of a range; -1 for none. They change how a view fills.</summary>
    public long StartTime { get; set; } = -1;
    public long EndTime { get; set; } = -1;
    public long MaxRangeTime { get; set; } = -1;

    public bool IsRunning() => running;

    /// <summary>Seconds left; below 0 after an overrun.</summary>
    public float GetTimeRemaining() => max - current;

    /// <summary>Stands still at 0.</summary>
    public void Reset()
    {
        Stop();
        elapsed = 0;
    }

    /// <summary>Sets another maximum and begins anew.</summary>
    public void SetMaxCooldown(float seconds)
    {
        SetMax(seconds);
        elapsed = 0;
        Run();
    }

    /// <summary>With <paramref name="isTrigger"/> the next step jumps ahead by that many seconds, once.</summary>
    public void SetDirtyChangeCooldown(float seconds, bool isTrigger) => (jump, jumps) = (seconds, isTrigger);

    /// <summary>Changes the maximum; timers that don't follow the game's time keep theirs.</summary>
    public void AddStatModifier(StatModifier? modifier)
    {
        if (modifier == null || type == ThreadType.IgnoreTimeScale) return;
        (baseStat ??= new BaseStat(baseMax)).AddModifier(modifier);
        SetMax(baseStat.Value);
    }

    internal void Start()
    {
        if (baseMax >= 0) Run();
    }

    internal void Restart()
    {
        if (baseMax < 0) return;
        elapsed = 0;
        Run();
    }

    internal void Stop()
    {
        if (!running) return;
        running = false;
        clockUntil = steps.LastUntil;
    }

    internal void Dispose()
    {
        if (disposed) return;
        Stop();
        disposed = true;
        steps.Remove(this);
    }

    void Run()
    {
        if (running || disposed) return;
        running = true;
        if (clockUntil < steps.NextFrom - 1) clockFrom = steps.NextFrom;
        clockUntil = long.MaxValue;
    }

    protected internal override void Dropped()
    {
        running = false;
        disposed = true;
    }

    protected internal override void Step()
    {
        if (!running) return;
        try { Publish(); }
        catch (Exception cause)
        {
            if (!Failed) Log.Error($"The timer \"{Source}\" fails; this is said once", cause);
            Failed = true;
        }
        if (running && clockFrom <= steps.Run) elapsed += inBattle || type == ThreadType.ChangeTimeScale ? Time.Delta : Time.UnscaledDelta;
    }

    void Publish()
    {
        if (jumps)
        {
            jumps = false;
            elapsed += jump;
        }
        current = elapsed;
        if (watchedCurrent != null) watchedCurrent.Value = current;
        CallBackPerFrame?.Invoke();
        CallBackForMono?.Invoke();
        if (current < max) return;
        CallBack?.Invoke();
        CallBackForLoop?.Invoke();
    }

    void SetMax(float seconds)
    {
        max = seconds;
        if (watchedMax != null) watchedMax.Value = seconds;
    }
}
