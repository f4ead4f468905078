namespace Lanternhold;

/// <summary>
/// She is half a hill, and her whole fight is a garden. Her flowers open in the town, and she hops after the nearest: where she sits down its light is hers, and she is awake again. Each one that the hero picks before her makes her sleepier.
/// Then a dandelion tickles her, she looks for a seat, and at last for a bed: see <see cref="Tickle"/>, <see cref="SitDown"/> and <see cref="Twist"/>.
/// A guest who has learned it has a single flower, and waits until that has opened.
/// </summary>
public sealed partial class FlowerTrick : PlacesTrick
{
    [Field] public float radius = .8f, far = 5, seconds = 6;

    /// <summary>So far around her she sits, and so long one sees it coming; 0 for who is no hill.</summary>
    [Field] public float sits, warning = 2.4f;

    /// <summary>Which part of her health each flower costs that the hero has, and each that she has got gives back to her.</summary>
    [Field] public float picks = .03f, wakes = .02f;

    /// <summary>So far beside one he still reaches it; and how much one counts that she has got, beside being sat on.</summary>
    const float near = .7f, share = .35f;

    /// <summary>So many are open at once. How far she hops, how often for one of them, and how much longer she takes than somebody who rides.</summary>
    const int all = 3, hops = 4;
    const float hop = 2.2f, slower = 1.2f;

    /// <summary>So fast she comes from afar.</summary>
    const float hurries = 2.5f;

    /// <summary>So far from each other they open, as a part of how far they do from the hero.</summary>
    const float apart = .5f;

    /// <summary>How fast a flower flies.</summary>
    const float fast = 9;

    /// <summary>How large her dreams are when she is about to sleep, and a yawn, for so many seconds.</summary>
    const float large = 2, wide = 2.6f, yawns = 1.3f;

    const string template = "GamePlay/VFX/VFX_ability/boss_", flower = template + "flower", pick = "pick_flowers";

    readonly BezierAttack flight = new();
    readonly List<BossMark> flowers = [];
    EffectView? dreams;

    /// <summary>In which act she asks, and how often she has done so in it.</summary>
    (int Act, int Times) asked;
    const int often = 2;

    /// <summary>What is to be done now.</summary>
    string task = pick;

    bool IsHill => sits > 0;

    public override string Breaks => task;
    protected override string Costs => isSitting ? "sat_on" : task == lures ? "candle_missed" : "flower_gone";
    protected override string Shared => "tucked_in";
    protected override string? Praise => null;
    protected override bool IsDone => isSitting && !BossMark.IsUnder(HeroPlace);

    /// <summary>Whom she sits on lies under her moss, and sleeps.</summary>
    protected override bool IsShaking => false;

    void Want(string words)
    {
        task = words;
        Ask(Texts.Get("battle", words));
    }

    protected override async Task<bool> Play(int level)
    {
        if (Get<BossActs>() is not { } acts) return await Garden(1);
        asked = asked.Act == acts.Act ? (acts.Act, asked.Times + 1) : (acts.Act, 1);
        // who has put her to bed before finds her looking for a seat first
        var isSeat = acts.Act == (PlayerBosses.IsTurned(boss!.UnitId) ? 1 : 2);
        var isFirst = asked.Times == 1;
        var isFound = await (isSeat ? isFirst ? SitDown() : HopAfter() : isFirst ? Garden(all) : Tickle());
        if (IsUp && asked.Times == often) acts.Tire();
        return isFound;
    }

    async Task<bool> Garden(int open)
    {
        isSitting = false;
        Want(pick);
        flowers.AddRange(Beds(open).ConvertAll(place => BossMark.LayGoal(place, radius, BossGuests.ever, flower)).OfType<BossMark>());
        var lost = 0;
        while (Goes && flowers.Count > 0)
            if (await GoFor(flowers.MinBy(one => Vector2.Distance(one.Place, Object.Position))!)) lost++;
        Clear();
        return lost > 0;
    }

    /// <summary>On open ground, and where woods or houses leave too little of it, nearer to the keep, or fewer.</summary>
    List<Vector2> Beds(int count)
    {
        var home = (ModeService.CenterPoint - HeroPlace).Direction() * far;
        List<Vector2> places = [.. Around(HeroPlace, far, around, apart, on: home), .. Around(HeroPlace + home, far, around, apart, on: home)], beds = [];
        foreach (var place in places)
            if (beds.Count < count && IsBare(place) && IsAtHand(place) && beds.TrueForAll(other => Vector2.Distance(other, place) > apart * far)) beds.Add(place);
        return beds.Count > 0 ? beds : [.. places.OrderByDescending(IsBare).ThenByDescending(IsAtHand).Take(1)];
    }
    const int around = 10;

