namespace Lanternhold;

/// <summary>A paused battle: what did how much damage. Yes leaves it for good, "later" until the player goes on with it from home; no and the back key go on with it.</summary>
public sealed class ScreenPauseIngame : ConfirmWindow<ConfirmProperty>
{
    [Field(Required = true)] public Button settings = null!, later = null!;
    [Field(Required = true)] public Text night = null!;
    [Field(Required = true)] public Element nothing = null!;

    protected override void OnPrepareSet()
    {
        base.OnPrepareSet();
        settings.Clicked += () => UILoader.ShowModal(ModalKey.Setting).Forget();
        night.text = Texts.Get("common", NightAndDayManager.Instance is { isStartNight: true } ? "pause_night" : "pause_day", Math.Min(ModeService.CurrentWave + 1, ModeService.GetMaxWave()), ModeService.GetMaxWave());
        nothing.Object.SetActive(StatisticInGameService.GetDealDamageStatisticList().Count == 0);
        later.Object.SetActive(BattlePause.MayWait);
        later.Clicked += () => CloseThen(() => BattlePause.GoOnLater().Forget("The way home for now")).Forget("Answering later");
        buttonYes.Object.SetActive(ModeService.CheckCondition(ModeCondition.ShowBtnHomeInPause));
    }
}
