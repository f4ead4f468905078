namespace Lanternhold;

/// <summary>Sheep for a boss who cannot sleep. Each grazes until the hero comes up behind it; then it trots ahead of him, and jumps over the boss's head.</summary>
public sealed class Flock
{
    /// <summary>So near to the hero they trot, so much faster than he, and rather to the boss than just away from him: nobody has to be a shepherd.</summary>
    public const float Wakes = 2.6f;
    const float faster = 1.1f, homewards = 1.5f;

    /// <summary>How far from the boss and how high they jump, and seconds for that.</summary>
    public const float TakesOff = 2.8f;
    const float high = 5, jumps = .9f;

    /// <summary>Whoever touches one sends it there from any side; and one that was driven still follows who has fallen back so far.</summary>
    const float touches = 1, slack = 1.2f;

    /// <summary>Larger than at home: they are to be seen between guests.</summary>
    const float size = 1.7f;

    /// <summary>So little room is enough to come up behind one.</summary>
    const float narrow = .3f;

    /// <summary>Seconds for which one waits until the boss has counted the one before.</summary>
    const float queues = .8f;

    sealed record Sheep(SceneObject Body, Animator Looks)
    {
        public Vector2 From;
        public double? Jumped;
    }

    readonly List<Sheep> all = [];
    readonly List<Vector2> corners = [];
    double last;

    public Flock(IEnumerable<Vector2> pastures)
    {
        foreach (var pasture in pastures)
            if (PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_sheep", pasture) is { } body && body.GetBelow<Animator>() is { } looks)
            {
                body.LocalScale = new(size);
                all.Add(new(body, looks));
            }
        Bleat();
    }

    /// <summary>Behind the nearest one to the hero of those that still graze, seen from the boss, but rather behind one where there is room for him; none if all are on their way over the boss.</summary>
    public Vector2? Behind(Vector2 hero, Vector2 boss, float far) => all.Where(static sheep => sheep.Jumped == null).Select(static sheep => sheep.Body.Position)
        .Select(place => (Sheep: place, Behind: Room(place, boss, far))).OrderByDescending(one => Vector2.Distance(one.Sheep, one.Behind) > far / 2).ThenBy(one => Vector2.Distance(one.Sheep, hero))
        .Select(static one => (Vector2?)one.Behind).FirstOrDefault();

    /// <summary>One is on its way ahead of the hero.</summary>
    public bool IsDriven(Vector2 hero, Vector2 boss) => all.Exists(sheep => sheep.Jumped == null && IsAhead(sheep.Body.Position, hero, boss, Wakes + slack));

    static bool IsAhead(Vector2 place, Vector2 hero, Vector2 boss, float near) => Vector2.Distance(place, hero) < near && Vector2.Dot(place - hero, boss - place) > 0;

    /// <summary>As far behind it as that, or as a fence and the end of the map leave room for.</summary>
    static Vector2 Room(Vector2 place, Vector2 boss, float far)
    {
        while (far > narrow && (PathGrid.Current?.IsClear(place, Past(place, boss, far)) == false || MapEdge.Inside(Past(place, boss, far), MapEdge.Wood) != Past(place, boss, far))) far -= narrow;
        return Past(place, boss, far);
    }

    /// <summary>On the other side of it, seen from him.</summary>
    public static Vector2 Past(Vector2 place, Vector2 boss, float far) => place + (place - boss).Direction() * far;

    /// <summary>One step of theirs; tells how many have just been counted.</summary>
    public int Trot(Vector2 hero, float speed, Vector2 boss)
    {
        var counted = 0;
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
            else Graze(sheep, hero, speed, boss);
        return counted;
    }

    void Graze(Sheep sheep, Vector2 hero, float speed, Vector2 boss)
    {
        var (place, home) = (sheep.Body.Position, boss - sheep.Body.Position);
        if (home.Length() < TakesOff)
        {
            sheep.Looks.Play("Idle");
            // it goes no farther than it was brought
            if (SkillClock.Now < last + queues || Vector2.Distance(place, hero) > Wakes + slack) return;
            (sheep.From, sheep.Jumped, last) = (place, SkillClock.Now, SkillClock.Now);
            Bleat();
            return;
        }
        var (away, trots) = (place - hero, IsAhead(place, hero, boss, Wakes) || Vector2.Distance(place, hero) < touches);
        sheep.Looks.Play(trots ? "Move" : "Idle");
        if (!trots) return;
        var ahead = Ahead(place, boss);
        var way = (away.Direction() + homewards * ahead).Direction();
        var next = place + way * speed * faster * Time.Delta;
        sheep.Body.Position = PathGrid.Current?.IsFree(next) == false ? place + ahead * speed * faster * Time.Delta : next;
        sheep.Body.LocalScale = new(way.X < 0 ? -size : size, size);
    }

    /// <summary>To him, around fences and houses: none of them jumps over anything but a boss.</summary>
    Vector2 Ahead(Vector2 place, Vector2 boss)
    {
        PathGrid.Current?.Route(place, boss, corners);
        return ((corners.Count > 0 ? corners[0] : boss) - place).Direction();
    }

    static void Bleat() => SoundManager.Play("home_sheep");

    public void End()
    {
        foreach (var sheep in all) PoolService.Despawn(sheep.Body);
        all.Clear();
    }
}
