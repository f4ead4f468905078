namespace Lanternhold;

/// <summary>As which bird each of the Gloam comes when there are birds.</summary>
[Content("Collection/gameplay/enemy/enemy_chicken_invasion")]
public sealed class EnemyChickenInvasionCollection
{
    public EnemyChickenInvasionConfig[] dataGroups = [];

    public static int GetChickenId(int enemyId)
    {
        var all = Assets.Load<EnemyChickenInvasionCollection>()!.dataGroups;
        return (Array.Find(all, bird => Array.Exists(bird.elements, one => one.enemyId == enemyId)) ?? all[0]).chickenId;
    }
}

public sealed class EnemyChickenInvasionConfig
{
    [Field(Names = typeof(Unit))] public int chickenId;
    public EnemyChickenInvasionElement[] elements = [];
}

public sealed class EnemyChickenInvasionElement { [Field(Names = typeof(Unit))] public int enemyId; }
