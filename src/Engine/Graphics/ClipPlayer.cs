namespace Lanternhold.Engine;

/// <summary>
/// Plays the clips of a rig: keeps its moment and calls its marks, each exactly once a pass and in order, at any speed and without a window.
/// </summary>
public sealed class ClipPlayer
{
    static readonly HashSet<(Rig, string)> missing = [];

    Rig? rig;
    int nextMark, change;
    bool ended;

    /// <summary>The state that its clip was found for: those who fight ask for the same one in each step.</summary>
    string? found;

    // the one-shot that ended last, and how long ago: asked for again at once, it goes on from there, so that blows keep their rate
    Clip? past;
    float since;
    long pastStep;

    public Clip? Clip { get; private set; }

    /// <summary>Seconds of the clip that have passed.</summary>
    public float Time { get; private set; }

    /// <summary>The state that was asked for last, or that followed it by itself.</summary>
    public string State { get; private set; } = "";

    /// <summary>A clip that does not repeat is at its end.</summary>
    public bool Ended => ended;

    public Action<string>? Marked { get; set; }

    /// <summary>Another rig goes on with the same clip, if it has one of that name.</summary>
    public Rig? Rig
    {
        get => rig;
        set
        {
            if (rig == value) return;
            rig = value;
            found = null;
            if (Clip == null) return;
            var time = Time;
            Clip = rig?.Clip(State) ?? rig?.Clip("idle");
            Time = Clip == null ? 0 : Math.Min(time, Clip.Length);
            nextMark = 0;
            while (Clip != null && nextMark < Clip.Marks.Count && Clip.Marks[nextMark].At <= Time) nextMark++;
            past = null;
        }
    }

    /// <summary>
    /// Shows a state. One that plays already goes on; one that has ended starts anew.
    /// False when the rig has no such clip: then nothing changes.
    /// </summary>
    public bool Play(string state)
    {
        if (ReferenceEquals(state, found) && !ended) return true;
        if (rig?.Clip(state) is not { } clip)
        {
            if (rig != null && missing.Add((rig, state))) Log.Warn($"{Rigs.FileOf(rig.Name.Split('+')[0])}: there is no clip for the state \"{state}\"");
            return false;
        }
        if (clip == Clip && !ended) { State = found = state; return true; }
        Start(clip, state, clip == past && Engine.Time.Frame - pastStep <= 1 ? Math.Min(since, clip.Length) : 0);
        return true;
    }

    /// <summary>Shows a state from its beginning, even if it plays already.</summary>
    public bool Restart(string state)
    {
        Clip = null;
        found = null;
        past = null;
        return Play(state);
    }

    void Start(Clip clip, string state, float time)
    {
        (Clip, State, Time, nextMark, ended, found) = (clip, state, time, 0, false, state);
        change++;
    }

    public void Advance(float seconds)
    {
        if (Clip == null || seconds <= 0) return;
        since += seconds;
        if (ended) return;
        while (true)
        {
            var (clip, to) = (Clip, Time + seconds);
            while (nextMark < clip.Marks.Count && clip.Marks[nextMark].At <= to)
            {
                var (mark, before) = (clip.Marks[nextMark++], change);
                try { Marked?.Invoke(mark.Name); }
                catch (Exception cause) { Log.Error($"The mark {mark.Name} of {rig}, clip {clip.Name}, failed", cause); }
                // whoever was called may have asked for another clip
                if (change != before || Clip != clip) return;
            }
            if (to < clip.Length) { Time = to; return; }
            seconds = to - clip.Length;
            if (clip.Loop) { (Time, nextMark) = (0, 0); continue; }
            (past, since, pastStep) = (clip, seconds, Engine.Time.Frame);
            if (clip.Then != null && rig!.Clip(clip.Then) is { } then) { Start(then, clip.Then, 0); continue; }
            (Time, ended) = (clip.Length, true);
            return;
        }
    }
}
