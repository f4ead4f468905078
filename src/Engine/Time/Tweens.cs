/*
 * Keeps running tweens in one list and recycles their objects through a pool for each pair of type
 * arguments. Start fills a pooled or new object and Begin lists it; Tweens.Step then reads its
 * clock, writes the value and calls back. End only sets Over and raises Lease, so handles go dead
 * at once while the object stays listed. The sweep that closes Tweens.Step unlists and pools it,
 * which lets callbacks start or kill tweens during the walk.
 */
using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Moves all running tweens, in the order in which they were started.</summary>
static class Tweens
{
    static readonly List<RunningTween> running = [];

    public static int Count => running.Count;

    public static void Add(RunningTween tween) => running.Add(tween);

    public static void Step()
    {
        // those that a callback starts come after the count and wait for the next step
        var count = running.Count;
        for (var i = 0; i < count; i++) if (!running[i].Over) running[i].Step();
        var kept = 0;
        for (var i = 0; i < running.Count; i++)
            if (running[i] is var tween && tween.Over) tween.Return(); else running[kept++] = tween;
        running.RemoveRange(kept, running.Count - kept);
    }

    public static void Kill(object owner, bool complete)
    {
        // The count is taken first, so a tween that a completion callback starts for the same
        // owner is spared.
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i] is { Over: false } tween && tween.Owner == owner) { if (complete) tween.Complete(); else tween.End(); }
    }

    public static void Reset()
    {
        foreach (var tween in running) tween.End();
        running.Clear();
    }
}

abstract class RunningTween
{
    public int Lease;
    public bool Over;
    public object? Owner;
    public Ease Ease;
    public Func<float, float>? Curve;
    public int Times;
    public Loop Loop;
    public Action? Done, Looped;

    SceneObject? life;
    Clock clock;
    double start;
    float seconds, delay;
    int loop;
    bool begun;

    protected void Begin(object? owner, float length)
    {
        (Owner, Over, Ease, Curve, Times, Loop, Done, Looped) = (owner, false, default, null, 1, default, null, null);
        life = owner as SceneObject ?? (owner as Component)?.Object;
        (clock, start, seconds, delay, loop, begun) = (Clock.Scaled, Time.Now, length, 0, 0, false);
        // Listed even at length 0: the value is set now, but Done waits for a step, so options
        // chained afterwards still count.
        Tweens.Add(this);
        if (length > 0) return;
        Take();
        Set(1);
    }

    /// <summary>Remembers where the value stands now.</summary>
    protected abstract void Take();
    protected abstract void Set(float part);
    /// <summary>Gives the ended tween back to its pool.</summary>
    public abstract void Return();

    /// <summary>
    /// Counts anew from this call, since a start read from one clock means nothing on another.
    /// </summary>
    public void Follow(Clock other) => (clock, start) = (other, Time.NowOf(other));

    public void Wait(float time)
    {
        delay = time;
        // Begin has already set the end value, so this puts the first one back until the delay is
        // over.
        if (seconds <= 0 && time > 0) Set(0);
    }

    public void Step()
    {
        if (life is { IsAlive: false }) { End(); return; }
        // The small addition keeps rounding in the summed step times from putting off an end by a
        // step.
        var since = Time.NowOf(clock) - start - delay + 1e-6;
        if (since < 0) return;
        try
        {
            if (!begun && seconds > 0) Take();
            begun = true;
            var at = seconds > 0 ? since / seconds : Times > 0 ? Times : 1;
            var ended = Times > 0 && at >= Times;
            var now = ended ? Times : (int)Math.Min(at, int.MaxValue);
            // With a length of 0.5, 3 times and 1.25 seconds gone, at is 2.5: loop 2, half way.
            // When ended, it is the last loop's own end, not the start of another.
            Set(ended ? Part(Times - 1, 1) : Part(now, (float)(at - now)));
            if (now > loop)
            {
                loop = now;
                Looped?.Invoke();
            }
            // The setter or Looped may have killed it, and then Done must not run.
            if (ended && !Over) Finish();
        }
        catch (Exception cause)
        {
            Log.Error($"A tween of {Owner ?? "nobody"} failed", cause);
            End();
        }
    }

    float Part(int loops, float t)
    {
        if (Loop == Loop.Yoyo && (loops & 1) == 1) t = 1 - t;
        var part = Curve?.Invoke(t) ?? Ease.At(t);
        // Half way through loop 2 a linear ease gives 2.5, which mix carries past the end value.
        return Loop == Loop.Incremental ? loops + part : part;
    }

    void Finish()
    {
        var done = Done;
        // Ends first, so that inside Done the handle is already dead and can't complete it again.
        End();
        done?.Invoke();
    }

    public void Complete()
    {
        if (!begun && seconds > 0) Take();
        Set(Part(Times > 0 ? Times - 1 : loop, 1));
        Finish();
    }

    public void End()
    {
        if (Over) return;
        Over = true;
        Lease++;
    }
}

sealed class RunningTween<T, V> : RunningTween where T : class where V : struct
{
    static readonly Stack<RunningTween<T, V>> free = new();
    static readonly Func<V, V, float, V> mix = (Func<V, V, float, V>)MixOf(typeof(V));

    T target = null!;
    Func<T, V>? get;
    Action<T, V> set = null!;
    V from, to;

    public static Tween Start(object? owner, T target, Func<T, V>? get, Action<T, V> set, V from, V to, float seconds)
    {
        if (!free.TryPop(out var run)) run = new();
        (run.target, run.get, run.set, run.from, run.to) = (target, get, set, from, to);
        run.Begin(owner, seconds);
        return new Tween(run);
    }

    protected override void Take() { if (get != null) from = get(target); }

    /// <summary>
    /// Both ends are handed out exactly, without the rounding of mix.
    /// </summary>
    protected override void Set(float part) => set(target, part == 1 ? to : part == 0 ? from : mix(from, to, part));

    /// <summary>
    /// Called from the sweep alone: pooled any earlier, it could be started again while its old
    /// entry is still listed.
    /// </summary>
    public override void Return()
    {
        (target, get, set, Owner, Done, Looped, Curve) = (null!, null, null!, null, null, null, null);
        free.Push(this);
    }

    static Delegate MixOf(Type type) =>
        type == typeof(float) ? (float a, float b, float part) => a + (b - a) * part
        : type == typeof(Vector2) ? (Vector2 a, Vector2 b, float part) => a + (b - a) * part
        : type == typeof(Tint) ? Tint.Mix
        : throw new NotSupportedException($"A {type.Name} can't be tweened; give a float, Vector2 or Tint");
}
