namespace Lanternhold;

/// <summary>
/// The switch of the hero's call. It comes with the first soldiers, and says once what it is for. It is off and locked from the end of a night until the new day has begun.
/// Who is called follows and does not fight. So it goes off by itself where the hero stops to fight: he rides, they follow; he fights, they fight.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    /// <summary>Kept when the player has read it, and when somebody has followed him for the first time.</summary>
    const string told = "call_told", used = "call_used";

    /// <summary>Seconds after which he may be shown again how far he is heard.</summary>
    const float pause = 15;

    /// <summary>Seconds of his fight on the spot until it is theirs, too. Who strikes while he rides past leads them on.</summary>
    const float fights = 1;

    bool isGone;
    double nextShow;
    float stands;

    [Field(Required = true)] public Toggle toggle = null!;

    public override void OnCreate()
    {
        toggle.Changed = IsOn;
        toggle.Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, Appear);
        Hear(EventName.GamePlay.AfterInitGamePlay, () => BattleManager.BattleCustom.UpdateCanRally += EnableToggle);
        Hear(EventName.GamePlay.StartNight, Show);
        Hear(EventName.GamePlay.TroopsDie, _ => { if (BattleManager.IsNight && Time.Now > nextShow) Show(); });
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
        Show();
        if (Preferences.GetInt(told) != 0) return;
        Preferences.Set(told, 1);
        UILoader.ShowNotificationWithIcon(Texts.Get("battle", "call_first"), "horn");
    }

    /// <summary>Until somebody has followed him once, he sees with each evening, and when a soldier falls, how far he would be heard, and where to press.</summary>
    void Show()
    {
        if (!toggle.Object.ActiveSelf || toggle.on || Preferences.GetInt(used) != 0) return;
        nextShow = Time.Now + pause;
        toggle.Object.Swell(1.3f, .5f);
        EventGamePlayManager.Emit(EventName.GamePlay.ShowLure);
    }

    static void IsOn(bool isOn) => EventGamePlayManager.Emit(isOn ? EventName.GamePlay.OnLure : EventName.GamePlay.EndLure);

    public override void OnFrame()
    {
        if (!toggle.on || !BattleManager.allyList.Exists(static troop => troop.move is { IsLuring: true })) return;
        if (Preferences.GetInt(used) == 0) Preferences.Set(used, 1);
        if (BattleManager.mainHero is not { } hero) return;
        stands = BattleManager.IsNight && !BattleManager.IsDie(hero) && hero.GetTargetToAttack() != null && !Joystick.IsRiding ? stands + Time.Delta : 0;
        if (stands >= fights) LetLoose(hero);
    }

    void LetLoose(UnitBattleInterface hero)
    {
        stands = 0;
        toggle.on = false;
        toggle.Object.Swell(1.3f, .5f);
        SoundManager.PlaySoundGamePlay("at_them");
        ChattingService.ShowDialog(hero.View.Place(UnitView.ChattingPoint), "at_them", View.Over + 50, 1.5f);
    }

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
