namespace Lanternhold;

/// <summary>By night it casts the hero's skill: a press where he is, a drag at the place where it ends.</summary>
public sealed class SkillButton : BattleListener
{
    [Field(Required = true)] public Button btnSkill = null!;
    [Field(Required = true)] public Element skillHighLight = null!;
    [Field(Required = true)] public Element heap = null!;

    /// <summary>Around the button while a press on it waits.</summary>
    [Field(Required = true)] public Element kept = null!;

    /// <summary>Around it while a press does something about a boss that no blow does, and what that is.</summary>
    [Field(Required = true)] public Element wanted = null!;
    [Field(Required = true)] public Text says = null!;

    /// <summary>How quickly that comes and goes, and how much larger it is when nothing else helps.</summary>
    const float glows = 6, large = 1.3f;

    /// <summary>Then the button itself beats: so large, and once in so many seconds.</summary>
    const float beat = 1.25f, beats = .6f;
    double beaten;

    [Field(Required = true)] public Text heapCount = null!, rests = null!;
    [Field(Required = true)] public ProgressView waitView = null!;

    Listeners? own;
    UnitBattleInterface? hero;
    ProgressThread? cooldownThread, durationThread;
    bool isCastSkill, isHold;

    /// <summary>Seconds by which a press may come too early for the skill, and for who comes into reach; and for how long it waits for somebody on whose way something stands, and for a hero who rides elsewhere.</summary>
    const float Early = 2.5f, comes = 5, waits = 10, lapses = 1;

    /// <summary>Seconds for which somebody is in reach before the button wakes: with a guest at the rim it would flicker.</summary>
    const float sure = .2f;

    /// <summary>A press waits for the skill, and for somebody who is about to come into reach. Where nobody is, it is over, and arrows show where somebody is.</summary>
    bool isAsked;
    double asked;

    /// <summary>When he last stood meanwhile, or rode to somebody.</summary>
    double stayed;

    /// <summary>The order with which the hero rides up to a guest to strike him: so long the press waits.</summary>
    int? ride;

    /// <summary>Where the mouse has pointed with the last press; and so far from there is who is meant.</summary>
    Vector2? pointed;
    const float meant = 3;

    /// <summary>At a boss for whom the button glows, or who sees stars, whoever else is near; or at whom the mouse points, and beside them at whom the hero strikes first.</summary>
    Vector2 Aim
    {
        get
        {
            var reached = BattleManager.enemyList.FindAll(IsInReach);
            if ((reached.Find(BossActs.IsSkillFor) ?? reached.Find(BossTrick.IsOpen)) is { } boss) return boss.UnitTransform.Position;
            if (pointed is not { } place) return default;
            var on = PressedThings.EnemyAt(place);
            return reached.Where(enemy => Away(enemy) < meant).MinBy(enemy => (enemy != on, hero!.Rank(enemy), Away(enemy)))?.UnitTransform.Position ?? default;

            float Away(EnemyDataContainer enemy) => Vector2.Distance(enemy.UnitTransform.Position, place);
        }
    }

    /// <summary>Since when a press would strike somebody; and when one last would have.</summary>
    double? near;
    double wasNear;

    /// <summary>Seconds for which the button stays awake after that: a hand that has seen it shine is on its way.</summary>
    const float lingers = .8f;

    /// <summary>When the picture last showed a boss who enters, and seconds until the player sees his hero again: a key ends that look, and is not to strike unseen.</summary>
    double shown = double.MinValue;
    const float turns = .4f;
    bool IsElsewhere => Time.UnscaledNow < shown + turns;

