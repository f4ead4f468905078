namespace Lanternhold;

/// <summary>
/// A skill that strikes into a heap was worth the wait, and feels so: all of them fly, and one reads how many they were.
/// Where most are struck one after the other, one reads it when it is over.
/// </summary>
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

    /// <summary>So many were in its reach as it began.</summary>
    int aimed;

    /// <summary>How long it works; and whether it has left most of them for later.</summary>
    ProgressThread? lasts;
    bool isSlow;

    public HeapStrike() => own = new()
    {
        { UnitEventName.StartActiveSkill, Begin }, { UnitEventName.ActiveSkillSuccess, cast => lasts = cast.durationThread }, { UnitEventName.ActiveSkill, Count },
        // some skills only make his own blows better
        { UnitEventName.AttackTarget, hit => { if (IsWorking && hit.isBlow) Count(hit); } },
    };

    bool IsWorking => lasts is { IsRunning: true };

    void Begin()
    {
        // a perk may begin it anew
        if (isSlow && IsWorking) return;
        struck.Clear();
        (until, isSlow, aimed) = (double.PositiveInfinity, false, 0);
        if (WeaponServiceInGame.CurrentWeapon?.active is { } skill && BattleManager.mainHero is { } hero)
            aimed = (skill.Struck is { Near: > 0 } place ? place : new(hero.UnitTransform.Position, skill.Near)).Count;
    }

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
        if (Time.Now > until && !isSlow || struck.Contains(hit.defender)) return;
        if (struck.Count == 0) until = Time.Now + together;
        struck.Add(hit.defender);
    }

    public override void OnFrame()
    {
        if (struck.Count == 0 || Time.Now <= until) return;
        isSlow |= IsWorking && struck.Count < Math.Max(Least, aimed / 2);
        if (isSlow && IsWorking && BattleManager.enemyList.Count > 0) return;
        if (struck.Count >= Least && BattleManager.mainHero is { UnitTransform.Position: var hero })
            if (isSlow) Say("heap_all", hero); else Show(hero);
        struck.Clear();
        isSlow = false;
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
        // of thieves it matters how many are in bed
        if (BattleManager.IsKept) struck.RemoveAll(static guest => !BattleManager.IsDie(guest));
        if (struck.Count > 0) Say(BattleManager.IsKept ? "heap_bed" : "heap", new(middle.X, top));
        CameraKicks.Heap();
    }

    /// <summary>Whoever reads an alarm only sees it.</summary>
    void Say(string words, Vector2 over) { if (!BossWords.IsRead) Praise(Texts.Get("battle", words, struck.Count), over + new Vector2(0, above)); }

    /// <summary>What the player has done well. Beside a boss, who asks for something, that is only seen and heard. Says whether it is read.</summary>
    public static bool Praise(string words, Vector2 at, string size = "heap_words")
    {
        if (BattleManager.IsBossThere) return false;
        PoolService.Spawn<DmgTextController>($"GamePlay/Misc/{size}", at)?.InitData(words, Gold);
        return true;
    }
}
