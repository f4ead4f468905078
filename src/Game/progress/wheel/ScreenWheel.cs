namespace Lanternhold;

/// <summary>The wheel. It turns to what was won already; a press on it, or the way back, ends the wait.</summary>
public sealed class ScreenWheel : ModalCommon
{
    const int most = 10;

    /// <summary>All chips at once, up to ten.</summary>
    static int Many => LuckyWheelService.Chips is > 1 and < most and var chips ? chips : most;

    [Field(Required = true)] public Element x2Tag = null!;
    [Field(Required = true)] public Text x2Time = null!, great = null!;
    [Field(Required = true)] public Button spin = null!, spin10 = null!;
    [Field(Required = true)] public Wheel wheel = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource);
        // without a chip there is nothing more to do here
        Hear(EventName.Ui.ToastRewardPopSuccess, source => { if (source == this && LuckyWheelService.Chips == 0) OnPressPop().Forget("The last prize of the wheel"); });
        spin.Clicked = () => Spin(1);
        spin10.Clicked = () => Spin(Many);
        UpdateView();
    }

    protected override void UpdateView()
    {
        // what was won before midnight is seen to the end
        if (!wheel.Turns) Lay();
        Show(spin, 1);
        Show(spin10, Many);
        (spin10.text, spin10.price) = ($"×{Many}", $"{Many}");
        x2Tag.Object.SetActive(LuckyWheelService.Multiplier > 1);
        OnSecond();

        void Show(Button button, int times) => button.colours = wheel.Turns || LuckyWheelService.Chips < times ? "main=grey" : "main=orange";
    }

    void Lay()
    {
        var prizes = Array.ConvertAll(LuckyWheelService.Prizes, static prize => prize.GetReward());
        var best = Array.FindIndex(LuckyWheelService.Prizes, static prize => prize.IsGreat);
        wheel.Load(prizes, best);
        great.text = best < 0 ? "" : Texts.Get("wheel", "great", prizes[best].GetResource().GetNameLocalize());
    }

    /// <summary>How long the lucky hour still lasts.</summary>
    protected override void OnSecond()
    {
        var left = LuckyWheelService.Multiplier > 1 ? LastingPacks.GetTimeLeft(MoneyType.XLuckyWheelReward) : 0;
        x2Time.text = left > 0 ? TimeUtils.ToTimeSpanString2(left) : "";
    }

    /// <summary>Opens it and lets it turn at once, for all chips.</summary>
    internal static async Task Turn()
    {
        await UILoader.ShowModal(ModalKey.Wheel);
        (UILoader.TopModal as ScreenWheel)?.Spin(Math.Min(LuckyWheelService.Chips, most));
    }

    void Spin(int times)
    {
        if (wheel.Turns) { UILoader.ShowNotification("lucky_wheel", "spinning"); return; }
        if (LuckyWheelService.Spin(times) is not [var first, ..] wins) { UILoader.ShowNotification("lucky_wheel", "not_enough_chip"); return; }
        Show(first.Index, RewardsService.FixDuplicateRewards(wins.SelectMany(win => win.Rewards))).Forget("The prize of the wheel");
        UpdateView();
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    async Task Show(int index, Reward[] won)
    {
        await wheel.TurnTo(index);
        RewardsService.ShowToast(won, this);
    }

    public override Task OnPressPop()
    {
        if (!wheel.Turns) return base.OnPressPop();
        wheel.Hurry();
        return Task.CompletedTask;
    }
}
