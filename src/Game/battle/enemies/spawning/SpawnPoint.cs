namespace Lanternhold;

/// <summary>What will come from a place: told by day, and again when cards or boons have changed it.</summary>
public record struct IndicatorDelivery(int id, EnemyData[] enemyDatas, Vector2 flagPosition);

/// <summary>A place from which enemies come. By day it announces its part of the wave, by night it sends it.</summary>
public sealed class SpawnPoint : Unit
{
    /// <summary>The number by which waves name it.</summary>
    [Field] public int id;

    /// <summary>Where warnings point to; the place itself without one.</summary>
    [Field] public SceneObject? flag;

    readonly List<SpawnPointThread> spawnPointThreads = [];
    Listeners? battle;

    /// <summary>Its part of the coming wave. Its own copy: others may change it when it is loaded.</summary>
    public EnemyData[] enemyDatas { get; private set; } = [];

    static bool IsSilent => CheatService.noSpawnEnemy || CheatService.isModeTest;

    public Vector2 GetSpawnPointPosition() => (flag ?? Object).Position;

    public bool IsStraight => Array.Exists(enemyDatas, static entry => entry.IsStraight);

    /// <summary>Places on the way from here to the keep, so many world units apart. A fence that is built by day leads it through its gate.</summary>
    const float step = .7f;
    public List<Vector2> Way
    {
        get
        {
            var ground = PathGrid.Current?.Version ?? 0;
            if (field == null || found != ground && !BattleManager.IsNight) (field, found) = (WayTo(ModeService.CenterPoint), ground);
            return field;
        }
    }
    int found;

    public List<Vector2> WayTo(Vector2 goal) => WayTo(flies: false, goal);

    /// <summary>From one goal on to the next.</summary>
    public List<Vector2> WayTo(bool flies, params ReadOnlySpan<Vector2> goals)
    {
        List<Vector2> corners = [], way = [];
        var at = Object.Position;
        foreach (var goal in goals)
        {
            if (flies) corners = [goal]; else PathGrid.Current?.Route(at, goal, corners);
            foreach (var next in corners.Append(goal))
                for (; Vector2.Distance(at, next) > step; at += (next - at).Direction() * step) way.Add(at);
        }
        return way;
    }

    public override void OnEnable() => (battle ??= new() { { EventName.GamePlay.ReInitWaveData, ReInitWaveData } }).Begin(EventGamePlayManager);

    public override void OnDisable()
    {
        DisposeAllThread();
        battle?.End();
    }

    /// <summary>Loads its part of the coming wave; whoever changes waves does so now.</summary>
    public void InitEnemyDataWave()
    {
        if (!IsSilent) enemyDatas = PartOf(id);
    }

    /// <summary>What comes from a place tonight, as things are.</summary>
    internal static EnemyData[] PartOf(int place)
    {
        List<EnemyData> night = [.. (ModeService.GetSpawnDataByWave()?.enemies ?? []).Select(static entry => entry.Copy())];
        EventGamePlayManager.Emit(EventName.GamePlay.ShareOutWave, night);
        EnemyData[] own = [.. night.Where(entry => entry.spawnLocation == place)];
        EventGamePlayManager.Emit(EventName.GamePlay.InitEnemyDataWave, own);
        return own;
    }

    public void Announce()
    {
        if (!IsSilent) EventGamePlayManager.Emit(EventName.GamePlay.IndicatorShow, new IndicatorDelivery(id, enemyDatas, GetSpawnPointPosition()));
    }

    /// <summary>Somebody has come who changes the wave that was announced already.</summary>
    void ReInitWaveData()
    {
        InitEnemyDataWave();
        Announce();
    }

    /// <summary>Sends all entries at once, each in its own time.</summary>
    /// <param name="completed">Called as each of them is complete.</param>
    public void StartNight(Action completed)
    {
        DisposeAllThread();
        spawnPointThreads.Clear();
        if (IsSilent) return;
        InitEnemyDataWave();
        foreach (var entry in enemyDatas) spawnPointThreads.Add(new(entry, this, completed));
        foreach (var thread in spawnPointThreads) thread.Start();
    }

    public void DisposeAllThread() => spawnPointThreads.ForEach(thread => thread.Dispose());

    /// <summary>Sends these, in place of all that were still to come.</summary>
    public void SpawnTest(EnemyData entry, Action completed)
    {
        DisposeAllThread();
        spawnPointThreads.Clear();
        var thread = new SpawnPointThread(entry, this, completed);
        spawnPointThreads.Add(thread);
        thread.Start();
    }

    public bool IsSpawnSuccess() => spawnPointThreads.TrueForAll(thread => thread.isSpawnSuccess);
}
