namespace Lanternhold;

/// <summary>
/// A boss fights in three acts, one for each third of his health; with each a lamp of his goes out, and for a moment he is dizzy. In the first he shows his trick, and who is too strong
/// for him still has to answer it: until then a shield, which all can see, keeps the rest. What comes in the second says his <see cref="BossStory"/>: mostly his guests hold that shield for him,
/// a few steps aside, and the hero leads his own trick to them. In the third the trick has a turn of its own, and the answer to the last one is the end of him.
/// </summary>
public sealed class BossActs : Component
{
    public const int Acts = 3;

    /// <summary>Seconds before the first trick of a turn, and before the next when one behind a shield was no answer.</summary>
    const float first = 3.5f, again = 2.2f;

    /// <summary>Seconds in which who has just struck him can get away from below his shield; and until the trick begins for who dares him.</summary>
    const float leaves = 1.4f, ready = .6f;

    /// <summary>Seconds for which he only drinks, while his guests hold his shield and nobody dares him: after them it is enough to get away unhurt. The same in his last act.</summary>
    const float held = 15, ends = 20;

    /// <summary>Where he is dared lies at his feet, unless his trick belongs to his guests; so far below that place the words stand.</summary>
    const float feet = .9f, under = 1.3f;

    /// <summary>So near the hero is when his guests come; or so many seconds late.</summary>
    const float comes = 6.5f, waits = 14;

    /// <summary>So many answers in his last act are the end of him, however much health he has left: one where it takes several steps. After the last one he only waits for the hero's blow, and for so many seconds at most.</summary>
    int Needed => trick.Steps > 2 ? 1 : 2;
    int Done => done + (Twin?.done ?? 0);
    const float sways = 9, after = 1.2f;

    /// <summary>So often he sees stars for who only gets away, and the last time he is too tired to go on: no night is without end.</summary>
    const int tires = 3;

    /// <summary>How much harder one is hit while he staggers.</summary>
    const float open = .5f;

    /// <summary>So far apart stand two who fight side by side, and so fast they make room.</summary>
    const float arm = 3.6f, steps = 1.6f;

    /// <summary>A smaller part of his health is not worth a word.</summary>
    const float seen = .01f;

    /// <summary>Below his feet a word or two say what breaks his shield.</summary>
    const float below = .75f;

    /// <summary>Half of what they cover.</summary>
    static readonly Vector2 words = new(1.5f, .3f);

    const string template = "GamePlay/VFX/VFX_ability/boss_";

    [Field] public BossStory story;

    /// <summary>Who fights beside him: their lamps go out together, and at last each strikes the other.</summary>
    [Field] public int twin;

    /// <summary>So many guests come in the second act.</summary>
    [Field] public int holders = 4;

    /// <summary>
    /// Which part of their blows soldiers, helpers and the hold land on him while the hero stands, and before the hero has struck him:
    /// less than all makes him a duel. Who has lost his hero gets all the help there is.
    /// </summary>
    [Field] public float minds = 1, ignores = 1;

    readonly Listeners own;
    readonly BossGuests guests = new();
    UnitBattleInterface? boss;
    BossTrick trick = null!;
    EffectView? hat;
    WordsView? hint;
    double began, guarded, falls;

    /// <summary>What the hero's blows had beyond what this turn could lose, from the weak side of who saw stars; and his health before them.</summary>
    float spare, sober;
    int turn, done, dodged;
    (int Step, string Key, bool IsTold, string Words) task;
    bool isGuarded, isToOpen, isRousing, isFaced, isShown, isAnswered, isBeaten;
    BossTurn[] turns = [new(1, 0)];
    Vector2? dares;

    public BossActs() => own = new() { { UnitEventName.PreTakeDamage, Weigh }, { UnitEventName.OnTakeDamage, KeepForLater } };

    BossTurn Now => turns[Math.Max(turn, 1) - 1];

    /// <summary>From 1 on.</summary>
    public int Act => Now.Act;

    /// <summary>What only he does happens now.</summary>
    public bool IsStory => Now.IsStory;

