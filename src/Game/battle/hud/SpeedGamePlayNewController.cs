namespace Lanternhold;

/// <summary>How fast the battle runs, in three steps. Somebody new finds it when his first night falls. A press in its middle goes round.</summary>
public sealed class SpeedGamePlayNewController : BattleListener
{
    const int fastest = 3;

    [Field(Required = true)] public Button view = null!, leftBtn = null!, rightBtn = null!;
    [Field(Required = true)] public Text speed = null!;

    public override void OnCreate()
    {
        leftBtn.Clicked = () => Choose(Math.Max(1, SettingService.GetSpeed() - 1));
        rightBtn.Clicked = () => Choose(Math.Min(fastest, SettingService.GetSpeed() + 1));
        view.Clicked = () => Choose(SettingService.GetSpeed() % fastest + 1);
        view.Object.SetActive(!ModeService.IsFirstBattle);
        Hear(EventName.GamePlay.StartNight, () =>
        {
            view.Object.SetActive(true);
            UpdateView();
        });
        Hear(EventName.GamePlay.BossSpawn, () => Calm(true));
        Hear(EventName.GamePlay.StartDay, () => Calm(false));
        // it may have been changed in the settings
        Hear(EventName.GamePlay.UnPausedGame, UpdateView);
        UpdateView();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        SettingService.IsCalm = false;
    }

    /// <summary>A boss arrives at normal speed; the next day goes on as before.</summary>
    void Calm(bool isOn)
    {
        SettingService.IsCalm = isOn;
        UpdateView();
    }

    void Choose(int step)
    {
        SettingService.SetSpeed(step);
        UpdateView();
    }

    /// <summary>One that goes no further stays where it is: a press too many would else reach the middle, and go round.</summary>
    static void Allow(Button button, bool can) => (button.interactable, button.opacity) = (can, can ? 1 : .35f);

    void UpdateView()
    {
        var step = SettingService.GetSpeed();
        Time.Scale = SettingService.GetRealSpeed();
        Allow(leftBtn, step > 1);
        Allow(rightBtn, step < fastest);
        speed.text = SettingService.NameOfSpeed(step);
    }
}
