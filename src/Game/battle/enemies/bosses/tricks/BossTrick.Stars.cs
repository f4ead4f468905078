namespace Lanternhold;

// Who has answered it sees him stagger, open to every blow, until the hero has been with him.
public abstract partial class BossTrick
{
    /// <summary>Who sees none shakes himself, and goes on: his health goes with whatever he does to himself, and with each blow.</summary>
    [Field] public bool seesStars = true;

    public bool IsDizzy => Time.Now < dizzyUntil;

    /// <summary>Beside him lies more than blows can win: his stars wait for that.</summary>
    public virtual bool Offers => false;

    /// <summary>Seconds until they end, unless they wait for the hero.</summary>
    protected float StarsLeft => (float)Math.Max(0, dizzyUntil - Time.Now);

    /// <summary>They last for so many more at least.</summary>
    protected void KeepStars(float seconds) => dizzyUntil = Math.Max(dizzyUntil, Time.Now + seconds);

    /// <summary>When they end, since when they go, and since when they wait for the hero.</summary>
    double dizzyUntil, dizzySince, dizzyAt;
    EffectBase? dizzy;
    EffectView? daze;

    /// <summary>What lies beside him meanwhile.</summary>
    WeakSide weak = new();

    /// <summary>He sees stars, and one of his things can be had for them.</summary>
    public bool OffersThing => IsDizzy && weak.Takes;

    /// <summary>He sees them as soon as his trick is over.</summary>
    bool isReeling;

    /// <summary>This time he does, for so many seconds.</summary>
    protected void Dazzle(float seconds) => (isDazzled, more) = (true, seconds - staggers);
    bool isDazzled;

    /// <summary>Seconds of his stars that blows can win, with those that they have won where they count twice.</summary>
    public float Stars => staggers + more + gained;

    /// <summary>How much larger the stars are that he was led to.</summary>
    const float large = 1.6f;

    /// <summary>So near to him the hero strikes; so many seconds he has for setting out before the stars begin to go, so many more for each step nearer, and so many he rides at most.</summary>
    const float beside = 3.2f, longest = 2, onHisWay = 1, farthest = 7;

    /// <summary>Seconds that are left at least when something else makes him see stars beside the hero.</summary>
    const float again = 1.5f;

    /// <summary>Seconds of the player's for which he waits for his good night, wherever the hero is.</summary>
    const float lastStars = 15;

    /// <summary>Seconds for which he only nods.</summary>
    const float nods = 2.4f;

    /// <summary>Seconds that the first blow is worth before any time has passed; who moves less in a step stands.</summary>
    const float ahead = .5f, still = .01f;

    /// <summary>He sees stars, and an arrow shows where to strike. In the middle of a trick he ends that first: who is dizzy is no danger, nor is anything that he has laid.</summary>
    /// <param name="longer">The seconds for which he does so at least, beyond his own.</param>
    public void Stagger(float longer = 0)
    {
        if (!seesStars && !isDazzled && Acts is { IsBeaten: false })
        {
            boss!.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
            return;
        }
        // for whatever he was led to, he has seen longer ones already
        more = IsDizzy && hasCome ? longer : Math.Max(more, longer);
        isReeling = IsPlaying;
        if (isReeling) return;
        var isNew = daze == null;
        Reel();
        if (Acts is not { IsBeaten: false } acts)
        {
            // it does not matter any more whether he is struck
            weak.Close();
            daze?.Play(seesStars ? "effect-stunned" : dazed);
            return;
        }
        // while his twin holds out nothing is to be won from him
        if (!acts.HasDone) weak.Open(this, acts, Master);
        if (isNew && Treat()) Remark($"daze_{boss!.UnitId}", saved);
    }

    void Reel()
    {
        ClearGround();
        if (daze == null)
        {
            (dizzyAt, passed, nearest, brought, loose, hasCome) = (Time.Now, new(float.MaxValue), float.MaxValue, 0, 0, false);
            SoundManager.PlaySoundGamePlay("boss_dizzy");
            daze = Above("open");
            // green is whom to strike
            if (!isDazzled) daze?.Play(dazed);
            // it pays to have led it somewhere: he sees larger stars, and longer
            if (more > 0) daze?.Object.Swell(large, more);
        }
        // whoever is with him already has struck him for long; for his good night there is always time
        dizzyUntil = Acts is { IsBeaten: true } ? Time.Now + lastStars * Math.Max(1, Time.Scale) : IsGoing ? Math.Max(dizzyUntil, Time.Now + again) : Time.Now + staggers + more;
        (dizzySince, gained, Sober) = (Time.Now, 0, boss!.CurrentHealth);
        // stars that begin anew hold him until the last of them
        EffectInGameService.AddEffect((dizzy ??= EffectFactory.Get(seesStars ? EffectID.Stun : EffectID.Channeling))?.SetDuration(BossGuests.ever, this), boss);
    }

    /// <summary>He sees stars, and blows win something from him: as long as that lasts nobody beside him is worth one.</summary>
    public static bool IsOpen(UnitBattleInterface? one) => BattleManager.IsBoss(one) && !BattleManager.IsDie(one) && one.Unit.Get<BossTrick>() is { IsDizzy: true, HasDone: false, Acts: not { IsBeaten: true } };

