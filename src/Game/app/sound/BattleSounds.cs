namespace Lanternhold;

/// <summary>What a battle says by itself: the turns of day and night, its end, who falls asleep, and work on the buildings.</summary>
static class BattleSounds
{
    static readonly Listeners events = new()
    {
        { EventName.GamePlay.StartDay, Effect("dawn") },
        { EventName.GamePlay.StartNight, Effect("wave_start") },
        { EventName.GamePlay.FieldClear, Effect("wave_won") },
        { EventName.GamePlay.EnemyDie, Effect("enemy_nod_off") },
        { EventName.GamePlay.Building.IsBuildSuccess, Effect("building_built") },
        { EventName.GamePlay.Building.IsUpgradeSuccess, Effect("building_upgraded") },
        { EventName.GamePlay.Win, () => SoundManager.PlayEnding("victory") },
        { EventName.GamePlay.Lose, () => SoundManager.PlayEnding("defeat") },
    };

    static Action Effect(string sound) => () => SoundManager.PlaySoundGamePlay(sound);

    /// <summary>For one battle: its bus forgets all listeners at the end.</summary>
    public static void Listen() => events.Begin(EventGamePlayManager);
}
