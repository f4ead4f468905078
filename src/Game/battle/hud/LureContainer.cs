namespace Lanternhold;

/// <summary>The switch of the hero's call. It is off and locked from the end of a night until the new day has begun.</summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    [Field(Required = true)] public Toggle toggle = null!;

    public override void OnCreate()
    {
        toggle.Changed = IsOn;
        Hear(EventName.GamePlay.AfterInitGamePlay, () => BattleManager.BattleCustom.UpdateCanRally += EnableToggle);
        Hear(EventName.GamePlay.FinishNight, () => EnableToggle(false));
        Hear(EventName.GamePlay.StartDay, () => Unlock().Forget("The hero's call"));
        Hear(EventName.GamePlay.DisableLure, () =>
        {
            toggle.on = false;
            toggle.Object.SetActive(false);
        });
    }

    static void IsOn(bool isOn) => EventGamePlayManager.Emit(isOn ? EventName.GamePlay.OnLure : EventName.GamePlay.EndLure);

    void EnableToggle(bool isEnable)
    {
        toggle.on = false;
        toggle.interactable = isEnable;
        toggle.opacity = isEnable ? 1 : locked;
    }

    async Task Unlock()
    {
        await Wait.Seconds(2, Clock.Unscaled, WhileAlive);
        if (BattleManager.BattleCustom.CanRally) (toggle.interactable, toggle.opacity) = (true, 1);
    }
}
