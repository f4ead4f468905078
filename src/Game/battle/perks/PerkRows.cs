using System.Text.RegularExpressions;

namespace Lanternhold;

/// <summary>Holds the values, the class and the text of each perk together. An item of which no perk is played yet is left alone.</summary>
static partial class PerkRows
{
    /// <summary>What a value is called that a class takes, but that is meant to be nothing.</summary>
    const string off = "off";

    [GeneratedRegex(@"\{(\d+)")] private static partial Regex Placeholder();

    [Checks]
    static IEnumerable<string> Check(ItemCollection all, string path)
    {
        foreach (var (id, rarity, reason) in Mistakes(all))
            yield return $"{ContentCheck.PlaceOf(path, "id", id)}: item {id}, {rarity} perk: {reason}";
    }

    internal static IEnumerable<(int Id, Rarity Rarity, string Reason)> Mistakes(ItemCollection all)
    {
        foreach (var (id, rarity) in PerkFactory.Classes)
            if (all.GetItemConfig(id)?.perkConfigs.Any(row => row.rarityUnlock == rarity) != true) yield return (id, rarity, "it has a class, but no row");
        var played = PerkFactory.Items.ToHashSet();
        foreach (var item in all.dataGroups.Where(item => played.Contains(item.id)))
            foreach (var row in item.perkConfigs)
                foreach (var reason in Mistakes(item.id, row)) yield return (item.id, row.rarityUnlock, reason);
    }

    static IEnumerable<string> Mistakes(int id, ItemPerkConfig row)
    {
        var rarity = row.rarityUnlock;
        var values = PerkFactory.ValuesOf(new() { statConfigs = [.. row.statConfigs.Select(static one => one.perkNameStat == off ? one with { value = 1 } : one)] });
        var type = PlainPerk.Is(rarity) ? typeof(PlainPerk) : PerkFactory.ClassOf(id, rarity);
        // who tells its values lets others read them
        if (PerkFactory.NameOf(id, rarity) == null)
            foreach (var misfit in type == null ? ["no class plays it"] : Family.Misfits(values, type)) yield return misfit;

        var key = $"item_4{id}_{rarity.ToString().ToLowerInvariant()}_des";
        if (Texts.Find("item", key) is not { } text) yield return $"it has no text: item.csv lacks \"{key}\"";
        else if (Placeholder().Matches(text).Select(static found => int.Parse(found.Groups[1].Value)).DefaultIfEmpty(-1).Max() is var last && last >= row.statConfigs.Length)
            yield return $"its text asks for {{{last}}}, but it has {row.statConfigs.Length} values";
    }
}
