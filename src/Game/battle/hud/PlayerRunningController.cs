namespace Lanternhold;

/// <summary>By day the hero gallops from plot to plot, as long as the player does not switch that off; by night he is as fast as he is. The switch never moves by itself, and what the player wants is kept for the next battle.</summary>
public sealed class PlayerRunningController : BattleListener
{
    [Field(Required = true)] public Toggle _toggleButtonRunning = null!;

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
        Object.SetActive(true);
        _toggleButtonRunning.on = gallops;
        // also where the switch stood so already
        ChangeRunning(gallops);
    }

    void ChangeRunning(bool isOn)
    {
        BattleManager.HeroActiveFastRun = gallops = isOn;
        LastingBonuses.Remove(this);
        if (isOn) LastingBonuses.Add(this, static unit => unit is HeroDataContainer && !LastingBonuses.IsNight, RPGStatType.MoveSpeed, new(RPGStatModType.BaseAdd, 10));
    }
}
