namespace Lanternhold;

/// <summary>The time of an effect on one unit: until it ends, or until it next hurts. All of them wait in one queue of game time.</summary>
public sealed class EffectTimer
{
    sealed class Queue : Stepped
    {
        public readonly PriorityQueue<EffectTimer, (double Due, long Order)> Waiting = new();
        public bool Runs;

        protected internal override void Step()
        {
            // sums of steps are never exact
            while (Waiting.TryPeek(out var timer, out var when) && when.Due <= Time.Now + 1e-5)
            {
                Waiting.Dequeue();
                timer.Come(when.Due);
            }
        }

        protected internal override void Dropped()
        {
            Waiting.Clear();
            Runs = false;
        }

        public override string ToString() => "The time of the effects";
    }

    static readonly Queue queue = new();
    static long asked;

    readonly bool repeats;
    readonly Action done;
    float seconds;
    double due, queued;

    EffectTimer(float seconds, bool repeats, Action done) => (this.seconds, this.repeats, this.done) = (seconds, repeats, done);

    /// <summary>Waits once. A negative time never ends.</summary>
    internal static EffectTimer Once(float seconds, Action done) => new EffectTimer(seconds, false, done).Restart();

    /// <summary>Comes after each interval, the first time after a whole one.</summary>
    internal static EffectTimer Each(float seconds, Action done) => new EffectTimer(MathF.Max(seconds, Time.Step), true, done).Restart();

    public bool IsRunning { get; private set; }

    public float GetTimeRemaining() => (float)(due - Time.Now);

    /// <summary>Begins anew with its whole time.</summary>
    public EffectTimer Restart()
    {
        if (seconds < 0) return this;
        due = Time.Now + seconds;
        // one that waits already learns of its later time when the earlier one comes
        if (!IsRunning || due < queued) Wait();
        return this;
    }

    /// <summary>Begins anew with another time.</summary>
    internal void Restart(float seconds)
    {
        this.seconds = seconds;
        if (seconds < 0) Dispose(); else Restart();
    }

    public void Dispose() => IsRunning = false;

    void Wait()
    {
        IsRunning = true;
        queue.Waiting.Enqueue(this, (queued = due, asked++));
        if (queue.Runs) return;
        queue.Runs = true;
        U.GameplayLifeCycleUpdate.Add(queue);
    }

    void Come(double when)
    {
        if (!IsRunning || queued != when) return;
        if (due > when) { Wait(); return; }
        IsRunning = false;
        if (repeats)
        {
            due += seconds;
            Wait();
        }
        try { done(); }
        catch (Exception cause) { Log.Error("The time of an effect came, and it failed", cause); }
    }
}
