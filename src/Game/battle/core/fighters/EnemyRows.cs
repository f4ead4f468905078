namespace Lanternhold;

/// <summary>Finds enemies that have numbers, but lack something else that they need to come.</summary>
static class EnemyRows
{
    [Checks]
    static IEnumerable<string> Check(EnemyStatCollection all, string path)
    {
        foreach (var kind in all.dataGroups.GroupBy(static row => row.enemyId))
            foreach (var reason in Mistakes(kind.Key, kind.Count()))
                yield return $"{ContentCheck.PlaceOf(path, "enemyId", kind.Key, last: true)}: enemy {kind.Key}: {reason}";
    }

    static IEnumerable<string> Mistakes(int id, int rows)
    {
        if (rows > 1) yield return $"it has {rows} rows";
        if (Assets.File($"GamePlay/Unit/unit_{id}", ".xml") == null) yield return $"it has no template \"GamePlay/Unit/unit_{id}\"";
        if (!Rigs.Exists($"unit-{id}")) yield return $"it has no rig \"unit-{id}\"";
        if (Assets.Load<EnemyTargetPriorityCollection>()?.dataGroups.Any(row => row.enemyId == id) != true) yield return "enemy_target_priority does not tell whom it goes for";
    }
}
