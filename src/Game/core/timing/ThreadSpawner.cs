namespace Lanternhold;

/// <summary>
/// Hands out clocks that tell all that happens to them, and holds them while nobody looks at the game. For a plain wait there is <see cref="ThreadService"/>.
/// </summary>
public sealed class ThreadSpawner : Component
{
    readonly List<SpawnedClock> running = [];
    int stopwatches, threads;

    public Stopwatch GetAStopwatch() => Add(new Stopwatch { ID = ++stopwatches });
    public ThreadBase GetAThread() => Add(new ThreadBase { ID = ++threads });

    T Add<T>(T clock) where T : SpawnedClock
    {
        running.Add(clock);
        return clock;
    }

    public void PauseAllReleased() => running.ForEach(static clock => clock.Halt());
    public void ContinueAllReleased() => running.ForEach(static clock => clock.Run());

    public void KillAllReleased()
    {
        foreach (var clock in running.ToArray()) clock.Kill();
        running.Clear();
    }

    public override void OnFrame()
    {
        foreach (var clock in running.ToArray()) clock.Step(Time.Delta);
        running.RemoveAll(static clock => clock.IsKilled);
    }

    public override void OnFocus(bool focused)
    {
        if (focused) ContinueAllReleased();
        else PauseAllReleased();
    }

    public override void OnDestroy() => KillAllReleased();

    /// <summary>A clock that ticks: at once when it starts, and then after each interval.</summary>
    public sealed class Stopwatch : SpawnedClock
    {
        float interval = 1, toTick;

        public event Action<Stopwatch>? OnStart, OnComplete, OnInterval, OnStop, OnKill;

        public Stopwatch SetDuration(float seconds) { Lengthen(seconds); return this; }
        public Stopwatch SetInterval(float seconds) { interval = seconds > 0 ? seconds : 1; return this; }

        public void Start() => Run();
        public void Stop() => Halt();
        public void Restart() { Rewind(); Run(); }

        /// <summary>Back to its beginning; one that stood still goes on doing so.</summary>
        public void Reset() => Rewind();

        protected override void Ran() => OnStart?.Invoke(this);
        protected override void Halted() => OnStop?.Invoke(this);
        protected override void Completed() => OnComplete?.Invoke(this);
        protected override void Killed() => OnKill?.Invoke(this);

        protected override void Moved(float seconds)
        {
            if (toTick > 0) { toTick -= seconds; return; }
            toTick = interval;
            OnInterval?.Invoke(this);
        }
    }
}

/// <summary>What both kinds of such clocks have in common. They follow the time of the game.</summary>
public abstract class SpawnedClock
{
    float duration;

    public int ID { get; internal init; }
    public bool IsRunning { get; private set; }
    public bool IsKilled { get; private set; }

    /// <summary>Seconds since it began.</summary>
    public float Elapsed { get; private set; }

    /// <summary>Each call makes it longer.</summary>
    protected void Lengthen(float seconds) => duration += seconds;

    internal void Run()
    {
        if (IsRunning || IsKilled || Elapsed > 0 && Elapsed >= duration) return;
        IsRunning = true;
        Ran();
    }

    internal void Halt()
    {
        if (!IsRunning) return;
        IsRunning = false;
        Halted();
    }

    protected void Rewind() => Elapsed = 0;

    /// <summary>Ends it for good, wherever it is.</summary>
    public void Kill()
    {
        if (IsKilled) return;
        (IsRunning, IsKilled) = (false, true);
        Killed();
    }

    internal void Step(float seconds)
    {
        if (!IsRunning) return;
        Elapsed = Math.Min(duration, Elapsed + seconds);
        Moved(seconds);
        if (!IsRunning || Elapsed < duration) return;
        IsRunning = false;
        Completed();
    }

    protected abstract void Ran();
    protected abstract void Halted();
    protected abstract void Moved(float seconds);
    protected abstract void Completed();
    protected abstract void Killed();
}

/// <summary>A clock that tells each of its steps.</summary>
public sealed class ThreadBase : SpawnedClock
{
    /// <summary>It was taken back to its beginning.</summary>
    public event Action<ThreadBase>? OnStart;
    public event Action<ThreadBase>? OnPlay, OnUpdate, OnComplete, OnPause, OnKill;

    public ThreadBase SetDuration(float seconds) { Lengthen(seconds); return this; }

    public void Play() => Run();
    public void Pause() => Halt();

    public void Replay()
    {
        Rewind();
        OnStart?.Invoke(this);
        Run();
    }

    protected override void Ran() => OnPlay?.Invoke(this);
    protected override void Halted() => OnPause?.Invoke(this);
    protected override void Moved(float seconds) => OnUpdate?.Invoke(this);
    protected override void Completed() => OnComplete?.Invoke(this);
    protected override void Killed() => OnKill?.Invoke(this);
}
