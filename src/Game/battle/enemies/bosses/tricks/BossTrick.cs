namespace Lanternhold;

/// <summary>
/// What a boss of the maps asks of the player: one trick of his own, again and again, which is answered with the feet. Who answers it sees him stagger, open to every blow.
/// Whom it finds loses health, and the lantern that he keeps some of its light: so who only stands there loses it, however strong he is. <see cref="BossActs"/> says how often it has to be
/// answered; some guests have learned a small one, see <see cref="Pupil"/>.
/// </summary>
public abstract class BossTrick : Component
{
    /// <summary>A storm is seen so far from its middle.</summary>
    const float wide = 7;

    /// <summary>How the light flies to him, in world units a second; and seconds that the blow needs from him to the keep, however far that is.</summary>
    const float fast = 14, carries = .6f;

    /// <summary>What a mistake costs, as a part of <see cref="dims"/>: the first of a battle, from which somebody learns; any from the second act on; and one of a hero who still stands where he was found before.</summary>
    const float lesson = .5f, earnest = 1.75f, stays = 2.5f;

    /// <summary>Seconds of the player's before the next one, for who has just been found, has just got up again, or has just struck him while he saw stars.</summary>
    const float breath = 1.6f;

    /// <summary>How much longer he warns for each time in a row that the hero was found, the most that counts, and the longest warning that grows.</summary>
    const float patience = .5f, patient = 3, ample = 11;

    /// <summary>So many answers in a row make him hurry more and more.</summary>
    const int hurries = 3;

    /// <summary>Nobody has so many times his health.</summary>
    const float asleep = 2;

    /// <summary>How hard the hero is thrown about.</summary>
    const float tumbles = 2;

    /// <summary>How much larger the stars are that he was led to.</summary>
    const float large = 1.6f;

    /// <summary>So near to him the hero strikes; so many seconds he has for coming there before the stars begin to go.</summary>
    const float beside = 2.5f, longest = 3.5f;

    /// <summary>Seconds that the first blow is worth before any time has passed; who moves less in a step stands.</summary>
    const float ahead = .5f, still = .01f;

    /// <summary>Seconds in which it strikes when the hero is where it has sent him: enough for those who follow him.</summary>
    protected const float soon = 1.3f;

    /// <summary>Whoever stands so near to the rim is out already, or in the calm.</summary>
    const float rim = .55f;

    /// <summary>Who has gone so far no longer stands where he stood.</summary>
    const float step = 1;

    /// <summary>Seconds for which a boss sees stars longer, for each guest whom his own trick has put to bed, for having struck himself, for a hero in the calm middle of it, and at most.</summary>
    const float each = .3f, own = 2, brave = 1, most = 3;

    /// <summary>What it costs him to strike himself, as a part of his health.</summary>
    const float bruise = .02f;

    const string template = "GamePlay/VFX/VFX_ability/boss_";

    /// <summary>
    /// Which part of his health it takes from the hero, and which from the keep: the same for each boss and each hold, so that a mistake costs what it has cost before.
    /// What it takes from others is a part of the boss's attack, and of the health of his own guests.
    /// </summary>
    [Field] public float hurts = .2f, dims = .08f, others = .5f, friends = asleep;

    /// <summary>Which part of his own health the stolen light gives the boss, for each part that the keep has lost.</summary>
    [Field] public float feeds = .25f;

    /// <summary>How much light the keep gets back for each part of his health that a light is worth.</summary>
    const float returns = .5f;

    /// <summary>How much sooner he strikes for each answer in a row: who is never found has less and less time, until he is.</summary>
    [Field] public float temper;

    /// <summary>Which part of the lantern's light he drinks with each gulp, from his second act on, behind a shield, and unless he has just found the hero; and of how many sips a gulp consists, seconds from one to the next, and how slowly each flies, so that a thread of light is seen.</summary>
    [Field] public float gulp;
    const float pause = .4f, slow = 5;
    const int sips = 5;
    int sip;

    /// <summary>Seconds from one light to the next that the hero brings home, and how much each is worth; and what they have brought since the boss saw stars.</summary>
    const float glimmers = .5f, glimmer = .04f;
    float brought;

    /// <summary>Seconds from one trick to the next, and for which he staggers.</summary>
    [Field] public float interval = 5, staggers = 3;

    /// <summary>World units from which he sees the hero, and seconds after which he no longer waits for him: then the trick finds him wherever he is.</summary>
    [Field] public float sight = 10, waits = 9;

