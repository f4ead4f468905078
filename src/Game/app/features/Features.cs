namespace Lanternhold;

/// <summary>All features of the game, in their order.</summary>
public static class Features
{
    static List<Feature>? all;

    static Features() => Host.AtEnd(() => all = null);

    public static List<Feature> All => all ??= [.. Family.Members<Feature>().OrderBy(static feature => feature.Turn)];

    /// <summary>The feature that a part of the campaign opens.</summary>
    public static Feature? Of(FeatureType type) => All.Find(feature => feature.Type == type || feature.Parts.Contains(type));

    /// <summary>It exists, the campaign has opened it, and it is on.</summary>
    public static bool IsOpen(FeatureType type) => Of(type) is { IsOn: true } && FeatureService.IsUnlockFeature(type);

    /// <summary>The player can do something with it: it belongs to nobody, or to a feature that is open.</summary>
    public static bool HasUse(MoneyType money) => FeatureMoney.OwnerOf(money) is not { } feature || IsOpen(feature);

    /// <summary>The feature that begins in a window.</summary>
    public static Feature? Behind(string window) => All.Find(feature => feature.Window == window);

    /// <summary>How many things wait behind a window.</summary>
    public static int CountNews(string window) => Behind(window) is { } feature ? Count(feature, feature.News) : 0;

    /// <summary>The same without what home takes with one press for all.</summary>
    public static int CountRest(string window) => Behind(window) is { } feature ? Count(feature, feature.Rest ?? (feature.Collect == null ? feature.News : null)) : 0;

    static int Count(Feature feature, Func<int>? news)
    {
        var count = 0;
        if (news != null) Try(feature, "count its news", () => count = news());
        return count;
    }

    /// <summary>What would make the player stronger with one press, and the most; of all that is open, or only of some.</summary>
    public static QuickHelp? GetHelp(Func<Feature, bool>? isAsked = null) => GetHelps(isAsked).FirstOrDefault();

    /// <summary>The best that each feature has, the most first.</summary>
    public static IEnumerable<QuickHelp> GetHelps(Func<Feature, bool>? isAsked = null)
    {
        var found = new List<QuickHelp>();
        // who has not been home since it opened has it all the same
        foreach (var feature in All) if (feature.Help is { } find && isAsked?.Invoke(feature) != false && feature.IsUnlocked) Try(feature, "help", () => { if (find() is { } help) found.Add(help with { Of = feature }); });
        return found.OrderByDescending(static help => help.Worth);
    }

    /// <summary>What stands still and could be set going, first where time is lost; of all that is open, or only of some.</summary>
    public static QuickHelp[] GetIdle(Func<Feature, bool>? isAsked = null)
    {
        var idle = new List<QuickHelp>();
        foreach (var feature in All.OrderByDescending(static feature => feature.CallsEachDay)) if (feature is { Idle: { } find, IsOn: true, IsMet: true })
            Try(feature, "look for idle hands", () => { if (isAsked?.Invoke(feature) != false && find() is { } help) idle.Add(help); });
        return [.. idle];
    }

    /// <summary>What went on by itself while the player was away, and has cost him something; told once.</summary>
    public static NightWork? GetOvernight()
    {
        NightWork? work = null;
        foreach (var feature in All) if (work == null && feature is { Overnight: { } find, IsMet: true }) Try(feature, "tell of the night", () => work = find());
        return work;
    }

    /// <summary>What comes next, or ends.</summary>
    public static string GetAhead()
    {
        var ahead = new List<(long In, string Words)>();
        foreach (var feature in All) if (feature.IsUnlocked) Try(feature, "look ahead", () => { if (feature.LookAhead() is { } next) ahead.Add(next); });
        return ahead.Count > 0 ? ahead.MinBy(static next => next.In).Words : "";
    }

