namespace Lanternhold;

/// <summary>The wheel. It turns to what was won already; a press on it, or the way back, ends the wait.</summary>
public sealed class ScreenWheel : ModalCommon
{
    const float spinTime = 4.2f, restTime = .35f;
    const int rounds = 6, ticks = 6;

    [Field(Required = true)] public Element face = null!, prizes = null!;
    [Field(Required = true)] public Image pointer = null!;
    [Field(Required = true)] public Button spin = null!, wheel = null!;

    Tween turning;

    /// <summary>The prize that was paid already but not shown yet.</summary>
    Reward? won;
    int passed;

    static float Slot => 360f / LuckyWheelService.Prizes.Length;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Time.ResetDailyFeature);
        var number = 0;
        prizes.Fill<WheelPrize, LuckyWheelSubConfig>("Prefabs/wheel_prize", LuckyWheelService.Prizes, (view, prize) => view.SetData(prize.GetReward(), -Slot * number++));
        spin.Clicked = Spin;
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
        var isFree = LuckyWheelService.IsFreeSpin();
        (spin.coin, spin.price) = isFree ? ("", "") : (LuckyWheelService.Price.ResourceKey, "1");
        spin.text = Texts.Get("wheel", isFree ? "free" : "spin");
        spin.colours = won != null || LuckyWheelService.CountWaiting() == 0 ? "main=grey" : "main=orange";
    }

    void Spin()
    {
        if (won != null || LuckyWheelService.Spin() is not var (index, prize)) return;
        (won, passed) = (prize, 0);
        turning = Tween.Run(Object, 0f, rounds * 360 + index * Slot, spinTime, Turn).With(Ease.OutCubic).On(Clock.Unscaled).Then(() => Rest(prize).Forget("The prize of the wheel"));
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

    async Task Rest(Reward reward)
    {
        SoundManager.Play(SoundUI.wheel_reward);
        await Wait.Seconds(restTime, Clock.Unscaled, WhileAlive);
        won = null;
        RewardsService.ShowToast([reward], this);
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
