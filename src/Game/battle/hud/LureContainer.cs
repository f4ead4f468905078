namespace Lanternhold;

/// <summary>
/// The switch of the hero's call. It comes with the first soldiers, and says once what it is for. It is off and locked from the end of a night until the new day has begun.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    /// <summary>Kept when the player has read it.</summary>
    const string told = "call_told";

    bool isGone;

    [Field(Required = true)] public Toggle toggle = null!;

    public override void OnCreate()
    {
        toggle.Changed = IsOn;
        toggle.Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, Appear);
        Hear(EventName.GamePlay.AfterInitGamePlay, () => BattleManager.BattleCustom.UpdateCanRally += EnableToggle);
        Hear(EventName.GamePlay.FinishNight, () => EnableToggle(false));
        Hear(EventName.GamePlay.StartDay, () => Unlock().Forget("The hero's call"));
        Hear(EventName.GamePlay.DisableLure, () =>
        {
            (toggle.on, isGone) = (false, true);
            toggle.Object.SetActive(false);
        });
    }

    void Appear()
    {
        if (isGone || toggle.Object.ActiveSelf) return;
        toggle.Object.SetActive(true);
        if (Preferences.GetInt(told) != 0) return;
        Preferences.Set(told, 1);
        toggle.Object.Swell(1.3f, .5f);
        UILoader.ShowNotificationWithIcon(Texts.Get("battle", "call_first"), "horn");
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
