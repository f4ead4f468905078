namespace Lanternhold.Engine;

/// <summary>Nothing that is said in a fight lies over anything else: what matters most is read, and of equals what was there first. The others wait until there is room, or are gone by then.</summary>
public static class OneVoice
{
    /// <summary>How quickly words come and go.</summary>
    const float Hurry = 10;

    static readonly List<WordsView> all = [];
    static readonly List<Rect> read = [];
    static double before;

    static OneVoice() => Host.AtEnd(static () => (before, IsHushed) = (0, false));

    /// <summary>Nothing of it is read, now or later: the picture shows somebody else than to whom it is said.</summary>
    public static bool IsHushed { get; set; }

    internal static void Begin() => all.Clear();

    /// <summary>They are a few dozen.</summary>
    internal static void Add(WordsView words)
    {
        var at = all.Count;
        while (at > 0 && words.ComesBefore(all[at - 1])) at--;
        all.Insert(at, words);
    }

    internal static void Listen()
    {
        var part = Math.Clamp((float)(Time.Now - before) * Hurry, 0, 1);
        before = Time.Now;
        read.Clear();
        foreach (var words in all)
        {
            var area = words.Area;
            words.IsOver |= IsHushed;
            var isFree = !words.IsOver;
            foreach (var other in read) isFree &= !area.Overlaps(other);
            if (isFree) read.Add(area);
            words.Clear += Math.Clamp((isFree ? 1 : 0) - words.Clear, -part, part);
        }
    }
}
