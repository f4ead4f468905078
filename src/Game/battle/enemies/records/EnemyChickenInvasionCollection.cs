namespace Lanternhold;

/// <summary>Which bird comes in whose place, when everybody is a hen.</summary>
[Content("Collection/gameplay/enemy/enemy_chicken_invasion")]
public sealed class EnemyChickenInvasionCollection
{
    public EnemyChickenInvasionConfig[] dataGroups = [];

    Dictionary<int, int>? birds;

    /// <summary>Of those whom no row names it is the first bird.</summary>
    public int GetChickenId(int enemyId) =>
        (birds ??= dataGroups.SelectMany(row => row.elements, (row, enemy) => (enemy.enemyId, row.chickenId)).ToDictionary()).GetValueOrDefault(enemyId, dataGroups[0].chickenId);

    public bool IsChicken(int unitId) => Array.Exists(dataGroups, row => row.chickenId == unitId);
}

public sealed class EnemyChickenInvasionConfig { [Field(Names = typeof(Unit))] public int chickenId; public EnemyChickenInvasionElementConfig[] elements = []; }
public sealed class EnemyChickenInvasionElementConfig { [Field(Names = typeof(Unit))] public int enemyId; }
