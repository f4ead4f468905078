namespace Lanternhold;

/// <summary>Each kind of enemy at work, three at a time: <c>./play --scene Gloam</c>.</summary>
public sealed class GloamScene : CloseScene
{
    [Scene("Gloam")] static void Open() => new SceneObject("Gloam").Add<GloamScene>();

    const float Each = 8;
    const int Together = 3;

    int[] kinds = [];
    int next;
    double change = double.PositiveInfinity;

    public override void OnCreate()
    {
        kinds = Scenery.Choose(Assets.Load<EnemyStatCollection>()!.dataGroups.Select(e => e.enemyId).Where(id => !U.IsBoss(id)));
        base.OnCreate();
    }

    protected override void Bring()
    {
        foreach (var enemy in BattleManager.enemyList.ToArray()) enemy.ResetAll();
        var id = kinds[next++ % kinds.Length];
        Log.Info($"Enemy {id}");
        for (var i = 0; i < Together; i++)
            if (CharacterService.SpawnEnemy(id, 1) is { } enemy) enemy.UnitTransform.Position = stage + new Vector2(2 * i - 2, -3);
        Fill(troops: 4);
        change = Time.Now + Each;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Time.Now >= change) Bring();
    }
}
