namespace Lanternhold;

/// <summary>Each favor at work, a night for each: <c>./play --scene Favors --only 117</c> shows one, at each of its rarities.</summary>
public sealed class FavorScene : CloseScene
{
    [Scene("Favors")] static void Open() => new SceneObject("Favors").Add<FavorScene>();

    const float each = 12;
    const int foes = 12;
    static readonly int[] gloam = [11001, 11002, 11003, 12001, 11001, 13001];

    readonly (int Id, Rarity Rarity)[] favors;
    int next;
    double change = double.PositiveInfinity;

    public FavorScene()
    {
        var ids = Scenery.Choose(FavorFactory.All.Select(favor => favor.Id).Distinct().Order());
        favors = [.. FavorFactory.All.Where(favor => ids.Contains(favor.Id)).Order()];
    }

    public override void OnCreate()
    {
        base.OnCreate();
        Hear(Beginning.Buildings, () =>
        {
            Town.Grow(2);
            Pick();
        });
    }

    void Pick()
    {
        FavorService.Remove();
        var (id, rarity) = favors[next++ % favors.Length];
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);
        Log.Info($"favor {id} {rarity}");
    }

    protected override void Bring()
    {
        BattleManager.mainHero!.UnitTransform.Position = new(2, -4.5f);
        Fill(troops: 5);
        change = Time.Now + each;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (!BattleManager.IsNight) return;
        for (var i = BattleManager.enemyList.Count; i < foes; i++)
        {
            // some favors change who comes
            var coming = new EnemyData { enemyId = gloam[i % gloam.Length] };
            EventGamePlayManager.Emit(EventName.GamePlay.InitEnemyDataWave, [coming]);
            if (CharacterService.SpawnEnemy(coming.enemyId, 6) is { } enemy) enemy.UnitTransform.Position = new(Rng.Game.Range(-7f, 7f), -9 - Rng.Game.Range(0f, 4f));
        }
        if (Time.Now < change) return;
        change = double.PositiveInfinity;
        EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
        Pick();
        EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
    }

    public override void OnLateFrame() => (Camera.Position, Camera.Size) = (new(0, -3), 15);
}
