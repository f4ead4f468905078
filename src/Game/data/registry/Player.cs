namespace Lanternhold;

/// <summary>
/// What the player owns and has done: <c>Player.Get&lt;PlayerVisits&gt;().count</c> reads, <c>Player.Change&lt;PlayerVisits&gt;().count++</c> changes.
/// All that one step has changed is written together at its end, so that a kill never leaves a price paid and the goods missing.
/// </summary>
public static class Player
{
    /// <summary>The record of a class, found without a look-up: records are asked for in hot code.</summary>
    static class Slot<T> where T : PlayerRecord
    {
        public static T? Record;
        public static int Run;
    }

    static readonly List<PlayerRecord> changed = [];
    // counts up with each run; slots of an older one are looked up anew
    static int run = 1;

    /// <summary>To read. Whoever changes what he gets here is named in the log at the end of the run.</summary>
    public static T Get<T>() where T : PlayerRecord => Slot<T>.Run == run ? Slot<T>.Record! : Find<T>();

    /// <summary>To change, in this step.</summary>
    public static T Change<T>() where T : PlayerRecord
    {
        var record = Get<T>();
        record.Save();
        return record;
    }

    static T Find<T>() where T : PlayerRecord
    {
        foreach (var record in DataPlayer.Records)
        {
            if (record.GetType() != typeof(T)) continue;
            (Slot<T>.Record, Slot<T>.Run) = ((T)record, run);
            return (T)record;
        }
        throw new InvalidOperationException($"{typeof(T).Name} is no record of the player: it needs [Kept]");
    }

    internal static void Save(PlayerRecord record, PlayerRecord.Wish wish)
    {
        if (record.wish == PlayerRecord.Wish.None) changed.Add(record);
        if (record.wish < wish) record.wish = wish;
    }

    static bool isLent;

    /// <summary>For who only tries something out: until <see cref="TakeBack"/> nothing that changes is written, and then all is as it was now.</summary>
    public static void Lend()
    {
        DataPlayer.InitNew();
        Write(all: true);
        isLent = true;
    }

    public static void TakeBack()
    {
        isLent = false;
        foreach (var record in changed) record.Take((PlayerRecord)Json.Read(record.text, record.GetType())!);
        foreach (var record in changed.ToArray()) record.OnLoad();
    }

    /// <summary>Hands the texts of all that has changed to the store, if something wants to be written or <paramref name="all"/> is.</summary>
    internal static void Write(bool all)
    {
        if (isLent || !all && !changed.Exists(static record => record.wish == PlayerRecord.Wish.Now)) return;
        foreach (var record in changed)
        {
            record.wish = PlayerRecord.Wish.None;
            try { Preferences.Set(record.Key, record.text = Json.Write(record)); }
            catch (Exception cause) { Log.Error($"{record.Key} could not be saved", cause); }
        }
        changed.Clear();
    }

    /// <summary>The run ends: everything is written, also what somebody changed without saying so.</summary>
    internal static void End(List<PlayerRecord> records)
    {
        Write(all: true);
        foreach (var record in records)
        {
            if (Json.Write(record) == record.text) continue;
            Log.Error($"{record.Key} was changed without being saved: that takes Player.Change<{record.GetType().Name}>()");
            record.Save();
        }
        Write(all: true);
        run++;
    }
}
