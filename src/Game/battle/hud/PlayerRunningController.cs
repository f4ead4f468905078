namespace Lanternhold;

/// <summary>The switch that lets the hero gallop from plot to plot by day; by night he is as fast as he is. From the fourth day on he gallops unless he has been told to trot: what is to be done has become much by then, and none of it far away. What the player wants is kept for the next battle.</summary>
public sealed class PlayerRunningController : BattleListener
{
    [Field(Required = true)] public Toggle _toggleButtonRunning = null!;

    const int fourthDay = 3;

    /// <summary>Kept when the player has read why he gallops without having asked for it; so many seconds it is there.</summary>
    const string told = "gallop_told";
    const float reading = 5;

    /// <summary>What the player has said.</summary>
    static bool? wanted;

    static PlayerRunningController() => Host.AtEnd(static () => wanted = null);

    public override void OnCreate()
    {
        _toggleButtonRunning.Changed = ChangeRunning;
        Object.SetActive(false);
        foreach (var day in (ReadOnlySpan<EventId>)[EventName.GamePlay.AfterInitGamePlayDelaySecond, EventName.GamePlay.StartDay]) Hear(day, Offer);
        Hear(EventName.GamePlay.MorningTold, Tell);
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.FinishDay, EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
    }

    void Offer()
    {
        if (ModeService.IsShowBattleResult || ModeService.IsFirstBattle || LastingBonuses.IsNight) return;
        Object.SetActive(true);
        var said = wanted;
        _toggleButtonRunning.on = wanted ?? ModeService.CurrentWave >= fourthDay;
        // also where the switch stood so already
        ChangeRunning(_toggleButtonRunning.on);
        wanted = said;
    }

    void Tell()
    {
        if (wanted != null || !_toggleButtonRunning.on || !Object.ActiveSelf || Preferences.GetInt(told) != 0) return;
        Preferences.Set(told, 1);
        TooltipView.Show(_toggleButtonRunning, Texts.Get("battle", "gallop"), Texts.Get("battle", "gallop_des"), reading);
    }

    void ChangeRunning(bool isOn)
    {
        (BattleManager.HeroActiveFastRun, wanted) = (isOn, isOn);
        LastingBonuses.Remove(this);
        if (isOn) LastingBonuses.Add(this, static unit => unit is HeroDataContainer && !LastingBonuses.IsNight, RPGStatType.MoveSpeed, new(RPGStatModType.BaseAdd, 10));
    }
}
