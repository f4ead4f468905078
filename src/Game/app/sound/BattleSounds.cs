namespace Lanternhold;

/// <summary>What a battle says by itself: the turns of day and night, its end, who falls asleep, and work on the buildings.</summary>
static class BattleSounds
{
    static readonly (EventId Event, Action Heard)[] events =
    [
        Effect(EventName.GamePlay.StartDay, "dawn"),
        Effect(EventName.GamePlay.StartNight, "wave_start"),
        Effect(EventName.GamePlay.WinWave, "wave_won"),
        Effect(EventName.GamePlay.EnemyDie, "enemy_nod_off"),
        Effect(EventName.GamePlay.Building.IsBuildSuccess, "building_built"),
        Effect(EventName.GamePlay.Building.IsUpgradeSuccess, "building_upgraded"),
        (EventName.GamePlay.Win, () => SoundManager.PlayEnding("victory")),
        (EventName.GamePlay.Lose, () => SoundManager.PlayEnding("defeat")),
    ];

    static (EventId, Action) Effect(string name, string sound) => (name, () => SoundManager.PlaySoundGamePlay(sound));

    /// <summary>For one battle: its bus forgets all listeners at the end.</summary>
    public static void Listen()
    {
        foreach (var (name, heard) in events) EventGamePlayManager.Listen(name, heard, replace: true);
    }
}
