namespace Lanternhold;

/// <summary>Asks the templates of units what they are: <c>unit.Is(UnitTag.Tower)</c>, also of one that is only known by its id.</summary>
public static class UnitTags
{
    const string buildings = "GamePlay/Building/Sets/Set0", others = "GamePlay/Unit";

    static readonly Dictionary<int, UnitTag[]> kinds = [], dreads = [];
    static readonly Dictionary<UnitTag, int[]> units = [];

    static UnitTags() => Host.AtEnd(() => { kinds.Clear(); dreads.Clear(); units.Clear(); });

    public static bool Is(this int unitId, UnitTag tag)
    {
        if (!kinds.TryGetValue(unitId, out var said)) kinds[unitId] = said = Say<UnitTag>(unitId, "kinds", "tag");
        return Array.IndexOf(said, tag) >= 0;
    }

    /// <summary>The ids of all units that are so, in order.</summary>
    public static IReadOnlyList<int> All(UnitTag tag)
    {
        if (!units.TryGetValue(tag, out var all))
            units[tag] = all = [.. Assets.Below(buildings).Concat(Assets.Below(others)).Select(path => int.TryParse(path[(path.LastIndexOf('_') + 1)..], out var id) ? id : 0)
                .Where(id => id > 0 && id.Is(tag)).Order()];
        return all;
    }

    /// <summary>The kinds of buildings that somebody dreads: one, or two of a boss.</summary>
    public static IReadOnlyList<UnitTag> DreadsOf(int unitId)
    {
        if (!dreads.TryGetValue(unitId, out var said)) dreads[unitId] = said = Say<UnitTag>(unitId, "dreads");
        return said;
    }

    /// <summary>The names that stand in some fields of its template.</summary>
    public static T[] Say<T>(int unitId, params ReadOnlySpan<string> fields) where T : struct, Enum
    {
        var path = $"{(U.IsUnitType(unitId, UnitType.Build) ? buildings : others)}/unit_{unitId}";
        // some have rows, but no template yet
        if (Assets.File(path, ".xml") == null || Assets.Load<Template>(path) is not { } template) return [];
        var said = new List<T>();
        foreach (var field in fields) foreach (var word in template.Says(field).Split(',')) if (Enum.TryParse<T>(word, out var tag)) said.Add(tag);
        return [.. said];
    }
}
