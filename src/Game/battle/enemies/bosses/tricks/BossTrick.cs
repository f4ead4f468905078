namespace Lanternhold;

/// <summary>
/// What a boss of the maps asks of the player: one trick of his own, again and again, which is answered with the feet. Who answers it sees him stagger, open to every blow.
/// Whom it finds loses health, and the lantern that he keeps some of its light: so who only stands there loses it, however strong he is. <see cref="BossActs"/> says how often it has to be
/// answered; some guests have learned a small one, see <see cref="Pupil"/>.
/// </summary>
public abstract partial class BossTrick : Component
{
    const string template = "GamePlay/VFX/VFX_ability/boss_";

    /// <summary>Seconds from one trick to the next, and for which he staggers.</summary>
    [Field] public float interval = 5, staggers = 2.4f;

    /// <summary>What is seen and heard where it strikes.</summary>
    [Field] public Template? blast;
    [Field(Names = typeof(Sound))] public string sound = "explosion";

    static BossTrick() => Host.AtEnd(static () => (said, breathes, Led, Bound, right, wrong, wanted, fetches, flies, unhelped, trusted) = (default, 0, 0, null, -thinks, -regrets, default, 0, 0, -2, -2));

    readonly Refuge refuge = new();

    protected UnitBattleInterface? boss { get; private set; }

    /// <summary>Whose trick it is.</summary>
    protected int Master => Get<Pupil>()?.master ?? boss!.UnitId;

    /// <summary>He is only a guest who has learned it.</summary>
    bool IsPupil => Get<Pupil>() != null;

    protected BossMood Mood { get; private set; } = BossMood.Usual;

    BossActs? Acts => Get<BossActs>();
    int Act => Acts?.Act ?? 1;

    /// <summary>How far he has come.</summary>
    protected int Level => Get<Pupil>()?.Level ?? (Acts is { IsStory: true } ? 2 : Act);

    public bool IsPlaying { get; private set; }

    /// <summary>The night and he go on.</summary>
    public bool IsUp => boss != null && BattleManager.IsNight && !ModeService.IsShowBattleResult && !BattleManager.IsDie(boss);

    /// <summary>And so does his trick: who has lost his shield in the middle of one is no danger.</summary>
    protected bool Goes => IsUp && Acts is not { IsBroken: true };

    public override void OnFrame()
    {
        if (Get<IUnitBody>()?.UnitOfBody is not { } body) return;
        if (body != boss) Meet(body);
        if (dizzyUntil > 0) SeeStars();
        if (!IsUp)
        {
            asks = null;
            return;
        }
        refuge.MakeRoom(onlookers);
        onlookers.Watch(Worth);
        if (Acts != null && HasHero && !IsIgnored) (boss as EnemyDataContainer)?.Mind(BattleManager.mainHero!, minds);
        if (IsDrinking) Drink();
        else drinks = 0;
        if (BattleManager.mainHero is not { } hero) return;
        NoticeLeaving();
        if (IsAsking) Order(Acts is { IsLast: true } last && !isSurprise ? last.LastTask : asks!);
        Trust();
        if (IsPlaying) Threaten(hero);
        else if (BattleManager.IsDie(hero)) Breathe();
        else if (Begins()) Perform(boss!).Forget($"The trick of {boss}");
    }

    void Meet(UnitBattleInterface body)
    {
        (boss, met, Mood) = (body, Time.Now, IsPupil ? BossMood.Usual : BossMood.Tonight());
        known = PlayerBosses.IsKnown(Master) ? BossActs.Acts : 0;
        refuge.Begin(body);
        if (!IsPupil) BossWords.Begin();
    }

