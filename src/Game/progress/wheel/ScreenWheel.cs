namespace Lanternhold;

/// <summary>The wheel. It turns to what was won already; a press on it, or the way back, ends the wait.</summary>
public sealed class ScreenWheel : ModalCommon
{
    const float spinTime = 4.2f, restTime = .35f;
    const int rounds = 6, ticks = 6, many = 10;

    [Field(Required = true)] public Element face = null!, prizes = null!, x2Tag = null!;
    [Field(Required = true)] public Text x2Time = null!;
    [Field(Required = true)] public Image pointer = null!;
    [Field(Required = true)] public Button spin = null!, spin10 = null!, wheel = null!;

    Tween turning;

    /// <summary>What was paid already but not shown yet.</summary>
    Reward[]? won;
    int passed;

    static float Slot => 360f / LuckyWheelService.Prizes.Length;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource);
        var number = 0;
        prizes.Fill<WheelPrize, LuckyWheelSubConfig>("Prefabs/wheel_prize", LuckyWheelService.Prizes, (view, prize) => view.SetData(prize.GetReward(), -Slot * number++));
        spin.Clicked = () => Spin(1);
        spin10.Clicked = () => Spin(many);
        wheel.Clicked = () => turning.Complete();
        UpdateView();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        // whoever shows the purse did not hear of the prize
        if (won != null) EventManager.Emit(EventName.Resources.UpdateResource);
    }

    protected override void UpdateView()
    {
        Show(spin, 1);
        Show(spin10, many);
        x2Tag.Object.SetActive(LuckyWheelService.Multiplier > 1);
        OnSecond();

        void Show(Button button, int times) => button.colours = won != null || LuckyWheelService.Chips < times ? "main=grey" : "main=orange";
    }

    /// <summary>How long the lucky hour still lasts.</summary>
    protected override void OnSecond()
    {
        var left = LuckyWheelService.Multiplier > 1 ? LastingPacks.GetTimeLeft(MoneyType.XLuckyWheelReward) : 0;
        x2Time.text = left > 0 ? TimeUtils.ToTimeSpanString2(left) : "";
    }

    void Spin(int times)
    {
        if (won != null) { UILoader.ShowNotification(Texts.Get("lucky_wheel", "spinning")); return; }
        if (LuckyWheelService.Spin(times) is not [var first, ..] wins) { UILoader.ShowNotification(Texts.Get("lucky_wheel", "not_enough_chip")); return; }
        (won, passed) = (RewardsService.FixDuplicateRewards(wins.SelectMany(win => win.Rewards)), 0);
        turning = Tween.Run(Object, 0f, rounds * 360 + first.Index * Slot, spinTime, Turn).With(Ease.OutCubic).On(Clock.Unscaled).Then(() => Rest().Forget("The prize of the wheel"));
        UpdateView();
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    /// <summary>The pointer jumps at each peg.</summary>
    void Turn(float angle)
    {
        face.Object.LocalRotation = angle;
        var pegs = (int)(angle / Slot + .5f);
        if (pegs == passed) return;
        passed = pegs;
        HapticService.PlayLight();
        SoundManager.Play($"wheel_tick_{pegs % ticks + 1}");
        pointer.Object.LocalRotation = -16;
        Tween.To(pointer.Object, static o => o.LocalRotation, static (o, turn) => o.LocalRotation = turn, 0f, .16f).On(Clock.Unscaled);
    }

    async Task Rest()
    {
        SoundManager.Play(SoundUI.wheel_reward);
        await Wait.Seconds(restTime, Clock.Unscaled, WhileAlive);
        RewardsService.ShowToast(won!, this);
        won = null;
        EventManager.Emit(EventName.Resources.UpdateResource);
    }

    public override Task OnPressPop()
    {
        if (won == null) return base.OnPressPop();
        turning.Complete();
        return Task.CompletedTask;
    }
}

/// <summary>A prize near the rim, its head outwards. The template is "Prefabs/wheel_prize".</summary>
public sealed class WheelPrize : Group
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text number = null!;

    public void SetData(Reward reward, float angle)
    {
        Object.LocalRotation = angle;
        (drawing.picture, number.text) = (reward.GetResource().ResourceKey, U.FormatAmount(reward.resNumber));
    }
}
