namespace Lanternhold;

public sealed class MapStageText : BattleListener
{
    [Field(Required = true)] public Text text = null!;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, () => text.Object.SetActive(false));
        Hear(EventName.GamePlay.StartDay, () => text.Object.SetActive(true));
    }

    public override void OnStart() => text.text = ModeService.GetFullLocalize(ModeService.CurrentStage);
}

/// <summary>How many enemies of this night are still to be beaten. The spawn points announce theirs when it begins.</summary>
public sealed class CountEnemyText : BattleListener
{
    [Field(Required = true)] public Text text = null!;

    float countEnemyWave, currentEnemyWave;

    /// <summary>Which part of them is beaten, 0 to 1.</summary>
    public float Beaten => countEnemyWave > 0 ? Math.Clamp(1 - currentEnemyWave / countEnemyWave, 0, 1) : 0;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.CountEnemyDataWave, CountEnemyDataWave);
        Hear(EventName.GamePlay.EnemySpawnNumber, Count);
        Hear(EventName.GamePlay.EnemyDie, () => Count(BattleManager.IsNight ? -1 : 0));
        Hear(EventName.GamePlay.FinishNight, () => { countEnemyWave = currentEnemyWave = 0; Count(0); });
        Count(0);
    }

    void CountEnemyDataWave(EnemyData[] part)
    {
        foreach (var entry in part) countEnemyWave += entry.SpawnNumber;
        currentEnemyWave = countEnemyWave;
        Count(0);
    }

    // those who join without being announced must not take it below nothing
    void Count(float more) => text.text = (currentEnemyWave = Math.Max(0, currentEnemyWave + more)).ToString();
}

public sealed class ShowTotalKill : Component
{
    [Field(Required = true)] public Text totalKillTxt = null!;

    int shown = -1;

    public override void OnFrame()
    {
        if (shown != StatisticInGameService.EnemyDefeated) totalKillTxt.text = (shown = StatisticInGameService.EnemyDefeated).ToString();
    }
}
