namespace Lanternhold;

/// <summary>Keeps a crowded battle clear: what was heard a moment ago is quieter or left out, and only so many effects sound at once.</summary>
sealed class Crowd
{
    /// <summary>Seconds within which an effect does not start twice.</summary>
    public const double Apart = 0.06;
    const double Memory = 0.5;
    const int AtOnce = 12;

    readonly List<(Sound Sound, double Start, double End)> heard = [];

    public void Clear() => heard.Clear();

    /// <summary>The gain in dB at which an effect may start now; null if it is not played.</summary>
    public float? Ask(Sound sound, double now)
    {
        int kept = 0, sounding = 0, same = 0;
        var justNow = false;
        for (var i = 0; i < heard.Count; i++)
        {
            var one = heard[i];
            if (one.End < now && one.Start < now - Memory) continue;
            heard[kept++] = one;
            if (one.End > now) sounding++;
            if (one.Sound != sound || one.Start <= now - Memory) continue;
            same++;
            justNow |= one.Start > now - Apart;
        }
        heard.RemoveRange(kept, heard.Count - kept);
        if (justNow || sounding >= AtOnce) return null;
        heard.Add((sound, now, now + sound.Seconds));
        return MathF.Max(-9, -3 * same);
    }
}
