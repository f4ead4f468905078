namespace Lanternhold;

/// <summary>A skill that strikes into a heap was worth the wait, and feels so: all of them fly, and one reads how many they were.</summary>
public sealed class HeapStrike : BattleListener
{
    /// <summary>So many are a heap.</summary>
    public const int Least = 3;

    /// <summary>Seconds from its first hit for which a skill strikes the same heap; how far they fly, and how much farther for each of them.</summary>
    const float together = .3f, flies = 5, more = .4f;

    /// <summary>Around him it stands over his health.</summary>
    const float around = 3;
    static readonly Vector2 above = new(0, 2.8f);

    static readonly Tint gold = Tint.Parse("#FFE04A");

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
        var middle = Vector2.Zero;
        foreach (var guest in struck)
        {
            var place = guest.UnitTransform.Position;
            middle += place / struck.Count;
            if (guest.Unit.Exists() && !BattleManager.IsBoss(guest)) guest.Unit.Get<Animator>()?.Jolt(place - hero, flies + more * struck.Count);
        }
        PoolService.Spawn("GamePlay/Misc/many_fallen", middle);
        BossTrick.Say(Texts.Get("battle", "heap", struck.Count), (Vector2.Distance(middle, hero) < around ? hero : middle) + above, gold, isAlone: false);
        CameraKicks.Heap();
    }
}
