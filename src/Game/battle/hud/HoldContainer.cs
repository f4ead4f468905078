namespace Lanternhold;

/// <summary>By day the player calls the night, when the castle stands.</summary>
public sealed class HoldContainer : BattleListener
{
    /// <summary>All that lies on the battle.</summary>
    [Field(Required = true)] public Element canvas = null!;
    [Field(Required = true)] public Button goNight = null!;

    /// <summary>Lies beside that button while it asks, for soldiers who are of no use.</summary>
    [Field(Required = true)] public Element idle = null!;

    /// <summary>Why the next morning brings less.</summary>
    [Field(Required = true)] public Element debt = null!;
    [Field(Required = true)] public Text owed = null!;

    bool isPaid;
    NightQuestion silver = null!;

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
        silver = new(goNight, idle);
        KeyPresses.IsTaken = silver.TakesKey;
        goNight.Clicked = () =>
        {
            WishList.Finish();
            if (silver.Asks()) return;
            TooltipView.Hush();
            GoNight();
        };
        goNight.Object.SetActive(false);
        Input.Happened += NightKey.Happened;
    }

    public override void OnFrame() => silver.Beckon();

    public override void OnDestroy()
    {
        base.OnDestroy();
        KeyPresses.IsTaken = null;
        Input.Happened -= NightKey.Happened;
    }

    /// <summary>The castle stands, where the battle is about one.</summary>
    bool CanGoNight => (ModeService.CheckCondition(ModeCondition.ShowBtnGoNightNormal) || ModeService.CheckCondition(ModeCondition.ShowBtnGoNightGuildBoss))
        && NightAndDayManager.Instance is not { isStartNight: true }
        && !BattleDay.IsTelling && !ModeService.IsShowBattleResult && !FirstBattle.IsBeforeNight && FirstBattle.Lesson == null
        && (!ModeService.CheckCondition(ModeCondition.HasMainBuilding) || BattleManager.mainBuilding is UnitContainer { IsBuilt: true });

    public void EnableBtnGoNight()
    {
        goNight.Object.SetActive(CanGoNight);
        silver.Hush();
        ShowDebt();
    }

    /// <summary>Ends the day, once.</summary>
    public void GoNight() => CallNight().Forget("The call of the night");

    async Task CallNight()
    {
        goNight.Object.SetActive(false);
        // or tomorrow the button would say what it said before the question
        silver.Hush();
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

    void StartDay()
    {
        // a won battle ends with a morning too
        canvas.Object.SetActive(!ModeService.IsShowBattleResult);
        silver.Begin();
        EnableBtnGoNight();
    }

    /// <summary>The night costs something here: that stands on the button that calls it, and elsewhere what the next morning brings.</summary>
    public void ShowPrice(Resource cost) => (isPaid, goNight.price, goNight.coin) = (true, $"{cost.number}", cost.ResourceKey);

    void ShowDebt()
    {
        var now = ModeService.IsMaxWave() ? null : Boon.Debt;
        debt.Object.SetActive(now != null);
        if (now is var (by, taken)) owed.text = $"{by.GetLocalizeName()}: −{-taken:0.#}";
    }

    void SetupMoneyRequire(float silver)
    {
        ShowDebt();
        if (!isPaid) goNight.price = silver == 0 ? "" : (silver < 0 ? "" : "+") + U.FormatNumber(silver, RoundingType.NotRounding);
    }

    void End() => canvas.Object.SetActive(false);
}
