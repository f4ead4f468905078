namespace Lanternhold;

/// <summary>
/// She is half a hill, and her whole fight is a garden. A flower makes her yawn, and a second one is open, which holds light if the keep lacks some, or else is missing in her wreaths at last: the hero picks one of them. After one she hops herself, and where she sits down its light is hers, and she is awake again.
/// Then a dandelion tickles her, she looks for a seat, and at last for a bed: see <see cref="Tickle"/>, <see cref="SitDown"/> and <see cref="Twist"/>.
/// A guest who has learned it has a single flower, and waits until that has opened.
/// </summary>
public sealed partial class FlowerTrick : PlacesTrick
{
    [Field] public float radius = .8f, far = 5, seconds = 6;

    /// <summary>So far around her she sits, and so long one sees it coming; 0 for who is no hill.</summary>
    [Field] public float sits, warning = 2.4f;

    /// <summary>Which part of her health each flower costs that the hero has, and each that she has got gives back to her.</summary>
    [Field] public float picks = .08f, wakes = .02f;

    /// <summary>So far beside one he still reaches it; and how much one counts that she has got, beside being sat on.</summary>
    const float near = .7f, share = .35f;

    /// <summary>So many open, one after the other. How far she hops, how often for one of them, and how much longer she takes than somebody who rides.</summary>
    const int enough = 2, hops = 4;
    const float hop = 2.2f, slower = 1.2f;

    /// <summary>So fast she comes from afar.</summary>
    const float hurries = 2.5f;

    /// <summary>So far from each other they open, as a part of how far they do from the hero.</summary>
    const float apart = .5f;

    /// <summary>So far from the hero lies what pays in another kind, and so much farther than the other: one sees both, and that they are a choice.</summary>
    const float stand = 8, farther = 2;

    /// <summary>Seconds for which one that was picked is seen over the hero, how large it is, and how fast it flies then.</summary>
    const float held = .5f, bloom = 1.6f, fast = 12;

    /// <summary>How large her dreams are when she is about to sleep, and a yawn, for so many seconds.</summary>
    const float large = 2, wide = 2.6f, yawns = 1.3f;

    const string template = "GamePlay/VFX/VFX_ability/boss_", flower = template + "flower", pick = "pick_flowers";

    readonly BezierAttack flight = new();
    readonly List<BossMark> flowers = [];
    readonly Visit visit = new();
    EffectView? dreams;

    /// <summary>The one of two that does not make her sleepier: it pays in light, and then she asks once more, or to a bright keep in a wreath that she will not ask for.</summary>
    BossMark? bright;
    bool isLight, isAwake;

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

    /// <summary>Where he has the choice he sees what it is good for.</summary>
    public override string Worth(int guests) => bright != null ? isLight ? LightWorth : "−1" : !IsHill || task != lures ? base.Worth(guests) : Less(Cosy(guests));

    /// <summary>Whom she sits on lies under her moss, and sleeps.</summary>
    protected override bool IsShaking => false;

    void Want(string words)
    {
        task = words;
        Ask(Texts.Get("battle", words));
    }

    protected override async Task<bool> Play(int level)
    {
        if (Get<BossActs>() is not { } acts) return await Garden();
        if (asked.Act != acts.Act) (asked, isAwake) = ((acts.Act, 0), false);
        asked.Times++;
        // who has put her to bed before finds her looking for a seat first
        var isSeat = acts.Act == (PlayerBosses.IsTurned(boss!.UnitId) ? 1 : 2);
        var isFound = await (asked.Times == 1 ? isSeat ? SitDown() : Garden() : isSeat && asked.Times == often ? HopAfter() : Tickle());
        // what the hero has missed she asks for again
        if (isFound) asked.Times--;
        else if (IsUp && asked.Times >= (isAwake ? often + 1 : often)) acts.Tire();
        return isFound;
    }

    async Task<bool> Garden()
    {
        isSitting = false;
        return await InARow(IsHill ? enough : 1, async _ =>
        {
            Want(pick);
            var beds = Beds;
            var dear = IsHill && HasOther ? Around(HeroPlace, stand, 2 * around, apart / 2, on: Object.Position - HeroPlace).FindAll(place => IsGood(place) && beds.Exists(bed => IsChoice(bed, place))) : [];
            if (Open(dear is [var far, ..] ? beds.Find(bed => IsChoice(bed, far)) : beds[0]) is not { } near) return false;
            if (IsHill) Cost(near, picks);
            Promise(dear.Count > 0 ? Open(dear[0]) : null);
            if (bright != null) AskWhich(hurtsHim, isLight ? forLight : oneLess);
            var isLost = await GoFor(bright ?? near);
            Clear();
            return isLost;
        });
    }

    /// <summary>Beside what makes her sleepier something else is worth a ride.</summary>
    bool HasOther => IsLightWanted || Get<BossActs>() is { CanLose: true };

    void Promise(BossMark? other)
    {
        (bright, isLight) = (other, IsLightWanted);
        if (isLight) PayLight(other);
        else PayThing(other);
    }

    /// <summary>One reads there what it costs her.</summary>
    void Cost(BossMark? place, float part) => place?.Tell(OwnFace, Less(part));

    BossMark? Open(Vector2 place)
    {
        if (BossMark.LayGoal(place, radius, BossGuests.ever, flower) is not { } one) return null;
        one.Tell(Pictures.Get("effect-sleep"), "");
        flowers.Add(one);
        return one;
    }

