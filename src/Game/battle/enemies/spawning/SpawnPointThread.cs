namespace Lanternhold;

/// <summary>
/// Sends the enemies of one entry of a wave: after its warning time the first, then one each interval.
/// Whenever the field is full, it waits.
/// </summary>
sealed class SpawnPointThread(EnemyData spawnData, SpawnPoint root, Action completed)
{
    static readonly HashSet<SpawnPointThread> coming = [];

    readonly CancellationTokenSource running = new();
    readonly EnemyData spawnData = spawnData;
    int sent;

    /// <summary>When the first of them comes.</summary>
    double comes;

    static SpawnPointThread() => Host.AtEnd(coming.Clear);

    /// <summary>How many are still to come, from all places.</summary>
    public static int ToCome
    {
        get
        {
            var count = 0;
            foreach (var thread in coming) count += Math.Max(0, thread.GetSpawnNumber() - thread.sent) * (1 + Entourage.Led(thread.spawnData.enemyId));
            return count;
        }
    }

    /// <summary>Another boss is still on his way.</summary>
    public static bool IsBossToCome => coming.Any(static thread => U.IsBoss(thread.spawnData.enemyId) && thread.sent < thread.GetSpawnNumber());

    /// <summary>Such a place lies beside their way.</summary>
    const float beside = 4;

    /// <summary>By the road on which this place lies somebody sets out within so many seconds.</summary>
    public static bool IsAwaited(Vector2 place, float seconds, float near = beside) =>
        coming.Any(thread => thread.comes < Time.Now + seconds && thread.sent < thread.GetSpawnNumber() && thread.Passes(place, near));

    /// <summary>From there the next of them come.</summary>
    public static Vector2? NextFrom => coming.Where(static thread => thread.sent < thread.GetSpawnNumber()).MinBy(static thread => (thread.comes, thread.From.X, thread.From.Y))?.From;
    Vector2 From => root.Object.Position;

    bool Passes(Vector2 place, float near) => root.Way.Exists(step => Vector2.Distance(step, place) < near);

    /// <summary>Whoever comes so many seconds before a boss at most, comes with him.</summary>
    const float company = 5.5f;

    /// <summary>The next of them come after so many seconds at the latest, and all others as much sooner; tells whether they do. On an empty field who comes with a boss comes at once: he follows soon enough.</summary>
    /// <param name="atOnce">But no more than so much sooner each time.</param>
    public static bool Hurry(float most, float atOnce)
    {
        var (next, boss) = (double.PositiveInfinity, double.PositiveInfinity);
        foreach (var thread in coming)
        {
            next = Math.Min(next, thread.comes);
            if (U.IsBoss(thread.spawnData.enemyId)) boss = Math.Min(boss, thread.comes);
        }
        var sooner = next - Time.Now - (boss <= next + company && BattleManager.enemyList.Count == 0 ? 0 : most);
        sooner = Math.Min(sooner, atOnce);
        if (sooner <= 0 || coming.Count == 0) return false;
        foreach (var thread in coming) thread.comes -= sooner;
        return true;
    }

    /// <summary>How many of an entry that has begun are still to come.</summary>
    public static int LeftOf(EnemyData entry)
    {
        foreach (var thread in coming)
            if (thread.spawnData is var own && (own.spawnLocation, own.enemyId, own.indicatorTime) == (entry.spawnLocation, entry.enemyId, entry.indicatorTime)) return Math.Max(0, thread.GetSpawnNumber() - thread.sent);
        return 0;
    }

    /// <summary>Seconds until the next of them set out from there; none while somebody is coming.</summary>
    public static float Until(int place)
    {
        var next = double.PositiveInfinity;
        foreach (var thread in coming) if (thread.spawnData.spawnLocation == place && thread.sent < thread.GetSpawnNumber()) next = Math.Min(next, thread.comes);
        return (float)Math.Max(0, next - Time.Now);
    }

    /// <summary>All have come.</summary>
    public bool isSpawnSuccess { get; private set; }

    public void Start()
    {
        coming.Add(this);
        Run().Forget($"The coming of enemy {spawnData.enemyId}");
    }

    /// <summary>Nobody more comes. An entry that was not complete stays so.</summary>
    public void Dispose()
    {
        coming.Remove(this);
        running.Cancel();
    }

    async Task Run()
    {
        await PendingSpawn();
        comes = Time.Now + spawnData.indicatorTime;
        await Wait.Frames(1, running.Token);
        await Wait.Until(() => Time.Now >= comes - 1e-6, running.Token);
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawnPointStart, root.Object.Position);
        HapticService.PlayMedium();
        EventGamePlayManager.Emit(EventName.GamePlay.IndicatorFinish, root.id);
        // what thins the wave may change while it comes
        while (sent < GetSpawnNumber())
        {
            await PendingSpawn();
            sent++;
            Spawn();
            if (sent < GetSpawnNumber()) await Wait.Seconds(spawnData.spawnDelay, Clock.Scaled, running.Token);
        }
        isSpawnSuccess = true;
        coming.Remove(this);
        completed();
    }

    Task PendingSpawn() => Wait.Until(static () => BattleManager.enemyList.Count < ModeService.EnemyCountMax(), running.Token);

    int GetSpawnNumber() => CountOf(spawnData);

    /// <summary>How many come of an entry, as things are now.</summary>
    internal static int CountOf(EnemyData spawnData) => CountOf(spawnData, CharacterService.InBed);

    /// <summary>The same if that part of them stayed in bed.</summary>
    internal static int CountOf(EnemyData spawnData, float inBed)
    {
        var less = BattleManager.mainHero?.GetStat(RPGStatType.ReductionEnemyCount) ?? 0;
        return Math.Max(1, (int)(spawnData.NumberAt(inBed) * (less is > 0 and < 1 ? 1 - less : 1)));
    }

    void Spawn()
    {
        if (CharacterService.SpawnEnemy(spawnData.enemyId, spawnData.enemyLevel, spawnData.isIgnoreDamage, spawnData.isElite) is not { } enemy) return;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, enemy);
        // the road is wide; who lies in his bed comes by none
        enemy.UnitTransform.Position = root.Object.Position + (U.IsGuildBoss(enemy.UnitId) ? Vector2.Zero : U.GetRandomInCircle(0.8f));
        if (!BattleManager.IsBoss(enemy)) return;
        DoShakeCam.Instance?.DoShakeFollow(new() { duration = 2, strength = 0.2f, vibration = 15, randomness = 50 });
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, enemy);
        SoundManager.PlaySoundBossAppear(enemy.UnitId);
    }
}