    /// <summary>The boss who does.</summary>
    public static UnitBattleInterface? AnyOpen => BattleManager.bossList.Find(IsOpen);

    /// <summary>The one of them who does.</summary>
    public static UnitBattleInterface? OpenOf(List<UnitBattleInterface> some) => BattleManager.IsBossThere ? some.Find(IsOpen) : null;

    void SeeStars()
    {
        WaitForHero();
        Shine();
        if (IsUp && IsDizzy) return;
        ComeRound();
        Breathe();
        Taunt();
    }

    /// <summary>Where the hero was a step ago, and how near to the boss he has come.</summary>
    Vector2 passed;
    float nearest;

    /// <summary>An answer leads away from him: the stars begin to go when the hero has come to a golden place, or stands beside him.</summary>
    void WaitForHero()
    {
        // he is to get there in time
        if (!hasCome && BattleManager.mainHero is { } hero) EffectInGameService.Release(hero);
        if (Acts is { IsBeaten: true }) return;
        weak.Ruin = Acts?.Spoil;
        weak.Greet();
        // what has made him dizzy is read first
        if (Time.Now - dizzyAt is > between and var since) weak.Ask(isEarly: since < longest);
        if (Counts > 1) gained += Time.Delta * faster;
        hasStopped = Vector2.Distance(HeroPlace, passed) < still;
        passed = HeroPlace;
        // on his way into the gold he loses nothing of them
        if (weak.IsAwaited) (dizzyAt, dizzySince, dizzyUntil) = (dizzyAt + Time.Delta, dizzySince + Time.Delta, dizzyUntil + Time.Delta);
        if (IsGoing) return;
        var far = Vector2.Distance(HeroPlace, Object.Position);
        if (weak.IsTaken || hasStopped && far < beside)
        {
            hasCome = true;
            return;
        }
        (dizzySince, dizzyUntil) = (Time.Now, Time.Now + staggers + more);
        if (far < nearest && far > beside) (nearest, dizzyAt) = (far, Math.Max(dizzyAt, Time.Now + onHisWay - longest));
    }

    /// <summary>His health when he began to see them.</summary>
    public float Sober { get; private set; }

    /// <summary>Which part of what an answer opens cannot be won yet: less and less as the stars go, and faster where blows count twice.</summary>
    public float Saves => Math.Clamp((dizzyUntil - Time.Now - gained) / (dizzyUntil - dizzySince + ahead), 0, 1) is > crumb and var part ? (float)part : 0;

    /// <summary>Less than this is worth no blow of its own.</summary>
    const float crumb = .03f;

    /// <summary>The hero is with him, and stands still.</summary>
    bool hasCome, hasStopped;

    /// <summary>His stars go: the hero has come, or they wait for him no longer.</summary>
    bool IsGoing => hasCome || Time.Now > dizzyAt + longest;

    /// <summary>So much faster his health goes while the hero stands where blows count twice, and so many seconds of his stars that has won.</summary>
    const float faster = 2 / 3f;
    float gained;

    /// <summary>The hero is with him, and what so many of them are worth is won at once.</summary>
    protected void Win(float seconds) => (hasCome, gained) = (true, gained + seconds);

    /// <summary>What the hero has done with his toy counts like so many seconds in which he strikes from where he is, and they are over at once. It may lie elsewhere now: what is left of them waits for who rides there.</summary>
    public void WinByToy(float seconds)
    {
        var passed = Math.Clamp(seconds, 0, Math.Max(0, StarsLeft - glance));
        (hasCome, dizzySince, dizzyUntil) = (true, dizzySince - passed, dizzyUntil - passed);
        BattleManager.TakeDamage(BattleManager.mainHero, boss, seconds * blows, AttackType.Other);
        if (passed == seconds) weak.Await();
    }

    /// <summary>So many are left for seeing what it does to him.</summary>
    const float glance = .8f;

    /// <summary>So many blows the hero strikes in a second.</summary>
    const float blows = 2;

    /// <summary>How much a blow of the hero's counts from where he stands.</summary>
    public int Counts => weak.Counts;

    /// <summary>The same for one that meets him now: who strikes him, also on his way or from afar, is with him.</summary>
    public int CountBlow()
    {
        hasCome |= BattleManager.mainHero?.GetTargetToAttack() == boss;
        return weak.CountBlow();
    }

    /// <summary>His stars go in so many seconds, whether the hero comes or not.</summary>
    public void Fade(float seconds) => (hasCome, dizzyUntil) = (true, Math.Min(dizzyUntil, Time.Now + seconds));

    /// <summary>Nobody has answered him, he is only tired: that is soon over, and leaves no choice.</summary>
    public void Nod()
    {
        Reel();
        Fade(nods);
    }

    /// <summary>He sees no stars any more.</summary>
    public void ComeRound()
    {
        Forget(ref daze);
        weak.Close();
        (dizzyUntil, isDazzled) = (0, false);
        if (dizzy != null && !BattleManager.IsDie(boss)) EffectInGameService.RemoveEffect(dizzy, boss);
    }
}
