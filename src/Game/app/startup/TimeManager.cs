namespace Lanternhold;

/// <summary>
/// Gets the time for the game, feeds it to the player's days once a second, and tells everybody when the game is left, returned to and ended:
/// then all of the player's data is saved.
/// </summary>
public sealed class TimeManager : Component
{
    static PlayerTime playerTime => Player.Get<PlayerTime>();

    /// <summary>Seconds between two looks at where the time comes from: while the machine sleeps, the game's own clock may stand still.</summary>
    const int lookAgain = 5;

    long fed, seconds;

    /// <summary>Asks for the time. When it cannot be had the game goes on without it, and asks again every second.</summary>
    public async Task StartCoroutine()
    {
        if (await TimeService.Ask()) Connected();
        else Retry().Forget("Asking for the time again");
    }

    async Task Retry()
    {
        do await Wait.Seconds(1, Clock.Unscaled, WhileAlive);
        while (!await TimeService.Ask());
        Connected();
        // what the home scene shows depends on the time; anywhere else it is read when the player comes home
        if (SceneConstant.IsInHomeScene) await SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene);
    }

    void Connected()
    {
        var now = TimeService.GetCurrentTime();
        playerTime.SetLastTimeOnline(now);
        playerTime.SetFirstTimeOnline(now);
        playerTime.SetRetenDay();
        fed = now;
        EventManager.Emit(EventName.Time.ConnectTimeSuccess);
    }

    public override void OnFrame()
    {
        if (!TimeService.IsKnown) return;
        var now = TimeService.GetCurrentTime();
        if (now == fed) return;
        fed = now;
        playerTime.SetLastTimeOnlineWithTimeInterval(++seconds, now);
        Seasons.Look();
        if (seconds % lookAgain == 0) TimeService.CatchUp().Forget("Comparing the clock");
    }

    public override void OnPause(bool paused)
    {
        Remember();
        EventManager.Emit(EventName.ApplicationStatus.Pause);
        if (!paused) EventManager.Emit(EventName.Time.UpdateTimeAfterApplicationPause);
    }

    public override void OnQuit()
    {
        Remember();
        EventManager.Emit(EventName.ApplicationStatus.Quit);
    }

    public override void OnDestroy() => EventManager.Emit(EventName.ApplicationStatus.Destroy);

    // before the event: everything is saved on it
    static void Remember()
    {
        if (TimeService.IsKnown) playerTime.SetLastTimeOnline(TimeService.GetCurrentTime());
    }
}
