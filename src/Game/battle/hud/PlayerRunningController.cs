namespace Lanternhold;

/// <summary>By day the hero gallops from plot to plot, as long as the player does not switch that off; by night he is as fast as he is. The switch never moves by itself, and what the player wants is kept for the next battle. It is there on the first day, and later for who has switched it off.</summary>
public sealed class PlayerRunningController : BattleListener
{
    [Field(Required = true)] public Toggle _toggleButtonRunning = null!;

    /// <summary>Kept when the player has been told what the switch is for; and after so many seconds of his first ride with it.</summary>
    const string told = "gallop_told";
    const float rides = .3f;

    /// <summary>Seconds to read it.</summary>
    const float reading = 3;

    static bool gallops = true;

    static PlayerRunningController() => Host.AtEnd(static () => gallops = true);

    public override void OnCreate()
    {
        _toggleButtonRunning.Changed = ChangeRunning;
        Object.SetActive(false);
        foreach (var day in (ReadOnlySpan<EventId>)[EventName.GamePlay.AfterInitGamePlayDelaySecond, EventName.GamePlay.StartDay]) Hear(day, Offer);
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.FinishDay, EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
    }

    void Offer()
    {
        if (ModeService.IsShowBattleResult || ModeService.IsFirstBattle || LastingBonuses.IsNight) return;
        Object.SetActive(ModeService.CurrentWave == 0 || !gallops);
        _toggleButtonRunning.on = gallops;
        // also where the switch stood so already
        ChangeRunning(gallops);
        if (Preferences.GetInt(told) == 0) Tell().Forget("A word about the gallop");
    }

    /// <summary>On his first ride with it, where the switch is.</summary>
    async Task Tell()
    {
        await Wait.Until(static () => Joystick.IsRiding, WhileAlive);
        await Wait.Seconds(rides, Clock.Unscaled, WhileAlive);
        // a sheet may have opened meanwhile
        await Wait.Until(static () => UILoader.TopModal == null, WhileAlive);
        if (!Object.ActiveInHierarchy || Preferences.GetInt(told) != 0) return;
        Preferences.Set(told, 1);
        Object.Swell(1.2f, .5f);
        TooltipView.Show(_toggleButtonRunning, Texts.Get("battle", "gallop"), Texts.Get("battle", "gallop_des"), reading);
    }

    void ChangeRunning(bool isOn)
    {
        BattleManager.HeroActiveFastRun = gallops = isOn;
        LastingBonuses.Remove(this);
        if (isOn) LastingBonuses.Add(this, static unit => unit is HeroDataContainer && !LastingBonuses.IsNight, RPGStatType.MoveSpeed, new(RPGStatModType.BaseAdd, 10));
    }
}
