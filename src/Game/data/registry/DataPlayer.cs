using System.Text.Json.Nodes;

namespace Lanternhold;

/// <summary>
/// The player's whole state: one object of each class that derives from <see cref="PlayerRecord"/>, loaded when the first one is asked for.
/// Texts of records that this version does not have stay as they are, here and in the aggregate.
/// </summary>
public static class DataPlayer
{
    /// <summary>Key of the aggregate, the text that holds the texts of all records.</summary>
    public const string ALL_DATA = "ALL_DATA";

    /// <summary>Added to a key, names the place where a text is kept that could not be read.</summary>
    public const string Damaged = ".damaged";

    /// <summary>The form in which everything is kept. Whoever changes it in a way that older saves don't fit counts up, and reads the older ones.</summary>
    public const int Version = 1;
    const string versionKey = "SaveVersion";

    static readonly List<PlayerRecord> records = [];
    static readonly List<DataPlayerType> damaged = [];
    static bool isLoaded;

    static DataPlayer()
    {
        // asking for the store first makes it end after this class, which still writes to it at the end of a run
        Preferences.Saving += static () => Player.Write(all: false);
        Host.AtEnd(Reset);
    }

    internal static List<PlayerRecord> Records { get { InitNew(); return records; } }

    /// <summary>Loads everything. Happens by itself when a record is asked for; the start-up does it at its own moment.</summary>
    public static void InitNew()
    {
        if (isLoaded) return;
        isLoaded = true;
        foreach (var (key, type) in classes.Value)
        {
            var record = (PlayerRecord)Activator.CreateInstance(type)!;
            (record.Type, record.Key) = (key, key.ToString());
            records.Add(record);
        }
        // a record may ask for another one while it loads: all are there, and none listens yet
        foreach (var record in records) Load(record);
        Preferences.Set(versionKey, Version);
        ForAll(static record => record.OnBegin());
        EventManager.Listen(EventName.Time.ResetDailyFeature, static () => ForAll(static record => { record.OnNewDay(); record.Save(); }));
        EventManager.Listen(EventName.Time.ResetWeeklyFeature, static () => ForAll(static record => { record.OnNewWeek(); record.Save(); }));
        EventManager.Listen(EventName.Time.ResetMonthlyFeature, static () => ForAll(static record => { record.OnNewMonth(); record.Save(); }));
        foreach (var moment in new EventId[] { EventName.ApplicationStatus.Pause, EventName.ApplicationStatus.Quit, EventName.ApplicationStatus.Destroy })
            EventManager.Listen(moment, SaveAll);
    }

    /// <summary>By their keys, in the order of these.</summary>
    static readonly Lazy<SortedDictionary<DataPlayerType, Type>> classes = new(static () =>
    {
        var found = new SortedDictionary<DataPlayerType, Type>();
        foreach (var type in Family.ClassesOf(typeof(PlayerRecord)))
        {
            if (Attribute.GetCustomAttribute(type, typeof(KeptAttribute), inherit: false) is not KeptAttribute kept) Log.Error($"{type.Name} is kept nowhere: it needs [Kept]");
            else if (!found.TryAdd(kept.Key, type)) Log.Error($"The same key: {kept.Key}\nRight: {found[kept.Key].Name}\nWrong: {type.Name}");
        }
        return found;
    });

    /// <summary>One that fails does not stop the others.</summary>
    static void ForAll(Action<PlayerRecord> act)
    {
        foreach (var record in records)
            try { act(record); }
            catch (Exception cause) { Log.Error($"{record.Key} failed", cause); }
    }

    /// <summary>A later form is not read here: what has become something else would be taken for damage.</summary>
    public static bool IsOfNewerGame => Preferences.GetInt(versionKey) > Version;

    /// <summary>Whether this version has a record for the key.</summary>
    public static bool Has(DataPlayerType key) => classes.Value.ContainsKey(key);

    /// <summary>Records whose saved text could not be read at this start, once: who asks tells the player.</summary>
    public static DataPlayerType[] TakeDamaged()
    {
        var found = damaged.ToArray();
        damaged.Clear();
        return found;
    }

    // ---- reading

    /// <summary>
    /// Reads a record. Where its text is damaged or missing, the one of the state before is taken; where that is no better, the record begins afresh.
    /// What can't be read is kept for whoever can mend it.
    /// </summary>
    static void Load(PlayerRecord record)
    {
        var (text, before) = (Preferences.GetText(record.Key), Preferences.GetTextBefore(record.Key));
        Exception? damage = null;
        if (text != "")
        {
            try { Read(record, text); return; }
            catch (Exception cause) { damage = cause; }
            PutAside(record.Key, text);
        }
        if (before != "" && before != text)
        {
            try
            {
                Read(record, before);
                Log.Warn($"The saved {record.Key} is {(damage == null ? "missing" : $"damaged ({damage.Message})")}; it is taken from the state before");
                return;
            }
            catch (Exception cause) { damage ??= cause; }
        }
        if (damage != null)
        {
            Log.Error($"The saved {record.Key} is damaged and was put aside", damage);
            damaged.Add(record.Type);
        }
        BeginAfresh(record);
    }

    static PlayerRecord Parse(PlayerRecord record, string saved)
    {
        var (text, type) = (record.OfOlder(saved), record.GetType());
        var read = (PlayerRecord?)Json.Read(text, type) ?? throw new FormatException("it is empty");
        return Json.Knows(text, type) ? Json.Mend(read) : throw new FormatException("nothing in it belongs there");
    }

