namespace Lanternhold;

/// <summary>
/// What a boss of the maps asks of the player: one trick of his own, again and again, which is answered with the feet. Who answers it sees him stagger, open to every blow.
/// Whom it finds loses health, and the lantern that he keeps some of its light: so who only stands there loses it, however strong he is. <see cref="BossActs"/> says how often it has to be
/// answered; some guests have learned a small one, see <see cref="Pupil"/>.
/// </summary>
public abstract partial class BossTrick : Component
{
    /// <summary>A storm is seen so far from its middle.</summary>
    const float wide = 7;

    /// <summary>Seconds of the player's before the next one, for who has just been found, has just got up again, or has just struck him while he saw stars.</summary>
    const float breath = 1.6f;

    /// <summary>How much longer he warns for each time in a row that the hero was found, the most that counts, and the longest warning that grows.</summary>
    const float patience = .5f, patient = 3, ample = 11;

    /// <summary>So many answers in a row make him hurry more and more.</summary>
    const int hurries = 3;

    /// <summary>Seconds in which it strikes when the hero is where it has sent him: enough for those who follow him.</summary>
    protected const float soon = 1.3f;

    /// <summary>Who has gone so far no longer stands where he stood.</summary>
    const float step = 1;

    /// <summary>Seconds for which a boss sees stars longer, for each guest whom his own trick has found, for having struck himself, for a hero in the calm middle of it, and at most.</summary>
    const float each = .2f, own = 1, brave = .5f, most = 1;

    /// <summary>What it costs him to strike himself, as a part of his health.</summary>
    const float bruise = .02f;

    const string template = "GamePlay/VFX/VFX_ability/boss_";

    /// <summary>How much sooner he strikes for each answer in a row: who is never found has less and less time, until he is.</summary>
    [Field] public float temper;

    /// <summary>Seconds from one trick to the next, and for which he staggers.</summary>
    [Field] public float interval = 5, staggers = 2.4f;

    /// <summary>World units from which he sees the hero, and seconds after which he no longer waits for him: then the trick finds him wherever he is.</summary>
    [Field] public float sight = 10, waits = 9;

    /// <summary>What is seen and heard where it strikes.</summary>
    [Field] public Template? blast;
    [Field(Names = typeof(Sound))] public string sound = "explosion";

    static BossTrick() => Host.AtEnd(static () => (said, breathes, Led, Bound, right, wrong, wanted) = (default, 0, 0, null, -thinks, -regrets, default));

    readonly MoveToTarget thief = new();
    readonly MoveToPosition blow = new(), home = new();
    readonly Refuge refuge = new();
    WeakSide weak = new();
    readonly Onlookers onlookers = new();
    EffectBase? dizzy, stands;
    double shines, drinks, met, next, dizzyUntil, dizzySince, dizzyAt;

    /// <summary>Whoever has asked last: until then nobody asks again.</summary>
    protected static double breathes { get; private set; }
    Vector2 passed;
    float nearest;
    EffectView? daze;

    /// <summary>What he asks for now.</summary>
    string? asks;

    /// <summary>The last act that he has answered; 0 before the first time. Whoever has put that boss to bed before knows them all.</summary>
    int known;

    /// <summary>It has found the hero before.</summary>
    bool isTaught;

    bool hasLain, isReeling, isInDanger, isThirstTold, isSeen;

    /// <summary>This time he has struck himself.</summary>
    public bool isBackfired { get; private set; }

    /// <summary>And was told so.</summary>
    bool isTold;

    /// <summary>Whom he has struck so: that one sees the stars, unless a shield keeps them from him.</summary>
    BossTrick? struck;

    /// <summary>So many of his own people have got it this time; for so many seconds longer he will see stars.</summary>
    int shared;
    float more;

    /// <summary>How often in a row it has found the hero; below 0, how often he has answered.</summary>
    int times;

    /// <summary>The hero has got away from the last one.</summary>
    public bool IsAnswered => times < 0;

    /// <summary>The hero has got away from one of this fight.</summary>
    public bool IsEverAnswered { get; private set; }

    /// <summary>How often in a row he has not answered it, also unhurt; after so many he is told again.</summary>
    int misses;
    const int forgets = 2;

