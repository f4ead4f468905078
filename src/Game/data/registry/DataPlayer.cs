namespace Lanternhold;

/// <summary>
/// The player's whole state: one module of each class that derives from <see cref="DataPlayerBase"/>, loaded when the first one is asked for.
/// What a module saves is written at the end of the step, together with everything else that the step changed, so that a kill never
/// leaves a price paid and the goods missing. Texts of modules that this version does not have stay as they are, here and in the aggregate.
/// </summary>
public static class DataPlayer
{
    /// <summary>Key of the aggregate, the text that holds the texts of all modules.</summary>
    public const string ALL_DATA = "ALL_DATA";

    /// <summary>Added to a key, names the place where a text is kept that could not be read.</summary>
    public const string Damaged = ".damaged";

    /// <summary>The module of a class, found without a look-up: modules are asked for in hot code.</summary>
    static class Slot<T> where T : DataPlayerBase
    {
        public static T? Module;
        public static int Generation;
    }

    static readonly List<DataPlayerBase> modules = [];
    static readonly List<DataPlayerBase> changed = [];
    static readonly List<DataPlayerType> damaged = [];
    static bool isLoaded;
    // counts up whenever a module object is replaced; slots of an older generation are looked up anew
    static int generation = 1;

    static DataPlayer()
    {
        // asking for the store first makes it end after this class, which still writes to it at the end of a run
        Preferences.Saving += WriteChanged;
        Host.AtEnd(Reset);
    }

    /// <summary>Loads every module. Happens by itself when a module is asked for; the start-up does it at its own moment.</summary>
    public static void InitNew()
    {
        if (isLoaded) return;
        isLoaded = true;
        foreach (var type in Family.ClassesOf(typeof(DataPlayerBase))) modules.Add((DataPlayerBase)Activator.CreateInstance(type)!);
        modules.Sort((a, b) => a.type.CompareTo(b.type));
        for (var i = modules.Count - 1; i > 0; i--)
        {
            if (modules[i].type != modules[i - 1].type) continue;
            Log.Error($"The same key: {modules[i].Key}\nRight: {modules[i - 1]}\nWrong: {modules[i]}");
            modules.RemoveAt(i);
        }
        // a module may ask for another one while it loads: all are there, and none listens yet
        foreach (var module in modules) Load(module);
        foreach (var module in modules) module.StartListening();
        foreach (var moment in new EventId[] { EventName.ApplicationStatus.Pause, EventName.ApplicationStatus.Quit, EventName.ApplicationStatus.Destroy })
            EventManager.Listen(moment, SaveAll, replace: true);
    }

    /// <summary>The player's module of that class.</summary>
    public static T GetModule<T>() where T : DataPlayerBase => Slot<T>.Generation == generation ? Slot<T>.Module! : Find<T>();

    static T Find<T>() where T : DataPlayerBase
    {
        InitNew();
        foreach (var module in modules)
        {
            if (module is not T found || module.GetType() != typeof(T)) continue;
            (Slot<T>.Module, Slot<T>.Generation) = (found, generation);
            return found;
        }
        throw new InvalidOperationException($"{typeof(T).Name} is no module of the player's data");
    }

    /// <summary>Null when this version has no such module.</summary>
    public static DataPlayerBase? GetModule(DataPlayerType type)
    {
        InitNew();
        return modules.Find(module => module.type == type);
    }

    /// <summary>Modules whose saved text could not be read at this start, once: who asks tells the player.</summary>
    public static DataPlayerType[] TakeDamaged()
    {
        var found = damaged.ToArray();
        damaged.Clear();
        return found;
    }

    /// <summary>Loads a module; one whose text is damaged starts afresh, and the text is kept for whoever can mend it.</summary>
    static void Load(DataPlayerBase module)
    {
        try { module.Load(); }
        catch (Exception cause)
        {
            Log.Error($"The saved {module.Key} is damaged and was put aside", cause);
            var text = Preferences.GetText(module.Key);
            var place = module.Key + Damaged;
            for (var number = 2; Preferences.Has(place) && Preferences.GetText(place) != text; number++) place = module.Key + Damaged + number;
            Preferences.Set(place, text);
            Preferences.Delete(module.Key);
            damaged.Add(module.type);
            try { module.Load(); }
            catch (Exception again) { Log.Error($"{module.Key} does not begin afresh", again); }
        }
    }

