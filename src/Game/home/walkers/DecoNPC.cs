namespace Lanternhold;

/// <summary>How those who stroll about the country come and go. Seconds and world units.</summary>
[Content("Collection/home_map/deco_npc_config")]
public sealed class DecoNPCConfig
{
    public int maxActiveNPCs = 3;
    public Vector2 spawnInterval = new(10, 30), npcLifetime = new(5, 15);
    public float moveSpeed = 1.5f, fadeTime = .5f;

    /// <summary>The two ways that they go.</summary>
    public Vector2 isometricUp = new(1, .5f), isometricDown = new(-1, -.5f);
    public int poolSizePerType = 2;

    static float Random(Vector2 range) => Rng.Game.Range(range.X, range.Y);
    public float GetRandomSpawnInterval() => Random(spawnInterval);
    public float GetRandomLifetime() => Random(npcLifetime);
    public Vector2 GetRandomIsometricDirection() => (Rng.Game.Chance(.5f) ? isometricUp : isometricDown).Direction();
}

[Content("Collection/home_map/deco_npc_data")]
public sealed class DecoNPCCollection { public DecoNPCData[] dataGroups = []; }

public sealed class DecoNPCData
{
    public string npcId = "";
    [Field(Names = typeof(Template))] public string npcTemplate = "";

    /// <summary>How often he comes, beside the others.</summary>
    public int weight = 1;

    /// <summary>How far his lamp shines by night, if he has one.</summary>
    public float lamp;

    /// <summary>What he says when he comes, if anything.</summary>
    [Field(Names = typeof(Sound))] public string sound = "";
}

/// <summary>Somebody who strolls about for a while. He comes and goes softly, and is in nobody's way.</summary>
public sealed class DecoNPC : Component
{
    /// <summary>Whoever rides by so near is greeted.</summary>
    const float near = 2.8f;

    Animator animator = null!;
    DecoNPCConfig config = null!;
    Vector2 moveDirection;
    float lifetime, elapsedTime;

    /// <summary>Sends him off from where he is.</summary>
    public void Activate(DecoNPCConfig npcConfig, Vector2 way, float seconds)
    {
        (config, animator) = (npcConfig, Object.GetBelow<Animator>()!);
        (lifetime, moveDirection, elapsedTime) = (seconds, way, 0);
        Object.LocalScale = new(moveDirection.X < 0 ? -1 : 1, 1);
        animator.tint = Tint.White.Fade(0);
    }

    public override void OnFrame()
    {
        if (Rider.Position is { } hero && Vector2.Distance(hero, Object.Position) < near && elapsedTime > config.fadeTime)
        {
            // he has time for that
            Object.LocalScale = new(hero.X < Object.Position.X ? -1 : 1, 1);
            animator.Play(animator.Length("cheer") > 0 ? "cheer" : "Idle");
            animator.tint = Tint.White;
            elapsedTime = Math.Min(elapsedTime, lifetime - 2 * config.fadeTime);
            return;
        }
        elapsedTime += Time.Delta;
        var left = lifetime - elapsedTime;
        if (left <= 0) { PoolService.Despawn(this); return; }
        animator.tint = Tint.White.Fade(Math.Clamp(Math.Min(elapsedTime, left) / config.fadeTime, 0, 1));
        var walks = elapsedTime > config.fadeTime && left > config.fadeTime;
        animator.Play(walks ? "Move" : "Idle");
        if (walks) Object.Position += moveDirection * config.moveSpeed * Time.Delta;
    }
}

/// <summary>Lets people and animals of an island stroll about, a few at a time. Each day one kind of them has an outing: they come first, in a row.</summary>
public sealed class DecoNPCSpawner : Component
{
    /// <summary>They come where the hero may meet them, and not below his feet.</summary>
    const float tooNear = 3.5f, tooFar = 16;

    /// <summary>So many go on an outing, so far apart, and so many seconds after the hero has come home.</summary>
    const int row = 4;
    const float apart = 1.3f, soon = 2;

    static readonly Vector2 foot = new(.6f);

    readonly List<DecoNPC> active = [];
    DecoNPCConfig config = null!;
    DecoNPCData[] kinds = [];
    Vector2[] places = [];
    double next;
    bool isOut;

    public static void Begin(SceneObject country, HomeWalkers walkers)
    {
        if (Assets.Load<DecoNPCConfig>() is not { } config || Assets.Load<DecoNPCCollection>() is not { } all) return;
        var spawner = new SceneObject("walkers", country).Add<DecoNPCSpawner>();
        (spawner.config, spawner.places, spawner.kinds) = (config, walkers.spawnPoints, [.. all.dataGroups.Where(kind => walkers.npcIds.Contains(kind.npcId))]);
        spawner.next = Time.Now + soon;
    }

    public override void OnFrame()
    {
        if (Time.Now < next || places.Length == 0 || kinds.Length == 0) return;
        next = Time.Now + config.GetRandomSpawnInterval();
        active.RemoveAll(static one => !one.IsActive);
        if (active.Count >= config.maxActiveNPCs || U.GetIndexInRate([.. kinds.Select(static kind => (float)kind.weight)]) is not (>= 0 and var kind)) return;
        if (Rider.Position is not { } hero || places.Where(place => Vector2.Distance(place, hero) is > tooNear and < tooFar).ToList() is not { Count: > 0 } around) return;
        var (who, way, at) = (kinds[kind], config.GetRandomIsometricDirection(), Rng.Game.Pick(around));
        if (isOut || !TimeService.IsKnown) Send(who, at, way, config.GetRandomLifetime());
        else
        {
            (isOut, who, at) = (true, Today, around.MinBy(place => (!Places.IsSeen(place, foot), Vector2.Distance(place, hero))));
            // past the hero, where he sees them
            if (Vector2.Dot(hero - at, way) < 0) way = -way;
            for (var i = 0; i < row; i++) Send(who, at - way * apart * i is var place && PathGrid.Current is { } land ? land.NearestFree(place) : place, way, config.npcLifetime.Y);
        }
        if (who.sound != "" && Camera.Sees(at)) SoundManager.Play(who.sound);
    }

    DecoNPCData Today => kinds[(int)(TimeService.GetCurrentTime() / TimeUtils.Day % kinds.Length)];

    void Send(DecoNPCData kind, Vector2 at, Vector2 way, float seconds)
    {
        if (PoolService.Spawn(kind.npcTemplate, at, parent: Object) is not { } body) return;
        var npc = body.Get<DecoNPC>() ?? body.Add<DecoNPC>();
        if (body.Get<SmallTalk>() == null) body.Add<SmallTalk>();
        if (kind.lamp > 0 && body.Get<LightView>() == null) body.Add<LightView>().ground = kind.lamp;
        npc.Activate(config, way, seconds);
        active.Add(npc);
    }
}
