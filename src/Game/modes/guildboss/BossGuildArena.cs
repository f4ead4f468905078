namespace Lanternhold;

/// <summary>The place of the fight, as its map draws it: how far it reaches, where beds can open, and what of the boss lies below.</summary>
public sealed class BossGuildArena : BattleListener
{
    const int withFeathers = 5;

    [Field(Required = true)] public PolygonCollider mapColliderInside = null!;

    /// <summary>Its children are sets of places where beds open. One set serves a fight, and each place once.</summary>
    [Field] public SceneObject? root10019Property;

    /// <summary>There from the fifth phase on.</summary>
    [Field] public List<SceneObject> listObjectPhase5 = [];

    /// <summary>What else is seen of the boss.</summary>
    [Field] public List<Animator> arrBodyAnimator = [];

    /// <summary>Itself, by day: one that nods off as the player comes, and is below its blanket when he calls the night; or one who is hidden already and has yet to get up.</summary>
    [Field] public Animator? sleeper;
    [Field] public bool isHidden;

    /// <summary>He keeps so far from the edge.</summary>
    const float hero = .2f;

    Vector2? stood;
    List<Vector2>? beds;
    float targetSpeed = 1;

    /// <summary>None where no boss lives.</summary>
    public static BossGuildArena? Instance { get; private set; }

    static BossGuildArena() => Host.AtEnd(() => Instance = null);

    public override void OnCreate()
    {
        Instance = this;
        if (sleeper == null) return;
        sleeper.Paused = isHidden;
        Hear(EventName.GamePlay.AfterInitGamePlay, () => sleeper.Restart(isHidden ? "init" : "die"));
        Hear(EventName.GamePlay.FinishDay, () => { if (!isHidden) sleeper.Play("skill_3_start"); });
        Hear(EventName.GamePlay.StartNight, () => sleeper.Object.SetActive(false));
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        if (Instance == this) Instance = null;
    }

    public Vector2 Centre => mapColliderInside.Bounds.Centre;

    /// <summary>More often near the middle.</summary>
    public Vector2 GetRandomMapInsidePosition()
    {
        var (outline, corner) = (mapColliderInside.points, Rng.Game.Range(0, mapColliderInside.points.Length));
        var edge = Object.ToWorld(Vector2.Lerp(outline[corner], outline[(corner + 1) % outline.Length], Rng.Game.Range(0f, 1f)));
        return Centre + (edge - Centre) * Rng.Game.Range(0f, 1f);
    }

    /// <summary>A place where nobody has slept yet; none when all are used.</summary>
    public Vector2? TakeBed()
    {
        beds ??= root10019Property is { Children: { Count: > 0 } sets } ? [.. Rng.Game.Pick(sets).Children.Select(place => place.Position)] : [];
        if (beds.Count == 0) return null;
        var place = Rng.Game.Pick(beds);
        beds.Remove(place);
        return place;
    }

    /// <summary>The rest of the boss breathes so fast from now on.</summary>
    public void Stir(int phase, float speed)
    {
        targetSpeed = speed;
        foreach (var thing in listObjectPhase5) thing.SetActive(phase >= withFeathers);
    }

    /// <summary>The hero does not get out of the bed before it is over: elsewhere nothing would ever reach him.</summary>
    public override void OnFixedStep()
    {
        if (BattleManager.mainHero?.UnitTransform is { } rider) stood = rider.Position = Physics.Slide(stood ?? rider.Position, rider.Position, hero, mapColliderInside);
    }

    public override void OnFrame()
    {
        foreach (var body in arrBodyAnimator) body.Speed += (targetSpeed - body.Speed) * Math.Min(1, 1.5f * Time.Delta);
    }
}
