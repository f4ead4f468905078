namespace Lanternhold;

/// <summary>How fast the battle runs, in three steps. It takes the place of the go-night button while the night lasts.</summary>
public sealed class SpeedGamePlayNewController : BattleListener
{
    const int fastest = 3;

    [Field(Required = true)] public Element view = null!;
    [Field(Required = true)] public Button leftBtn = null!, rightBtn = null!;
    [Field(Required = true)] public Text speed = null!;

    public override void OnCreate()
    {
        leftBtn.Clicked = () => Step(-1);
        rightBtn.Clicked = () => Step(1);
        view.Object.SetActive(false);
        Hear(EventName.GamePlay.StartNight, () =>
        {
            view.Object.SetActive(true);
            UpdateView();
        });
        foreach (var end in (ReadOnlySpan<string>)[EventName.GamePlay.FinishNight, EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => view.Object.SetActive(false));
        // it may have been changed in the settings
        Hear(EventName.GamePlay.UnPausedGame, UpdateView);
        UpdateView();
    }

    void Step(int by)
    {
        SettingService.SetSpeed(Math.Clamp(SettingService.GetSpeed() + by, 1, fastest));
        UpdateView();
    }

    void UpdateView()
    {
        var step = SettingService.GetSpeed();
        Time.Scale = SettingService.GetRealSpeed();
        leftBtn.Object.SetActive(step > 1);
        rightBtn.Object.SetActive(step < fastest);
        speed.text = $"x {SettingService.GetRealSpeed()}";
    }
}