    /// <summary>Nobody has answered so many in a row: who has come for the keep waits for nobody any more, and goes for it past all others, for so many seconds before he asks again.</summary>
    public bool IsIgnored => misses >= ignores && boss?.Unit.Parts.detectTarget is BossDetectTarget;
    const int ignores = 3;
    const float goesOn = 12;

    /// <summary>When it began to threaten somebody; and when the player last led the hero, or sent him somewhere.</summary>
    double threatens;
    public static double Led { get; set; }

    /// <summary>To where he is on his way, or the way on which he is led; none for who stands.</summary>
    public static Vector2? Bound { get; set; }

    /// <summary>The player has seen it, and not led him anywhere.</summary>
    bool HasStood => Led < threatens;

    /// <summary>Where it has found the hero, until he leaves.</summary>
    Vector2? foundAt;

    protected UnitBattleInterface? boss { get; private set; }

    BossActs? Acts => Get<BossActs>();

    public bool IsPlaying { get; private set; }
    public bool IsDizzy => Time.Now < dizzyUntil;

    /// <summary>Some boss sends the hero somewhere, or soon will, or waits to be struck, or a guest does as he would: nothing else is to fall there.</summary>
    public static bool OwnsGround => IsAnyOn || Lessons.IsOn || BattleManager.bossList.Exists(static one => one.Unit.Get<BossTrick>() is { IsUrgent: true, IsIgnored: false });

    /// <summary>Some boss sends the hero somewhere, or waits to be struck.</summary>
    public static bool IsAnyOn => BattleManager.bossList.Exists(static one => one.Unit.Get<BossTrick>() is { IsPlaying: true } or { IsDizzy: true });

    /// <summary>The same without those who see stars.</summary>
    public static bool IsAnyPlaying => BattleManager.bossList.Exists(static one => one.Unit.Get<BossTrick>() is { IsPlaying: true });

    /// <summary>Some boss, or a guest as he would, sends the hero somewhere, or sees stars and has him beside him: nobody calls him away from that.</summary>
    public static bool HoldsHero => !BattleManager.IsDie(BossMark.By) || BattleManager.bossList.Exists(static one => one.Unit.Get<BossTrick>() is { IsPlaying: true } or { IsDizzy: true, IsNear: true });

    /// <summary>The hero has not yet done what some boss wants.</summary>
    public static bool IsAnyWaiting => BattleManager.bossList.Exists(static one => one.Unit.Get<BossTrick>() is { IsPlaying: true, IsDone: false });

    /// <summary>How far he has come.</summary>
    protected int Level => Get<Pupil>()?.Level ?? (Acts is { IsStory: true } ? 2 : Acts?.Act ?? 1);

    /// <summary>So high he sits, and so high is his head; and so high above a boss's feet his words stand.</summary>
    const float saddle = .7f, crown = 1.5f;
    internal const float head = 3.2f;

    /// <summary>The player reads what to do, as soon as he sees where.</summary>
    public bool IsAsking => asks != null && (wanted.By == this || BossMark.Shown.Count > 0 && !IsDone) && !IsAwaited && Speaks;

    /// <summary>What he does says it as well: then nobody reads it.</summary>
    protected virtual bool Speaks => true;

    /// <summary>It is read each time, also by who knows it.</summary>
    protected virtual bool IsAlwaysRead => false;

    /// <summary>The hero has done already what it asks for.</summary>
    protected virtual bool IsDone => false;

    /// <summary>Who was not found has also given him what he asks for in the middle of his fight.</summary>
    protected virtual bool IsPleased => true;

    /// <summary>He stands where he was sent, and what comes next is about to: nobody sends him there any more.</summary>
    public bool IsAwaited { get; protected set; }

    /// <summary>Whoever is found again and again is warned longer, until he gets away: he may only be slow. The boss rests the less.</summary>
    protected float Warned(float seconds) => Math.Min(Math.Max(seconds, ample), seconds * Slower);

    float Slower => times < 0 ? 1 - temper * Math.Min(hurries, -times) : 1 + patience * Math.Min(patient, times);

    protected static int Percent(float part) => (int)MathF.Round(part * 100);

    /// <summary>Whose trick it is.</summary>
    protected int Master => Get<Pupil>()?.master ?? boss!.UnitId;

