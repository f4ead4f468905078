namespace Lanternhold;

/// <summary>Sheep for a boss who cannot sleep. Each grazes until the hero comes to it; then it follows him, whoever strikes him meanwhile, and jumps over the boss's head as soon as he is there.</summary>
public sealed class Flock
{
    /// <summary>So near to one the hero has it, and with it whichever belongs to that. Others graze on until he has brought it: each is a ride of its own.</summary>
    public const float Touches = 1.5f;
    const float together = 1;

    /// <summary>So much faster than he they are, and so far behind him they trot, one after the other.</summary>
    const float faster = 1.3f, behind = 1.1f;

    /// <summary>How far from the boss and how high they jump, and seconds for that.</summary>
    public const float TakesOff = 2.8f;
    const float high = 5, jumps = .9f;

    /// <summary>Larger than at home: they are to be seen between guests.</summary>
    const float size = 1.7f;

    /// <summary>As long as the hero leads one the others are faint: they don't come along.</summary>
    const float faint = .35f;

    /// <summary>Seconds for which one waits until the boss has counted the one before.</summary>
    const float queues = 1.1f;

    sealed record Sheep(SceneObject Body, Animator Looks)
    {
        public Vector2 From;
        public double? Jumped;

        /// <summary>It runs there, and nobody can take it meanwhile.</summary>
        public Vector2? Flees;

        /// <summary>It follows the hero; he has come to the boss with it.</summary>
        public bool IsLed, IsBrought;
    }

    readonly List<Sheep> all = [];
    readonly List<Vector2> corners = [];
    double last;

    /// <summary>Who waits for them.</summary>
    readonly UnitBattleInterface boss;

    public Flock(UnitBattleInterface boss, IEnumerable<Vector2> pastures)
    {
        this.boss = boss;
        foreach (var pasture in pastures)
            if (PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_sheep", pasture) is { } body && body.GetBelow<Animator>() is { } looks)
            {
                body.LocalScale = new(size);
                looks.Play("Idle");
                all.Add(new(body, looks));
            }
        Bleat();
    }

    /// <summary>Some come along with the hero.</summary>
    public bool IsLed => Led > 0;
    public int Led => all.Count(static sheep => sheep is { IsLed: true, IsBrought: false });

    /// <summary>He has counted all of them.</summary>
    public bool IsGone => all.Count == 0;

    /// <summary>Where the one is, or will be, to which the hero is sent of those that still graze, the same until he has one; none if all are on their way.</summary>
    public Vector2? Grazing
    {
        get
        {
            if (next is not { IsLed: false } || !all.Contains(next)) next = all.Where(static sheep => !sheep.IsLed).MinBy(static sheep => Vector2.Distance(sheep.Body.Position, BossTrick.HeroPlace));
            return next?.Flees ?? next?.Body.Position;
        }
    }
    Sheep? next;

    /// <summary>One step of theirs; tells how many have just been counted.</summary>
    public int Trot(Vector2 boss)
    {
        var (counted, line) = (0, 0);
        // when he falls they come to where he lies, and on with him
        if (!IsLed && !BattleManager.IsDie(BattleManager.mainHero) && all.Find(static sheep => sheep is { IsLed: false, Flees: null } && BossTrick.HasReached(sheep.Body.Position, Touches)) is { } met) Take(met.Body.Position);
        var isLed = IsLed;
        foreach (var sheep in all) sheep.Looks.Clear = isLed && !sheep.IsLed ? faint : 1;
        foreach (var sheep in all.ToArray())
            if (sheep.Jumped is { } since)
            {
                var part = (float)(SkillClock.Now - since) / jumps;
                sheep.Body.Position = Vector2.Lerp(sheep.From, 2 * boss - sheep.From, Math.Min(part, 1)) + new Vector2(0, 4 * high * part * (1 - part));
                if (part < 1) continue;
                counted++;
                all.Remove(sheep);
                PoolService.Despawn(sheep.Body);
            }
            else if (sheep.Flees is { } there) sheep.Flees = Follow(sheep, there, together / 2) ? null : there;
            else if (!sheep.IsLed) continue;
            else if (sheep.IsBrought |= BossTrick.HasComeTo(boss, TakesOff)) GoHome(sheep, boss);
            else Follow(sheep, BossTrick.HeroPlace, ++line * behind);
        return counted;
    }

    void Take(Vector2 place)
    {
        BossTrick.Tick(place);
        Bleat();
        foreach (var sheep in all.FindAll(sheep => !sheep.IsLed && Vector2.Distance(sheep.Body.Position, place) < together))
        {
            sheep.IsLed = true;
            // one sees who is to get it
            sheep.Body.GetBelow<BossThread>()?.Tie(boss);
        }
    }

    /// <summary>Those that have followed the hero know the way, and go on alone.</summary>
    public void GoOn() { foreach (var sheep in all) sheep.IsBrought |= sheep.IsLed; }

    /// <summary>All that are not with the boss yet run there.</summary>
    public void Flee(Vector2 to)
    {
        Bleat();
        foreach (var sheep in all.FindAll(static sheep => !sheep.IsBrought))
        {
            (sheep.IsLed, sheep.Flees) = (false, to);
            sheep.Body.GetBelow<BossThread>()?.Untie();
        }
    }

    void GoHome(Sheep sheep, Vector2 boss)
    {
        if (!Follow(sheep, boss, TakesOff) || SkillClock.Now < last + queues) return;
        (sheep.From, sheep.Jumped, last) = (sheep.Body.Position, SkillClock.Now, SkillClock.Now);
        sheep.Body.GetBelow<BossThread>()?.Untie();
        Bleat();
    }

    /// <summary>Around fences and houses: none of them jumps over anything but a boss. Tells whether it is there.</summary>
    bool Follow(Sheep sheep, Vector2 to, float near)
    {
        var place = sheep.Body.Position;
        var isThere = Vector2.Distance(place, to) <= near;
        sheep.Looks.Play(isThere ? "Idle" : "Move");
        if (isThere) return true;
        PathGrid.Current?.Route(place, to, corners);
        var way = (corners.Count > 0 ? corners[0] : to) - place;
        sheep.Body.Position += way.UpTo(faster * (BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? 0) * Time.Delta);
        sheep.Body.LocalScale = new(way.X < 0 ? -size : size, size);
        return false;
    }

    /// <summary>He has chosen so many: what else grazes there goes home.</summary>
    public void Spare(int number)
    {
        while (all.Count > number && all.Where(static sheep => !sheep.IsLed).MaxBy(static sheep => BossTrick.Away(sheep.Body.Position)) is { } one)
        {
            all.Remove(one);
            PoolService.Despawn(one.Body);
        }
    }

    static void Bleat() => SoundManager.Play("home_sheep");

    public void End()
    {
        foreach (var sheep in all) PoolService.Despawn(sheep.Body);
        all.Clear();
    }
}
