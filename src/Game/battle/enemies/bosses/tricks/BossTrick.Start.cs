namespace Lanternhold;

// When he begins one: the hero is there and sees him, has nothing else to do, and no other boss is at it.
public abstract partial class BossTrick
{
    /// <summary>World units from which he sees the hero, and seconds after which he no longer waits for him: then the trick finds him wherever he is.</summary>
    [Field] public float sight = 10, waits = 9;

    /// <summary>Since when he is there, and when his rest is over.</summary>
    double met, next;

    /// <summary>Whoever has asked last: until then nobody asks again.</summary>
    protected static double breathes { get; private set; }

    bool Begins() => IsHisTurn && !IsDizzy && !IsPatient && !IsCalled && (!IsSpeaking || Acts is { IsShut: true }) && Acts is not { IsComing: true } && SkillClock.Now >= breathes && IsDue() && Get<Pupil>() is not { IsBusy: true };

    /// <summary>Of two bosses one asks for something at a time, and rather the one with whom the hero is.</summary>
    bool IsHisTurn => !IsAnyOn && !HasDone && Acts is not ({ IsLast: true, Twin: not null, IsNext: false } or { IsBehind: true })
        && (IsNear || !BattleManager.enemyList.Exists(one => one != boss && BattleManager.IsBoss(one) && !BattleManager.IsDie(one) && one.Unit.Get<BossTrick>() is { IsNear: true, HasDone: false }));
    bool HasDone => Acts is { HasDone: true };

    /// <summary>It is time for it. Whom something holds where he is, comes no nearer.</summary>
    bool IsDue() => Time.Now >= next && (Time.Now > met + waits && !IsIgnored || IsNear || EffectInGameService.IsHeld(boss) && IsWithinReach)
        && (isSeen = IsInSight || isSeen && !IsPupil);
    bool isSeen;

    /// <summary>A boss's first one comes when the picture shows him and the hero: nobody is struck from nowhere, unless he hides for so many seconds more. Each one of a guest does.</summary>
    bool IsInSight => !IsPupil && Time.Now > met + waits + hides || CameraFollow.Instance is not { isElsewhere: true } && Camera.Sees(Object.Position, -whole) && Camera.Sees(HeroPlace);
    const float whole = 1, hides = 18;

    /// <summary>His entry is over, and he was seen with the hero: before that he casts no skill, either.</summary>
    public bool HasEntered => hasEntered |= IsInSight;
    bool hasEntered;

    /// <summary>He is with the hero, and has said good evening.</summary>
    public bool HasGreeted => IsDue() && !IsSpeaking;

    /// <summary>The hero has something else to do, and everybody lets him, but for a boss who stands beside him behind a shield.</summary>
    bool IsPatient => Raid.IsHeard || Siege.IsHeard || !(IsUrgent && HasHero) && (Siege.GivesTime || Raid.GivesTime);

    /// <summary>He waits for nobody: a shield keeps everybody until it is answered.</summary>
    protected bool IsUrgent => Acts is { IsGuarded: true };

    /// <summary>The hero rides home: nothing begins that he could not see, also in the middle of a trick.</summary>
    protected bool IsCalled => Acts != null && Siege.LeadsFrom(Object.Position);

    /// <summary>His sentence would lie over it.</summary>
    bool IsSpeaking => boss!.View.Place(UnitView.ChattingPoint).GetBelow<ChattingDialog>() != null;

    protected bool IsNear => Vector2.Distance(HeroPlace, Object.Position) < sight;

    /// <summary>The hero can be with him while he still sees stars.</summary>
    bool IsWithinReach => IsNear || Vector2.Distance(HeroPlace, Object.Position) < farthest * BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed);

    /// <summary>The hero is so near that a boss minds nobody else, nor for some seconds afterwards, unless he is ignored.</summary>
    bool HasHero => BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && !Thicket.Hides(hero) && Vector2.Distance(HeroPlace, Object.Position) < with;
    const float with = 6, minds = 3;

    /// <summary>Of two who wait the one with the smaller one begins: rather with whom the hero is, then whose rest is over.</summary>
    public (bool IsFar, double From) Queue => (!IsNear, Math.Max(next, Time.Now));

    // ---- his rest

    /// <summary>Who warns longer rests the less; a guest's rest is counted in the player's seconds.</summary>
    float Interval => IsPupil ? interval * Math.Max(1, Time.Scale) : interval / Math.Max(1, Slower);

    /// <summary>The next one comes so much later, or sooner.</summary>
    public void Rest(float seconds) => next = Math.Max(seesStars ? 0 : next, Math.Max(Time.Now, dizzyUntil) + seconds);
    public void Hurry(float seconds) => next = Math.Min(next, Time.Now + seconds);

    /// <summary>His last act begins: nobody stands and waits for it.</summary>
    public void AskNow() => (next, breathes) = (Time.Now, 0);

    /// <summary>Seconds of the player's before the next one, for who has just been found, has just got up again, or has just struck him while he saw stars.</summary>
    const float breath = 1.6f;
    void Breathe() => breathes = SkillClock.Now + breath;

    /// <summary>Seconds between two things that are asked for: what comes up now is seen first.</summary>
    const float apart = 1;
    public static void GiveWay() => breathes = Math.Max(breathes, SkillClock.Now + apart);

    // ---- what others have to know

    /// <summary>He only just asks for something, or is about to: nothing else comes up.</summary>
    public bool IsStirring => IsPlaying && (BossMark.Shown.Count == 0 || BossMark.IsAnyNew(apart));

    /// <summary>Some boss sends the hero somewhere, or soon will, or waits to be struck, or a guest does as he would: nothing else is to fall there.</summary>
    public static bool OwnsGround => IsAnyOn || Lessons.IsOn || IsAny(static trick => trick is { IsUrgent: true, IsIgnored: false });

    /// <summary>Some boss sends the hero somewhere, or waits to be struck.</summary>
    public static bool IsAnyOn => IsAny(static trick => trick.IsPlaying || trick.IsDizzy);

    /// <summary>The hero has let some boss go on to the keep.</summary>
    public static bool IsAnyIgnored => IsAny(static trick => trick.IsIgnored);

    /// <summary>The same without those who see stars.</summary>
    public static bool IsAnyPlaying => IsAny(static trick => trick.IsPlaying);

    /// <summary>Some boss, or a guest as he would, sends the hero somewhere, or sees stars and has him beside him: nobody calls him away from that.</summary>
    public static bool HoldsHero => !BattleManager.IsDie(BossMark.By) || IsAny(static trick => trick.IsPlaying || trick is { IsDizzy: true, IsNear: true });

    /// <summary>The hero has not yet done what some boss wants.</summary>
    public static bool IsAnyWaiting => IsAny(static trick => trick is { IsPlaying: true, IsDone: false });

    static bool IsAny(Predicate<BossTrick> suits)
    {
        foreach (var one in BattleManager.bossList)
            if (one.Unit.Get<BossTrick>() is { } trick && suits(trick)) return true;
        return false;
    }
}