    void Threaten(UnitBattleInterface hero)
    {
        // in a crowd one sees whose it is; where the hero is wanted at his feet he is no danger
        if (BossMark.Shown.Exists(static mark => mark is { IsGoal: false, Carried: null })) boss!.Unit.Get<Animator>()?.Shine(Barrier.Pink);
        // whoever is warned can go, but not whom it has just found
        if (!IsPupil || SkillClock.Now >= breathes) EffectInGameService.Release(hero);
        attempt.HasLain |= BattleManager.IsDie(hero);
        attempt.IsInDanger |= BossMark.Shown.Exists(static mark => mark.IsGoal || !mark.IsNew(notices) && mark.Covers(HeroPlace, narrow));
        if (BossMark.Shown.Count > 0) attempt.Threatens = Math.Min(attempt.Threatens, SkillClock.Now);
        Lead();
    }

    /// <summary>Who rides so close past it was in danger, too; but not whose way has led him out before he can have seen it.</summary>
    const float narrow = .8f, notices = .6f;

    public override void OnDisable()
    {
        Forget(ref daze);
        weak.Close();
        weak = new();
        refuge.End();
        ForgetSkill();
        remarks.Clear();
        found.Clear();
        learned.Clear();
        (boss, asks, foundAt) = (null, null, null);
        (isSurprise, IsEverAnswered, IsPlaying, IsAwaited, isReeling, attempt.HasLain, isThirstTold, hasEntered, isSeen, isTaught) = (false, false, false, false, false, false, false, false, false, false);
        (surprises, times, misses, more, next, dizzyUntil, drinks, Kept, Step, helped, Owed, Lies, known) = (0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0);
    }

    // ---- one time of it

    /// <summary>One time of it; tells whether it has found the hero.</summary>
    protected abstract Task<bool> Play(int level);

    /// <summary>The same in his last act, where it has a turn that is only his; tells whether it is still unanswered.</summary>
    protected virtual Task<bool> Twist() => Play(BossActs.Acts);

    /// <summary>The hero has done already what it asks for.</summary>
    protected virtual bool IsDone => false;

    /// <summary>Who was not found has also given him what he asks for in the middle of his fight.</summary>
    protected virtual bool IsPleased => true;

    /// <summary>He stands where he was sent, and what comes next is about to: nobody sends him there any more.</summary>
    public bool IsAwaited { get; protected set; }

    /// <summary>How things were when it began, and what has happened since.</summary>
    sealed class Attempt
    {
        /// <summary>It belongs to that act, and the hero could be with him.</summary>
        public int Act;
        public bool IsLast, WasNear;

        /// <summary>How often in a row it had found the hero before.</summary>
        public int Times;

        /// <summary>With it he is after a building; also when the hero's skill has saved that meanwhile.</summary>
        public bool IsForHouse;

        /// <summary>When it began to threaten somebody.</summary>
        public double Threatens = double.PositiveInfinity;

        /// <summary>It could have found the hero; and he has fallen.</summary>
        public bool IsInDanger, HasLain;

        /// <summary>Nobody had to tell him what to do.</summary>
        public bool IsFoundOut;

        /// <summary>He was too late for some of it.</summary>
        public bool HasMissed;

        /// <summary>So many of the boss's own people have got it, and who of them sees stars.</summary>
        public int Shared;
        public readonly HashSet<UnitBattleInterface> Reeling = [];

        /// <summary>Whom he has struck himself, and whether that was told: that one sees the stars, unless a shield keeps them from him.</summary>
        public BossTrick? Struck;
        public bool IsTold;
    }

    Attempt attempt = new();

