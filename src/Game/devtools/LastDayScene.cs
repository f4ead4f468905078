namespace Lanternhold;

/// <summary>A stage whose last day has just begun.</summary>
public abstract class LastDayScene : Component
{
    public override void OnStart() => Begin().Forget("The last day");

    async Task Begin()
    {
        await Wait.Seconds(.6, Clock.Scaled, WhileAlive);
        if (ModeService.GetCurrentWorldMapConfig() is not { } map) return;
        ModeService.SetWave(map.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        await Play();
    }

    protected abstract Task Play();
}
