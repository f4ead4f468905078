namespace Lanternhold;

/// <summary>
/// He looks at the hero, lowers his head and runs along a lane to where that one stood and beyond. Whoever steps aside sees him run into whatever stands there, which hurts him at once: a rock, or each of
/// his own people in his way. A house lies in ruins, and where nothing stands nothing comes of it. So he is led like a bull, and the only question is where. No two runs of a fight are alike, see <see cref="Twist"/>.
/// Nothing saves who stays in the lane: the ground behind it shakes to the end. Where rocks leave no way out of it he comes from another side.
/// </summary>
public sealed partial class ChargeTrick : BossTrick
{
    [Field] public float width = 1.1f, beyond = 3, longest = 30, warning = 2.6f, speed = 17;

    /// <summary>For so many seconds of the warning he still turns with the hero.</summary>
    [Field] public float looks = 1.8f;

    /// <summary>What a house in his way loses, as a part of his attack; and at least of its own health, unless it is the keep.</summary>
    [Field] public float breaks = 2, wrecks;

    /// <summary>Which part of his health a rock costs him, and each of his own people.</summary>
    [Field] public float bangs, bumps;

    /// <summary>How fast he runs tonight.</summary>
    float Pace => speed / Mood.Time;

    const float reach = .7f;

    /// <summary>Seconds from one scrape of his hooves to the next, before he runs.</summary>
    const float scrape = .4f;

    const string template = "GamePlay/VFX/VFX_ability/boss_", aside = "stays", returns = "twist_charge", atKeep = "aim_keep", atHouse = "aim_house";

    static readonly List<Collider> touched = [];

    /// <summary>What has stopped him, if it belongs to the hold, and which part of its health that has cost.</summary>
    UnitBattleInterface? wrecked;
    float cost;

    /// <summary>How often he has run in this fight.</summary>
    int runs;

    /// <summary>How wide his lane is this time.</summary>
    float wide;

    /// <summary>This time he has hurt himself, or lost light, or came from below, where nobody leads him.</summary>
    bool isHurt, isDug;

    /// <summary>He was led to his own people, who are worth what was read there; and there was a rock, which would have stopped him: now he comes back. Or he was led to that rock, and does not.</summary>
    bool isPromised, isBold, isSafe;

    /// <summary>The house into which he would run now.</summary>
    UnitBattleInterface? aimedAt;

    /// <summary>His lane lies still, and he will not go to bed in the middle of it; nor before those who work for him have run after him so often.</summary>
    public override bool HasMore => IsPlaying && hasPawed || stampedes < finale;
    const int finale = 1;

    /// <summary>Each run that is still to come has a piece of his bar, and takes it, unless he meets the hero.</summary>
    public override float Holds => bangs * Math.Max(0, finale - stampedes - (IsPlaying && hasPawed && !hasMet ? 1 : 0));
    int stampedes;
    bool hasPawed, hasMet;

    /// <summary>From where he has run.</summary>
    Vector2 start;

    /// <summary>A guest who only shows it runs, and is led nowhere.</summary>
    bool IsBull => Get<BossActs>() != null;

    protected override string? Praise => "ole";
    protected override bool IsDone => !BossMark.Shown.Exists(static mark => mark.IsTurning || !mark.IsGoal && IsIn(mark));

    /// <summary>A fence is there for it; and who has only got away from him has won nothing.</summary>
    protected override string? Price => IsCheap ? isHurt || isDug || !IsBull ? null : wrecked == null || wrecked.Is(UnitTag.Wall) ? Texts.Get("battle", "charge_missed") : Texts.Get("battle", "house_held", NameOf(wrecked))
        : BattleManager.IsDie(wrecked) ? Texts.Get("battle", "wrecked") : Texts.Get("battle", "rammed", NameOf(wrecked), Percent(cost));

    static string NameOf(UnitBattleInterface house) => Texts.Get("building", $"building_name_{house.UnitId}");

    protected override Tint PriceTint => IsCheap ? advice : base.PriceTint;
    bool IsCheap => Percent(cost) == 0 || wrecked == null || wrecked.Is(UnitTag.Wall) || wrecked != BattleManager.mainBuilding && !BattleManager.IsDie(wrecked);

    /// <summary>Along his lane; then there and back; then below the ground. Who has put him to bed before meets that first.</summary>
    protected override async Task<bool> Play(int level)
    {
        runs++;
        if (!IsBull) return await Charge(width);
        var kind = (runs + (PlayerBosses.IsTurned(boss!.UnitId) ? 2 : 0)) % kinds;
        return kind == 0 ? await Dig() : await Charge(width) || Goes && (kind == 2 && !isSafe || isBold) && await ComeBack();
    }
    const int kinds = 3;
    bool IsLast => Get<BossActs>() is { IsLast: true };