    /// <summary>What is seen and heard where it strikes.</summary>
    [Field] public Template? blast;
    [Field(Names = typeof(Sound))] public string sound = "explosion";

    static Use said;

    /// <summary>Something that somebody says alone is still read.</summary>
    public static bool IsHeard => said.Lasts;

    static BossTrick() => Host.AtEnd(static () => (said, breathes) = (default, 0));

    static readonly Sight troops = new(1 << GameConstant.Faction.Layer.Ally, 40);
    static readonly List<UnitBattleInterface> seen = [];

    readonly MoveToTarget thief = new();
    readonly MoveToPosition blow = new(), home = new();
    readonly Refuge refuge = new();
    readonly WeakSide weak = new();
    EffectBase? dizzy, stands;
    double shines, drinks, met, next, dizzyUntil, dizzyAt;

    /// <summary>Whoever has asked last: until then nobody asks again.</summary>
    static double breathes;
    Vector2 passed;
    EffectView? daze;

    /// <summary>What he asks for now.</summary>
    string? asks;

    /// <summary>What his last mistake has cost the keep; 0 before the first.</summary>
    float toll;

    bool hasLain, isReeling, isInDanger, isKnown, isThirstTold;

    /// <summary>This time he has struck himself.</summary>
    public bool isBackfired { get; private set; }

    /// <summary>Whom he has struck so: that one sees the stars, unless a shield keeps them from him.</summary>
    BossTrick? struck;

    /// <summary>So many of his own people have got it this time; for so many seconds longer he will see stars.</summary>
    int shared;
    float more;

    /// <summary>How often in a row it has found the hero; below 0, how often he has answered.</summary>
    int times;

    /// <summary>The hero has got away from the last one.</summary>
    public bool IsAnswered => times < 0;

    /// <summary>How often in a row he has not answered it, also unhurt; after so many he is told again.</summary>
    int misses;
    const int forgets = 2;

    /// <summary>Where it has found the hero, until he leaves.</summary>
    Vector2? foundAt;

    protected UnitBattleInterface? boss { get; private set; }

    BossActs? Acts => Get<BossActs>();

    public bool IsPlaying { get; private set; }
    public bool IsDizzy => Time.Now < dizzyUntil;

    /// <summary>Some boss sends the hero somewhere, or soon will, or waits to be struck: nothing else is to fall there.</summary>
    public static bool OwnsGround => IsAnyOn || BattleManager.enemyList.Exists(static one => BattleManager.IsBoss(one) && one.Unit.Get<BossTrick>() is { IsUrgent: true });

    /// <summary>Some boss sends the hero somewhere, or waits to be struck.</summary>
    public static bool IsAnyOn => BattleManager.enemyList.Exists(static one => BattleManager.IsBoss(one) && one.Unit.Get<BossTrick>() is { IsPlaying: true } or { IsDizzy: true });

    /// <summary>How far he has come.</summary>
    protected int Level => Get<Pupil>()?.Level ?? (Acts is { IsStory: true } ? 2 : Acts?.Act ?? 1);

    /// <summary>So high he sits; and so high above a boss's feet his words stand.</summary>
    const float saddle = .7f;
    internal const float head = 3.2f;

    internal static readonly Tint lost = Tint.Parse("#FF6E5E"), saved = Tint.Parse("#9BE34F");

    /// <summary>The text of the battle that says what breaks his shield.</summary>
    public virtual string Breaks => "shield_dodge";

    /// <summary>The same for what the hero can do about it before it begins: where something has to appear first, the words come with that.</summary>
    public virtual string? Before => null;

    /// <summary>The text of the battle for who has answered it, if there was anything to answer.</summary>
    protected virtual string? Praise => "dodged";

    /// <summary>The text of the battle for what has happened to whom it has found.</summary>
    protected virtual string Costs => "hit";

    /// <summary>The text of the battle for who has made him strike himself.</summary>
    protected virtual string Backfired => "backfired";

    /// <summary>The text of the battle that says what is different in his last act.</summary>
    public virtual string Twisted => Breaks;

    /// <summary>Of how many steps that consists, and how many of them the hero has done.</summary>
    public virtual int Steps => 1;
    public int Step
    {
        get;
        protected set
        {
            field = value;
            BossWay.Leads = IsTold;
        }
    }

