namespace Lanternhold;

public enum ThreadType
{
    /// <summary>Game time: stands still in a pause, runs faster at higher speed.</summary>
    ChangeTimeScale = 0,
    IgnoreTimeScale = 1,
}

/// <summary>
/// A timer; <see cref="ThreadService"/> makes them. Each step it publishes the time that had passed at the end of the step before,
/// completes if that reached the maximum, then moves its clock on: so it completes one step after its time has passed.
/// </summary>
public sealed class ProgressThread : Stepped
{
    readonly StepList steps;
    readonly bool unscaled;
    readonly string source;

    // the runs in which the clock moves: a pause and a start within one step don't cost it that step
    long clockFrom = long.MaxValue, clockUntil = -1;
    // a float would run wrongly after three days, and stand still after six
    double elapsed;
    float jump;
    bool disposed;
    Action? completed, perFrame;
    Func<bool>? ownerGone;
    Action? ended;

    internal ProgressThread(StepList steps, float seconds, bool unscaled, bool repeats, string source)
    {
        (this.steps, this.unscaled, this.source, Repeats) = (steps, unscaled, source, repeats);
        CooldownMax = MathF.Round(seconds, 5);
        steps.Add(this);
    }

    /// <summary>Seconds passed, as of the last step.</summary>
    public float CooldownCurrent { get; private set; }
    public float CooldownMax { get; private set; }
    public bool Repeats { get; }

    /// <summary>In seconds, -1 for none: they change how a <see cref="ProgressView"/> fills.</summary>
    public long StartTime { get; init; } = -1;
    public long EndTime { get; init; } = -1;
    public long MaxRangeTime { get; init; } = -1;

    public bool IsRunning { get; private set; }

    /// <summary>Seconds left; below 0 after an overrun.</summary>
    public float GetTimeRemaining() => CooldownMax - CooldownCurrent;

    /// <summary>The same in seconds of the player's, who reads them: in a faster game they are fewer.</summary>
    public float GetSecondsToRead() => GetTimeRemaining() / (unscaled ? 1 : Math.Max(1, Time.Scale));

    /// <summary>When the time is over, the timer pauses and the action runs. Replaces an earlier one.</summary>
    public ProgressThread Subscribe(Action? action)
    {
        completed = () => { Stop(); action?.Invoke(); };
        return this;
    }

    /// <summary>Called each step while the timer runs.</summary>
    public ProgressThread SubscribePerFrame(Action? action)
    {
        perFrame = action;
        return this;
    }

    /// <summary>Ends the timer at its next running step once the component is gone or switched off; then calls the action.</summary>
    public ProgressThread AddTo(Component owner, Action? ended = null)
    {
        ownerGone = () => !owner.IsActive;
        this.ended = ended;
        return this;
    }

    /// <summary>Ends the timer at its next running step once the object is gone or switched off.</summary>
    public ProgressThread AddTo(SceneObject owner)
    {
        ownerGone = () => !owner.ActiveInHierarchy;
        ended = null;
        return this;
    }

    /// <summary>Shows the timer in a view, which is switched on for it.</summary>
    public ProgressThread SetView(ProgressView? view)
    {
        if (view == null) return this;
        view.Object.SetActive(true);
        view.SetSource(this);
        return this;
    }

    /// <summary>Runs, or runs on from where it stands. A timer with a negative time never runs.</summary>
    public ProgressThread Start()
    {
        if (IsRunning || disposed || CooldownMax < 0) return this;
        IsRunning = true;
        if (clockUntil < steps.NextFrom - 1) clockFrom = steps.NextFrom;
        clockUntil = long.MaxValue;
        return this;
    }

    /// <summary>Stands still and keeps the time that has passed.</summary>
    public ProgressThread Stop()
    {
        if (!IsRunning) return this;
        IsRunning = false;
        clockUntil = steps.LastUntil;
        return this;
    }

    public ProgressThread Restart()
    {
        if (CooldownMax >= 0) elapsed = 0;
        return Start();
    }

    /// <summary>Stands still at 0.</summary>
    public ProgressThread Reset()
    {
        elapsed = 0;
        return Stop();
    }

    /// <summary>Sets another time. What has passed of the old one counts.</summary>
    public void ChangeMaxCooldown(float seconds) => CooldownMax = seconds;

    /// <summary>
    /// With <paramref name="isTrigger"/> the next step jumps ahead by that many seconds, once: a shorter cooldown, a skipped wait. Several in one step add up.
    /// </summary>
    public void SetDirtyChangeCooldown(float seconds, bool isTrigger = true) => jump = isTrigger ? jump + seconds : 0;

    /// <summary>Ends the timer for good.</summary>
    public void Dispose()
    {
        if (disposed) return;
        Stop();
        disposed = true;
        steps.Remove(this);
    }

    protected internal override void Dropped() => (IsRunning, disposed) = (false, true);

    protected internal override void Step()
    {
        if (!IsRunning) return;
        try { Publish(); }
        finally
        {
            if (IsRunning && clockFrom <= steps.Run) elapsed += unscaled ? Time.UnscaledDelta : Time.Delta;
        }
    }

    void Publish()
    {
        (elapsed, jump) = (elapsed + jump, 0);
        CooldownCurrent = (float)elapsed;
        perFrame?.Invoke();
        if (ownerGone?.Invoke() == true)
        {
            Dispose();
            ended?.Invoke();
        }
        // a timer whose owner leaves in this very step still completes
        if (CooldownCurrent < CooldownMax) return;
        try { completed?.Invoke(); }
        // one failure is no reason to fall silent
        finally { if (Repeats) Restart(); }
    }

    public override string ToString() => $"The timer \"{source}\" of {CooldownMax} s";
}
