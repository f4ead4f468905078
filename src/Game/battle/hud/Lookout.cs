namespace Lanternhold;

/// <summary>
/// Where the camera looks beside the hero: ahead to where danger comes from, for a moment at a boss who enters, and at the last one who falls in a night.
/// </summary>
public sealed class Lookout : BattleListener
{
    /// <summary>Seconds that it looks at somebody.</summary>
    const float entry = 1.2f, fall = .8f;

    /// <summary>The last blow of a night is seen slowly: how much, and for how many seconds.</summary>
    const float slow = .4f, slowFor = .5f;

    /// <summary>Seconds from one look around to the next, and how quickly the view follows.</summary>
    const float pause = .25f, hurry = 1.6f;

    /// <summary>World units: who is farther away is no danger yet.</summary>
    const float near = 16;

    /// <summary>How much of the way it looks ahead to a boss, to a crowd, and in units to a place from which somebody will come.</summary>
    const float toBoss = .6f, toCrowd = .4f, toPlace = 3;

    /// <summary>The hero stays in sight, clear of the ribbon and bars above: shares of half the window.</summary>
    const float aside = .3f, up = .55f, down = .4f;

    /// <summary>
    /// A wide window goes farther out until hero and boss are both in it, and the boss below the ribbon: at most so much, for his height in units,
    /// and with so many halves of the window between the two when he is above or below.
    /// </summary>
    const float farthest = 1.28f, bossHeight = 3, roomAbove = 1.34f, roomBelow = 1.08f;

    UnitBattleInterface? boss;
    Vector2 way, ahead, seen;
    double next, until;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.BossSpawn, enemy =>
        {
            boss = enemy;
            LookAt(enemy.UnitTransform.Position, entry);
        });
        Hear(EventName.GamePlay.EnemyDie, last =>
        {
            if (!BattleManager.IsSpawnEnemySuccess || BattleManager.enemyList.Count > 0) return;
            LookAt(last.UnitTransform.Position, fall);
            LastBlow().Forget("The last blow of a night");
        });
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Time.Pace = 1;
    }

    /// <summary>Who steers by pressing the ground would lose his way.</summary>
    void LookAt(Vector2 place, float seconds) => (seen, until) = (place, Joystick.IsPointing ? 0 : Time.Now + seconds);

    async Task LastBlow()
    {
        Time.Pace = slow;
        await Wait.Seconds(slowFor * slow, Clock.Unscaled, WhileAlive);
        Time.Pace = 1;
    }

    public override void OnLateFrame()
    {
        if (CameraFollow.Instance is not { } camera || BattleManager.mainHero is not { } rider) return;
        var hero = rider.UnitTransform.Position;
        if (Time.Now >= next)
        {
            next = Time.Now + pause;
            way = Vector2.Clamp(Danger(hero), Camera.Half * new Vector2(-aside, -down), Camera.Half * new Vector2(aside, up));
        }
        camera.wanted = Farther(hero, camera.Near);
        ahead += (way - ahead) * Math.Min(1, Time.Delta * hurry);
        camera.ahead = Time.Now < until ? seen - hero : ahead;
    }

    static bool IsFight => NightAndDayManager.Instance is { isStartNight: true } && !BattleManager.IsWinWave;

    float Farther(Vector2 hero, float half)
    {
        if (Camera.Aspect <= 1 || !IsFight || BattleManager.IsDie(boss)) return 1;
        var above = boss.UnitTransform.Position.Y - hero.Y;
        return Math.Clamp((above > 0 ? (above + bossHeight) / roomAbove : -above / roomBelow) / half, 1, farthest);
    }

    Vector2 Danger(Vector2 hero)
    {
        if (!IsFight) return Vector2.Zero;
        if (!BattleManager.IsDie(boss)) return (boss.UnitTransform.Position - hero) * toBoss;
        var (sum, count) = (Vector2.Zero, 0);
        foreach (var enemy in BattleManager.enemyList)
        {
            var apart = enemy.UnitTransform.Position - hero;
            if (apart.LengthSquared() > near * near) continue;
            sum += apart;
            count++;
        }
        return count > 0 ? sum / count * toCrowd : BattleManager.enemyList.Count > 0 ? way : ToPlaces(hero);
    }

    /// <summary>Nobody is there yet: those who will come from two sides are looked for on neither.</summary>
    static Vector2 ToPlaces(Vector2 hero)
    {
        var sum = Vector2.Zero;
        foreach (var cluster in EnemyIndicatorService.GetListActiveCluster())
            if (!EnemyIndicatorService.IsClusterFinish(cluster)) sum += Vector2.Normalize(cluster.centerPosition - hero);
        return sum.LengthSquared() > .1f ? Vector2.Normalize(sum) * toPlace : Vector2.Zero;
    }
}