    /// <summary>So many steps of his last act stay done, also when the time for the others was over: who is slow goes on from there.</summary>
    protected int Kept { get; set; }

    /// <summary>So many things lie there for one answer, and each that the hero has come to is a step; 0 where nobody counts them.</summary>
    public int Lies { get; protected set; }

    /// <summary>The hero has done already what it asks for.</summary>
    protected virtual bool IsDone => false;

    /// <summary>What he says meanwhile, below his feet.</summary>
    public string? Murmurs { get; protected set; }

    /// <summary>What to do against it, in two or three words, and as a picture.</summary>
    public static string Answer(int boss) => Texts.Get("unit", $"unit_{boss}_trick_des");
    public static string Drawing(int boss) => $"Graphics/IconAbility/icon_unit_{boss}_trick";

    /// <summary>Whoever is found again and again is warned longer, until he gets away: he may only be slow. The boss rests the less.</summary>
    protected float Warned(float seconds) => Math.Min(Math.Max(seconds, ample), seconds * Slower);

    float Slower => times < 0 ? 1 - temper * Math.Min(hurries, -times) : 1 + patience * Math.Min(patient, times);

    static int Percent(float part) => (int)MathF.Round(part * 100);

    /// <summary>Whose trick it is.</summary>
    int Master => Get<Pupil>()?.master ?? boss!.UnitId;

    public override void OnFrame()
    {
        if (Get<IUnitBody>()?.UnitOfBody is not { } body) return;
        if (body != boss)
        {
            (boss, met) = (body, Time.Now);
            Teach();
        }
        if (dizzyUntil > 0)
        {
            WaitForHero();
            if (weak.IsLit && Time.Now >= shines)
            {
                shines = Time.Now + glimmers;
                GiveBack(glimmer);
                BossWords.Tell(Texts.Get("battle", "light_home", Percent(brought += glimmer * returns)), saved);
            }
            if (!Goes || !IsDizzy)
            {
                ComeRound();
                Breathe();
            }
        }
        if (!Goes)
        {
            asks = null;
            return;
        }
        if (gulp > 0 && Acts is { IsThirsty: true }) Drink();
        else (drinks, isThirstTold) = (0, false);
        if (BattleManager.mainHero is not { } hero) return;
        if (foundAt is { } place && Vector2.Distance(place, HeroPlace) > step)
        {
            foundAt = null;
            // he has done what he was told
            if (Get<Pupil>() is { IsHarmless: true }) BossWords.Hush();
        }
        var last = IsPlaying && Acts is { IsLast: true } act ? act : null;
        // his shield says it, too
        if (asks != null && (last != null || IsTold && !IsDone) && Acts is not { IsSaid: true }) BossWords.Ask(last?.LastTask ?? asks);
        if (IsPlaying)
        {
            // in a crowd one sees whose it is
            boss!.Unit.Get<Animator>()?.Shine(Barrier.Pink);
            // whoever is warned can go
            EffectInGameService.Release(hero);
            hasLain |= BattleManager.IsDie(hero);
            isInDanger |= BossMark.Shown.Exists(static mark => mark.IsGoal || mark.Covers(HeroPlace, narrow));
            refuge.Spread();
        }
        else if (BattleManager.IsDie(hero)) Breathe();
        else if (IsHisTurn && !IsDizzy && !IsSpeaking && Time.Now >= next && SkillClock.Now >= breathes && (Time.Now > met + waits || IsNear)) Perform(boss!).Forget($"The trick of {boss}");
    }

    public override void OnDisable()
    {
        Forget(ref daze);
        weak.Close();
        refuge.End();
        (boss, asks, foundAt, IsPlaying, isReeling, hasLain, isKnown, isThirstTold, times, misses, more, next, dizzyUntil, drinks, Kept, Lies, toll) = (null, null, null, false, false, false, false, false, 0, 0, 0, 0, 0, 0, 0, 0, 0);
    }

    /// <summary>His sentence would lie over it.</summary>
    bool IsSpeaking => boss!.View.Place(UnitView.ChattingPoint).GetBelow<ChattingDialog>() != null;

    /// <summary>He waits for nobody: a shield keeps everybody until it is answered.</summary>
    protected bool IsUrgent => Acts is { IsGuarded: true };

    /// <summary>The next one comes so much later, or sooner.</summary>
    public void Rest(float seconds) => next = Math.Max(Time.Now, dizzyUntil) + seconds;
    public void Hurry(float seconds) => next = Math.Min(next, Time.Now + seconds);

