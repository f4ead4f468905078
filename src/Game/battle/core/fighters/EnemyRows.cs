namespace Lanternhold;

/// <summary>Finds enemies that lack something that they need to come.</summary>
static class EnemyRows
{
    const string templates = "GamePlay/Unit/unit_";

    [Checks]
    static IEnumerable<string> Check(EnemyStatCollection all, string path)
    {
        foreach (var kind in all.dataGroups.GroupBy(static row => row.enemyId))
            foreach (var reason in Mistakes(kind.Key, kind.Count()))
                yield return $"{ContentCheck.PlaceOf(path, "enemyId", kind.Key, last: true)}: enemy {kind.Key}: {reason}";
        foreach (var template in Assets.Below("GamePlay/Unit").Where(static path => path.StartsWith(templates, StringComparison.Ordinal)))
            if (int.TryParse(template[templates.Length..], out var id) && U.GetUnitType(id) is UnitType.Enemy or UnitType.Boss && !all.dataGroups.Any(row => row.enemyId == id))
                yield return $"assets/{template}.xml: enemy {id}: {path[(path.LastIndexOf('/') + 1)..]} has no numbers for it";
    }

    static IEnumerable<string> Mistakes(int id, int rows)
    {
        if (rows > 1) yield return $"it has {rows} rows";
        if (Assets.File($"{templates}{id}", ".xml") == null) yield return $"it has no template \"{templates}{id}\"";
        if (!Rigs.Exists($"unit-{id}")) yield return $"it has no rig \"unit-{id}\"";
        if (Assets.Load<EnemyTargetPriorityCollection>()?.dataGroups.Any(row => row.enemyId == id) != true) yield return "enemy_target_priority does not tell whom it goes for";
        foreach (var (table, key) in Words(id)) if (Texts.Find(table, key) == null) yield return $"there is no text \"@{table}/{key}\"";
    }

    /// <summary>What players read about it, and about a boss how he is beaten, and what he says to that.</summary>
    static IEnumerable<(string Table, string Key)> Words(int id)
    {
        yield return ("unit", $"unit_{id}_des");
        if (!U.IsBoss(id)) yield break;
        yield return ("chatting", $"bye_{id}");
        if (U.IsGuildBoss(id)) yield break;
        yield return ("unit", $"unit_{id}_trick_des");
        var template = Assets.File($"{templates}{id}", ".xml") != null ? Assets.Load<Template>($"{templates}{id}") : null;
        if (template?.Says("trick", "temper") is { Length: > 0 }) yield return ("battle", $"hurries_{id}");
        foreach (var kind in UnitTags.DreadsOf(id)) yield return ("unit", $"unit_{id}_dreads_{kind}");
    }
}
