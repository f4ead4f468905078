namespace Lanternhold;

public sealed class MapStageText : BattleListener
{
    [Field(Required = true)] public Text text = null!;

    public override void OnCreate() => Hear(EventName.GamePlay.StartNight, () => text.Object.SetActive(false));

    public override void OnStart() => text.text = ModeService.GetFullLocalize(ModeService.CurrentStage);
}

/// <summary>How many enemies of this night are still to be beaten: those who live, and those who are still to come, whoever calls, splits or wakes them.</summary>
public sealed class CountEnemyText : BattleListener
{
    [Field(Required = true)] public Text text = null!;

    int left = -1, fallen;

    /// <summary>Somebody is still to be beaten. The last one stands for a moment while he falls asleep, and no number says that he isn't there.</summary>
    public bool HasAny => left > 0;

    /// <summary>Which part of them is beaten, 0 to 1.</summary>
    public float Beaten => fallen > 0 ? (float)fallen / (fallen + left) : 0;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, () => fallen = 0);
        Hear(EventName.GamePlay.EnemyDie, () => fallen += BattleManager.IsNight ? 1 : 0);
        Hear(EventName.GamePlay.FinishNight, () => fallen = 0);
    }

    public override void OnFrame()
    {
        var now = BattleManager.enemyList.Count + CharacterService.Expected + SpawnPointThread.ToCome;
        if (now != left) text.text = (left = now).ToString();
    }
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
