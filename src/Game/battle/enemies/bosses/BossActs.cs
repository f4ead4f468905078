namespace Lanternhold;

/// <summary>
/// A boss fights in three acts, one for each third of his health; with each a lamp of his goes out. What the first two ask for says his <see cref="BossStory"/>, turn by turn, and who is too strong
/// for him sees a shield, which keeps the rest until his trick is answered, or the blows of all have worn it down.
/// In the third the trick has a turn of its own; then he sleeps, or waits for his good night. What is seen of his lamps are things of his own: <see cref="tally"/>.
/// </summary>
public sealed partial class BossActs : Component
{
    public const int Acts = 3;

    /// <summary>Seconds before the first trick of a turn, and before the next when one behind a shield was no answer.</summary>
    const float first = 2.5f, again = 1.5f;

    /// <summary>Seconds in which who has just struck him can get away from below his shield: then it says what it asks for.</summary>
    const float leaves = 1.5f;

    /// <summary>The same for who has only just come: his shield is seen, or he has leapt away.</summary>
    const float rises = .5f;

    /// <summary>So far apart stand two who fight side by side, and so fast they make room.</summary>
    const float arm = 3.6f, steps = 1.6f;

    const string template = "GamePlay/VFX/VFX_ability/boss_";

    [Field] public BossStory story;

    /// <summary>What hangs over him and on his bar for each thing that he asks for.</summary>
    [Field(Names = typeof(Picture))] public string tally = "lamp";

    /// <summary>Who fights beside him: their lamps go out together, and at last each strikes the other.</summary>
    [Field] public int twin;

    /// <summary>Who comes in the second act, and how many of them.</summary>
    [Field] public int guest = 11001, holders = 4;

    /// <summary>The same of a boss who has not come yet; 0 for who comes alone.</summary>
    public static int TwinOf(int boss) => int.TryParse(Assets.Load<Template>($"GamePlay/Unit/unit_{boss}")?.Says("acts", "twin"), out var twin) ? twin : 0;

    /// <summary>His name, and that of who comes with him.</summary>
    public static string NameOf(int boss) => Texts.Get("unit", $"unit_{boss}") + (TwinOf(boss) is > 0 and var twin ? $" & {Texts.Get("unit", $"unit_{twin}")}" : "");

    /// <summary>What is seen around him of what keeps the blows from him. Who has nothing for that flees.</summary>
    [Field] public string seal = dome;
    const string dome = "shield";

    /// <summary>What the hero finds beside him while he sees stars.</summary>
    [Field] public StarPlace beside = StarPlace.Blows;

    /// <summary>What it is that lies where blows count twice, see <see cref="BossToy"/>.</summary>
    [Field] public string toy = template + "weak";

    readonly Listeners own;
    readonly BossGuests guests = new();
    UnitBattleInterface? boss;
    BossTrick trick = null!;
    EffectView? cover;

    /// <summary>Since when he is there, and has his shield.</summary>
    double came, guarded;

    /// <summary>What keeps the rest of his health in this turn, from 1 to 0: answers take it, and so does every blow.</summary>
    float holds;

    int turn;
    bool isGuarded, isRousing, isWon, isBeaten;

    /// <summary>Blows and time have taken the rest of his shield, and no answer.</summary>
    bool isWorn;
    BossTurn[] turns = BossTurn.Of(default, false);

    /// <summary>Nothing keeps him any more. In their last act twins hold out until both have got theirs.</summary>
    bool IsOpen => holds <= 0 && !(IsLast && Twin is { holds: > 0 });

    public BossActs() => (own, keep, casts, town) = (new() { { UnitEventName.PreTakeDamage, Weigh }, { UnitEventName.OnTakeDamage, KeepForLater } }, new() { { UnitEventName.OnTakeDamage, Spare } },
        new() { { UnitEventName.ActiveSkillSuccess, MeetCast } }, new() { { EventName.GamePlay.BuildingDie, Plunder } });

    BossTurn Now => turns[Math.Max(turn, 1) - 1];

    /// <summary>He counts no tasks, and each blow takes something from him.</summary>
    public bool IsFree => BossTurn.Of(story, false)[0].IsFree;

    /// <summary>From 1 on.</summary>
    public int Act => Now.Act;

    /// <summary>What only he does happens now.</summary>
    public bool IsStory => Now.IsStory;