    /// <summary>It is another one from now on, which only those know who have put him to bed before.</summary>
    public void Teach() => (isKnown, misses) = (PlayerBosses.IsKnown(Master), 0);

    /// <summary>Words and arrows are for who has yet to answer it, or has missed it again and again. Who knows it sees it on the ground, and in what the boss does.</summary>
    public bool IsTold => !isKnown && !IsRepeated || misses >= forgets;

    /// <summary>The hero has just done the same, for a part of it.</summary>
    protected virtual bool IsRepeated => Step > 0;

    void Breathe() => breathes = SkillClock.Now + breath;

    // ---- the trick

    /// <summary>One time of it; tells whether it has found the hero.</summary>
    protected abstract Task<bool> Play(int level);

    /// <summary>One time of it in his last act, where it has a turn that is only his; tells whether it is still unanswered.</summary>
    protected virtual Task<bool> Twist() => Play(BossActs.Acts);

    async Task Perform(UnitBattleInterface by)
    {
        (IsPlaying, hasLain, isInDanger, isBackfired, struck, shared, more) = (true, false, false, false, null, 0, 0);
        var isLast = Acts is { IsLast: true };
        asks = isLast ? Texts.Get("battle", Twisted) : Answer(Master);
        var (before, wasNear) = (times, IsWithinReach);
        ClearGround();
        (BossMark.Grants, BossMark.By) = (Math.Min(1, Slower), by);
        // whoever has to hurry is told so; in the last act he has something else to read
        if (temper > 0 && !isLast && -times is > 0 and <= hurries) Cry(Texts.Get("battle", "hurries"), Tint.White);
        refuge.Begin(by);
        Step = Kept;
        var hasFound = await (isLast ? Twist() : Play(Level));
        // other marks give everybody his time
        (BossMark.Grants, BossMark.By) = (1, null);
        Step = Kept;
        if (by != boss) return;
        refuge.End();
        asks = null;
        (IsPlaying, next) = (false, Time.Now + interval / Math.Max(1, Slower));
        if (!Goes) return;
        // who has paid for a part of it has been told so, and who lies there has done nothing
        var isUnhurt = times == before && !hasLain;
        if (!isUnhurt) more = 0;
        if (isReeling) Stagger();
        var isAnswer = isUnhurt && !hasFound;
        isKnown |= isAnswer;
        misses = isAnswer ? 0 : misses + 1;
        if (isUnhurt && isInDanger && (hasFound ? Texts.Get("battle", "missed") : Told) is { } told) BossWords.Tell(told, hasFound ? Tint.White : saved);
        Acts?.Played(hasFound, isUnhurt);
        if (hasFound) return;
        times = isUnhurt ? Math.Min(times, 0) - 1 : 0;
        if (isUnhurt && isInDanger) EventGamePlayManager.Emit(EventName.GamePlay.TrickDodged, Object.Position);
        // the answer may have led the hero away; one whom he could not strike in time has to come nearer, or the night would never end
        if ((wasNear || IsWithinReach) && !IsUrgent) (struck is { IsUrgent: false } ? struck : this).Stagger();
    }

    /// <summary>What the hero has achieved: rather whom else it has met than that he got away.</summary>
    string? Told => isBackfired ? Texts.Get("battle", Backfired) : shared > 0 ? $"{Texts.Get("battle", "shared")} ×{shared}" : Praise is { } praise ? Texts.Get("battle", praise) : null;

    /// <summary>His own trick has put so many of his guests to bed: who leads it there has longer to strike him.</summary>
    public void Share(int guests) => (shared, more) = (shared + guests, Math.Min(most, more + each * guests));

    /// <summary>He has struck himself, or his twin.</summary>
    protected void Backfire(BossTrick? other = null)
    {
        (isBackfired, struck) = (true, other ?? this);
        struck.more = Math.Min(most, more + own);
        var whom = struck.boss!;
        Show(struck.Object.Position);
        whom.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
        BattleManager.TakeDamageRaw(whom.MaxHealth * bruise, whom, attackUnitBattleInterface: BattleManager.mainHero);
    }

    /// <summary>Above his head, for what happens to himself.</summary>
    public void Cry(string words, Tint? tint = null) => Say(words, Object.Position + new Vector2(0, head), tint ?? saved, isAlone: false);