    public override void OnFrame()
    {
        if (Get<IUnitBody>()?.UnitOfBody is not { } body) return;
        if (body != boss)
        {
            (boss, met) = (body, Time.Now);
            known = PlayerBosses.IsKnown(Master) ? BossActs.Acts : 0;
            refuge.Begin(body);
            if (Get<Pupil>() == null) BossWords.Begin();
        }
        if (dizzyUntil > 0)
        {
            WaitForHero();
            Shine();
            if (!IsUp || !IsDizzy)
            {
                ComeRound();
                Breathe();
                // whoever will have to hurry is told so before there is anything else to read
                if (IsUp && temper > 0 && Acts is { IsLast: false } && -times is > 0 and <= hurries) Remark($"hurries_{Master}", Tint.White);
            }
        }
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
        if (foundAt is { } place && Vector2.Distance(place, HeroPlace) > step)
        {
            foundAt = null;
            // he has done what he was told
            if (Get<Pupil>() != null) BossWords.Hush();
        }
        var last = IsPlaying && Acts is { IsLast: true } act ? act : null;
        if (IsAsking) Order(last?.LastTask ?? asks!);
        if (IsPlaying)
        {
            // in a crowd one sees whose it is; where the hero is wanted at his feet he is no danger
            if (BossMark.Shown.Exists(static mark => !mark.IsGoal)) boss!.Unit.Get<Animator>()?.Shine(Barrier.Pink);
            // whoever is warned can go, but not whom it has just found
            if (Get<Pupil>() == null || SkillClock.Now >= breathes) EffectInGameService.Release(hero);
            hasLain |= BattleManager.IsDie(hero);
            isInDanger |= BossMark.Shown.Exists(static mark => mark.IsGoal || !mark.IsNew(notices) && mark.Covers(HeroPlace, narrow));
            if (BossMark.Shown.Count > 0) threatens = Math.Min(threatens, SkillClock.Now);
            Lead();
        }
        else if (BattleManager.IsDie(hero)) Breathe();
        else if (IsHisTurn && !IsDizzy && !IsPatient && !IsCalled)
        {
            if (!IsSpeaking && SkillClock.Now >= breathes && IsDue() && Get<Pupil>() is not { IsBusy: true }) Perform(boss!).Forget($"The trick of {boss}");
        }
    }

    public override void OnDisable()
    {
        Forget(ref daze);
        weak.Close();
        weak = new();
        refuge.End();
        ForgetSkill();
        remarks.Clear();
        (boss, asks, foundAt, IsEverAnswered, IsPlaying, IsAwaited, isReeling, hasLain, isThirstTold, hasEntered, isSeen, isTaught, times, misses, more, next, dizzyUntil, drinks, Kept, Step, helped, Owed, Lies, known) =
            (null, null, null, false, false, false, false, false, false, false, false, false, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0);
    }

    /// <summary>It is time for it. Whom something holds where he is, comes no nearer.</summary>
    bool IsDue() => Time.Now >= next && (Time.Now > met + waits && !IsIgnored || IsNear || EffectInGameService.IsHeld(boss) && IsWithinReach)
        && (isSeen = IsInSight || isSeen && Get<Pupil>() == null);

    /// <summary>A boss's first one comes when the picture shows him and the hero: nobody is struck from nowhere, unless he hides for so many seconds more. Each one of a guest does.</summary>
    bool IsInSight => Get<Pupil>() == null && Time.Now > met + waits + hides || CameraFollow.Instance is not { isElsewhere: true } && Camera.Sees(Object.Position, -whole) && Camera.Sees(HeroPlace);
    const float whole = 1, hides = 18;

    /// <summary>His entry is over, and he was seen with the hero: before that he casts no skill, either.</summary>
    public bool HasEntered => hasEntered |= IsInSight;
    bool hasEntered;

    /// <summary>The hero has something else to do, and everybody lets him, but for a boss who stands beside him behind a shield.</summary>
    bool IsPatient => Raid.IsHeard || Siege.IsHeard || !(IsUrgent && HasHero) && (Siege.GivesTime || Raid.GivesTime);

    /// <summary>The hero rides home: nothing begins that he could not see, also in the middle of a trick.</summary>
    protected bool IsCalled => Acts != null && Siege.LeadsFrom(Object.Position);