    /// <summary>From now on his trick has a turn of its own.</summary>
    public bool IsLast => Act == Acts && !isRousing;

    /// <summary>A shield waits to be broken.</summary>
    public bool IsGuarded => isGuarded;

    /// <summary>He has got the last answer, and only sways.</summary>
    public bool IsBeaten => isBeaten;

    /// <summary>He comes, speaks and falls after his twin.</summary>
    bool IsSecond => twin != 0 && twin < boss!.UnitId;

    /// <summary>As long as both are up.</summary>
    public BossActs? Twin
    {
        get
        {
            if (twin != 0)
                foreach (var one in BattleManager.enemyList)
                    if (one.UnitId == twin && !BattleManager.IsDie(one) && one.Unit.Get<BossActs>() is { boss: not null, isBeaten: false } acts) return acts;
            return null;
        }
    }

    /// <summary>In their last act it is the turn of the other one.</summary>
    public bool HasDone => IsLast && done > 0 && Twin is { done: 0 };

    /// <summary>The text of the battle for whose blow it keeps.</summary>
    public string Refuses => story == BossStory.HardHat ? "hard_hat" : "shielded";

    /// <summary>What breaks it is written there, and where one sees it: not over the hero.</summary>
    public bool IsSaid => hint != null && Places.IsSeen(hint.Object.Position, words) && !Now.IsClosed && !IsLed && !(IsLast && Twin != null);

    /// <summary>His guests still hold it.</summary>
    public bool IsWaiting => Guests != null && !isAnswered;

    /// <summary>Where those stand who hold it.</summary>
    public Vector2? Guests => Now.IsClosed ? null : guests.Place;

    /// <summary>He or his twin asks for something already: one word at a time.</summary>
    bool IsAsking => trick.IsPlaying || Twin is { trick.IsPlaying: true };

    /// <summary>His trick has to come down on his guests: the hero stands with them when it begins.</summary>
    bool IsLed => IsWaiting && trick.LeadsToGuests;

    /// <summary>He drinks and does nothing else, until somebody dares him, or all who hold his shield are asleep.</summary>
    bool IsDrinking => dares != null && !isAnswered;

    public override void OnFrame()
    {
        if (Get<IUnitBody>()?.UnitOfBody is not { } body || Get<BossTrick>() is not { Enabled: true } own) return;
        if (body != boss) Meet(body, own);
        if (!trick.Goes)
        {
            Forget();
            return;
        }
        if (Twin is { } other && !trick.IsDizzy && !trick.IsPlaying) StepBeside(other.Object.Position);
        if (isBeaten)
        {
            BossWords.Ask(Texts.Get("battle", "last_blow"));
            if (Time.Now > falls) boss!.HealthChange(float.MinValue);
            return;
        }
        if (isRousing && !trick.IsDizzy && !trick.IsPlaying) Rouse();
        if (isToOpen && !trick.IsDizzy && !(Now.IsClosed && trick.IsPlaying))
        {
            if (!Now.HasGuests || Time.Now > began + waits || Vector2.Distance(BossTrick.HeroPlace, Object.Position) < comes) Open();
            else trick.Rest(first);
        }
        if (story == BossStory.HardHat) guests.Follow(Object.Position);
        if (IsDrinking && Time.Now > guarded + held) GoOn();
        guests.Point(IsDrinking && !IsAsking ? dares : null);
        // who only rides past, to those who hold it, has dared nobody
        if (guests.IsHeroThere) trick.Hurry(ready);
        else if (IsDrinking && !trick.IsPlaying) trick.Rest((float)(guarded + held - Time.Now));
        isAnswered |= isGuarded && guests.AreAsleep;
        // what was won is won: no light, and no garden, heals him beyond this turn, nor when only the answer is missing
        var most = isGuarded && Now is { Keeps: > 0, IsClosed: false, HasGuests: false } ? Floor : Ceiling;
        if (boss!.CurrentHealth > most) boss.HealthChange(most - boss.CurrentHealth);
        if (!trick.IsDizzy) sober = boss.CurrentHealth;
        if (isGuarded && !trick.IsPlaying && isAnswered) LowerShield();
        if (Now.IsFinish && isAnswered && !trick.IsDizzy) (isAnswered, guarded) = (false, double.PositiveInfinity);
        // it stands where it is meant
        if (hint != null) (hint.Object.Position, hint.text) = (IsDrinking && !IsAsking ? dares!.Value - new Vector2(0, under) : Object.Position - new Vector2(0, below), Advice);
        // what he has begun before his lamp went out is no answer to what comes now
        if (isRousing || boss!.CurrentHealth > Floor * 1.001f) return;
        Turn();
        // stars would say that he can still be struck
        if (trick.IsDizzy && !isRousing && boss.CurrentHealth <= Floor * 1.001f) trick.ComeRound();
    }

