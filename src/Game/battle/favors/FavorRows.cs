namespace Lanternhold;

/// <summary>Finds rows of favors that nobody plays, and values that their class does not take, or lacks.</summary>
static class FavorRows
{
    public static IEnumerable<string> Check(string path)
    {
        if (!path.EndsWith("favor_config", StringComparison.OrdinalIgnoreCase) || Assets.Load<FavorCollection>(path) is not { } all) yield break;
        var file = Assets.File(path, ".json")!;
        var lines = File.ReadAllLines(file);
        foreach (var (id, rarity, reason) in Mistakes(all))
            yield return $"assets/{path}.json:{Array.FindIndex(lines, line => line.Contains($"\"id\": {id},")) + 1}: favor {id}, {rarity}: {reason}";
    }

    internal static IEnumerable<(int Id, Rarity Rarity, string Reason)> Mistakes(FavorCollection all)
    {
        var rows = all.dataGroups.SelectMany(family => family.favorConfigs, (family, row) => (family.id, row.rarityUnlock, row)).ToList();
        var known = FavorFactory.All.ToHashSet();
        foreach (var (id, rarity) in known) if (!rows.Exists(row => (row.id, row.rarityUnlock) == (id, rarity))) yield return (id, rarity, "it has a class, but no row");
        foreach (var (rarity, pool) in all.dict)
            foreach (var id in pool.poolList) if (all.GetFavorConfig(id, (Rarity)rarity) == null) yield return (id, (Rarity)rarity, "it is offered, but has no row");
        foreach (var (id, rarity, row) in rows)
        {
            if (!known.Contains((id, rarity))) { yield return (id, rarity, "no class plays it"); continue; }
            var (values, taken) = (row.Values(1), Taken(id, rarity));
            for (var place = 0; place < values.Length; place++)
            {
                var (letter, name) = ((char)('a' + place), taken.GetValueOrDefault(place).Name);
                if (name == null != (values[place] == 0)) yield return (id, rarity, name == null ? $"{letter} is {values[place]}, but nobody reads it" : $"{letter} is missing: {name}");
                else if (taken.GetValueOrDefault(place).IsWhole && values[place] != MathF.Truncate(values[place])) yield return (id, rarity, $"{letter} is a whole number: {name}");
                else if (values[place] >= GameConstant.UNIT_TYPE_CONVERT && Texts.Find("unit", $"unit_{values[place]}") == null && Texts.Find("building", $"building_name_{values[place]}") == null) yield return (id, rarity, $"{letter}: there is no unit {values[place]}");
            }
        }
    }

    /// <summary>The values that a favor takes, by their place in the row.</summary>
    static Dictionary<int, (string? Name, bool IsWhole)> Taken(int id, Rarity rarity) =>
        FavorFactory.ValuesOf(id, rarity)?.Select((value, place) => (value, place)).ToDictionary(one => one.place, one => ((string?)one.value.Name, one.value.ParameterType == typeof(int)))
        ?? Strengthening.Of(id, rarity)!.Where(gain => gain.Value >= 'a').DistinctBy(gain => gain.Value).ToDictionary(gain => gain.Value - 'a', gain => ((string?)$"{gain.Stat}", false));
}
