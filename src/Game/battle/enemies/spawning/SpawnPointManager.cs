namespace Lanternhold;

/// <summary>The places from which enemies come. Says when all of a night's enemies are there.</summary>
public sealed class SpawnPointManager : BattleListener
{
    [Field] public List<SpawnPoint> spawnPoints = [];

    /// <summary>Their roads as they are drawn, each to the keep.</summary>
    public IReadOnlyList<Vector2[]> Roads { get; set; } = [];

    public override void OnCreate()
    {
        Object.Add<EnemyIndicatorManager>();
        Object.Add<EmptyRoad>();
        Object.Add<Stragglers>();
        Hear(EventName.GamePlay.StartDay, () => spawnPoints.ForEach(p => p.InitEnemyDataWave()));
        Hear(Morning.Waves, () => { if (!FirstBattle.IsEvening) spawnPoints.ForEach(p => p.Announce()); });
        Hear(EventName.GamePlay.StartNight, StartNight);
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.FinishNight, EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => spawnPoints.ForEach(p => p.DisposeAllThread()));
    }

    /// <summary>Adds places, numbered on from 1.</summary>
    public void Add(params ReadOnlySpan<Vector2> places)
    {
        foreach (var place in places)
        {
            var point = new SceneObject("spawn_point", Object) { Position = place }.Add<SpawnPoint>();
            point.id = spawnPoints.Count + 1;
            spawnPoints.Add(point);
        }
        EnemyIndicatorService.Init(this);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        EnemyIndicatorService.Destroy();
    }

    void StartNight()
    {
        if (FirstBattle.IsEvening) return;
        foreach (var point in spawnPoints) point.StartNight(UpdateSpawnCondition);
        foreach (var entry in ModeService.GetSpawnDataByWave()?.enemies ?? [])
        {
            if (spawnPoints.Exists(p => p.id == entry.spawnLocation)) continue;
            Log.Error($"Wave {ModeService.CurrentWave} of stage {ModeService.CurrentStage}: enemy {entry.enemyId} cannot come, there is no place {entry.spawnLocation}");
            // perhaps nobody else comes either
            UpdateSpawnCondition();
        }
    }

    /// <summary>Sends these at once from their place. False when there is none of that number.</summary>
    public bool SpawnTest(EnemyData entry)
    {
        if (spawnPoints.Find(p => p.id == entry.spawnLocation) is not { } point) return false;
        point.SpawnTest(entry, UpdateSpawnCondition);
        return true;
    }

    /// <summary>Whoever is still on the road tonight turns back.</summary>
    public void TurnBack()
    {
        if (SpawnPointThread.ToCome == 0) return;
        spawnPoints.ForEach(static point => point.DisposeAllThread());
        BattleManager.IsSpawnEnemySuccess = true;
    }

    public bool IsSpawnSuccess() => spawnPoints.TrueForAll(p => p.IsSpawnSuccess());

    public void UpdateSpawnCondition() => BattleManager.IsSpawnEnemySuccess = IsSpawnSuccess();
}