    /// <summary>What breaks his shield. Where his trick has to be led there is time to think of it before he begins; who has never seen that is first to get away from it.</summary>
    string Advice => trick.Murmurs is { } says ? says : isAnswered || BattleManager.IsDie(BattleManager.mainHero) ? "" : IsLast ? Twin == null && trick.IsPlaying ? LastTask : ""
        : !trick.IsTold ? "" : IsDrinking && !IsAsking ? Texts.Get("battle", "shield_guests") : IsLed ? "" : (Now.IsClosed ? !trick.IsPlaying && (turn > 1 || isShown) : trick.IsPlaying) ? Texts.Get("battle", trick.Breaks) : "";

    /// <summary>What to do in his last act, and how often still; for who knows that, only the number.</summary>
    public string LastTask
    {
        get
        {
            // it is read in every frame
            if (Done * trick.Steps + trick.Step + 1 is var now && (now, trick.Twisted, trick.IsTold) != (task.Step, task.Key, task.IsTold))
                task = (now, trick.Twisted, trick.IsTold, $"{(trick.IsTold ? Texts.Get("battle", trick.Twisted) : "")} {now}/{Needed * trick.Steps}".Trim());
            return task.Words;
        }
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
        (boss, this.trick, turn, isBeaten) = (body, trick, 0, false);
        turns = BossTurn.Of(story, PlayerBosses.IsTurned(Math.Max(twin, body.UnitId)));
        own.Begin(body.Observer);
        Begin();
        if (Twin is { } other) Follow(other.Act);
    }

    public override void OnDisable()
    {
        own.End();
        Forget();
        (boss, isGuarded, isToOpen, isRousing, isFaced, isBeaten, turn, spare) = (null, false, false, false, false, false, 0, 0);
    }

    /// <summary>The acts before that one are over.</summary>
    public void Skip(int act)
    {
        turn = Array.FindIndex(turns, turn => turn.Act == act);
        Begin();
        boss!.HealthChange(Ceiling - boss.CurrentHealth);
        Rouse();
        if (Twin is { } other && other.Act != act) other.Skip(act);
    }

    /// <summary>His twin's lamp has gone out, and his with it.</summary>
    void Follow(int act)
    {
        if (Act >= act) return;
        isAnswered = false;
        if (isGuarded) LowerShield();
        turn = Array.FindIndex(turns, turn => turn.Act == act);
        Begin();
        boss!.HealthChange(Ceiling - boss.CurrentHealth);
        PutOut(act - 1);
    }

    void Begin()
    {
        (turn, done, dodged, task, isShown, isAnswered, began, guarded) = (turn + 1, 0, 0, default, false, false, Time.Now, double.PositiveInfinity);
        isToOpen = Now.IsClosed || Now.HasGuests;
        trick.Rest(first);
    }

    /// <summary>The turn begins with whom it brings, and with what keeps blows from him.</summary>
    void Open()
    {
        isToOpen = false;
        var isAside = story != BossStory.HardHat;
        if (Now.HasGuests && !CheatService.isCheatBossGuild) guests.Call(boss!, holders, isAside);
        if (Now.IsClosed || Guests != null) RaiseShield();
        if (!isAside || guests.Place is not { } place) return;
        dares = IsLed ? place : PlacesTrick.At(Object.Position, feet);
        guests.Stand(boss!);
        trick.Teach();
        trick.Rest(held);
    }