    /// <summary>One sees how long she takes for it, and what it costs; arrows lead there.</summary>
    void Threaten(BossMark wanted, float seconds)
    {
        wanted.IsAsked = true;
        wanted.Get<RunsOut>()?.Begin(seconds, IsHill ? Percent(dims * share * Get<BossActs>()!.Spared) : 0);
    }

    /// <summary>She has an eye on one, and is there when somebody can have been there who rides at once. Tells whether it is hers.</summary>
    async Task<bool> GoFor(BossMark wanted)
    {
        wanted.Get<BossThread>()!.Tie(boss!);
        var takes = Warned(IsHill ? Math.Max(slower * BossMark.Needs(wanted.Place, radius, radius), Vector2.Distance(Object.Position, wanted.Place) / hurries) : seconds);
        var (began, from, done, shown) = (SkillClock.Now, Object.Position, 0, 0);
        // over no fence, and no sooner than one has seen where
        var times = IsHill && FenceLine.Before(from, wanted.Place) == null ? Math.Clamp((int)MathF.Ceiling(Vector2.Distance(from, wanted.Place) / hop), 1, Math.Clamp((int)(takes / foreseen), 1, hops)) : 0;
        // whoever is still far off walks on meanwhile
        if (times > 0 || !IsHill) Prepare(takes + falls);
        GetOn(takes);
        Threaten(wanted, takes);
        for (; Goes && flowers.Contains(wanted) && SkillClock.Now < began + takes; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (shown < times && SkillClock.Now > Lands(shown) - foreseen) Foretell(Stop(shown++));
            if (done < times && SkillClock.Now > Lands(done) - leaps) await LeapTo(Stop(done++));
        }
        if (!Goes || !flowers.Remove(wanted)) return false;
        CrossOut([wanted.Place]);
        wanted.End();
        Find(IsHill ? share : 1, hits: !IsHill);
        if (IsHill) boss!.HealthChange(boss.MaxHealth * wakes, isShowVfx: true);
        return true;

        Vector2 Stop(int hop) => Vector2.Lerp(from, wanted.Place, (hop + 1) / (float)times);
        double Lands(int hop) => began + takes * (hop + 1) / times;
    }

    void Pick(BossMark picked)
    {
        flowers.Remove(picked);
        Tick(picked.Place);
        Show(picked.Place);
        var from = picked.Place;
        picked.End();
        if (task == dandelion)
        {
            Carry("effect-dandelion");
            return;
        }
        if (PoolService.Spawn(template + "sprout", from) is not { } flies) return;
        flight.Run(boss, flies, fast, () =>
        {
            PoolService.Despawn(flies);
            if (!Goes) return;
            Show(Object.Position + Vector2.UnitY);
            boss!.Unit.Get<Animator>()?.Jolt(Object.Position - from);
            Yawn();
            Get<BossActs>()?.Hurt(picks);
        }, () => PoolService.Despawn(flies));
    }

    void Yawn()
    {
        SoundManager.PlaySoundGamePlay("enemy_nod_off");
        if (Above("yawn") is not { } yawn) return;
        yawn.Object.LocalScale = new(wide);
        PoolService.Despawn(yawn, yawns);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (flowers.Find(static one => HasReached(one.Place, one.Radius + near)) is { } picked) Pick(picked);
        if (!IsHill) return;
        wreath?.Object.Position = HeroPlace + new Vector2(0, worn);
        if (!IsUp || seat != null) Forget(ref dreams);
        else (dreams ??= Above("yawn"))?.Object.LocalScale = new(large * (1 - boss!.CurrentHealth / boss.MaxHealth));
    }

    void Clear()
    {
        foreach (var left in flowers) left.End();
        flowers.Clear();
    }

    public override void OnDisable()
    {
        base.OnDisable();
        Clear();
        Forget(ref dreams);
        Forget(ref wreath);
        Forget(ref seat);
        Forget(ref bed);
        (asked, task, isSitting, isAbed, lured) = (default, pick, false, false, 0);
    }
}