    /// <summary>Of things that have just come the one that does most for the player at once, and what it does; what needs his press comes before what helps by itself.</summary>
    public static (Resource Thing, QuickHelp Help)? GetFind(IEnumerable<Resource> things)
    {
        var found = new List<(Resource, QuickHelp Help)>();
        foreach (var thing in things)
            foreach (var feature in All)
                if (feature.Suits is { } suits) Try(feature, "look at what has come", () => { if (suits(thing) is { } help) found.Add((thing, help)); });
        return found.Count > 0 ? found.MaxBy(static one => (one.Help.Press != "", one.Help.Gain)) : null;
    }

    /// <summary>What he can do at once with a thing that he has bought.</summary>
    public static (Resource Thing, QuickHelp Help)? GetWanted(Resource thing)
    {
        QuickHelp? use = null;
        foreach (var feature in All) if (use == null && feature.Wanted is { } wanted) Try(feature, "use what was bought", () => use = wanted(thing));
        return use == null ? null : (thing, use);
    }

    /// <summary>What the player lacks of a currency for the thing that needs least of it, and the name of that. It has to be all that keeps the thing from growing.</summary>
    public static (string Name, float Missing)? GetNeed(MoneyType money)
    {
        var (needs, owned) = (new List<(string, float Missing)>(), MoneyService.GetMoney(money).number);
        foreach (var feature in All)
            if (feature is { CanGrow: { } grows, IsUnlocked: true })
                Try(feature, "say what could grow", () => needs.AddRange(from growth in grows() let lacking = growth.Price.Where(static price => !MoneyService.IsEnoughMoney(price)).ToArray()
                    where lacking.Length == 1 && lacking[0].id == (int)money select (growth.Name, lacking[0].number - owned)));
        return needs.Count > 0 ? needs.MinBy(static need => need.Missing) : null;
    }

    /// <summary>Made-up content for a window that shows such a thing.</summary>
    public static object? Preview(Type property) => All.Select(feature => feature.PreviewOf(property)).FirstOrDefault(sample => sample != null)?.Invoke();

    /// <summary>Starts all of them at once. Says so at the end when one is missing.</summary>
    internal static async Task Start()
    {
        if ((await Task.WhenAll(All.Select(IsStarted))).Contains(false)) throw new InvalidOperationException("one of them is missing");
    }

    static async Task<bool> IsStarted(Feature feature)
    {
        try { await feature.AtStart(); return true; }
        catch (Exception cause) { Fail(feature, "start", cause); return false; }
    }

    internal static void AtHome(SceneObject home)
    {
        foreach (var feature in All) Try(feature, "come home", () => feature.AtHome(home));
    }

    /// <summary>Lets one feature show something to the player, the first that has to; false when there was nothing.</summary>
    internal static Task<bool> Ask(Func<bool> isWanted) => First(static feature => feature.Ask(), isWanted, "ask the player");

    /// <summary>What takes the player back to where he went into battle. Who goes elsewhere before that does not want it the next time either.</summary>
    internal static Func<Func<bool>, Task<bool>> Return()
    {
        Dictionary<Feature, Func<Task<bool>>> ways = [];
        foreach (var feature in All) Try(feature, "know who comes back", () => { if (feature.Return() is { } way) ways[feature] = way; });
        return isWanted => First(feature => ways.TryGetValue(feature, out var way) ? way() : Task.FromResult(false), isWanted, "take the player back");
    }

    static async Task<bool> First(Func<Feature, Task<bool>> shows, Func<bool> isWanted, string what)
    {
        foreach (var feature in All)
        {
            try { if (await shows(feature)) return true; }
            catch (Exception cause) when (cause is not OperationCanceledException) { Fail(feature, what, cause); }
            if (!isWanted()) break;
        }
        return false;
    }

    static void Try(Feature feature, string what, Action step)
    {
        try { step(); }
        catch (Exception cause) { Fail(feature, what, cause); }
    }

    static void Fail(Feature feature, string what, Exception cause) => Log.Error($"{feature.GetType().Name} could not {what}", cause);
}
