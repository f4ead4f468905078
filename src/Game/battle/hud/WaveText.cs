namespace Lanternhold;

/// <summary>The ribbon: which day or night it is, of how many, and how far the player has come through the battle.</summary>
public sealed class WaveText : BattleListener
{
    [Field(Required = true)] public Text text = null!;
    [Field(Required = true)] public Panel ribbon = null!;
    [Field(Required = true)] public Bar progress = null!;

    int coming;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartDay, UpdateText);
        Hear(EventName.GamePlay.FinishDay, UpdateText);
        Hear(EventName.GamePlay.StartNight, () => coming = 0);
        Hear(EventName.GamePlay.CountEnemyDataWave, () => coming += Count(EventGamePlayManager.Read<EnemyData[]>(EventName.GamePlay.InitEnemyDataWave)));
    }

    static int Count(EnemyData[]? entries)
    {
        var count = 0;
        foreach (var entry in entries ?? []) count += entry.SpawnNumber;
        return count;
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
        text.text = string.Format(Texts.Get("battle", night ? "night" : "day"), wave);
        ribbon.colours = progress.colours = night ? "main=violet" : "main=orange";
    }

    public override void OnFrame() => progress.value = ModeService.MaximumWave > 0 ? (float)ModeService.CurrentWave / ModeService.MaximumWave : 0;
}
