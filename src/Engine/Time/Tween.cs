using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>What happens when a tween that loops comes to the end of its way.</summary>
public enum Loop
{
    /// <summary>From the beginning again.</summary>
    Restart,
    /// <summary>Back the way it came.</summary>
    Yoyo,
    /// <summary>On from where it is, by the same distance.</summary>
    Incremental,
}

/// <summary>
/// A value on its way to another: float, <see cref="Vector2"/> or <see cref="Tint"/>. This is only a handle; one kept
/// after the tween ended does nothing. A new tween of the same property does not stop an older one.
/// Options are given right after it is made: <c>thing.MoveTo(place, 0.5f).With(Ease.OutBack).Then(Land);</c>
/// </summary>
public readonly struct Tween
{
    readonly RunningTween? run;
    readonly int lease;

    internal Tween(RunningTween run) => (this.run, lease) = (run, run.Lease);

    RunningTween? Live => run?.Lease == lease ? run : null;

    public bool IsRunning => Live != null;

    /// <summary>
    /// Moves a property of an object from where it is when the tween begins. Lambdas that capture nothing cost no memory.
    /// It ends silently when the object is destroyed. A length of 0 applies in this call, also while game time stands still.
    /// </summary>
    public static Tween To<T, V>(T target, Func<T, V> get, Action<T, V> set, V to, float seconds) where T : class where V : struct =>
        RunningTween<T, V>.Start(target, target, get, set, default, to, seconds);

    /// <summary>Hands the values between two ends to <paramref name="set"/>. The owner, if any, ends it by being destroyed.</summary>
    public static Tween Run<V>(object? owner, V from, V to, float seconds, Action<V> set) where V : struct =>
        RunningTween<Action<V>, V>.Start(owner, set, null, static (set, value) => set(value), from, to, seconds);

    /// <summary>Ends all tweens of an owner, where they are or, if asked, at their ends with their callbacks.</summary>
    public static void KillAll(object owner, bool complete = false) => Tweens.Kill(owner, complete);

    public Tween With(Ease ease) { if (Live is { } r) r.Ease = ease; return this; }

    /// <summary>A curve of one's own: part of the time to part of the way.</summary>
    public Tween With(Func<float, float> curve) { if (Live is { } r) r.Curve = curve; return this; }

    /// <summary>Which time it follows; game time unless said otherwise.</summary>
    public Tween On(Clock clock) { Live?.Follow(clock); return this; }

    public Tween After(float seconds) { Live?.Wait(seconds); return this; }

    /// <summary>Goes the way several times, or without end when <paramref name="times"/> is below 0.</summary>
    public Tween Repeat(int times = -1, Loop loop = Loop.Restart) { if (Live is { } r) (r.Times, r.Loop) = (times == 0 ? 1 : times, loop); return this; }

    /// <summary>Called once, when it has arrived; not when it is killed.</summary>
    public Tween Then(Action done) { if (Live is { } r) r.Done += done; return this; }

    /// <summary>Called each time a loop ends, before the next; at most once a step.</summary>
    public Tween EachLoop(Action looped) { if (Live is { } r) r.Looped += looped; return this; }

    /// <summary>Stops where it is, without its callback.</summary>
    public void Kill() => Live?.End();

    /// <summary>Jumps to its end, or that of its current loop when it has none, and calls back.</summary>
    public void Complete() => Live?.Complete();
}