    /// <summary>The hero is so near that a boss minds nobody else, nor for some seconds afterwards, unless he is ignored.</summary>
    bool HasHero => BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && !Thicket.Hides(hero) && Vector2.Distance(HeroPlace, Object.Position) < with;
    const float with = 6, minds = 3;

    /// <summary>His sentence would lie over it.</summary>
    bool IsSpeaking => boss!.View.Place(UnitView.ChattingPoint).GetBelow<ChattingDialog>() != null;

    /// <summary>He waits for nobody: a shield keeps everybody until it is answered.</summary>
    protected bool IsUrgent => Acts is { IsGuarded: true };

    /// <summary>The next one comes so much later, or sooner.</summary>
    public void Rest(float seconds) => next = Math.Max(seesStars ? 0 : next, Math.Max(Time.Now, dizzyUntil) + seconds);
    public void Hurry(float seconds) => next = Math.Min(next, Time.Now + seconds);

    /// <summary>His last act begins: nobody stands and waits for it.</summary>
    public void AskNow() => (next, breathes) = (Time.Now, 0);

    /// <summary>Of two who wait the one with the smaller one begins: rather with whom the hero is, then whose rest is over.</summary>
    public (bool IsFar, double From) Queue => (!IsNear, Math.Max(next, Time.Now));

    int Act => Acts?.Act ?? 1;

    /// <summary>The player has never answered what this act asks for.</summary>
    protected bool IsNew => known < Act;

    /// <summary>Who is new to what an act asks for is led there by arrows, unless he has the choice, and so is whoever has missed two in a row, or gets no further.</summary>
    public bool IsLed => IsNew && Kept == helped && !HasChoice || misses >= forgets || IsStuck;

    /// <summary>There are two good answers, and both are seen.</summary>
    protected virtual bool HasChoice => false;
    protected static bool AreTwoOpen => BossMark.Shown.Count(static mark => mark.IsGoal) > 1;

    /// <summary>On a place that he or his blow is about: who that is, and how much of something goes.</summary>
    protected Picture? OwnFace => Portrait.Of($"unit-{boss!.UnitId}", "main=red");
    protected static string Less(float part) => $"−{U.FormatPercent(part)}";

    bool IsStuck => (IsPlaying || Step > 0) && SkillClock.Now > got + stuck;

    /// <summary>He sees the place in gold. Who knows the trick finds it himself in the second act, as long as he reads what to do.</summary>
    bool IsShown => IsLed || Act == 1 || Acts is { IsLast: true } or { Twin: not null };

    void Lead() => (BossWay.Leads, BossMark.Hints) = (IsLed, IsShown);

    void Breathe() => breathes = SkillClock.Now + breath;

    /// <summary>Seconds between two things that are asked for: what comes up now is seen first.</summary>
    const float apart = 1;
    public static void GiveWay() => breathes = Math.Max(breathes, SkillClock.Now + apart);

    /// <summary>He only just asks for something, or is about to: nothing else comes up.</summary>
    public bool IsStirring => IsPlaying && (BossMark.Shown.Count == 0 || BossMark.IsAnyNew(apart));

    // ---- the trick

    /// <summary>One time of it; tells whether it has found the hero.</summary>
    protected abstract Task<bool> Play(int level);

    /// <summary>Where his people stand to whom it can be led: they come the second time, to who has answered it.</summary>
    /// <param name="isCalm">He may go there himself.</param>
    /// <param name="suits">Whether it can be led there.</param>
    /// <param name="from">They stand a few steps from there, or else from the hero.</param>
    /// <param name="far">So many steps.</param>
    protected BossMark? Gather(bool isCalm = false, Func<Vector2, bool>? suits = null, Vector2? from = null, float far = Onlookers.Away)
    {
        if (HasOnlookers) onlookers.Gather(boss!, isCalm, suits, from ?? HeroPlace, far);
        return onlookers.Place;
    }
    protected virtual bool HasOnlookers => Acts is { IsAgain: true };

    /// <summary>What is read where so many of them stand.</summary>
    public virtual string Worth(int guests) => $"×{guests}";

    /// <summary>They have nothing more to look at.</summary>
    protected void Scatter() => onlookers.End();