    /// <summary>Where the finger on the button is, in the window.</summary>
    Vector2 aim;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.AfterInitGamePlay, Bind);
        Hear(EventName.GamePlay.AfterInitGamePlayDelaySecond, Bind);
        Hear(EventName.GamePlay.StartNight, () => Begin(isNight: true));
        Hear(EventName.GamePlay.FinishNight, Forget);
        Hear(EventName.GamePlay.StartDay, () => Begin(isNight: false));
        // it does not wait for its button to swell
        btnSkill.Touch.Click += _ =>
        {
            pointed = null;
            Tap();
        };
        btnSkill.Touch.BeginDrag += finger => (isHold, aim) = (BattleManager.BattleCustom.CanSkill, finger.Position);
        btnSkill.Touch.Drag += finger => aim = finger.Position;
        btnSkill.Touch.EndDrag += OnPointerUp;
        Input.Happened += OnKey;
        btnSkill.Object.SetActive(false);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Input.Happened -= OnKey;
        own?.End();
    }

    void Begin(bool isNight)
    {
        Forget();
        btnSkill.Object.SetActive(isNight);
    }

    /// <summary>What keeps it from the next strike longer: its rest, or the last strike, which still works.</summary>
    ProgressThread? Wait => durationThread is { } lasts && !(cooldownThread?.GetSecondsToRead() > lasts.GetSecondsToRead()) ? lasts : cooldownThread;

    /// <summary>The player's seconds until it is ready.</summary>
    float? Rests => Wait?.GetSecondsToRead();

    /// <summary>Casts where the hero is. A button that is not ready shakes its head, and says how many seconds are missing.</summary>
    void Tap()
    {
        if (BattleManager.mainHero?.respawn is { } away)
        {
            btnSkill.Refuse();
            FirstEffects.Say(Texts.Get("common", "revive_in_x_s", (int)Math.Ceiling(away.GetSecondsToRead())));
            return;
        }
        // who is hurt rides to nobody whom he was not sent to
        if (IsSoon && !IsSomebodyNear() && hero != null && !BattleManager.IsInDanger(hero) && AStepAway is { } guest)
        {
            RideUpTo(guest);
            return;
        }
        if (IsSoon)
        {
            (isAsked, asked, stayed, ride) = (true, Time.UnscaledNow, Time.UnscaledNow, null);
            CastAsked();
            // somebody is on his way, and the press waits for him: that is said as well
            if (isAsked && CanCast) Miss();
            return;
        }
        btnSkill.Refuse();
        rests.Object.Swell(1.7f, .5f);
    }

    /// <summary>It strikes, or it was for nobody: never both.</summary>
    void CastAsked()
    {
        if (!isAsked) return;
        // where he is to stand his ride ends, and before what is about to be struck
        if (ride == Joystick.Orders && Joystick.Prey is { } guest && BossMark.Keeps(BossTrick.HeroPlace, guest.UnitTransform.Position)) Joystick.Stay();
        // whom he rode up to may lie in bed before he is there
        if (ride != null && (ride != Joystick.Orders || Joystick.Prey == null)) (ride, asked) = (null, Time.UnscaledNow);
        if (!Joystick.IsRiding || Joystick.Prey != null) stayed = Time.UnscaledNow;
        if (BattleManager.IsDie(hero)) isAsked = false;
        else if (!CanCast) asked = stayed = Time.UnscaledNow;
        // whoever comes first, also on the way to the one who was meant
        else if (IsSomebodyNear())
        {
            isAsked = false;
            // he has come for this, and not for the next one
            if (ride == Joystick.Orders) Joystick.Stay();
            OnCastSkill(Aim);
        }
        else if (ride == null && (Time.UnscaledNow > asked + waits || Time.UnscaledNow > stayed + lapses || !IsSomebodyNear(comes)))
        {
            isAsked = false;
            // it does not matter when all of them have gone to bed
            if (BattleManager.IsSpawnEnemySuccess && BattleManager.enemyList.Count == 0) return;
            Miss();
        }
    }

    /// <summary>Nobody is in reach: one hears and feels so at once, and arrows lead to whoever is nearest.</summary>
    void Miss()
    {
        btnSkill.Refuse();
        WayToFight.Show();
    }

    static ActiveWeaponBase? Skill => WeaponServiceInGame.CurrentWeapon?.active;

    static bool IsInReach(UnitBattleInterface enemy) => Skill?.Reaches(enemy) == true;

    /// <summary>The button wakes for it, and a press casts for it.</summary>
    /// <param name="soon">Or in so many seconds, as they walk, and he rides.</param>
    static bool IsSomebodyNear(float soon = 0)
    {
        if (Skill is not { } skill || BattleManager.mainHero is not { } hero) return false;
        if (BossTrick.SkillWords != null) return true;
        // while it lasts his own blows do it, and they reach whose body they touch
        if (skill is LastingWeaponActive && !BattleManager.IsDie(hero.GetTargetToAttack())) return true;
        soon *= Time.Scale;
        var ride = Joystick.IsRiding ? hero.GetStat(RPGStatType.MoveSpeed) : 0;
        foreach (var enemy in BattleManager.enemyList)
            if (skill.Reaches(enemy, soon > 0 ? soon * ride + EmptyRoad.Way(soon * enemy.GetStat(RPGStatType.MoveSpeed)) : 0)) return true;
        return skill.HelpsSomebody;
    }

    /// <summary>The hero comes with the map, after the window.</summary>
    void Bind()
    {
        if (WeaponServiceInGame.CurrentWeapon != null) drawing = WeaponServiceInGame.SkillIcon;
        if (hero != null || BattleManager.mainHero is not { } main) return;
        hero = main;
        own = new()
        {
            { UnitEventName.ActiveSkillSuccess, OnCastSkillSuccess }, { UnitEventName.ActiveSkillFail, Forget },
            { UnitEventName.ActiveSkillFinish, OnCastSkillFinish }, { UnitEventName.FinishDurationActiveSkill, () => durationThread = null },
        };
        own.Begin(hero.Observer);
        BattleManager.BattleCustom.UpdateCanSkill += can => btnSkill.interactable = can;
    }

    /// <summary>The skill is ready again, whatever was going on.</summary>
    void Forget() => (cooldownThread, durationThread, isCastSkill, isHold, isAsked) = (null, null, false, false, false);

    /// <summary>Of the skill; while it waits its seconds are there instead.</summary>
    string drawing = "";
    ProgressThread? shownWait;

    void ShowWait()
    {
        if (Wait is var wait && wait == shownWait && waitView.Object.ActiveSelf == (wait != null)) return;
        shownWait = wait;
        waitView.Object.SetActive(wait != null);
        if (wait != null) waitView.SetSource(wait);
    }

    /// <summary>How many it would strike now, and when they are counted again.</summary>
    int many = -1;
    double counts;

    /// <summary>On the button one sees a heap grow, when it is worth a strike.</summary>
    void ShowHeap()
    {
        if (Time.UnscaledNow < counts) return;
        counts = Time.UnscaledNow + .15f;
        var before = many;
        many = IsReady ? Skill?.Struck.Count ?? 0 : 0;
        heap.Object.SetActive(many >= HeapStrike.Least);
        wanted.Object.SetActive(CanCast && BossActs.IsSkillWanted);
        if (wanted.Object.ActiveSelf)
        {
            wanted.opacity = .75f + .25f * MathF.Sin(glows * (float)Time.UnscaledNow);
            wanted.Object.LocalScale = new(BossTrick.SkillWords != null ? large : 1);
        }
        // one order at a time: beside another one its light says enough
        says.text = !wanted.Object.ActiveSelf ? "" : BossTrick.SkillWords ?? (BossTrick.IsAnyWaiting ? "" : Texts.Get("battle", "skill_wanted"));
        if (BossTrick.SkillWords != null && Time.UnscaledNow > beaten + beats)
        {
            beaten = Time.UnscaledNow;
            btnSkill.Object.Swell(beat, beats);
        }
        if (many == before) return;
        heapCount.text = many.ToString();
        if (many > before) heap.Object.Swell(1.3f, .15f);
    }

    /// <summary>Its button shines: a press strikes somebody.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The player sees from the corner of his eye what it is: red when it is ready, and shining when it would strike somebody, grey with seconds as long as he has to wait for it, or for himself, and grey while the picture shows somebody else.</summary>
    void ShowReady()
    {
        // an upright window is a thumb's
        btnSkill.byRight = Wide.IsNow;
        var isDown = BattleManager.IsDie(hero);
        if (Lookout.Entering != null) shown = Time.UnscaledNow;
        if (!isDown && !IsElsewhere && IsSomebodyNear()) (near, wasNear) = (near ?? Time.UnscaledNow, Time.UnscaledNow);
        else if (isDown || IsElsewhere || Time.UnscaledNow > wasNear + lingers || !IsSomebodyNear(Early)) near = null;
        var left = isDown ? BattleManager.mainHero?.respawn?.GetSecondsToRead() : Rests;
        rests.Object.SetActive(left != null);
        if (left is { } seconds) rests.text = ((int)Math.Ceiling(seconds)).ToString();
        var isAwake = Time.UnscaledNow >= near + sure;
        (btnSkill.icon, btnSkill.colours) = left != null ? ("", "main=grey") : (drawing, IsElsewhere ? "main=grey" : wanted.Object.ActiveSelf ? "main=green" : "main=red");
        kept.Object.SetActive(isAsked);
        IsReady = isAwake && cooldownThread == null && durationThread is not { IsRunning: true };
        if (IsReady == skillHighLight.Object.ActiveSelf) return;
        skillHighLight.Object.SetActive(IsReady);
        if (IsReady) btnSkill.Object.Swell(1.2f, .3f);
    }

    /// <summary>Below a resting finger the world moves on, since the hero rides.</summary>
    public override void OnFrame()
    {
        ShowReady();
        ShowWait();
        ShowHeap();
        CastAsked();
        if (isHold && CanCast) hero!.Observer.Emit(UnitEventName.ActiveSkillDrag, Camera.ToWorld(aim));
    }

    void OnPointerUp(PointerEvent finger)
    {
        if (!isHold) return;
        isHold = false;
        var place = Camera.ToWorld(finger.Position);
        hero?.Observer.Emit(UnitEventName.ActiveSkillHoldDrag, place);
        var strikes = Skill?.Struck.Count > 0 || IsSomebodyNear();
        // what was aimed may no longer be possible: the mark goes all the same
        hero?.Observer.Emit(UnitEventName.ActiveSkillHoldDrag, GameConstant.NULL_VECTOR);
        if (finger.Cancelled || !CanCast) return;
        if (strikes) OnCastSkill(place);
        else btnSkill.Refuse();
    }

    void OnKey(InputEvent e)
    {
        if (e is not ({ Kind: InputKind.RightDown } or { Kind: InputKind.KeyDown, Key: Key.Space }) || !btnSkill.Object.ActiveInHierarchy || !UILoader.IsNoModalShowed()) return;
        if (!e.Repeats)
        {
            pointed = e.Kind == InputKind.RightDown ? Camera.ToWorld(e.Position) : null;
            Tap();
        }
        else if (near != null && IsSoon) Tap();
    }

    /// <summary>World units that he strides out for a strike by himself.</summary>
    const float stride = 3.5f;

    /// <summary>The one at whom he points, or else the nearest, if that one is just out of reach with neither a fence, its gate, the keep nor what a boss has drawn between; nobody while the player leads.</summary>
    UnitBattleInterface? AStepAway
    {
        get
        {
            if (BattleManager.mainHero?.UnitTransform.Position is not { } hero || Joystick.IsRiding) return null;
            var meant = pointed is { } place ? PressedThings.EnemyAt(place) : null;
            return BattleManager.enemyList.Where(IsJustOut).MinBy(enemy => (enemy != meant, Vector2.Distance(enemy.UnitTransform.Position, hero)));

            bool IsJustOut(UnitBattleInterface enemy) => !BattleManager.IsDie(enemy) && Skill?.Reaches(enemy, stride) == true
                && enemy.UnitTransform.Position is var at && !BossMark.Keeps(hero, at) && PlacesTrick.IsOpen(hero, at) && FenceLine.Before(hero, at) == null && HeroDetectToAttack.IsThisSide(hero, at);
        }
    }

    void RideUpTo(UnitBattleInterface guest)
    {
        Joystick.Hunt(guest, comesBack: true);
        (isAsked, ride) = (true, Joystick.Orders);
    }

    /// <summary>By day nobody fights, so nobody casts; below a window only its keys count.</summary>
    bool CanCast => !BattleManager.IsDie(hero) && !IsElsewhere && BattleManager.BattleCustom.CanSkill && !isCastSkill && durationThread is not { IsRunning: true } && UILoader.IsNoModalShowed();

    /// <summary>A press counts, though it may come a blink too early.</summary>
    bool IsSoon => CanCast || Rests is <= Early;

    /// <summary>Casts at a place; zero means where the hero is.</summary>
    public void OnCastSkill(Vector2 at)
    {
        if (!CanCast) return;
        isCastSkill = true;
        hero!.Observer.Emit(UnitEventName.ActiveSkillHoldDrag, at);
        hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        hero.Observer.Emit(UnitEventName.ActiveSkillHoldDrag, GameConstant.NULL_VECTOR);
        if (durationThread is not { IsRunning: true }) hero.Observer.Emit(UnitEventName.ActiveSkillNoDuration);
    }

    void OnCastSkillSuccess(ProgressThreadActiveSkill cast)
    {
        (cooldownThread, durationThread) = (cast.cooldownThread, cast.durationThread is { IsRunning: true } lasts ? lasts : null);
        CameraKicks.Skill();
        TooltipView.Hush();
    }

    void OnCastSkillFinish()
    {
        (isCastSkill, cooldownThread) = (false, null);
        SoundManager.PlaySoundGamePlay("skill_ready");
    }
}
