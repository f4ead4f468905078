namespace Lanternhold;

/// <summary>The ribbon: which day or night it is, of how many, and how far the player has come through the battle.</summary>
public sealed class WaveText : BattleListener
{
    [Field(Required = true)] public Text text = null!;
    [Field(Required = true)] public Panel ribbon = null!;
    [Field(Required = true)] public Bar progress = null!;

    /// <summary>Counts the enemies that are left; only there by night.</summary>
    [Field(Required = true)] public CountEnemyText enemies = null!;
    [Field(Required = true)] public Element left = null!;

    /// <summary>In a wide window the ribbon tells for so many seconds which night it is, and then the bar does, so far above: where the ribbon was, houses are seen.</summary>
    [Field(Required = true)] public Text hour = null!;
    const float told = 5, above = 84;
    double dusk;

    public override void OnCreate()
    {
        left.Object.SetActive(false);
        ribbon.Touch.Click = ScreenEnemyWaveInfo.Ask;
        ribbon.Touch.Wants = static _ => ScreenEnemyWaveInfo.IsTold;
        Hear(EventName.GamePlay.StartDay, UpdateText);
        Hear(EventName.GamePlay.FinishDay, UpdateText);
        Hear(EventName.GamePlay.StartNight, () =>
        {
            dusk = Time.Now;
            left.Object.SetActive(true);
        });
        Hear(EventName.GamePlay.FinishNight, () => left.Object.SetActive(false));
    }

    public override void OnStart()
    {
        ModeService.MaximumWave = ModeService.GetMaxWave();
        UpdateText();
    }

    void UpdateText()
    {
        var night = NightAndDayManager.Instance is { isStartNight: true };
        var wave = $"{Math.Min(ModeService.CurrentWave + 1, ModeService.MaximumWave)}/{ModeService.MaximumWave}";
        // the evening before the first day counts for no night
        hour.text = text.text = FirstBattle.IsEvening ? Texts.Get("battle", "evening") : Texts.Get("battle", night ? "night" : "day", wave);
        var colours = night ? "main=violet" : "main=orange";
        if (ribbon.colours != colours) ribbon.Object.Swell(1.2f, .5f);
        ribbon.colours = progress.colours = colours;
    }

    public override void OnFrame()
    {
        var isTold = !Wide.IsNow || !BattleManager.IsNight || Time.Now < dusk + told;
        (ribbon.opacity, hour.opacity) = isTold ? (1, 0) : (0, 1);
        Object.LocalPosition = Object.LocalPosition with { Y = isTold ? 0 : -above };
        left.Object.LocalScale = new(enemies.HasAny ? 1 : 0);
        progress.value = FirstBattle.IsEvening ? 0 : (Math.Min(ModeService.CurrentWave, ModeService.MaximumWave) + enemies.Beaten) / Math.Max(1, ModeService.MaximumWave);
    }
}