    /// <summary>He has asked for it before. Of one joke nobody sees more than two in a row: then comes the other.</summary>
    public bool IsAgain => Now.IsAgain != (twin == 0 && !IsLast && row >= twice && last == (Act, Now.IsAgain));
    const int twice = 2;
    (int Act, bool IsAgain) last;
    int row;

    /// <summary>The same, once he has shaken off his stars.</summary>
    public bool IsInStory => turn > 0 && IsStory && !isRousing && trick.IsUp;

    /// <summary>From now on his trick has a turn of its own.</summary>
    public bool IsLast => Act == Acts && !isRousing;

    /// <summary>A shield waits to be broken.</summary>
    public bool IsGuarded => isGuarded;

    /// <summary>How much of it is left.</summary>
    public float Shield => isGuarded ? Math.Clamp(holds, 0, 1) : 0;

    /// <summary>Nothing is left of it, nor of who never had one.</summary>
    public bool IsBroken => IsOpen && (isGuarded || IsLast && Now.IsFree);

    /// <summary>No more of his health is to be won in this turn.</summary>
    public bool IsWon => isWon;

    /// <summary>In his last act he drinks light, but not while what was built helps the hero: nobody can do anything then.</summary>
    public bool IsThirsty => IsLast && !isBeaten && !IsHelped;

    /// <summary>He has got the last answer, and only sways.</summary>
    public bool IsBeaten => isBeaten;

    /// <summary>He comes after his twin.</summary>
    bool IsSecond => twin != 0 && twin < boss!.UnitId;

    /// <summary>As long as both are up.</summary>
    public BossActs? Twin => Pair is { isBeaten: false } other ? other : null;

    /// <summary>The same also while he sways.</summary>
    BossActs? Pair
    {
        get
        {
            if (twin != 0)
                foreach (var one in BattleManager.enemyList)
                    if (one.UnitId == twin && !BattleManager.IsDie(one) && one.Unit.Get<BossActs>() is { boss: not null } acts) return acts;
            return null;
        }
    }

    /// <summary>In their last act it is the turn of the other one.</summary>
    public bool HasDone => IsLast && holds <= 0 && Twin is { holds: > 0 };

    /// <summary>How many steps are the end of him, and how many of them are left; of twins each loses his lamps to the other's trick. Before that, how many things lie there for him, or for his twin, and are left. Who sleeps asks for nothing.</summary>
    public (int All, int Left) Asked => boss == null || BattleManager.IsDie(boss) ? default : IsLast ? (Pair ?? this).Steps : Now.IsFree ? default : (trick.Lies > 0 ? this : Pair ?? this).Lying;
    (int All, int Left) Lying => (trick.Lies, trick.Lies - trick.Step);
    (int All, int Left) Steps => (trick.Steps + trick.Owed, holds > 0 ? trick.Left : 0);

    /// <summary>Only who puts his guests to bed opens the way to the next turn.</summary>
    bool IsHeld => Now is { HasGuests: true, IsClosed: false } && holders > 0 && !CheatService.isCheatBossGuild;

    /// <summary>As long as he only comes, and says good evening, a little of his health is won: no shield is there for nothing, and then it is before he asks for something.</summary>
    public bool IsComing => Now.IsClosed && turn == 1 && !isGuarded && !IsOpen;

    /// <summary>Nobody waits behind his first shield until he has spoken.</summary>
    public bool IsShut => isGuarded && turn == 1 && twin == 0;

    /// <summary>Where those stand who hold his shield.</summary>
    public Vector2? Guests => Now.HasGuests ? guests.Place : null;

