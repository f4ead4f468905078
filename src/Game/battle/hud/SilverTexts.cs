namespace Lanternhold;

/// <summary>The silver in hand, without what is promised already.</summary>
public sealed class SilverText : Component
{
    [Field(Required = true)] public Text text = null!;

    int shown = -1;

    public override void OnFrame()
    {
        if ((int)WishList.Left is var now && now != shown) text.text = (shown = now).ToString();
    }
}

/// <summary>What the night has brought, and what ruins have taken from it, for a moment at the beginning of the day: rent that nobody paid, and mending.</summary>
public sealed class WaveSilverGainText : BattleListener
{
    const float shown = 3, withRuins = 5;

    /// <summary>A battle that is taken up again begins with a morning that follows no night.</summary>
    bool isAfterNight;

    [Field(Required = true)] public Text text = null!, lost = null!;
    [Field(Required = true)] public Element plate = null!, ruins = null!;

    public override void OnCreate()
    {
        Hide();
        Hear(Morning.Texts, () => UpdateText().Forget("The silver of the night"));
        Hear(EventName.GamePlay.StartNight, () =>
        {
            isAfterNight = true;
            Hide();
        });
    }

    async Task UpdateText()
    {
        if (!isAfterNight || (int)EconomyInGameService.CoinPerWaveGain + Mending.Unpaid is not (> 0 and var gain)) return;
        var taken = Mending.Taken;
        (text.text, lost.text) = ($"+{Math.Max(0, gain - Mending.Unpaid - Mending.Silver)}", Texts.Get("battle", "ruins", taken));
        plate.Object.SetActive(true);
        ruins.Object.SetActive(taken > 0);
        await Wait.Seconds(ruins.Object.ActiveSelf ? withRuins : shown, Clock.Unscaled, WhileAlive);
        Hide();
    }

    void Hide()
    {
        plate.Object.SetActive(false);
        ruins.Object.SetActive(false);
    }
}

/// <summary>What the next morning will bring. The button of the night hears of it, and says the same.</summary>
public sealed class ShowTotalCoinAddWinWave : BattleListener
{
    [Field(Required = true)] public Text textTotalCoinAdd = null!;

    ProgressThread? progressThread;
    float shown = -1;

    public override void OnCreate() => Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, () => Soon().Forget("The silver of a new building"));
    public override void OnStart() => progressThread = ThreadService.IntervalInBattle(null, 1, "the silver of a day").Subscribe(Refresh).Start();

    public override void OnDestroy()
    {
        base.OnDestroy();
        progressThread?.Dispose();
    }

    /// <summary>When it has opened its fields.</summary>
    async Task Soon()
    {
        await Wait.Frames(2, WhileAlive);
        Refresh();
    }

    void Refresh()
    {
        if (ModeService.IsMaxWave()) Object.SetActive(false);
        // nobody sees less than a whole one in his purse, either
        var sum = MathF.Floor(EconomyInGameService.NextMorning());
        if (sum == shown) return;
        textTotalCoinAdd.text = (sum < 0 ? "" : "+") + U.FormatNumber(shown = sum);
        EventGamePlayManager.Emit(EventName.GamePlay.DataCoinWinWave, sum);
    }
}
