namespace Lanternhold.Engine;

/// <summary>
/// Runs the game: one step after another, on one thread, driven by the window, a test or a benchmark alike.
/// Static state of the game begins anew with each run: whoever holds some registers its reset with <see cref="AtEnd"/>.
/// </summary>
public static class Host
{
    static readonly List<Action> atEnd = [], frames = [], lates = [];

    public static bool IsRunning { get; private set; }
    public static bool IsQuitting { get; private set; }

    /// <summary>Set when the game wants to close; the window then ends its loop.</summary>
    public static bool QuitAsked { get; private set; }

    /// <summary>Shows a file with whatever the system has for it. Without a window nothing is shown.</summary>
    public static Action<string> OpenFile { get; set; } = static _ => { };

    /// <summary>Begins a run, ending the one before.</summary>
    public static void Start(ulong seed = 1)
    {
        End();
        Flow.Reset();
        Rng.Game = new Rng(seed);
        IsRunning = true;
    }

    /// <summary>
    /// Calls <paramref name="reset"/> at the end of each run, to put static state back to its beginning.
    /// Register once, in the static constructor of the class that holds the state; at the start several threads do so.
    /// </summary>
    public static void AtEnd(Action reset) { lock (atEnd) atEnd.Add(reset); }

    /// <summary>
    /// Calls the first action in each step before all per-frame hooks, and the second before all late hooks, in every run.
    /// Register once, in the static constructor of the class that holds what they run.
    /// </summary>
    public static void EachStep(Action frame, Action? late = null)
    {
        frames.Add(frame);
        if (late != null) lates.Add(late);
    }

    /// <summary>One logic step of 1/60 s. The order is part of the engine's contract: docs/architecture.md.</summary>
    public static void Step()
    {
        Flow.Enter();
        Time.Advance();
        // 1 input
        Input.Step();
        // 2 awaited frames and delays that are due, results of other threads
        Flow.Step();
        Wait.Step();
        // 3 started hooks of new objects
        Lifecycle.StartNew();
        // 4 tweens, shared actions, then per-frame hooks
        Tweens.Step();
        for (var i = 0; i < frames.Count; i++) frames[i]();
        Lifecycle.Frame();
        // 5 bodies and contacts
        if (Time.Delta > 0)
        {
            Lifecycle.FixedStep();
            PathAgent.StepAll();
            Contacts.Step();
        }
        // 6 late hooks
        for (var i = 0; i < lates.Count; i++) lates[i]();
        Lifecycle.Late();
        // 7 end of frame
        Wait.EndStep();
        // 8 the player's file, if something changed
        Preferences.Step();
    }

    /// <summary>Steps for that many seconds of unscaled time.</summary>
    public static void Run(float seconds)
    {
        for (var steps = (int)MathF.Round(seconds / Time.Step); steps > 0; steps--) Step();
    }

    public static void Pause(bool paused) => Lifecycle.App(c => c.OnPause(paused));
    public static void Focus(bool focused) => Lifecycle.App(c => c.OnFocus(focused));

    public static void AskQuit() => QuitAsked = true;

    /// <summary>Ends the run: the quit hooks, then everything is destroyed and all static state reset.</summary>
    public static void End()
    {
        if (IsRunning)
        {
            IsQuitting = true;
            Lifecycle.App(c => c.OnQuit());
        }
        Scenes.Reset();
        for (var i = atEnd.Count - 1; i >= 0; i--)
            try { atEnd[i](); } catch (Exception cause) { Log.Error("A reset failed", cause); }
        Lifecycle.Reset();
        Tweens.Reset();
        PathAgent.Reset();
        Physics.Reset();
        Wait.Reset();
        Time.Reset();
        Input.Reset();
        SceneObject.ResetIds();
        IsRunning = IsQuitting = QuitAsked = false;
    }
}
