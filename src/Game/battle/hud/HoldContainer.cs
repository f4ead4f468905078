namespace Lanternhold;

/// <summary>By day the player calls the night, when the castle stands.</summary>
public sealed class HoldContainer : BattleListener
{
    /// <summary>All that lies on the battle.</summary>
    [Field(Required = true)] public Element canvas = null!;
    [Field(Required = true)] public Button goNight = null!;

    /// <summary>Seconds to read why no night begins.</summary>
    const float reading = 2.5f;

    bool isPaid;
    SilverLeft silver = null!;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.AfterInitGamePlay, EnableBtnGoNight);
        Hear(EventName.GamePlay.AfterInitGamePlayDelaySecond, EnableBtnGoNight);
        Hear(EventName.GamePlay.ResumeData, EnableBtnGoNight);
        Hear(EventName.GamePlay.MorningTold, EnableBtnGoNight);
        Hear(EventName.GamePlay.EnableBtnGoNight, EnableBtnGoNight);
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, EnableBtnGoNight);
        Hear(EventName.GamePlay.StartDay, StartDay);
        Hear(EventName.GamePlay.DataCoinWinWave, SetupMoneyRequire);
        Hear(EventName.GamePlay.Win, End);
        Hear(EventName.GamePlay.Lose, End);
        silver = new(goNight);
        KeyPresses.IsTaken = silver.TakesKey;
        goNight.Clicked = () =>
        {
            WishList.Finish();
            if (silver.Asks()) return;
            TooltipView.Hush();
            GoNight();
        };
        goNight.Object.SetActive(false);
        Input.Happened += OnKey;
    }

    public override void OnFrame()
    {
        silver.Beckon();
        goNight.key = Asking == null ? Key.Enter : Key.None;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        KeyPresses.IsTaken = null;
        Input.Happened -= OnKey;
    }

    void OnKey(InputEvent e) { if (e is { Kind: InputKind.KeyDown, Key: Key.Enter, Repeats: false }) PressEnter(); }

    /// <summary>The castle stands, where the battle is about one.</summary>
    bool CanGoNight => (ModeService.CheckCondition(ModeCondition.ShowBtnGoNightNormal) || ModeService.CheckCondition(ModeCondition.ShowBtnGoNightGuildBoss)) && NightAndDayManager.Instance is not { isStartNight: true } && !BattleDay.IsTelling && !ModeService.IsShowBattleResult && !FirstBattle.IsBeforeNight && FirstBattle.Lesson == null
        && (!ModeService.CheckCondition(ModeCondition.HasMainBuilding) || BattleManager.mainBuilding is { Level: > 0 });

    public void EnableBtnGoNight()
    {
        goNight.Object.SetActive(CanGoNight);
        silver.Hush();
    }

    /// <summary>Ends the day, once.</summary>
    public void GoNight() => CallNight().Forget("The call of the night");

    async Task CallNight()
    {
        goNight.Object.SetActive(false);
        if (NightAndDayManager.Instance is { isStartNight: true }) return;
        var begins = false;
        try { begins = await ModeService.ModeGamePlay.CanBeginNight(); }
        // whatever went wrong, it can be called once more
        finally { if (!begins && this.Exists()) EnableBtnGoNight(); }
        if (!begins) return;
        // a question that is still open is answered first: what it held goes back, and is then put away with the rest of the day
        (UILoader.TopModal as PickStraitManager)?.OnPressPop().Forget("Closing the build sheet");
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
    }

    /// <summary>The sheet that asks, as long as it can be paid: Enter is its answer then, and not the call of the night.</summary>
    static PickStraitManager? Asking => UILoader.TopModal is PickStraitManager { IsToPay: true } sheet ? sheet : null;

    /// <summary>It answers the sheet that asks, else it calls the night, as its sign on the button says; or the player sees why not.</summary>
    void PressEnter()
    {
        if (BattleManager.IsNight || NightAndDayManager.Instance is { isStartNight: true } || ModeService.IsShowBattleResult) return;
        if (Asking is { } sheet)
        {
            // he may have meant the night before it came
            if (FirstSight.IsNew(sheet.ShownAt)) sheet.AskAgain();
            else sheet.Answer();
        }
        else if (UILoader.TopModal is { } window and not PickStraitManager) window.panel?.Refuse();
        else if (!goNight.CanReact) ShowWhatComesFirst();
        // it may have been pressed once too often for what was there before
        else if (FirstSight.IsNew(Input.TakenAt(Key.Enter), FirstSight.Surprise))
        {
            goNight.Refuse();
            TooltipView.Show(goNight, Texts.Get("battle", "night_again"), "", reading);
        }
        else goNight.Press();
    }

    /// <summary>Without a keep there is nothing to guard, and the first day has an order of its own: the sign that waits says so.</summary>
    void ShowWhatComesFirst()
    {
        if (BuildingService.SignsToPay.FirstOrDefault() is not { } sign)
        {
            goNight.Refuse();
            return;
        }
        // below the sign, which is to be pressed
        TooltipView.Show(sign.OnWindow, Texts.Get("battle", "night_build"), "", reading);
        sign.price.Beckon(1.5f, .8f);
    }

    void StartDay()
    {
        // a won battle ends with a morning too
        canvas.Object.SetActive(!ModeService.IsShowBattleResult);
        silver.Begin();
        EnableBtnGoNight();
    }

    /// <summary>The night costs something here: that stands on the button that calls it, and elsewhere what the next morning brings.</summary>
    public void ShowPrice(Resource cost) => (isPaid, goNight.price, goNight.coin) = (true, $"{cost.number}", cost.ResourceKey);

    void SetupMoneyRequire(float silver)
    {
        if (!isPaid) goNight.price = silver == 0 ? "" : (silver < 0 ? "" : "+") + U.FormatNumber(silver, RoundingType.NotRounding);
    }

    void End() => canvas.Object.SetActive(false);
}
