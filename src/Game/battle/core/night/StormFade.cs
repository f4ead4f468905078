namespace Lanternhold;

/// <summary>Lightning by night: twice in short succession the field lies there as by day, then it is dark again for a while.</summary>
public sealed class StormFade : BattleListener
{
    const float brightness = .1f;

    /// <summary>Seconds of a flash, of the dark between two, and from one stroke to the next.</summary>
    [Field] public float flashDuration = .08f, transitionDuration = .1f, flashInterval = 7;

    ProgressThread? flashThread;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, OnNightListener);
        Hear(EventName.GamePlay.WinWave, Calm);
        Hear(EventName.GamePlay.LoseInNight, Calm);
    }

    void OnNightListener() =>
        flashThread = ThreadService.IntervalInBattle(flashThread, flashInterval, "lightning").Subscribe(() => TriggerFlash().Forget("Lightning")).Start();

    void Calm() => flashThread?.Dispose();

    async Task TriggerFlash()
    {
        for (var flash = 0; flash < 2; flash++)
        {
            World.Night = brightness;
            await Wait.Seconds(flashDuration, Clock.Scaled, WhileAlive);
            // the day may have begun meanwhile
            if (NightAndDayManager.Instance is not { isNight: true, isStop: false } || BattleManager.IsWinWave) return;
            World.Night = 1;
            await Wait.Seconds(transitionDuration, Clock.Scaled, WhileAlive);
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Calm();
    }
}

/// <summary>Shows one of two things of the battle's windows: the sun or the moon.</summary>
public sealed class SwitchIconDayNight : BattleListener
{
    [Field(Required = true)] public SceneObject iconDay = null!, iconNight = null!;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartDay, () => Switch(isNight: false));
        Hear(EventName.GamePlay.StartNight, () => Switch(isNight: true));
    }

    void Switch(bool isNight)
    {
        iconDay.SetActive(!isNight);
        iconNight.SetActive(isNight);
    }
}
