namespace Lanternhold;

/// <summary>A skill that strikes into a heap was worth the wait, and feels so: all of them fly, and one reads how many they were.</summary>
public sealed class HeapStrike : BattleListener
{
    /// <summary>So many are a heap.</summary>
    public const int Least = 3;

    /// <summary>Seconds from its first hit for which a skill strikes the same heap; how far they fly, and how much farther for each of them.</summary>
    const float together = .3f, flies = 5, more = .4f;

    /// <summary>How many they were stands above the highest of them, and above his health where he is among them.</summary>
    const float above = 2.4f, around = 3;

    /// <summary>Of words for what the player has done well.</summary>
    public static readonly Tint Gold = Tint.Parse("#FFE04A");

    readonly List<UnitBattleInterface> struck = [];
    readonly Listeners own;
    double until;

    public HeapStrike() => own = new()
    {
        { UnitEventName.StartActiveSkill, () => { struck.Clear(); until = double.PositiveInfinity; } },
        { UnitEventName.ActiveSkill, Count },
    };

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, () => { if (BattleManager.mainHero is { } hero) own.Begin(hero.Observer); });
        Hear(EventName.GamePlay.FinishNight, own.End);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        own.End();
    }

    void Count(TakeDamageBaseDelivery hit)
    {
        if (Time.Now > until || struck.Contains(hit.defender)) return;
        if (struck.Count == 0) until = Time.Now + together;
        struck.Add(hit.defender);
    }

    public override void OnFrame()
    {
        if (struck.Count == 0 || Time.Now <= until) return;
        if (struck.Count >= Least && BattleManager.mainHero is { } hero) Show(hero.UnitTransform.Position);
        struck.Clear();
    }

    void Show(Vector2 hero)
    {
        var (middle, top) = (Vector2.Zero, float.MinValue);
        foreach (var guest in struck)
        {
            var place = guest.UnitTransform.Position;
            (middle, top) = (middle + place / struck.Count, Math.Max(top, place.Y));
            if (guest.Unit.Exists() && !BattleManager.IsBoss(guest)) guest.Unit.Get<Animator>()?.Jolt(place - hero, flies + more * struck.Count);
        }
        PoolService.Spawn("GamePlay/Misc/many_fallen", middle);
        if (Vector2.Distance(middle, hero) < around) top = Math.Max(top, hero.Y);
        PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", new(middle.X, top + above))?.InitData(Texts.Get("battle", "heap", struck.Count), Gold);
        CameraKicks.Heap();
    }
}