    /// <summary>He looks where the hero leads him, paws, and runs; tells whether that has found the hero.</summary>
    async Task<bool> Charge(float wide)
    {
        Begin(wide);
        await FindGround();
        if (!Goes) return false;
        var (warned, steps) = (Warned(warning), BossMark.Needs(Object.Position, wide, 0));
        // he may only look for less time, but never so little that nobody can lead him: whoever sees where he will run can always step out of it
        var seconds = Math.Min(looks, Math.Max(leads, warned - steps));
        var leaves = Math.Max(warned - seconds, steps) + 1;
        end = End(Object.Position, HeroPlace);
        if (BossMark.Lay(Object.Position, wide, warned + 1, to: end) is not { } lane) return false;
        if (IsBull) seconds = Math.Max(seconds, LayGold());
        Prepare(seconds + leaves + patient + longest / Pace);
        await Lead(lane, seconds, leaves);
        start = lane.Place;
        // up to who stands behind it the ground shakes
        var way = (end - start).Direction();
        if (Vector2.Dot(HeroPlace - start, way) is var behind && behind > Vector2.Distance(start, lane.Ends)) lane.TurnTo(start + way * behind);
        var isFound = Goes && await Paw(lane, leaves) && await Run(lane);
        IsAwaited = false;
        return isFound;
    }

    /// <summary>What is to be done now.</summary>
    void Want(string words, string about = "")
    {
        (task, this.about) = (words, about);
        Ask(words == aside ? null : Texts.Get("battle", words, about));
    }
    string task = aside, about = "";

    public override string Twisted => task;
    public override string TwistedWords => task == aside ? Answer(Master) : Texts.Get("battle", task, about);

    /// <summary>Whoever would lose a house is told so each time, once he has seen where he could lead him.</summary>
    protected override bool IsAlwaysRead => aimedAt != null && task is (atKeep or atHouse);

    void Begin(float wide) => (this.wide, wrecked, aimedAt, cost, paid, hasMet, isHurt, isDug, hasPawed, isPromised, isBold, isSafe) = (wide, null, null, 0, 0, false, false, false, false, false, false, false);

    /// <summary>Seconds for seeing that he does, and for getting out.</summary>
    const float turns = 3.2f;

    /// <summary>He turns round where he has stopped, and comes back through the same lane: to a rock behind where he came from, or no farther than that, and never into a house. Who has led him to his people gets nothing else of it, until his last act.</summary>
    async Task<bool> ComeBack()
    {
        var from = Object.Position;
        var (at, house) = isBold ? default : InTheWay(from, start + (start - from).UpTo(far));
        end = house == null ? at ?? start : from + (start - from).UpTo(Math.Max(0, Vector2.Distance(from, at!.Value) - 3 * reach));
        boss!.Observer.Emit(UnitEventName.Rotate, end.X < from.X);
        Prepare(longest / Pace + patient);
        (paid, isPromised) = (isPromised && !IsLast ? most : 0, false);
        if (BossMark.Lay(from, wide, 1, to: end) is not { } lane) return false;
        var isFound = await Paw(lane, turns, returns) && await Run(lane);
        IsAwaited = false;
        return isFound;
    }

    /// <summary>His lane lies still: nobody who has stepped aside stands and waits, and everybody sees that he is about to come. Who was beside it and rides on into the gold that lay there has time to leave it, once. Tells whether he does.</summary>
    async Task<bool> Paw(BossMark lane, float leaves, string words = aside)
    {
        Want(words);
        hasPawed = true;
        leaves = Math.Max(leaves, BossMark.Needs(lane.Place, lane.Radius, 0) + 1);
        lane.Settle();
        lane.Hurry(leaves);
        lane.Linger(leaves);
        var (wasOut, isBack) = (false, false);
        for (var scrapes = SkillClock.Now; Goes && SkillClock.Now < lane.Bursts - 1; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            IsAwaited = IsDone;
            if (IsDone)
            {
                wasOut = true;
                lane.Hurry(soon + 1);
                BossWords.Advise(Texts.Get("battle", words == returns ? returns : "charge_comes"));
            }
            else if (wasOut && !isBack)
            {
                isBack = true;
                lane.Linger(BossMark.Needs(lane.Place, lane.Radius, 0) + 1);
            }
            if (SkillClock.Now < scrapes) continue;
            scrapes += scrape;
            boss!.Unit.Get<Animator>()?.Jolt(Object.Position - lane.Ends);
            PoolService.Spawn<EffectView>($"{template}step", Object.Position);
        }
        return Goes;
    }

    /// <summary>Beyond where the hero stands.</summary>
    Vector2 End(Vector2 from, Vector2 hero) => from + (hero - from).Direction() * Math.Min(Vector2.Distance(hero, from) + beyond, longest);

