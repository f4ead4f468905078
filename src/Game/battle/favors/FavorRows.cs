namespace Lanternhold;

/// <summary>Finds rows of favors that nobody plays, and values that their class does not take, or lacks.</summary>
static class FavorRows
{
    [Checks]
    static IEnumerable<string> Check(FavorCollection all, string path)
    {
        foreach (var (id, rarity, reason) in Mistakes(all))
            yield return $"{ContentCheck.PlaceOf(path, "id", id)}: favor {id}, {rarity}: {reason}";
    }

    internal static IEnumerable<(int Id, Rarity Rarity, string Reason)> Mistakes(FavorCollection all)
    {
        var rows = all.dataGroups.SelectMany(family => family.favorConfigs, (family, row) => (family.id, row.rarityUnlock, row)).ToList();
        var known = FavorFactory.All.ToHashSet();
        foreach (var (id, rarity) in known) if (!rows.Exists(row => (row.id, row.rarityUnlock) == (id, rarity))) yield return (id, rarity, "it has a class, but no row");
        foreach (var (rarity, pool) in all.dict)
            foreach (var id in pool.poolList) if (all.GetFavorConfig(id, (Rarity)rarity) == null) yield return (id, (Rarity)rarity, "it is offered, but has no row");
        foreach (var card in all.hands.Values.Concat(all.eves.Values).SelectMany(static hand => hand).SelectMany(static way => way))
            if (!all.dict.Any(pool => (card.rarity ?? (Rarity)pool.Key) == (Rarity)pool.Key && pool.Value.poolList.Contains(card.id))) yield return (card.id, card.rarity ?? default, "it lies in a hand, but is not offered");
        // who has taken one knows the next by its name
        foreach (var same in all.dict.SelectMany(static pool => pool.Value.poolList, (pool, id) => all.GetFavorConfig(id, (Rarity)pool.Key)).OfType<FavorStatConfig>().GroupBy(static row => row.Name))
            if (same.FirstOrDefault(row => Does(row) != Does(same.First())) is { } other)
                yield return (other.FavorId, other.rarityUnlock, $"it is called \"{same.Key}\" like {same.First().FavorId}, {same.First().rarityUnlock}, but does something else");
        foreach (var (id, rarity, row) in rows)
        {
            if (!known.Contains((id, rarity))) { yield return (id, rarity, "no class plays it"); continue; }
            if (row.kind == FavorKind.None) yield return (id, rarity, "it does not say what it is for");
            foreach (var word in row.about) if (Texts.Find("favor", $"with_{word}") == null) yield return (id, rarity, $"nothing says why it goes with others about {word}");
            if (row.ask != "" && Texts.Find("favor", $"ask_{row.ask}") == null) yield return (id, rarity, $"nothing says what it asks with {row.ask}");
            var values = row.Values(new(1));
            foreach (var misfit in FavorFactory.ClassOf(id, rarity) is { } type ? Family.Misfits(values, type) : Family.Misfits(values, Taken(Strengthening.Of(id, rarity)!))) yield return (id, rarity, misfit);
            foreach (var value in values)
                if (value >= GameConstant.UNIT_TYPE_CONVERT && Texts.Find("unit", $"unit_{value}") == null && Texts.Find("building", $"building_name_{value}") == null) yield return (id, rarity, $"there is no unit {value}");
        }
    }

    static string Does(FavorStatConfig row) =>
        FavorFactory.ClassOf(row.FavorId, row.rarityUnlock)?.Name ?? string.Join(", ", (Strengthening.Of(row.FavorId, row.rarityUnlock) ?? []).Select(static gain => $"{gain.Stat} of {gain.Whom.Method}"));

    /// <summary>What the gains read, by its place in the row.</summary>
    static (string, bool)?[] Taken(Gain[] gains) =>
        [.. Enumerable.Range('a', 7).Select(letter => Array.Find(gains, gain => gain.Value == letter) is { Whom: not null } gain ? ((string, bool)?)($"{gain.Stat}", false) : null)];
}
