namespace Lanternhold;

/// <summary>
/// The last day of a stage as a player lives it: his town is as far as it would be by then, what fights for him as strong as it should be, the night before has just been won, and its silver is in the hand.
/// <c>./play --scene LastDay --stage 101005</c>
/// </summary>
public class LastDayScene : Component
{
    [Scene("LastDay")] static void Open() => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<LastDayScene>();

    public override void OnStart() => Begin().Forget("The last day");

    async Task Begin()
    {
        await Wait.Seconds(.6, Clock.Scaled, WhileAlive);
        if (ModeService.GetCurrentWorldMapConfig() is { } map) await Play(map.GetMaxWave());
    }

    /// <param name="last">Its night.</param>
    protected virtual Task Play(int last)
    {
        GrowUp(last);
        EconomyInGameService.SetCoin(0);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        return Task.CompletedTask;
    }

    protected static void GoTo(int wave)
    {
        ModeService.SetWave(wave);
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
    }

    /// <summary>What stands by the night before the last; what is built after that is a choice of its own.</summary>
    /// <param name="level">That of the strongest guests to come.</param>
    protected virtual void Build(int level) => Town.GrowInPart();

    protected void GrowUp(int last)
    {
        GoTo(last);
        var level = ModeService.GetSpawnDataByWave()!.enemies.Max(static enemy => enemy.enemyLevel);
        GoTo(last - 1);
        Build(level);
        foreach (var stat in (ReadOnlySpan<RPGStatType>)[RPGStatType.Attack, RPGStatType.Health])
            LastingBonuses.Add(this, static unit => unit is not EnemyDataContainer, stat, new(RPGStatModType.BasePercent, U.GetPowerAt(level) - 1));
    }
}