    /// <summary>It can't be led to them any more.</summary>
    protected void PassBy() => onlookers.PutOut();

    /// <summary>One time of it in his last act, where it has a turn that is only his; tells whether it is still unanswered.</summary>
    protected virtual Task<bool> Twist() => Play(BossActs.Acts);

    /// <summary>Whom only luck has kept out of it is not praised; what the boss has done to himself is always told.</summary>
    string? Earned => Price != null || IsHisDoing ? Told : null;
    bool IsHisDoing => isBackfired || isInDanger && !hasLain && (Led > threatens || HasStayed);

    /// <summary>That was asked of him.</summary>
    protected virtual bool HasStayed => false;

    /// <summary>He reads it all the same, or stars would come from nowhere.</summary>
    string? Luck => seesStars && Acts is { IsLast: false } ? Texts.Get("battle", "missed_you") : null;

    async Task Perform(UnitBattleInterface by)
    {
        Get<BossWish>()?.Begin();
        wasForHouse = Get<BossWish>() is { IsOn: true };
        (IsPlaying, hasLain, wasFree, isInDanger, threatens, isBackfired, isDazzled, struck, shared, more) = (true, false, false, false, double.PositiveInfinity, false, false, null, 0, 0);
        var isLast = Acts is { IsLast: true };
        asks = isLast ? TwistedWords : Answer(Master);
        var (before, wasNear, act) = (times, IsWithinReach, Act);
        ClearGround();
        reeling.Clear();
        orders.Clear();
        (BossMark.Grants, BossMark.By) = (Math.Min(1, Slower), by);
        // who goes on with the last one has not got any further since
        if (Kept == helped) got = SkillClock.Now;
        Step = Kept;
        var hasFound = await (isLast ? Twist() : Play(Level));
        onlookers.End();
        // whoever has gone to sleep in the middle of it strikes nobody
        BossMark.End(by);
        // other marks give everybody his time
        (BossMark.Grants, BossMark.By) = (1, null);
        Step = Kept;
        if (by != boss) return;
        // nothing else ends it
        EffectInGameService.RemoveEffect(stands, boss);
        asks = null;
        (IsPlaying, next) = (false, Time.Now + (Get<Pupil>() == null ? interval / Math.Max(1, Slower) : interval * Math.Max(1, Time.Scale)));
        // at the end nobody waits for what is still to be done
        if (isLast) Hurry(between);
        if (!Goes) return;
        // who has paid for a part of it has been told so, and who lies there has done nothing
        var isUnhurt = times == before && !hasLain;
        if (!isUnhurt) more = 0;
        if (isReeling) Stagger();
        var isAnswer = isUnhurt && !hasFound;
        Heed(isAnswer);
        if (isAnswer) (IsEverAnswered, known) = (true, Math.Max(known, act));
        if (isAnswer && Get<Pupil>() == null)
        {
            EventGamePlayManager.Emit(EventName.GamePlay.TrickAnswered, Master);
            if (Price == null && Acts is not { IsBeaten: true }) WinBack(1 + misses);
        }
        misses = isAnswer ? 0 : misses + 1;
        // what became of a building says as much
        if (Get<BossWish>() is not { IsOn: true } && (!hasFound ? isUnhurt || isBackfired ? Earned ?? (wasNear || IsWithinReach ? Luck : null) : null : isUnhurt && isInDanger ? Missed : null) is { } told) BossWords.Tell(told, hasFound ? Tint.White : EarnedTint);
        if (!hasLain && !wasFree) Get<BossWish>()?.Hear(!hasFound && IsPleased);
        if (isAnswer && !isLast && !isBackfired && seesStars) await Tumble();
        if (!Goes) return;
        if (isLast && !hasFound && GoesOn) return;
        Acts?.Played(hasFound, struck?.Acts);
        if (IsIgnored) GoOn();
        if (hasFound) return;
        times = isUnhurt ? Math.Min(times, 0) - 1 : 0;
        if (HasDone) return;
        // the answer may have led the hero away; one whom he could not strike in time has to come nearer, or the night would never end
        if ((wasNear || IsWithinReach) && (struck ?? this) is { IsUrgent: false } dazzled) dazzled.Stagger();
    }