    /// <summary>Whoever comes to the end of a turn sees the trick first, then the next turn.</summary>
    void Turn()
    {
        if (!isAnswered)
        {
            if (guarded == double.PositiveInfinity && !isToOpen) RaiseShield();
            return;
        }
        // what was answered while he still goes on breaks it afterwards
        if (isGuarded || turn == turns.Length) return;
        var act = Act;
        Begin();
        Carry();
        if (Act == act) return;
        PutOut(act);
        SoundManager.PlaySoundGamePlay("boss_lamp_out");
        trick.Stagger();
        Twin?.Follow(Act);
    }

    void PutOut(int lamp)
    {
        guests.End();
        boss!.Observer.Emit(UnitEventName.LampOut, lamp);
        trick.Above("lamp_out");
        isRousing = true;
    }

    /// <summary>What was struck from his weak side beyond the end of a turn is won in the next one, and some light comes back to the lantern.</summary>
    void Carry()
    {
        // before a shield that only an answer breaks nothing is left to strike
        var won = Math.Min(spare, boss!.CurrentHealth - (Now.IsFinish ? Floor : boss.MaxHealth * Now.Keeps));
        spare = 0;
        if (won < boss.MaxHealth * seen) return;
        boss.HealthChange(-won);
        trick.GiveBack(won / boss.MaxHealth);
        trick.Cry($"{Texts.Get("battle", "carried")} −{won / boss.MaxHealth * 100:0} %");
    }

    /// <summary>He has shaken it off, and fights in another way.</summary>
    void Rouse()
    {
        isRousing = false;
        trick.Teach();
        trick.Rest(first);
        if (boss!.Unit.Parts.ability is BossAbility { MaxPhase: > 0 } phases) phases.Reach(Act);
        else boss.Observer.Emit(UnitEventName.BossChangePhase, Act);
    }

    // ---- shields

    void RaiseShield()
    {
        (isGuarded, guarded) = (true, Time.Now);
        // stars would say that he can be struck
        trick.ComeRound();
        trick.Hurry(leaves + trick.Draws);
        if (story == BossStory.HardHat) hat = trick.Above("hard_hat");
        else guests.Shield(boss!);
        hint = PoolService.Spawn<WordsView>(template + "hint", Object.Position);
    }

    /// <summary>Nobody has dared him for long: he walks on, and strikes when he likes.</summary>
    void GoOn()
    {
        dares = null;
        guests.Wake(boss);
    }

    void LowerShield()
    {
        isGuarded = false;
        if (isAnswered)
        {
            trick.Above("shield_broken");
            SoundManager.PlaySoundGamePlay("boss_shield_broken");
            trick.Stagger(isBeaten ? sways : 0);
        }
        guests.Unshield(boss);
        GoOn();
        if (story != BossStory.HardHat)
        {
            if (isAnswered) guests.PutToBed();
            guests.End();
        }
        ForgetShield();
    }

    /// <summary>The health that he keeps for the next turn. Nothing but an answer opens the way there: neither time nor a mistake. In the last one only an answer puts him to bed, or a blow while he sees stars, because nobody has answered for long.</summary>
    float Floor => isToOpen && Now.IsClosed ? (Ceiling + boss!.MaxHealth * Now.Keeps) / 2 : turn < turns.Length ? boss!.MaxHealth * Now.Keeps : isAnswered && trick.IsDizzy ? 0 : Ceiling / 2;

    /// <summary>With as much he began this turn.</summary>
    float Ceiling => boss!.MaxHealth * (turn > 1 ? turns[turn - 2].Keeps : 1);

