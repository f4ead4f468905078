namespace Lanternhold;

/// <summary>Finds buildings that lack what is seen and read of them, and rows that would make a plot free, a level worth nothing or a choice impossible.</summary>
static class BuildingRows
{
    const string templates = "GamePlay/Building/Sets/Set0/unit_";

    [Checks]
    static IEnumerable<string> Check(BuildingStatCollection all, string path)
    {
        var lines = File.ReadAllLines(Assets.File(path, ".json")!);
        foreach (var building in all.dataGroups.SelectMany(set => set.subContainers))
            foreach (var (level, reason) in Mistakes(building))
                yield return $"assets/{path}.json:{Line(lines, building.idBuilding, level)}: building {building.idBuilding}, level {level}: {reason}";
    }

    static int Line(string[] lines, int building, int level)
    {
        var start = Math.Max(0, Array.FindIndex(lines, line => line.Contains($"\"idBuilding\": {building}")));
        var row = Array.FindIndex(lines, start, line => line.Contains($"\"level\": {level}"));
        return (row < 0 ? start : row) + 1;
    }

    internal static IEnumerable<(int Level, string Reason)> Mistakes(BuildingStatSubContainer building)
    {
        var rows = building.configs;
        if (rows is not [{ level: 0, straitInfo.Length: 1 }, ..]) yield return (0, "the first row is that of the plot, with level 0 and one form");
        if (!Rigs.Exists($"building-{building.idBuilding}")) yield return (0, $"it has no rig \"building-{building.idBuilding}\"");
        if (Assets.File($"{templates}{building.idBuilding}", ".xml") == null) yield return (0, $"it has no template \"{templates}{building.idBuilding}\"");
        if (Texts.Find("building", $"building_des_{building.idBuilding}") == null) yield return (0, $"building.csv lacks \"building_des_{building.idBuilding}\"");
        for (var i = 0; i < rows.Length; i++)
        {
            var (row, forms) = (rows[i], rows[i].straitInfo);
            if (i > 0 && row.level != rows[i - 1].level + 1) yield return (row.level, "levels follow each other without a gap");
            for (var place = 0; place < forms.Length; place++)
            {
                if (forms[place].indexStrait != place) yield return (row.level, $"form {place} has the indexStrait {forms[place].indexStrait}; it is its place in the row");
                // fields begin at level 1
                var isPaid = i < rows.Length - 1 && !(i == 0 && building.idBuilding.Is(UnitTag.Farm));
                if (isPaid && !Array.Exists(forms[place].statList, stat => stat.statType == BuildingStatTypeInCsv.BuildingCost))
                    yield return (row.level, $"form {place} has no BuildingCost: the next level would be free");
                if (Wordless(forms[place]) is { } reason) yield return (row.level, $"form {place}: {reason}");
            }
            if (i > 0 && !row.isNewTrait && rows[i - 1].straitInfo.Length > 1 && !forms.Select(form => form.strait).SequenceEqual(rows[i - 1].straitInfo.Select(form => form.strait)))
                yield return (row.level, "without isNewTrait a level goes on with the forms of the one before, in their order");
        }
    }

    static string? Wordless(StraitInfo form)
    {
        var (number, marked) = ((int)form.strait, form.statList.Count(static stat => stat.isLocalize));
        if (number == 0) return null;
        foreach (var key in (string[])[$"trait_name_{number}", $"trait_short_{number}", $"trait_des_{number}"])
            if (Texts.Find("trait", key) == null) return $"trait.csv lacks \"{key}\"";
        return Texts.Find("trait", $"trait_des_{number}")!.Contains($"{{{marked}}}") ? $"its text asks for {{{marked}}}, but its row marks {marked} values with isLocalize" : null;
    }
}
