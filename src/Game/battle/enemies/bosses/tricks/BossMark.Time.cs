namespace Lanternhold;

// When it strikes: never before the hero can have seen it, and be where he is safe.
public sealed partial class BossMark
{
    /// <summary>Seconds until somebody has seen it and rides, perhaps the wrong way first; until who reads it late does, which no boss can shorten; and how much longer his way is than a straight one.</summary>
    const float sees = 1.8f, late = 1.2f, detour = 1.4f;

    /// <summary>Which part of that he gets, from a boss who has lost his patience with him.</summary>
    public static float Grants { get; set; } = 1;

    /// <summary>Seconds until the hero has left it, or has come to its safe middle.</summary>
    public static float Needs(Vector2 at, float radius, float safe) => BattleManager.mainHero is not { } hero ? 0
        : Math.Max(late, sees * Grants) + detour * (safe > 0 ? Math.Max(0, Farthest(hero, at) - safe) : Leave(hero.UnitTransform.Position, radius)) / Math.Max(1, hero.GetStat(RPGStatType.MoveSpeed));

    /// <summary>Seconds for who sees it at once and rides straight out of it.</summary>
    public static float Hardly(Vector2 at, float radius) => BattleManager.mainHero is not { } hero ? 0 : atOnce + Leave(at, radius) / Math.Max(1, hero.GetStat(RPGStatType.MoveSpeed));
    const float atOnce = 1.2f;

    /// <summary>His way there, from where he is or from where he will have ridden before he has read it.</summary>
    static float Farthest(UnitBattleInterface hero, Vector2 to)
    {
        var from = hero.UnitTransform.Position;
        var on = from + ((BossTrick.Bound ?? from) - from).UpTo(late * hero.GetStat(RPGStatType.MoveSpeed));
        return Math.Max(Ride(from, to), PathGrid.Current?.IsClear(from, on) == false ? 0 : Ride(on, to));
    }

    /// <summary>As he really rides, around fences and houses, also from beside one; who has to break through somewhere is on his own.</summary>
    static float Ride(Vector2 from, Vector2 to) => PathGrid.Current is { } ground && ground.Length(ground.NearestFree(from), to) is var way && float.IsFinite(way) ? way : Vector2.Distance(from, to);

    /// <summary>His way out: as a rule straight on, between rocks to where they end.</summary>
    static float Leave(Vector2 from, float radius)
    {
        if (PathGrid.Current is not { } ground) return radius;
        var (stands, rim) = (ground.NearestFree(from), Array.ConvertAll(ways, way => from + way * radius));
        return Array.Exists(rim, place => ground.IsClear(stands, place, throughDoors: true)) ? radius : rim.Min(place => Ride(stands, ground.NearestFree(place)));
    }

    double began;

    /// <summary>It goes with the hero until somebody comes for it: so much of the time until then is over.</summary>
    public float Comes { get; set; }

    /// <summary>When it happens, by the clock of skills.</summary>
    public double Bursts { get; private set; }

    /// <summary>How much of the time until then is over.</summary>
    float Age => IsTurning && !IsClock ? Comes : (float)Math.Clamp((SkillClock.Now - began) / (Bursts - began), 0, 1);

    /// <summary>It fills up faster, and happens in so many seconds at most.</summary>
    public void Hurry(float seconds)
    {
        var (now, age) = (SkillClock.Now, Age);
        if (Bursts <= now + seconds) return;
        Bursts = now + seconds;
        began = now - age * seconds / (1 - age);
    }

    /// <summary>It does not happen before so many seconds have passed.</summary>
    public void Linger(float seconds) => Bursts = Math.Max(Bursts, SkillClock.Now + seconds);

    /// <summary>It lies still for less than so many seconds.</summary>
    public bool IsNew(float seconds) => IsTurning || SkillClock.Now < began + seconds;

    /// <summary>One has just come, or is about to burst: so many seconds before and after that nothing else is asked for.</summary>
    public static bool IsAnyNew(float seconds) => Shown.Exists(mark => SkillClock.Now < mark.began + seconds || !mark.IsGoal && SkillClock.Now > mark.Bursts - seconds);

    /// <summary>It still looks for its end, so nobody can get away from it yet; it begins to fill up when it has found it.</summary>
    public bool IsTurning { get; private set; }

    public void TurnTo(Vector2 end)
    {
        (Ends, IsTurning) = (end, true);
        Outline();
    }

    /// <summary>From now on it lies still: that is heard, and it lights up.</summary>
    public void Settle()
    {
        if (IsTurning) SoundManager.PlaySoundGamePlay("boss_mark_still");
        (IsTurning, Comes, Appears, began, lit) = (false, 0, 0, SkillClock.Now, IsTurning ? SkillClock.Now : 0);
    }
}