    public override void OnFrame()
    {
        if (Get<IUnitBody>()?.UnitOfBody is not { } body || Get<BossTrick>() is not { Enabled: true } own) return;
        if (body != boss) Meet(body, own);
        LookForAnswers();
        if (Time.Now < met + late && WantsSkill) HelpBySkill();
        LightSkill();
        if (!trick.IsUp)
        {
            Forget();
            return;
        }
        if (Twin is { } other)
        {
            if (!trick.IsDizzy && !trick.IsPlaying) StepBeside(other.Object.Position);
            if (Act < Acts) LoseWith(other.boss!);
        }
        Guide();
        if (isBeaten)
        {
            // without it he nods off with his last star, and who lacks nothing at once
            if (Night?.Await(boss!, IsSecond ? Pair?.Night : null) != false || !trick.IsDizzy) boss!.HealthChange(float.MinValue);
            return;
        }
        isWon |= boss!.CurrentHealth <= Won * 1.001f;
        // what was won is won: no light, and no garden, heals him beyond it
        var most = isWon && !IsBroken && !Now.IsFree ? Floor : Ceiling;
        if (boss.CurrentHealth > most) boss.HealthChange(most - boss.CurrentHealth);
        if (Now.IsFree) guests.Follow(Object.Position);
        if (isGuarded) Wear();
        if (IsLast && Now.IsFree && isWon && !trick.HasMore)
        {
            Tire();
            holds = 0;
        }
        if (IsLast && IsOpen && !trick.IsPlaying)
        {
            Beat();
            return;
        }
        // as long as his twin's clock lies below the hero nobody is to be struck
        if (IsBroken && !trick.IsPlaying && Twin is not { trick.IsPlaying: true } && IsPraiseRead) BreakShield();
        Wish?.Remind();
        // out of sight nobody knows whom it is about
        if (isGuarded && Camera.Sees(Object.Position) && Advice is { } advice) Advise(advice);
        // he gets up as soon as no more is to be won: no blow is for nothing
        if (trick.IsDizzy)
        {
            if (isWon && !Now.IsFree && !trick.Offers) trick.Fade(0);
            return;
        }
        if (isWon && IsOpen && !isGuarded && turn < turns.Length && !(Now.IsFree && trick.IsPlaying)) Turn();
        if (isRousing && !trick.IsPlaying) Rouse();
        if (isGuarded || IsOpen || isRousing || Now.IsFree) return;
        if (isWon || Now.IsClosed && !trick.IsPlaying && (!IsComing || trick.HasGreeted)) RaiseShield();
    }

    /// <summary>Until their last act both have as much, whichever is struck.</summary>
    void LoseWith(UnitBattleInterface other)
    {
        var less = boss!.MaxHealth * other.CurrentHealth / other.MaxHealth - boss.CurrentHealth;
        if (less < 0) boss.HealthChange(less);
    }

    /// <summary>One sees both, and whom a blow meets.</summary>
    void StepBeside(Vector2 other)
    {
        var way = Object.Position - other;
        if (MathF.Abs(way.X) > arm || MathF.Abs(way.Y) > arm) return;
        var place = Object.Position + new Vector2((way.X > 0 || way.X == 0 && IsSecond ? steps : -steps) * Time.Delta, 0);
        // before his feet there is room for the hero
        if (PlacesTrick.IsRoomy(place, 1) && PlacesTrick.IsRoomy(place - 2 * Vector2.UnitY, 1)) boss!.Observer.Emit(UnitEventName.Teleport, place);
    }

    void Meet(UnitBattleInterface body, BossTrick trick)
    {
        (boss, this.trick, came, looked, turn, isBeaten) = (body, trick, Time.Now, 0, 0, false);
        turns = BossTurn.Of(story, PlayerBosses.IsTurned(Math.Max(twin, body.UnitId)));
        own.Begin(body.Observer);
        town.Begin(EventGamePlayManager);
        if (BattleManager.mainHero is { } hero) casts.Begin(hero.Observer);
        // one of twins is enough for it
        if (!IsSecond && BattleManager.mainBuilding is { } castle) keep.Begin(castle.Observer);
        Begin();
        if (Twin is { } other) Follow(other.turn);
        if (!IsSecond && beside.HasFlag(StarPlace.Both)) spoils.AddRange(Ruins.Take(trick.Steps / share));
    }

    public override void OnDisable()
    {
        own.End();
        keep.End();
        casts.End();
        town.End();
        spoils.Clear();
        read.Clear();
        Forget();
        (boss, IsHelped, isGuarded, isRousing, isBeaten, isSkillOpen, isSkillLit, isSkillRested, turn, row, asked, weakens, spares, kept, explained, met, Lost) = (null, false, false, false, false, false, false, false, 0, 0, default, default, default, 0, 0, 0, 0);
    }

    /// <summary>The acts before that one are over.</summary>
    public void Skip(int act)
    {
        Reach(Array.FindIndex(turns, turn => turn.Act == act) + 1);
        Rouse();
        if (Twin is { } other && other.Act != act) other.Skip(act);
    }