    internal static void SaveLater(DataPlayerBase module)
    {
        if (module.IsChanged) return;
        module.IsChanged = true;
        changed.Add(module);
    }

    /// <summary>Hands the texts of all changed modules to the store.</summary>
    static void WriteChanged()
    {
        foreach (var module in changed)
        {
            module.IsChanged = false;
            try { Preferences.Set(module.Key, module.GetDataJson()); }
            catch (Exception cause) { Log.Error($"{module.Key} could not be saved", cause); }
        }
        changed.Clear();
    }

    /// <summary>Writes everything now, also what was changed without saving: the game may not come back.</summary>
    static void SaveAll()
    {
        foreach (var module in modules) module.Save();
        WriteChanged();
        Preferences.Flush();
    }

    /// <summary>One text with the texts of all modules, for the cloud.</summary>
    public static string GetAllData()
    {
        InitNew();
        WriteChanged();
        var texts = new Dictionary<string, string>();
        foreach (var module in modules) texts[module.Key] = module.GetDataJson();
        foreach (var key in Preferences.Keys) if (IsModuleKey(key)) texts.TryAdd(key, Preferences.GetText(key));
        var all = Json.Write(texts);
        Preferences.Set(ALL_DATA, all);
        return all;
    }

    /// <summary>
    /// Replaces the player's state by an aggregate from another device: all of it, or nothing when any part of it cannot be read.
    /// Modules that the aggregate does not name, or names with an empty text, keep their state.
    /// </summary>
    public static bool SetJson(string json)
    {
        InitNew();
        var known = new List<(DataPlayerBase Module, string Text)>();
        var others = new List<(string Key, string Text)>();
        try
        {
            foreach (var (name, text) in Json.Read<Dictionary<string, string?>>(json) ?? throw new FormatException("it is empty"))
            {
                if (string.IsNullOrWhiteSpace(text)) continue;
                var key = Enum.TryParse<DataPlayerType>(name, out var type) ? type.ToString() : name;
                if (modules.Find(module => module.Key == key) is { } module)
                {
                    module.Check(text);
                    known.Add((module, text));
                }
                else if (IsModuleKey(key)) others.Add((key, text));
                else Log.Warn($"The saved game names \"{name}\", which is nothing of the player's");
            }
        }
        catch (Exception cause)
        {
            Log.Error("The saved game from another device cannot be read; nothing was changed", cause);
            return false;
        }
        Preferences.Set(ALL_DATA, json);
        foreach (var (key, text) in others) Preferences.Set(key, text);
        foreach (var (module, text) in known)
        {
            try { module.SynchronizeData(text); }
            catch (Exception cause) { Log.Error($"{module.Key} did not follow the other device", cause); }
        }
        WriteChanged();
        return true;
    }

    /// <summary>A key under which a module of this or a newer version keeps its text: "PlayerMoney", "0".</summary>
    static bool IsModuleKey(string key) =>
        key.StartsWith("Player", StringComparison.Ordinal) ? key.All(char.IsAsciiLetterOrDigit) : key.Length > 0 && key.All(char.IsAsciiDigit);

    /// <summary>Back to a new player: everything in the store is forgotten.</summary>
    public static void ClearData()
    {
        foreach (var module in modules) module.StopListening();
        Forget();
        Preferences.DeleteAll();
        InitNew();
    }

    /// <summary>Back to a new player in one module.</summary>
    public static void CheatClearData(DataPlayerType type)
    {
        if (GetModule(type) is not { } module) return;
        Preferences.Delete(module.Key);
        module.StopListening();
        module.Load();
        module.StartListening();
    }

    static void Forget()
    {
        modules.Clear();
        changed.Clear();
        isLoaded = false;
        generation++;
    }

    static void Reset()
    {
        WriteChanged();
        Forget();
        damaged.Clear();
    }
}