    void KeepForLater(TakeDamageBaseDelivery hit)
    {
        if (isBeaten)
        {
            hit.finalDamage = hit.GetAttacker() == BattleManager.mainHero ? boss!.CurrentHealth : 0;
            return;
        }
        var (by, hero) = (hit.GetAttacker(), BattleManager.mainHero);
        var (isHis, isOther) = (by != null && by == hero, by != null && by != hero && !BattleManager.IsDie(hero));
        if (by != null && !BattleManager.IsDie(hero))
        {
            if (isHis) (isFaced, hit.finalDamage) = (true, hit.finalDamage * trick.Counts);
            // the end of him is the hero's
            else hit.finalDamage = Math.Min(hit.finalDamage * (isFaced ? minds : ignores), Now.IsFinish ? boss!.CurrentHealth - 1 : float.MaxValue);
        }
        // who has answered still has to ride there: half of what he has won is left for him, and every blow counts as long as there are stars
        var floor = Floor + (trick.IsDizzy ? Math.Clamp(sober - Floor, 0, (Ceiling - Floor) / 2) * (isOther ? 1 : trick.Saves) : 0);
        if (floor <= 0) return;
        var most = Math.Max(0, boss!.CurrentHealth - floor);
        if (trick.Counts > 1 && isHis) spare += Math.Max(0, hit.finalDamage - most);
        hit.finalDamage = Math.Min(hit.finalDamage, most);
    }

    void Weigh(TakeDamageBaseDelivery hit)
    {
        if (trick.IsDizzy) hit.totalPercentDamageStatMod += open;
        if (isGuarded || (isBeaten ? hit.GetAttacker() != BattleManager.mainHero : Floor > 0 && boss!.CurrentHealth <= Floor * 1.001f)) hit.isIgnoreAttack = true;
    }

    /// <summary>His guests nod off, and lose hold of his shield.</summary>
    public void PutToBed()
    {
        if (isAnswered) return;
        trick.Share(guests.Count);
        guests.PutToBed();
        isAnswered = true;
    }

    /// <summary>Something has stopped him, but not those who run after him.</summary>
    public Task Pile(Action<Vector2> bumps) => guests.RunInto(boss!, bumps);

    // ---- what the trick tells

    public void Struck(BossMark mark)
    {
        if (Guests != null && trick.LeadsToGuests && guests.AreCovered(mark)) PutToBed();
    }

    /// <param name="hasFound">It was no answer.</param>
    /// <param name="isUnhurt">It has cost the hero nothing.</param>
    public void Played(bool hasFound, bool isUnhurt)
    {
        isShown = true;
        var answers = !hasFound && !BattleManager.IsDie(BattleManager.mainHero);
        if (IsLast)
        {
            if (answers) done++;
            if (answers && Done >= Needed) Beat();
            else if (answers && isGuarded)
            {
                // who answers has all the time for the next one
                guarded = Time.Now;
                hint?.Object.Swell(1.5f, .5f);
            }
            else if (isUnhurt && Time.Now > guarded + ends)
            {
                if (++dodged >= tires) Beat();
                else isAnswered = true;
            }
        }
        else if (answers && Guests != null && !trick.LeadsToGuests) PutToBed();
        else isAnswered |= answers && (Guests == null || Time.Now > guarded + held);
        // a bold answer is worth the whole act
        if (answers && Now.IsClosed && trick.isBackfired) turn = Array.FindLastIndex(turns, turn => turn.Act == Act) + 1;
        if (IsDrinking) trick.Rest((float)(guarded + held - Time.Now));
        else if (isGuarded && !isAnswered) trick.Hurry(again);
    }

    /// <summary>That was the last answer: he sways, and the hero's next blow is the end of him. Without one he nods off by himself, and of twins one a little later.</summary>
    void Beat()
    {
        (isAnswered, isBeaten, falls) = (true, true, Time.Now + sways + (IsSecond ? after : 0));
        if (isGuarded) LowerShield();
        else trick.Stagger(sways);
        Twin?.Beat();
    }

    void Forget()
    {
        guests.End();
        dares = null;
        ForgetShield();
    }

    void ForgetShield()
    {
        if (hint != null) PoolService.Despawn(hint);
        if (hat != null) PoolService.Despawn(hat);
        (hint, hat) = (null, null);
    }
}
