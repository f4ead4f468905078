namespace Lanternhold;

/// <summary>The player's actions in a battle: he calls the night when the castle stands, and by night he casts the hero's skill.</summary>
public sealed partial class HoldContainer : BattleListener
{
    /// <summary>The finger that leads the hero; -1 when none does.</summary>
    public static int currentMovePoiterId { get; set; } = -1;

    /// <summary>The night can be called without a castle.</summary>
    [Field] public bool isForceGoNight;

    /// <summary>All that lies on the battle.</summary>
    [Field(Required = true)] public Element canvas = null!;
    [Field(Required = true)] public Button goNight = null!;

    /// <summary>Seconds for which the button rests when a window has closed, and the Enter key, which closes windows, too.</summary>
    const float rest = .5f, restOfKey = 1.2f;

    bool isPaid;
    readonly SilverLeft silver = new();

    /// <summary>The window that was open last is the build sheet, which never lies on the button.</summary>
    bool isSheet;

    double closedAt = double.MinValue, beckons;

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
        Hear(EventName.GamePlay.DataCoinWinWave, SetupMoneyRequire);
        Hear(EventName.GamePlay.Win, End);
        Hear(EventName.GamePlay.Lose, End);
        // whoever presses once too often to close a window does not want the night
        goNight.Clicked = () =>
        {
            if (Time.UnscaledNow < closedAt + rest) return;
            BuildSlot.Finish();
            if (silver.Asks(goNight)) return;
            TooltipView.Hush();
            GoNight();
        };
        new Listeners { { EventName.Ui.PopModalHomeCheck, () => { if (!isSheet) closedAt = Time.UnscaledNow; } } }.Begin(EventManager, WhileAlive);
        goNight.Object.SetActive(false);
        CreateSkill();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Input.Happened -= OnKey;
        own?.End();
    }

    /// <summary>The castle stands, where the battle is about one.</summary>
    bool CanGoNight => (ModeService.CheckCondition(ModeCondition.ShowBtnGoNightNormal) || ModeService.CheckCondition(ModeCondition.ShowBtnGoNightGuildBoss)) && NightAndDayManager.Instance is not { isStartNight: true } && !ModeService.IsShowBattleResult && !FirstBattle.IsBeforeNight && FirstBattle.Lesson == null
        && (isForceGoNight || !ModeService.CheckCondition(ModeCondition.HasMainBuilding) || BattleManager.mainBuilding is { Level: > 0 });

    public void EnableBtnGoNight() => goNight.Object.SetActive(CanGoNight);

    void AfterInitGamePlay()
    {
        Bind();
        if (WeaponServiceInGame.CurrentWeapon != null) btnSkill.icon = WeaponServiceInGame.SkillIcon;
        EnableBtnGoNight();
    }

    /// <summary>Ends the day, once.</summary>
    public void GoNight() => CallNight().Forget("The call of the night");

    async Task CallNight()
    {
        goNight.Object.SetActive(false);
        if (NightAndDayManager.Instance is { isStartNight: true }) return;
        if (!await ModeService.ModeGamePlay.CanBeginNight())
        {
            EnableBtnGoNight();
            return;
        }
        // a question that is still open is answered first: what it held goes back, and is then put away with the rest of the day
        (UILoader.TopModal as PickStraitManager)?.OnPressPop().Forget("Closing the build sheet");
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
    }

    /// <summary>It calls the night too, whatever sheet is open.</summary>
    void PressEnter()
    {
        // it may have been pressed once too often for what was there before
        if (!goNight.CanReact || UILoader.TopModal is not (null or PickStraitManager) || Time.UnscaledNow < Math.Max(closedAt, Input.TakenAt(Key.Enter)) + restOfKey) return;
        goNight.Press();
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
        silver.Begin();
        EnableBtnGoNight();
    }

    /// <summary>The night costs something here: that stands on the button that calls it, and elsewhere what the next morning brings.</summary>
    public void ShowPrice(Resource cost) => (isPaid, goNight.price, goNight.coin) = (true, $"{cost.number}", cost.ResourceKey);

    void SetupMoneyRequire(float silver)
    {
        if (!isPaid) goNight.price = silver > 0 ? $"+{U.FormatNumber(silver, RoundingType.NotRounding)}" : "";
    }

    void End() => canvas.Object.SetActive(false);

    /// <summary>When the silver is spent, only the night is left to be called.</summary>
    void Beckon()
    {
        if (!goNight.Object.ActiveInHierarchy || Time.UnscaledNow < beckons) return;
        beckons = Time.UnscaledNow + 2;
        if (!BuildingService.IsAnythingToBuild()) goNight.Object.Swell(1.08f, .5f);
    }
}