    /// <summary>His own trick has found so many of his guests: who leads it there has longer to strike him.</summary>
    public virtual void Share(int guests) => (shared, more) = (shared + guests, Math.Min(most, more + each * guests));

    /// <summary>He has struck himself, or his twin.</summary>
    protected void Backfire(BossTrick? other = null)
    {
        (isBackfired, isTold, struck) = (true, false, other ?? this);
        struck.more = Math.Min(most, more + own);
        var whom = struck.boss!;
        Show(struck.Object.Position);
        whom.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
        BattleManager.TakeDamageRaw(whom.MaxHealth * bruise, whom, attackUnitBattleInterface: BattleManager.mainHero);
    }

    /// <summary>Who rides so close past it was in danger, too; but not whose way has led him out before he can have seen it.</summary>
    const float narrow = .8f, notices = .6f;

    /// <summary>The night and he go on.</summary>
    public bool IsUp => boss != null && BattleManager.IsNight && !ModeService.IsShowBattleResult && !BattleManager.IsDie(boss);

    /// <summary>And so does his trick: who has lost his shield in the middle of one is no danger.</summary>
    protected bool Goes => IsUp && Acts is not { IsBroken: true };

    protected bool IsNear => Vector2.Distance(HeroPlace, Object.Position) < sight;

    /// <summary>Of two bosses one asks for something at a time, and rather the one with whom the hero is.</summary>
    bool IsHisTurn => !IsAnyOn && !HasDone && Acts is not ({ IsLast: true, Twin: not null, IsNext: false } or { IsBehind: true }) && (IsNear || !BattleManager.enemyList.Exists(one => one != boss && BattleManager.IsBoss(one) && !BattleManager.IsDie(one) && one.Unit.Get<BossTrick>() is { IsNear: true, HasDone: false }));
    bool HasDone => Acts is { HasDone: true };

    /// <summary>The hero can be with him while he still sees stars.</summary>
    bool IsWithinReach => IsNear || Vector2.Distance(HeroPlace, Object.Position) < farthest * BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed);

    internal static Vector2 HeroPlace => BattleManager.mainHero?.UnitTransform.Position ?? ModeService.CenterPoint;

    /// <summary>Anything of the hero is in a place, from his hooves to his head: whoever looks as if he were inside is inside.</summary>
    internal static bool HasReached(Vector2 place, float radius) => Away(place) < radius;

    /// <summary>He has come to a place to go to, or stops right beside it.</summary>
    internal static bool HasComeTo(Vector2 place, float radius) => HasReached(place, radius + BossMark.Beside);

    /// <summary>How far a place is from him, as he is seen.</summary>
    internal static float Away(Vector2 place) => place.AwayFrom(HeroPlace, HeroPlace + new Vector2(0, crown));

    /// <summary>How near he comes to it on a straight way to another.</summary>
    protected static float AwayOnWay(Vector2 place, Vector2 to) => Enumerable.Range(0, 3).Min(part => (place - new Vector2(0, crown * part / 2)).AwayFrom(HeroPlace, to));

    /// <summary>Tells whether he is nearer to one of these places than ever before, whichever he has chosen, also through the gate of a fence: what runs out there waits for him for so many seconds.</summary>
    internal static Func<bool> OnHisWay(float waits, params IEnumerable<BossMark?> marks)
    {
        var all = marks.OfType<BossMark>().Select(static mark => (Mark: mark, Left: float.MaxValue)).ToArray();
        return () =>
        {
            var isNearer = false;
            foreach (ref var one in all.AsSpan())
                if (!one.Mark.IsOver && (FenceLine.Before(HeroPlace, one.Mark.Place) == null ? Away(one.Mark.Place) : PlacesTrick.Ride(one.Mark.Place)) is var far && far < one.Left) (one.Left, isNearer) = (far, true);
            if (isNearer) foreach (var (mark, _) in all) mark.Get<RunsOut>()?.Linger(waits);
            return isNearer;
        };
    }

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

    protected static void Forget<T>(ref T? seen) where T : Component
    {
        if (seen != null) PoolService.Despawn(seen);
        seen = null;
    }

    protected void Show(Vector2 at) => PoolService.Spawn(blast, at);
}