    async Task Perform(UnitBattleInterface by)
    {
        Get<BossWish>()?.Begin();
        WeighLight();
        attempt = new() { Act = Act, IsLast = Acts is { IsLast: true }, WasNear = IsWithinReach, Times = times, IsForHouse = Get<BossWish>() is { IsOn: true } };
        (IsPlaying, wasFree, isDazzled, more) = (true, false, false, 0);
        asks = Remedy;
        riddle = default;
        ClearGround();
        orders.Clear();
        (BossMark.Grants, BossMark.By) = (Math.Min(1, Slower * Mood.Time), by);
        // who goes on with the last one has not got any further since
        if (Kept == helped) got = SkillClock.Now;
        Step = Kept;
        var hasFound = IsKeen && await Surprise() || Goes && await (attempt.IsLast ? Twist() : Play(Level));
        onlookers.End();
        // whoever has gone to sleep in the middle of it strikes nobody
        BossMark.End(by);
        // other marks give everybody his time
        (BossMark.Grants, BossMark.By) = (1, null);
        Step = Kept;
        if (by != boss) return;
        // nothing else ends it
        EffectInGameService.RemoveEffect(stands, boss);
        (asks, IsPlaying, next) = (null, false, Time.Now + Interval);
        // at the end nobody waits for what is still to be done
        if (attempt.IsLast) Hurry(between);
        if (Goes) await Judge(hasFound);
    }

    /// <summary>What comes of it: for the hero, for a building that he is after, for the boss's own fight; and at last he sees stars.</summary>
    async Task Judge(bool hasFound)
    {
        // who has paid for a part of it has been told so, and who lies there has done nothing
        var isUnhurt = times == attempt.Times && !attempt.HasLain;
        var isAnswer = isUnhurt && !hasFound;
        if (!isUnhurt) more = 0;
        if (isReeling) Stagger();
        Remember(isAnswer);
        if (Outcome(hasFound, isUnhurt) is { } told) BossWords.Tell(told, hasFound ? Tint.White : EarnedTint);
        if (!attempt.HasLain && !wasFree) Get<BossWish>()?.Hear(!hasFound && IsPleased);
        if (isAnswer && !attempt.IsLast && !isBackfired && seesStars) await Tumble();
        if (!Goes || attempt.IsLast && !hasFound && GoesOn) return;
        Acts?.Played(hasFound, attempt.Struck?.Acts);
        if (IsIgnored) GoOn();
        if (hasFound) return;
        times = isUnhurt ? Math.Min(times, 0) - 1 : 0;
        if (!seesStars) Taunt();
        // one whom he could not strike in time has to come nearer, or the night would never end
        if (!HasDone && WasInReach && (attempt.Struck ?? this) is { IsUrgent: false } dazzled) dazzled.Stagger();
    }

    /// <summary>The hero could strike him; the answer may have led him away.</summary>
    bool WasInReach => attempt.WasNear || IsWithinReach;

    // ---- what he does

    EffectBase? stands;

    /// <summary>He stands and prepares it, as long as the player is warned: also when the game runs faster.</summary>
    protected void Prepare(float seconds)
    {
        if (U.IsBoss(boss!.UnitId)) boss.Observer.Emit(UnitEventName.Skill);
        // nor steps beside a hero whom he has just struck
        if (BattleManager.IsBoss(boss)) boss.Observer.Emit(UnitEventName.Teleport, Object.Position);
        // one that still lasts would not begin anew, and he would walk off in the middle of it
        EffectInGameService.RemoveEffect(stands, boss);
        EffectInGameService.AddEffect((stands ??= EffectFactory.Get(EffectID.Channeling))?.SetDuration(seconds * Math.Max(1, Time.Scale), this), boss);
    }

    /// <summary>What his skills have laid strikes nobody any more.</summary>
    void ClearGround()
    {
        BossWords.Calm();
        foreach (var thing in Scenes.FindAll<BattleComponent>())
            if (thing.defaultConfig is { target: null, unit: { } by } && by == boss?.Unit && thing.Object.GetAbove<Unit>() == null) PoolService.Despawn(thing);
    }

    /// <summary>Something that happens to himself, as large as he is.</summary>
    public EffectView? Above(string what)
    {
        var seen = PoolService.Spawn<EffectView>(template + what, Object.Position);
        if (seen != null) seen.victim = boss?.Unit.Get<Animator>();
        return seen;
    }

    protected void Show(Vector2 at) => PoolService.Spawn(blast, at);

    protected static void Forget<T>(ref T? seen) where T : Component
    {
        if (seen != null) PoolService.Despawn(seen);
        seen = null;
    }
}
