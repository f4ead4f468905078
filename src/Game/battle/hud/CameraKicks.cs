namespace Lanternhold;

/// <summary>Gives heavy moments their weight: the camera jolts a little, with a sound, when the castle is hit or a trick finds the hero, and when somebody great falls or many do at once.</summary>
public sealed class CameraKicks : BattleListener
{
    static readonly ShakeCamConfig
        skill = new() { duration = .25f, strength = .1f, vibration = 8, randomness = 60 },
        castle = new() { duration = .18f, strength = .05f, vibration = 6, randomness = 60 },
        many = new() { duration = .22f, strength = .08f, vibration = 7, randomness = 60 },
        hill = new() { duration = .35f, strength = .16f, vibration = 10, randomness = 60 },
        hero = new() { duration = .4f, strength = .14f, vibration = 10, randomness = 60 },
        boss = new() { duration = .9f, strength = .22f, vibration = 16, randomness = 60 };

    /// <summary>Seconds from one jolt of the castle to the next.</summary>
    const float pause = .4f;

    /// <summary>So many who fall within so many seconds, so near to each other, are one great blow.</summary>
    const int crowd = 4;
    const float together = .3f, near = 5;

    double next, first;
    Vector2 middle;
    int fallen;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.CastleUnderAttack, Castle);
        Hear(EventName.GamePlay.HeroDie, () => Kick(hero));
        Hear(EventName.GamePlay.HillLanded, () => Kick(hill));
        Hear(EventName.GamePlay.TrickFound, _ => Found());
        Hear(EventName.GamePlay.EnemyDie, Fallen);
    }

    /// <summary>He did not get away in time.</summary>
    static void Found()
    {
        SoundManager.PlaySoundWeaponImpact("hit_heavy");
        HapticService.PlayHeavy();
        Kick(hero);
    }

    void Fallen(EnemyDataContainer enemy)
    {
        Count(enemy.UnitTransform.Position);
        if (!BattleManager.IsBoss(enemy)) return;
        // he has the last word
        SoundManager.PlaySoundBossAppear(enemy.UnitId);
        Kick(boss);
    }

    void Count(Vector2 place)
    {
        if (Time.Now > first + together || Vector2.Distance(place, middle) > near) (first, middle, fallen) = (Time.Now, place, 0);
        middle += (place - middle) / ++fallen;
        if (fallen != crowd) return;
        PoolService.Spawn("GamePlay/Misc/many_fallen", middle);
        if (Camera.Sees(middle)) Kick(many);
    }

    /// <summary>Many hit it at once.</summary>
    void Castle(bool isAttacked)
    {
        if (Time.Now < next || !isAttacked || BattleManager.mainBuilding is not { } keep || !Camera.Sees(keep.UnitTransform.Position)) return;
        next = Time.Now + pause;
        SoundManager.PlaySoundWeaponImpact("hit_heavy");
        Kick(castle);
    }

    /// <summary>The hero's skill goes off.</summary>
    public static void Skill() => Kick(skill);

    /// <summary>It has caught a heap.</summary>
    public static void Heap()
    {
        SoundManager.PlaySoundWeaponImpact("hit_heavy");
        HapticService.PlayHeavy();
        Kick(hero);
    }

    static void Kick(in ShakeCamConfig how) => DoShakeCam.Instance?.DoShake(how);
}
