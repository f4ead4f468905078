namespace Lanternhold;

/// <summary>The yard with the machine that knows what everybody wants.</summary>
public sealed class ScreenLuckyBall : ModalCommon
{
    [Field(Required = true)] public GachaLuckyBallController machine = null!;
    [Field(Required = true)] public Button btnGacha1 = null!, btnGacha10 = null!;
    [Field(Required = true)] public Text textGuarantee = null!;
    [Field(Required = true)] public Toggle skipToggle = null!;

    protected override void OnPrepareSet()
    {
        btnGacha1.Clicked = () => Draw(1);
        btnGacha10.Clicked = () => Draw(GachaLuckyBallService.Many);
        machine.btnInside.Clicked = static () => UILoader.ShowModal(ModalKey.LuckyBallInfo).Forget("What is in the balls");
        skipToggle.on = GachaLuckyBallService.isSkipAnimation;
        skipToggle.Changed += static isOn => GachaLuckyBallService.isSkipAnimation = isOn;
        UpdateOn(EventName.Resources.UpdateResource);
        UpdateView();
    }

    // a small game that was won and not played, since the game was closed in between
    protected override void OnFinishAnimation() { if (GachaLuckyBallService.WaitingGame is { Length: > 0 } game) this.Visit(game).Forget("A small game that waits"); }

    protected override void UpdateView()
    {
        machine.ShowLevel();
        textGuarantee.text = Texts.Get("lucky_ball", "gacha_ball_guarantee", GachaLuckyBallService.GetViewGuaranteeCount());
        foreach (var (button, count) in new[] { (btnGacha1, 1), (btnGacha10, GachaLuckyBallService.Many) })
            button.colours = !EventService.IsRunning(GameEvent.EventType.LuckyBall) || !MoneyService.IsEnoughMoney(GachaLuckyBallService.GetGachaKey(count)) ? "main=grey" : count == 1 ? "main=blue" : "main=orange";
    }

    void Draw(int count)
    {
        // a press while balls fall has them all at once
        if (machine.IsDropping) { machine.Hurry(); return; }
        if (FeastShow.IsOver(GameEvent.EventType.LuckyBall)) return;
        var chips = (int)MoneyService.GetMoney(MoneyType.LuckyBallGachaChip).number;
        if (chips < 1) { UILoader.ShowModal("screen_lucky_ball_gacha_chip_pack").Forget("Chips for the machine"); return; }
        if (chips < count) { UILoader.ShowNotification("lucky_ball", "not_enough_gacha_10", count - chips); return; }
        if (GachaLuckyBallService.Gacha(count) is { } won) machine.Show(won, count).Forget("Balls");
    }
}

/// <summary>The machine: its level, and the balls that come out of its mouth.</summary>
public sealed class GachaLuckyBallController : Group
{
    /// <summary>Seconds until the mouth opens, and between two balls.</summary>
    const float mouth = .95f, gap = .12f;

    [Field(Required = true)] public List<GachaLuckyBallRarityView> listBallRarityView = [];
    [Field(Required = true)] public Figure ballMachineAnimator = null!;
    [Field(Required = true)] public Text textLevel = null!, textExp = null!;
    [Field(Required = true)] public Bar sliderExp = null!;
    [Field(Required = true)] public Button btnInside = null!;

    bool isHurried;

    public bool IsDropping { get; private set; }

    public void Hurry() => isHurried = true;

    public void ShowLevel()
    {
        textLevel.text = $"{Texts.Get("common", "level")} {GachaLuckyBallService.GetGachaLevel()}";
        var (exp, of) = GachaLuckyBallService.GetViewGachaExp();
        (sliderExp.value, textExp.text) = of == 0 ? (1, Texts.Get("common", "max")) : ((float)exp / of, $"{exp}/{of}");
    }

    /// <summary>Lets the balls fall that were drawn, and then opens them.</summary>
    public async Task Show(GachaLuckyBallResultData won, int count)
    {
        (IsDropping, isHurried) = (true, GachaLuckyBallService.isSkipAnimation);
        try
        {
            var (ranks, points) = (won.GetListShowRarity(), GachaLuckyBallService.GetPoints(count));
            UILoader.ShowNotificationWithIcon($"+{points.resNumber} {points.GetResource().GetNameLocalize()}", points.GetResource().ResourceKey);
            if (!isHurried)
            {
                SoundManager.Play("ball_crank");
                var crank = ballMachineAnimator.Play(ranks.Count > 1 ? "drop_10" : "drop_1");
                for (var i = 0; i < listBallRarityView.Count; i++) if (i < ranks.Count) listBallRarityView[i].Drop(ranks[i], mouth + gap * i).Forget("A ball");
                await Wait.Until(() => isHurried || crank.IsCompleted, WhileAlive);
            }
            await UILoader.ShowModal(ModalKey.LuckyBallResult, won);
        }
        finally
        {
            IsDropping = false;
            foreach (var ball in listBallRarityView) ball.Object.SetActive(false);
            EventManager.Emit(EventName.Resources.UpdateResource);
        }
    }
}

/// <summary>A toy ball, which is a tin: its look is its rank.</summary>
public sealed class GachaLuckyBallRarityView : Figure
{
    public void SetRarity(LuckyBallRarity rank)
    {
        (level, clip) = ((int)rank + 1, "idle");
        Object.SetActive(true);
    }

    public async Task Drop(LuckyBallRarity rank, float delay)
    {
        await Wait.Seconds(delay, Clock.Unscaled, WhileAlive);
        SetRarity(rank);
        SoundManager.Play("ball_falls");
        await Play("drop");
    }

    public async Task Open()
    {
        SoundManager.Play("ball_opens");
        await Play("open");
        clip = "opened";
    }
}