    async Task<bool> Run(BossMark lane)
    {
        // a crowd may have pushed him aside meanwhile
        var (from, way) = (lane.Place, end - lane.Place);
        boss!.Observer.Emit(UnitEventName.Rotate, way.X < 0);
        (var stops, wrecked) = InTheWay(from, end);
        var (isFound, isStopped, far) = (false, stops != null, Vector2.Distance(from, stops ?? end) - (stops != null ? reach : 0));
        for (var run = 0f; Goes && run < far; run += Pace * Time.Delta)
        {
            var place = from + way.Direction() * run;
            boss?.Observer.Emit(UnitEventName.Teleport, place);
            if (!isFound && Vector2.Distance(place, HeroPlace) < lane.Radius && IsIn(lane)) { Find(); isFound = hasMet = true; }
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        if (!Goes) return false;
        if (!isFound && isStopped && IsIn(lane) && Vector2.Dot(HeroPlace - Object.Position, way) > 0)
        {
            var left = Vector2.Dot(HeroPlace - Object.Position, way.Direction());
            for (var run = 0f; run < left; run += width) Show(Object.Position + way.Direction() * run);
            Show(HeroPlace);
            Find();
            isFound = hasMet = true;
        }
        HitOthers(lane);
        if (isFound) HitTroops(lane);
        lane.End();
        if (isStopped) Bang(wrecked);
        if (Goes && PathGrid.Current is { } ground) boss!.Observer.Emit(UnitEventName.Teleport, ground.NearestFree(Object.Position));
        return isFound;
    }

    /// <summary>A rock hurts him, and a house lies in ruins.</summary>
    void Bang(UnitBattleInterface? house)
    {
        Show(Object.Position);
        SoundManager.PlaySoundGamePlay(sound);
        boss!.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
        if (house == null)
        {
            Hurt(bangs);
            return;
        }
        // who only shows it takes nothing of the keep
        if (!IsBull && house == BattleManager.mainBuilding) return;
        var before = house.CurrentHealth;
        BattleManager.TakeDamageRaw(Math.Max(boss!.GetStat(RPGStatType.Attack) * breaks, house == BattleManager.mainBuilding ? 0 : house.MaxHealth * wrecks), house, attackUnitBattleInterface: boss);
        cost = (before - house.CurrentHealth) / house.MaxHealth;
    }

    /// <summary>One sees what it costs him, or brings home: that holds, whoever of them falls asleep meanwhile.</summary>
    public override string Worth(int guests) => !IsBull ? base.Worth(guests) : heap == null ? "" : isBright ? LightWorth : Less(Bumps(crew));

    /// <summary>Whatever else he runs into, there is more to come: no run costs him more.</summary>
    float Bumps(int guests) => bumps * Math.Min(crew, guests);
    const int crew = 5;
    const float most = .16f;

    /// <summary>What this one has cost him.</summary>
    float paid;

    /// <summary>Each of his own people whom he runs down hurts him, and one reads how many they were.</summary>
    public override void Share(int guests)
    {
        base.Share(guests);
        if (guests == 0 && !isPromised || !IsBull) return;
        if (isBright && isPromised)
        {
            isHurt = true;
            FetchLight();
            return;
        }
        Hurt(Bumps(isPromised ? crew : guests));
        if (guests == 0) return;
        PoolService.Spawn<DmgTextController>($"{template}twice", Object.Position + head * Vector2.UnitY)?.InitData($"×{guests}", EnumBase.HealChangeTypes.CritDamage);
    }

    void Hurt(float part)
    {
        isHurt = true;
        part = Math.Min(part, most - paid);
        paid += part;
        Get<BossActs>()?.Hurt(part);
    }

    /// <summary>What he would run into, if it is a house, and where.</summary>
    static (Vector2? At, UnitBattleInterface? House) InTheWay(Vector2 from, Vector2 end)
    {
        var ahead = (end - from).Direction();
        for (var run = 3 * reach; run < Vector2.Distance(from, end) + reach; run += reach / 2)
            if (Stops(from + ahead * run, out var house)) return (from + ahead * run, house);
        return default;
    }

    static bool Stops(Vector2 place, out UnitBattleInterface? house)
    {
        var isBlocked = PathGrid.Current?.IsFree(place) == false;
        // what blocks the way is wider than the house itself
        Physics.OverlapCircle(place, isBlocked ? 2 * reach : reach, Sight.Buildings, touched);
        house = touched.Select(static thing => thing.Unit()).FirstOrDefault(static unit => unit != null && !BattleManager.IsDie(unit));
        return isBlocked || house != null;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        Forget(ref mound);
        Forget(ref hands);
        Forget(ref tug);
        Forget(ref stars);
        (runs, stampedes, task) = (0, 0, aside);
    }
}