    /// <summary>Something else is to be done first; nothing for what is always said.</summary>
    protected void Ask(string? words)
    {
        if (asks != null) asks = words ?? Answer(Master);
    }

    /// <summary>Who rides so close past it was in danger, too.</summary>
    const float narrow = .8f;

    /// <summary>The night and he go on.</summary>
    public bool Goes => boss != null && BattleManager.IsNight && !ModeService.IsShowBattleResult && !BattleManager.IsDie(boss);

    protected bool IsNear => Vector2.Distance(HeroPlace, Object.Position) < sight;

    /// <summary>Of two bosses one asks for something at a time, and rather the one with whom the hero is.</summary>
    bool IsHisTurn => !IsAnyOn && !HasDone && (IsNear || !BattleManager.enemyList.Exists(one => one != boss && BattleManager.IsBoss(one) && !BattleManager.IsDie(one) && one.Unit.Get<BossTrick>() is { IsNear: true, HasDone: false }));
    bool HasDone => Acts is { HasDone: true };

    /// <summary>The hero can be with him while he still sees stars.</summary>
    bool IsWithinReach => IsNear || Vector2.Distance(HeroPlace, Object.Position) < longest * BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed);

    internal static Vector2 HeroPlace => BattleManager.mainHero?.UnitTransform.Position ?? ModeService.CenterPoint;

    /// <summary>The hero has reached a place with his hooves or his saddle: whoever is seen on it is on it.</summary>
    internal static bool HasReached(Vector2 place, float radius) =>
        Vector2.Distance(HeroPlace, place) < radius || Vector2.Distance(HeroPlace + new Vector2(0, saddle), place) < radius;

    /// <summary>He stands and prepares it, as long as the player is warned: also when the game runs faster.</summary>
    protected void Prepare(float seconds)
    {
        if (U.IsBoss(boss!.UnitId)) boss.Observer.Emit(UnitEventName.Skill);
        EffectInGameService.AddEffect((stands ??= EffectFactory.Get(EffectID.Channeling))?.SetDuration(seconds * Math.Max(1, Time.Scale), this), boss);
    }

    /// <summary>He sees stars, and an arrow shows where to strike. In the middle of a trick he ends that first: who is dizzy is no danger, nor is anything that he has laid.</summary>
    /// <param name="longer">The seconds for which he does so at least, beyond his own.</param>
    public void Stagger(float longer = 0)
    {
        more = Math.Max(more, longer);
        isReeling = IsPlaying;
        if (isReeling) return;
        ClearGround();
        (dizzyAt, dizzyUntil, passed, brought) = (Time.Now, Time.Now + staggers + more, new(float.MaxValue), 0);
        if (daze == null)
        {
            SoundManager.PlaySoundGamePlay("boss_dizzy");
            daze = Above("open");
            // it pays to have led it somewhere: he sees larger stars, and longer
            if (more > 0) daze?.Object.Swell(large, more);
        }
        if (Acts is { IsBeaten: false, IsPlain: false }) weak.Open(Object.Position);
        // stars that begin anew hold him until the last of them
        EffectInGameService.AddEffect((dizzy ??= EffectFactory.Get(EffectID.Stun))?.SetDuration(BossGuests.ever, this), boss);
        // he is to get there in time
        if (BattleManager.mainHero is { } hero) EffectInGameService.Release(hero);
    }

    /// <summary>An answer leads away from him: the stars begin to go when the hero has come to a golden place, or stands beside him.</summary>
    void WaitForHero()
    {
        if (Time.Now > dizzyAt + longest) return;
        var (here, hasStopped) = (HeroPlace, Vector2.Distance(HeroPlace, passed) < still);
        passed = here;
        if (weak.IsTaken || hasStopped && Vector2.Distance(here, Object.Position) < beside) dizzyAt = double.NegativeInfinity;
        else dizzyUntil = Time.Now + staggers + more;
    }

    /// <summary>How much of what he keeps for the end of it the hero cannot win yet: less and less.</summary>
    public float Saves => (float)Math.Clamp((dizzyUntil - Time.Now) / (staggers + more + ahead), 0, 1);

    /// <summary>How much a blow of the hero's counts from where he stands.</summary>
    public int Counts => weak.Counts;

    /// <summary>He sees no stars any more.</summary>
    public void ComeRound()
    {
        Forget(ref daze);
        weak.Close();
        dizzyUntil = 0;
        if (dizzy != null && !BattleManager.IsDie(boss)) EffectInGameService.RemoveEffect(dizzy, boss);
    }

    /// <summary>What his skills have laid strikes nobody any more.</summary>
    void ClearGround()
    {
        foreach (var thing in Scenes.FindAll<BattleComponent>())
            if (thing.defaultConfig is { target: null, unit: { } by } && by == boss?.Unit && thing.Object.GetAbove<Unit>() == null) PoolService.Despawn(thing);
    }

    /// <summary>Waits until the mark is full, and strikes whoever stands there; tells whether that was the hero.</summary>
    protected async Task<bool> Strike(BossMark? mark)
    {
        if (mark == null) return false;
        // who has reached the calm need not wait there for long
        for (; mark.Safe > 0 && SkillClock.Now < mark.Bursts; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (mark.Spares) mark.Hurry(soon);
        await SkillClock.Wait(mark.Bursts - SkillClock.Now);
        if (!Goes) return false;
        if (mark.Safe == 0) Show(mark.Place);
        else for (var turn = 0; turn < 360; turn += 30) Show(mark.Place + Exact.Turn(new(Rng.Game.Range(mark.Safe + .6f, Math.Min(mark.Radius, wide)), 0), turn));
        SoundManager.PlaySoundGamePlay(sound);
        var isFound = Hits(mark);
        OnStruck(mark);
        mark.End();
        return isFound;
    }

    /// <summary>It has just struck there.</summary>
    protected virtual void OnStruck(BossMark mark) { }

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

    bool Hits(BossMark mark)
    {
        HitOthers(mark);
        if (mark.Spares) more = Math.Min(most, more + brave);
        else if (IsIn(mark))
        {
            Find();
            return true;
        }
        return false;
    }

    /// <summary>He stands in it with hooves and saddle: whoever looks as if he were outside is outside.</summary>
    internal static bool IsIn(BossMark mark) => mark.Covers(HeroPlace, -rim) && mark.Covers(HeroPlace + new Vector2(0, saddle));

    /// <summary>It strikes friend and foe: who leads it over the crowd beside a boss is rid of that.</summary>
    protected void HitOthers(BossMark mark)
    {
        // a troop that falls may take him along
        var by = boss!;
        troops.Look(mark.Place, mark.Far, [], seen);
        foreach (var troop in seen.ToArray())
            if (mark.Covers(troop.UnitTransform.Position)) BattleManager.TakeDamageRaw(by.GetStat(RPGStatType.Attack) * others, troop, attackUnitBattleInterface: by);
        if (!U.IsBoss(by.UnitId)) return;
        // in the calm they fall asleep at last, if the hero has come there
        var calm = mark.Calm;
        var fallen = 0;
        foreach (var guest in BattleManager.enemyList.ToArray())
        {
            if (BattleManager.IsDie(guest)) continue;
            var place = guest.UnitTransform.Position;
            var part = Vector2.Distance(place, calm?.Place ?? default) < calm?.Safe + Refuge.Around ? asleep : mark.Covers(place) ? friends : 0;
            if (part > 0 && !BattleManager.IsBoss(guest)) BattleManager.TakeDamageRaw(guest.MaxHealth * part, guest, attackUnitBattleInterface: by);
            if (BattleManager.IsDie(guest)) fallen++;
        }
        Share(fallen);
    }

    /// <summary>It has found the hero: he is hurt, and the blow flies on to the keep. Who has fallen meanwhile could do nothing, and pays nothing.</summary>
    /// <param name="share">How much of it he has left unanswered.</param>
    protected void Find(float share = 1)
    {
        if (BattleManager.mainHero is not { } hero || BattleManager.IsDie(hero)) return;
        Breathe();
        EventGamePlayManager.Emit(EventName.GamePlay.TrickFound, (Master, Acts is { IsLast: true } ? Texts.Get("battle", Twisted) : asks ?? Answer(Master)));
        if (Get<Pupil>() is { IsHarmless: true })
        {
            times = Math.Max(times, 0) + 1;
            foundAt = HeroPlace;
            BossWords.Tell(Texts.Get("battle", "stays"), lost);
            return;
        }
        BattleManager.TakeDamageRaw(hero.MaxHealth * hurts * share, hero, attackUnitBattleInterface: boss);
        hero.Unit.Get<Animator>()?.Jolt(Vector2.UnitY, tumbles);
        times = Math.Max(times, 0) + 1;
        var (from, hasStayed) = (hero.UnitTransform.Position, foundAt != null);
        var part = dims * (hasStayed ? stays : Acts is { Act: > 1 } ? earnest : toll > 0 ? 1 : lesson) * share;
        var keep = dims > 0 ? BattleManager.mainBuilding : null;
        var why = Texts.Get("battle", hasStayed ? "stays" : Costs);
        foundAt = from;
        if (keep == null)
        {
            BossWords.Tell(why, lost);
            return;
        }
        // the figure stands where the light is lost; who does not know yet what it comes from is told that first
        BossWords.Tell(toll > 0 ? why : Texts.Get("battle", "toll"), lost);
        toll = part;
        var lantern = keep.View.Place(UnitView.HpBarPoint).Position;
        // nobody watches the lantern for a moment, and he strikes at it
        var hand = Object.Position + Vector2.UnitY;
        if (PoolService.Spawn(template + "blow_on", hand) is not { } flies) Dim(keep, part);
        else blow.Execute(flies, lantern, Math.Max(fast, Vector2.Distance(hand, lantern) / carries), () => { PoolService.Despawn(flies); Dim(keep, part); }, () => PoolService.Despawn(flies));
    }

    /// <summary>Some of the lantern's light flies to the boss.</summary>
    void Dim(UnitBattleInterface keep, float part)
    {
        if (!Goes || BattleManager.IsDie(keep)) return;
        var lantern = keep.View.Place(UnitView.HpBarPoint).Position;
        Say($"−{Percent(part)} %", lantern + Vector2.UnitY / 2, lost, isAlone: false);
        Steal(keep, part);
    }

    void Steal(UnitBattleInterface keep, float part)
    {
        BattleManager.TakeDamageRaw(keep.MaxHealth * part, keep, attackUnitBattleInterface: boss);
        if (Goes) Feed(keep, part, fast);
    }

    void Feed(UnitBattleInterface keep, float part, float speed)
    {
        if (PoolService.Spawn(template + "stolen_light", keep.View.Place(UnitView.HpBarPoint).Position) is { } light)
            thief.Execute(light, boss?.UnitTransform, speed, () => PoolService.Despawn(light), () => PoolService.Despawn(light));
        boss!.HealthChange(boss.MaxHealth * feeds * part, isShowVfx: true);
    }

    /// <summary>Whoever takes his time with a shield loses by it, also without a mistake.</summary>
    void Drink()
    {
        if (times > 0 || Time.Now < drinks) return;
        // who has to get away reads nothing, and sees the two of them
        if (!isThirstTold && !IsPlaying && !BossWords.IsRead && IsTold)
        {
            BossWords.Tell(Texts.Get("battle", "drinks", Texts.Get("unit", $"unit_{Master}")), lost);
            isThirstTold = true;
        }
        drinks = Time.Now + pause;
        if (BattleManager.mainBuilding is not { } keep || BattleManager.IsDie(keep)) return;
        // no blow: the keep neither shakes nor calls for help
        if (++sip % sips == 0) keep.HealthChange(-keep.MaxHealth * gulp);
        Feed(keep, gulp / sips, slow);
    }

    /// <summary>He has lost so much of his health beyond a mark: some light flies back to a lantern that lacks it.</summary>
    public void GiveBack(float part)
    {
        if (BattleManager.mainBuilding is not { } keep || BattleManager.IsDie(keep) || keep.CurrentHealth >= keep.MaxHealth || PoolService.Spawn(template + "stolen_light", Object.Position) is not { } light) return;
        home.Execute(light, keep.View.Place(UnitView.HpBarPoint).Position, fast, () =>
        {
            PoolService.Despawn(light);
            if (!BattleManager.IsDie(keep)) keep.HealthChange(keep.MaxHealth * part * returns, isShowVfx: true);
        }, () => PoolService.Despawn(light));
    }

    /// <summary>One answer to what the player has done: the last one counts, so it takes the place of the one before.</summary>
    internal static void Say(string words, Vector2 at, Tint tint, bool isAlone = true)
    {
        if (isAlone) said.End();
        if (PoolService.Spawn<DmgTextController>(template + "toll", at) is not { } answer) return;
        answer.InitData(words, tint);
        if (isAlone) said = new(answer.Object);
    }
}