    /// <summary>His twin's turn is over, and his with it.</summary>
    void Follow(int next)
    {
        if (turn >= next) return;
        if (isGuarded) LowerShield();
        var act = Act;
        Reach(next);
        if (Act > act) PutOut(Act - 1);
    }

    void Reach(int next)
    {
        turn = next - 1;
        Begin();
        boss!.HealthChange(Ceiling - boss.CurrentHealth);
    }

    void Begin()
    {
        (turn, isWon, isWorn) = (turn + 1, false, false);
        holds = Now.IsFree && Act < Acts ? 0 : 1;
        trick.Rest(first);
    }

    void Turn()
    {
        var act = Act;
        Begin();
        Twin?.Follow(turn);
        if (Act == act) return;
        PutOut(act);
        SoundManager.PlaySoundGamePlay("boss_lamp_out");
    }

    void PutOut(int lamp)
    {
        guests.End(boss);
        boss!.Observer.Emit(UnitEventName.LampOut, lamp);
        // of the last one his guests tell, and of who is free his yawns; and nobody is praised for what others have done
        if (Act < Acts && !Now.IsFree && asked == (lamp, true)) BossWords.Tell(Texts.Get("battle", "lamp_out"), BossTrick.saved);
        trick.Above("lamp_out");
        isRousing = true;
    }

    /// <summary>He has shaken it off, and fights in another way.</summary>
    void Rouse()
    {
        isRousing = false;
        // of twins one has them all
        if (IsLast) trick.Owe(spoils.Count - Lost + (IsSecond && Pair != null ? 0 : Orders()));
        if (!IsLast)
        {
            trick.Rest(first);
            trick.Raise();
        }
        else if (!Now.IsFree)
        {
            StartleAtOnce();
            trick.AskNow();
            Audience.Gather();
            // it is read what they do now, and not once more how much they help anyway
            weakens.IsTold = spares.IsTold = true;
            if (!IsSecond) OpenLastAct().Forget("What he dreads helps the hero");
        }
        else
        {
            Startle();
            trick.Hurry(leaves);
        }
        if (boss!.Unit.Parts.ability is BossAbility { MaxPhase: > 0 } phases) phases.Reach(Act);
        else boss.Observer.Emit(UnitEventName.BossChangePhase, Act);
    }

    /// <summary>Those who work for him run after him.</summary>
    public void CallCrew() => guests.Call(boss!, guest, holders, isAside: false);
    public bool RunsAlong(UnitBattleInterface one) => Now.IsFree && guests.Has(one);

    /// <summary>Something has stopped him, but not those who run after him.</summary>
    public Task Pile(Action<Vector2> bumps) => guests.RunInto(boss!, bumps);

    /// <summary>The last act in which he, or his twin, has asked for something, and whether the hero has answered any of that.</summary>
    (int Act, bool IsAnswered) asked;

    /// <summary>The hero has only missed what this act asks for: what he has built does none of it for him.</summary>
    bool IsOwed => asked == (Act, false);

    // ---- what the trick tells

    /// <param name="hasFound">It was no answer.</param>
    /// <param name="struck">Whom it has met instead of the hero.</param>
    public void Played(bool hasFound, BossActs? struck = null)
    {
        var joke = (Act, IsAgain);
        (last, row) = (joke, joke == last ? row + 1 : 1);
        // what he has begun before his lamp went out is no answer to what comes now
        if (isRousing) return;
        asked = (Act, !hasFound || asked == (Act, true) || trick.HasBegun);
        Twin?.asked = asked;
        if (!hasFound && !IsLast && struck != null && struck != this) LetGo(struck);
        else if (!hasFound && !Now.IsFree && (!IsHeld || struck != null)) holds = 0;
        if (isGuarded && !IsOpen && !IsHeld) trick.Hurry(again);
    }

    GoodNight? Night => Get<GoodNight>();

    /// <summary>That was his last shield: he sways, and waits for his good night.</summary>
    void Beat()
    {
        isBeaten = true;
        if (Twin == null) trick.WinRest();
        KeepWon();
        if (isGuarded) BreakShield();
        else trick.Stagger();
    }

    void Forget()
    {
        guests.End(boss);
        Night?.End();
        ForgetShield();
    }
}
