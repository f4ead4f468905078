namespace Lanternhold;

/// <summary>
/// Nobody watches an empty road for long: those who come where no guest is left run until one of them has somebody of the hold before him.
/// Whoever comes after that walks, so a night has no more at once than before. From the third map on the last few run, too: nobody has to look for them.
/// </summary>
public sealed class EmptyRoad : BattleListener
{
    /// <summary>How much faster they are, how near somebody has to be, and seconds from one look to the next.</summary>
    const float haste = 2.5f, near = 10, look = .2f;

    /// <summary>Where nobody is left, the next come after so many seconds.</summary>
    const float pause = 3;

    /// <summary>So many seconds of theirs pass in one: one sees them run down, and why nobody waits.</summary>
    const float runs = 40;
    public static bool RunsDown { get; private set; }

    /// <summary>For so many nobody waits before a boss comes.</summary>
    const int stragglers = 2;

    /// <summary>The last few stop running this near.</summary>
    const float nearOfLast = 3;

    static readonly List<Collider> found = [];
    static bool isEmpty;

    double next;

    static EmptyRoad() => Host.AtEnd(static () => isEmpty = RunsDown = false);

    /// <summary>How many times as fast as usual enemies walk now.</summary>
    public static float Pace => isEmpty ? haste : 1;

    /// <summary>How far somebody comes who would walk so far meanwhile: the last of his way he walks.</summary>
    public static float Way(float walk) => Math.Max(walk, float.Lerp(IsLast ? nearOfLast : near, walk, Pace));

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.EnemySpawnPointStart, static _ => isEmpty |= BattleManager.enemyList.Count == 0);
        // a boss has an entry of his own
        Hear(EventName.GamePlay.BossSpawn, static _ => isEmpty = false);
        Hear(EventName.GamePlay.FinishNight, static () => isEmpty = false);
    }

    public override void OnFrame()
    {
        if (Time.Now < next) return;
        next = Time.Now + look;
        RunsDown = BattleManager.IsNight && BattleManager.enemyList.Count <= (SpawnPointThread.IsBossToCome ? stragglers : 0) && SpawnPointThread.Hurry(pause, runs * look);
        var isLast = IsLast;
        if (isEmpty || isLast) isEmpty = !HasSomebodyWithin(isLast ? nearOfLast : near);
    }

    static bool HasSomebodyWithin(float reach) =>
        BattleManager.enemyList.Exists(enemy => Physics.OverlapCircle(enemy.UnitTransform.Position, reach, Sight.Everybody, found, 1) > 0);

    static bool IsLast => BattleManager.IsNight && BattleManager.IsLastFew
        && !BattleManager.IsBossThere && ModeService.GetCurrentWorldMapConfig() is { Theme: > 2 };
}