    static void Read(PlayerRecord record, string text)
    {
        record.Take(Parse(record, text));
        record.text = text;
        record.OnLoad();
        // what an older version wrote, or what was mended
        if (Json.Write(record) != text) Player.Save(record, PlayerRecord.Wish.WithOthers);
    }

    static void BeginAfresh(PlayerRecord record)
    {
        record.Take((PlayerRecord)Activator.CreateInstance(record.GetType())!);
        record.Save();
        try
        {
            record.OnNew();
            record.OnLoad();
        }
        catch (Exception cause) { Log.Error($"{record.Key} does not begin afresh", cause); }
    }

    static void PutAside(string key, string text)
    {
        var place = key + Damaged;
        for (var number = 2; Preferences.Has(place) && Preferences.GetText(place) != text; number++) place = key + Damaged + number;
        Preferences.Set(place, text);
        Preferences.Delete(key);
    }

    // ---- all of it

    /// <summary>Writes everything now: the game may not come back.</summary>
    static void SaveAll()
    {
        Player.Write(all: true);
        Preferences.Flush();
    }

    /// <summary>One text with the texts of all records, for the cloud.</summary>
    public static string GetAllData()
    {
        InitNew();
        Player.Write(all: true);
        var texts = new Dictionary<string, string> { [versionKey] = $"{Version}" };
        foreach (var record in records) texts[record.Key] = record.text;
        foreach (var key in Preferences.Keys) if (IsRecordKey(key)) texts.TryAdd(key, Preferences.GetText(key));
        var all = Json.Write(texts);
        Preferences.Set(ALL_DATA, all);
        return all;
    }

    /// <summary>An aggregate that only a later version of the game can read.</summary>
    public static bool IsOfNewer(string json)
    {
        try { return Json.Read<Dictionary<string, string?>>(json)?.GetValueOrDefault(versionKey) is { } text && int.TryParse(text, out var version) && version > Version; }
        catch (System.Text.Json.JsonException) { return false; }
    }

    /// <summary>
    /// Replaces the player's state by an aggregate from another device: all of it, or nothing when any part of it does not fit.
    /// Records of which the aggregate says nothing keep their state.
    /// </summary>
    public static bool SetJson(string json)
    {
        InitNew();
        var known = new List<(PlayerRecord Record, PlayerRecord News, PlayerRecord Before)>();
        var others = new List<(string Key, string Text)>();
        try
        {
            foreach (var (name, text) in Json.Read<Dictionary<string, string?>>(json) ?? throw new FormatException("it is empty"))
            {
                if (name == versionKey && int.TryParse(text, out var version) && version > Version) throw new FormatException("it was made by a newer game");
                if (string.IsNullOrWhiteSpace(text) || name == versionKey) continue;
                var key = Enum.TryParse<DataPlayerType>(name, out var type) ? type.ToString() : name;
                if (records.Find(record => record.Key == key) is { } record)
                {
                    if (!Json.Knows(record.OfOlder(text), record.GetType())) Log.Warn($"The saved game has nothing in {key}");
                    else known.Add((record, HasGap(JsonNode.Parse(text)) ? throw new FormatException($"{key} has gaps") : Parse(record, text), record.Copy()));
                }
                else if (IsRecordKey(key)) others.Add((key, text));
                else Log.Warn($"The saved game names \"{name}\", which is nothing of the player's");
            }
            Take(known.Select(static part => (part.Record, part.News)));
        }
        catch (Exception cause)
        {
            Log.Error("The saved game from another device cannot be read; nothing was changed", cause);
            Take(known.Select(static part => (part.Record, part.Before)));
            return false;
        }
        Preferences.Set(ALL_DATA, json);
        foreach (var (key, text) in others) Preferences.Set(key, text);
        foreach (var (record, _, _) in known) record.Save();
        Player.Write(all: true);
        return true;
    }

    /// <summary>A list has lost something. The own save goes on with the rest; what comes from elsewhere must not take the place of what is whole.</summary>
    static bool HasGap(JsonNode? node) => node switch
    {
        JsonArray list => list.Any(static entry => entry == null || HasGap(entry)),
        JsonObject record => record.Any(static member => HasGap(member.Value)),
        _ => false,
    };

    static void Take(IEnumerable<(PlayerRecord Record, PlayerRecord News)> parts)
    {
        var all = parts.ToList();
        foreach (var (record, news) in all) record.Take(news);
        foreach (var (record, _) in all) record.OnLoad();
    }

    /// <summary>A key under which this or a newer version keeps a record: "PlayerMoney", "0".</summary>
    static bool IsRecordKey(string key) =>
        key.StartsWith("Player", StringComparison.Ordinal) ? key.All(char.IsAsciiLetterOrDigit) : key.Length > 0 && key.All(char.IsAsciiDigit);

    /// <summary>Back to a new player: everything in the store is forgotten.</summary>
    public static void ClearData()
    {
        InitNew();
        Preferences.DeleteAll();
        Preferences.Set(versionKey, Version);
        foreach (var record in records) BeginAfresh(record);
    }

    /// <summary>One record begins anew; the others stay as they are.</summary>
    public static void ClearData(DataPlayerType key)
    {
        if (Records.Find(record => record.Type == key) is not { } record) return;
        BeginAfresh(record);
        record.Save();
    }

    static void Reset()
    {
        Player.End(records);
        records.Clear();
        damaged.Clear();
        isLoaded = false;
    }
}