    /// <summary>On open ground near the hero, and where woods or houses leave none, nearer to the keep: the best one first.</summary>
    List<Vector2> Beds
    {
        get
        {
            var home = (ModeService.CenterPoint - HeroPlace).Direction() * far;
            List<Vector2> all = [.. Around(HeroPlace, far, around, apart, on: home), .. Around(HeroPlace + home, far, around, apart, on: home)];
            return all.FindAll(static place => IsBare(place) && IsAtHand(place)) is { Count: > 0 } good ? good : [.. all.OrderByDescending(IsBare).ThenByDescending(IsAtHand).Take(1)];
        }
    }
    const int around = 10;

    /// <summary>The hero sees that it is nearer than the other one, and is not led through it, nor close to its rim.</summary>
    static bool IsChoice(Vector2 place, Vector2 other) => Vector2.Distance(HeroPlace, other) > Vector2.Distance(HeroPlace, place) + farther && AwayOnWay(place, other) > lies + .6f;

    protected override bool HasChoice => AreTwoOpen;

    /// <summary>Her people, where he can ride and sees them.</summary>
    /// <param name="but">He can choose between them and one of these places.</param>
    BossMark? People(params List<Vector2> but)
    {
        Scatter();
        return Gather(suits: place => IsGood(place) && but.Exists(other => IsChoice(other, place)), far: stand);
    }

    /// <summary>Nobody rides through a fence, nor lures her to the keep.</summary>
    bool IsGood(Vector2 place) => Vector2.Distance(HeroPlace, place) > far + farther && Places.IsSeen(place, new(radius)) && IsBare(place) && IsAtHand(place) && !IsAtKeep(place, farther)
        && IsOnHerSide(place) && FenceLine.Before(HeroPlace, place) == null;

    /// <summary>One sees how long he has, and what it costs if he takes none. Arrows lead to the only one: between two he chooses himself.</summary>
    void Threaten(float seconds, params BossMark[] wanted)
    {
        foreach (var one in wanted)
        {
            one.IsAsked = wanted.Length == 1;
            one.Get<RunsOut>()?.Begin(seconds, IsHill && one == wanted[0] ? Percent(Dues(share) * Get<BossActs>()!.Spared) : 0);
        }
    }

    /// <summary>She has an eye on one, and is there when somebody can have been there who rides at once. Tells whether it is hers.</summary>
    async Task<bool> GoFor(BossMark wanted)
    {
        wanted.Get<BossThread>()!.Tie(boss!);
        var takes = Warned(IsHill ? Math.Max(slower * Chooses(flowers), Vector2.Distance(Object.Position, wanted.Place) / hurries) : seconds);
        var (began, from, done, shown) = (SkillClock.Now, Object.Position, 0, 0);
        // over no fence, and no sooner than one has seen where
        var times = IsHill && FenceLine.Before(from, wanted.Place) == null ? Math.Clamp((int)MathF.Ceiling(Vector2.Distance(from, wanted.Place) / hop), 1, Math.Clamp((int)(takes / foreseen), 1, hops)) : 0;
        // whoever is still far off walks on meanwhile
        if (times > 0 || !IsHill) Prepare(takes + falls);
        GetOn(takes);
        Threaten(takes, [wanted, .. flowers.Where(other => other != wanted)]);
        var (until, onHisWay) = (began + takes, OnHisWay(waitsForHim, flowers));
        for (; Goes && flowers.Contains(wanted) && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (onHisWay() || visit.IsOn) until = Math.Max(until, SkillClock.Now + waitsForHim);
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
        Tick(picked.Place);
        Show(picked.Place);
        var isBright = picked == bright;
        // the other one closes
        Clear();
        if (isBright) Brighten();
        if (task == dandelion) Carry("effect-dandelion");
        else Bring(isBright).Forget("A flower that was picked");
    }

    /// <summary>One sees it over the hero before it flies into her face; for the other one she has no eye.</summary>
    async Task Bring(bool isBright)
    {
        if (PoolService.Spawn(template + "sprout", HeroPlace) is not { } flies) return;
        var whose = boss;
        flies.LocalScale = new(bloom);
        for (var until = SkillClock.Now + held; SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene)) flies.Position = HeroPlace + new Vector2(0, worn);
        if (isBright)
        {
            PoolService.Despawn(flies);
            return;
        }
        var from = flies.Position;
        flight.Run(whose, flies, fast, () =>
        {
            PoolService.Despawn(flies);
            if (!Goes) return;
            Show(Object.Position + Vector2.UnitY);
            boss!.Unit.Get<Animator>()?.Jolt(Object.Position - from);
            Yawn();
            Get<BossActs>()?.Hurt(picks);
        }, () => PoolService.Despawn(flies));
    }

    void Brighten()
    {
        isAwake |= isLight;
        Pay(isLight);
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
        if (visit.Counts(flowers.Find(static one => HasReached(one.Place, one.Radius + near)), flowers.Count > 1) is { } picked) Pick(picked);
        if (!IsHill) return;
        wreath?.Object.Position = HeroPlace + new Vector2(0, worn);
        if (!IsUp || seat != null) Forget(ref dreams);
        else (dreams ??= Above("yawn"))?.Object.LocalScale = new(large * (1 - boss!.CurrentHealth / boss.MaxHealth));
    }

    void Clear()
    {
        foreach (var left in flowers) left.End();
        flowers.Clear();
        bright = null;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        Clear();
        Forget(ref dreams);
        Forget(ref wreath);
        Forget(ref seat);
        Forget(ref bed);
        (asked, task, isSitting, isAbed, isAwake, lured) = (default, pick, false, false, false, 0);
    }
}
