namespace Lanternhold.Engine;

/// <summary>
/// What a flow can await. Waits end in phase 2 of a step, in the order in which they fall due, then in which they were asked for.
/// A cancelled wait ends its flow: nothing after the await runs, but finally blocks do.
/// </summary>
public static class Wait
{
    sealed class Waiting(double due, CancellationToken cancel)
    {
        public double Due = due;
        public readonly TaskCompletionSource Source = new();
        public CancellationTokenRegistration Registration;

        /// <summary>Asked again in each step until it is true.</summary>
        public Func<bool>? Condition;

        public void End()
        {
            if (Condition != null && !cancel.IsCancellationRequested)
                try
                {
                    if (!Condition()) { Enqueue(byFrame, this, Time.Frame + 1); return; }
                }
                catch (Exception cause)
                {
                    Registration.Dispose();
                    Source.TrySetException(cause);
                    return;
                }
            Registration.Dispose();
            if (cancel.IsCancellationRequested) Source.TrySetCanceled(cancel); else Source.TrySetResult();
        }
    }

    static readonly PriorityQueue<Waiting, (double, long)>[] byClock = [new(), new(), new()];
    static readonly PriorityQueue<Waiting, (double, long)> byFrame = new();
    static readonly List<Waiting> endOfFrame = [], ending = [];
    static long asked;

    /// <summary>Resumes <paramref name="count"/> steps later; at once when it is 0 or less.</summary>
    public static Task Frames(int count = 1, CancellationToken cancel = default) =>
        count <= 0 ? Task.CompletedTask : Add(byFrame, Time.Frame + count, cancel);

    /// <summary>Resumes at the first step at which the time has passed; at the next step when it is 0 or less.</summary>
    public static Task Seconds(double seconds, Clock clock = Clock.Scaled, CancellationToken cancel = default) =>
        Add(byClock[(int)clock], Time.NowOf(clock) + Math.Max(seconds, 1e-6), cancel);

    /// <summary>Resumes at the end of this step, after the late hooks.</summary>
    public static Task EndOfFrame(CancellationToken cancel = default)
    {
        var wait = Make(0, cancel);
        if (!wait.Source.Task.IsCompleted) endOfFrame.Add(wait);
        return wait.Source.Task;
    }

    /// <summary>Resumes at the first step at which the condition holds; at once when it does already.</summary>
    public static Task Until(Func<bool> condition, CancellationToken cancel = default)
    {
        try { return condition() ? Task.CompletedTask : Add(byFrame, Time.Frame + 1, cancel, condition); }
        catch (Exception cause) { return Task.FromException(cause); }
    }

    /// <summary>The same, but no longer than so many seconds: for what the player may cut short.</summary>
    public static Task Until(Func<bool> condition, double atMost, CancellationToken cancel = default)
    {
        var end = Time.UnscaledNow + atMost;
        return Until(() => condition() || Time.UnscaledNow >= end, cancel);
    }

    static Waiting Make(double due, CancellationToken cancel)
    {
        var wait = new Waiting(due, cancel);
        if (cancel.CanBeCanceled) wait.Registration = cancel.Register(static state => ((Waiting)state!).Source.TrySetCanceled(), wait);
        return wait;
    }

    static Task Add(PriorityQueue<Waiting, (double, long)> queue, double due, CancellationToken cancel, Func<bool>? condition = null)
    {
        var wait = Make(due, cancel);
        wait.Condition = condition;
        if (!wait.Source.Task.IsCompleted) Enqueue(queue, wait, due);
        return wait.Source.Task;
    }

    static void Enqueue(PriorityQueue<Waiting, (double, long)> queue, Waiting wait, double due) => queue.Enqueue(wait, (wait.Due = due, asked++));

    internal static void Step()
    {
        Due(byFrame, Time.Frame);
        for (var clock = 0; clock < 3; clock++) Due(byClock[clock], Time.NowOf((Clock)clock) + 1e-9);
        // a flow that waits again while it resumes is due in a later step: everything due now was taken out first
        Run(ending);
    }

    internal static void EndStep()
    {
        ending.AddRange(endOfFrame);
        endOfFrame.Clear();
        Run(ending);
    }

    static void Due(PriorityQueue<Waiting, (double, long)> queue, double now)
    {
        while (queue.TryPeek(out var wait, out _) && wait.Due <= now) ending.Add(queue.Dequeue());
    }

    static void Run(List<Waiting> waits)
    {
        for (var i = 0; i < waits.Count; i++) waits[i].End();
        waits.Clear();
    }

    internal static void Reset()
    {
        foreach (var queue in byClock) queue.Clear();
        byFrame.Clear();
        endOfFrame.Clear();
        ending.Clear();
    }
}
