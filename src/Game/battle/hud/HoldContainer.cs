namespace Lanternhold;

/// <summary>The player's actions in a battle: he calls the night when the castle stands, and by night he casts the hero's skill.</summary>
public sealed class HoldContainer : BattleListener
{
    /// <summary>The finger that leads the hero; -1 when none does.</summary>
    public static int currentMovePoiterId { get; set; } = -1;

    /// <summary>The night can be called without a castle.</summary>
    [Field] public bool isForceGoNight;

    /// <summary>All that lies on the battle.</summary>
    [Field(Required = true)] public Element canvas = null!;
    [Field(Required = true)] public Button goNight = null!, btnSkill = null!;
    [Field(Required = true)] public Element skillHighLight = null!;
    [Field(Required = true)] public ProgressView cooldownView = null!, durationView = null!;

    /// <summary>How long the skill still takes.</summary>
    [Field(Required = true)] public Text skillSeconds = null!;

    Listeners? own;
    UnitBattleInterface? hero;
    ProgressThread? cooldownThread, durationThread;
    bool isCastSkill, isHold;
    int seconds;
    double restsUntil, beckons;

    /// <summary>Where the finger on the skill is, in the window.</summary>
    Vector2 aim;

    static HoldContainer() => Host.AtEnd(() => currentMovePoiterId = -1);

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.AfterInitGamePlay, AfterInitGamePlay);
        Hear(EventName.GamePlay.AfterInitGamePlayDelaySecond, AfterInitGamePlay);
        Hear(EventName.GamePlay.ResumeData, EnableBtnGoNight);
        Hear(EventName.GamePlay.EnableBtnGoNight, EnableBtnGoNight);
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, EnableBtnGoNight);
        Hear(EventName.GamePlay.StartNight, StartNight);
        Hear(EventName.GamePlay.FinishNight, FinishNight);
        Hear(EventName.GamePlay.StartDay, StartDay);
        Hear(EventName.GamePlay.UpdateTextSilverBonus, SetupMoneyRequire);
        Hear(EventName.GamePlay.HeroDie, UpdateCastSkill);
        Hear(EventName.GamePlay.HeroRevive, UpdateCastSkill);
        Hear(EventName.GamePlay.Win, End);
        Hear(EventName.GamePlay.Lose, End);
        goNight.Clicked = () => { if (Time.UnscaledNow >= restsUntil) GoNight(); };
        // a skill does not wait for its button to swell
        btnSkill.Touch.Click += _ => OnCastSkill(Vector2.Zero);
        btnSkill.Touch.BeginDrag += finger => (isHold, aim) = (BattleManager.BattleCustom.CanSkill, finger.Position);
        btnSkill.Touch.Drag += finger => aim = finger.Position;
        btnSkill.Touch.EndDrag += OnPointerUp;
        Input.Happened += OnKey;
        EventManager.Listen(EventName.Ui.PopModalHomeCheck, RestEnter);
        goNight.Object.SetActive(false);
        btnSkill.Object.SetActive(false);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Input.Happened -= OnKey;
        EventManager.Stop(EventName.Ui.PopModalHomeCheck, RestEnter);
        own?.End();
    }

    // ---- the night

    /// <summary>The castle stands, where the battle is about one.</summary>
    bool CanGoNight => ModeService.CheckCondition(ModeCondition.ShowBtnGoNightNormal) && NightAndDayManager.Instance is not { isStartNight: true } && !ModeService.IsShowBattleResult && !FirstSteps.IsBeforeNight
        && (isForceGoNight || !ModeService.CheckCondition(ModeCondition.HasMainBuilding) || BattleManager.mainBuilding is { Level: > 0 });

    public void EnableBtnGoNight() => goNight.Object.SetActive(CanGoNight);

    void AfterInitGamePlay()
    {
        Bind();
        if (WeaponServiceInGame.CurrentWeapon is { } weapon) btnSkill.icon = $"{PathResourceUtils.iconSkill}{weapon.id}";
        EnableBtnGoNight();
    }

    /// <summary>Ends the day, once.</summary>
    public void GoNight()
    {
        goNight.Object.SetActive(false);
        if (NightAndDayManager.Instance is not { isStartNight: true }) EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
    }

    /// <summary>Whoever presses once too often to close a window does not want the night; the Enter key rests longer.</summary>
    void RestEnter()
    {
        restsUntil = Time.UnscaledNow + .5;
        Rest().Forget("The Enter key");
    }

    async Task Rest()
    {
        goNight.main = false;
        await Wait.Seconds(1, Clock.Unscaled, WhileAlive);
        goNight.main = true;
    }

    void StartNight()
    {
        Forget();
        btnSkill.Object.SetActive(true);
    }

    void FinishNight() => Forget();

    void StartDay()
    {
        Forget();
        // a won battle ends with a morning too
        canvas.Object.SetActive(!ModeService.IsShowBattleResult);
        btnSkill.Object.SetActive(false);
        SetupMoneyRequire();
        EnableBtnGoNight();
    }

    /// <summary>The silver that the coming night pays stands on the button that calls it.</summary>
    void SetupMoneyRequire()
    {
        var silver = (int)((ModeService.GetSpawnDataByWave()?.silverDropMax ?? 0) * EconomyInGameService.GetLastBonusWavePercent());
        goNight.price = silver > 0 ? $"+{silver}" : "";
    }

    void End() => canvas.Object.SetActive(false);

    // ---- the skill

    /// <summary>The hero comes with the map, after the window.</summary>
    void Bind()
    {
        if (hero != null || BattleManager.mainHero is not { } main) return;
        hero = main;
        own = new()
        {
            { UnitEventName.ActiveSkillSuccess, OnCastSkillSuccess }, { UnitEventName.ActiveSkillFail, Forget },
            { UnitEventName.ActiveSkillFinish, OnCastSkillFinish }, { UnitEventName.FinishDurationActiveSkill, DurationFinish },
        };
        own.Begin(hero.Observer);
        BattleManager.BattleCustom.UpdateCanSkill += can => btnSkill.interactable = can;
    }

    /// <summary>The skill is ready again, whatever was going on.</summary>
    void Forget()
    {
        (cooldownThread, durationThread, isCastSkill, isHold) = (null, null, false, false);
        UpdateCastSkill();
    }

    void UpdateCastSkill()
    {
        var isReady = cooldownThread == null && !BattleManager.IsDie(hero);
        // he sees from the corner of his eye that he has it again
        if (isReady && !skillHighLight.Object.ActiveSelf) btnSkill.Object.Swell(1.2f, .3f);
        skillHighLight.Object.SetActive(isReady);
        Show(cooldownView, durationThread == null ? cooldownThread : null);
        Show(durationView, durationThread);
    }

    static void Show(ProgressView view, ProgressThread? thread)
    {
        view.Object.SetActive(thread != null);
        if (thread != null) view.SetSource(thread);
    }

    /// <summary>When the silver is spent, only the night is left to be called.</summary>
    void Beckon()
    {
        if (!goNight.Object.ActiveInHierarchy || Time.UnscaledNow < beckons) return;
        beckons = Time.UnscaledNow + 2;
        if (!BuildMarkers.IsAnythingToBuild()) goNight.Object.Swell(1.08f, .5f);
    }

    void ShowSeconds()
    {
        var left = cooldownThread == null ? 0 : (int)MathF.Ceiling(cooldownThread.GetTimeRemaining());
        if (left != seconds) skillSeconds.text = (seconds = left) > 0 ? left.ToString() : "";
    }

    /// <summary>Below a resting finger the world moves on, since the hero rides.</summary>
    public override void OnFrame()
    {
        ShowSeconds();
        Beckon();
        if (isHold && CanCast) hero!.Observer.EmitEventVector3Data(UnitEventName.ActiveSkillDrag, Camera.ToWorld(aim));
    }

    void OnPointerUp(PointerEvent finger)
    {
        if (!isHold) return;
        isHold = false;
        // what was aimed may no longer be possible: the mark goes all the same
        if (finger.Cancelled || !CanCast) hero?.Observer.EmitEventVector3Data(UnitEventName.ActiveSkillHoldDrag, GameConstant.NULL_VECTOR);
        else OnCastSkill(Camera.ToWorld(finger.Position));
    }

    void OnKey(InputEvent e) { if (e is { Kind: InputKind.KeyDown, Key: Key.Space }) OnCastSkill(Vector2.Zero); }

    /// <summary>By day nobody fights, so nobody casts; below a window only its keys count.</summary>
    bool CanCast => !BattleManager.IsDie(hero) && BattleManager.BattleCustom.CanSkill && !isCastSkill && durationThread is not { IsRunning: true } && UILoader.IsNoModalShowed();

    /// <summary>Casts at a place; zero means where the hero is.</summary>
    public void OnCastSkill(Vector2 at)
    {
        if (!CanCast) return;
        isCastSkill = true;
        hero!.Observer.EmitEventVector3Data(UnitEventName.ActiveSkillHoldDrag, at);
        hero.Observer.EmitEvent(UnitEventName.ActiveSkillStart);
        hero.Observer.EmitEventVector3Data(UnitEventName.ActiveSkillHoldDrag, GameConstant.NULL_VECTOR);
        if (durationThread is not { IsRunning: true }) hero.Observer.EmitEvent(UnitEventName.ActiveSkillNoDuration);
    }

    void OnCastSkillSuccess()
    {
        if (hero!.Observer.GetData<ProgressThreadActiveSkill>(UnitEventName.ActiveSkillSuccess) is not { } cast) { Forget(); return; }
        (cooldownThread, durationThread) = (cast.cooldownThread, cast.durationThread is { IsRunning: true } lasts ? lasts : null);
        CameraKicks.Skill();
        UpdateCastSkill();
    }

    void OnCastSkillFinish()
    {
        (isCastSkill, cooldownThread) = (false, null);
        UpdateCastSkill();
    }

    /// <summary>What is left of the wait is shown as a whole one.</summary>
    void DurationFinish()
    {
        durationThread = null;
        cooldownThread?.SetMaxCooldown(cooldownThread.GetTimeRemaining());
        UpdateCastSkill();
    }
}
