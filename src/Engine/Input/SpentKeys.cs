namespace Lanternhold.Engine;

/// <summary>
/// Keys that led or struck in the world as something came by itself. For all that has come since then they mean nothing until the player has let go of them for a good moment;
/// who leads somebody with them still does. Who has struck only now and then may be about to do so again: his key means nothing until he can have seen what came.
/// </summary>
static class SpentKeys
{
    /// <summary>Seconds: longer than between two strokes of who strikes calmly.</summary>
    const float moment = 1.2f;

    /// <summary>Those whose last press the world has heard, and when they were last down.</summary>
    static readonly Dictionary<Key, double> busy = [];
    static readonly HashSet<Key> spent = [];

    /// <summary>When something last came by itself, and seconds in which he reads it as long as it lies over the world.</summary>
    static double came = double.MinValue;
    static float reads;

    static bool IsBusy(Key key) => Input.IsDown(key) || busy.TryGetValue(key, out var last) && FirstSight.Since(last) < moment;

    public static bool Has(Key key) => spent.Contains(key) && (IsBusy(key) || FirstSight.IsNew(came, Ui.GoesBy(Key.None) ? reads : FirstSight.Surprise));

    /// <summary>Something comes by itself.</summary>
    public static void Begin(float reads)
    {
        (came, SpentKeys.reads) = (Time.UnscaledNow, reads);
        spent.UnionWith(busy.Keys);
    }

    /// <summary>Before anybody hears that it goes down.</summary>
    public static void Press(Key key) { if (!Has(key)) spent.Remove(key); }

    /// <summary>Somebody has heard it.</summary>
    public static void Hear(Key key, bool isInWorld)
    {
        if (isInWorld) busy[key] = Time.UnscaledNow;
        else if (!spent.Contains(key)) busy.Remove(key);
    }

    /// <summary>It went down or up just now.</summary>
    public static void Stay(Key key) { if (busy.ContainsKey(key)) busy[key] = Time.UnscaledNow; }

    public static void Forget()
    {
        busy.Clear();
        spent.Clear();
        came = double.MinValue;
    }
}
