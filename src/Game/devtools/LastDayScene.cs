namespace Lanternhold;

/// <summary>
/// The last day of a stage as a player lives it: his town is as far as it would be by then, what fights for him as strong as it should be, the night before has just been won, and its silver is in the hand.
/// <c>./play --scene LastDay --stage 101005</c>, with <c>--only 2</c> the day before it.
/// </summary>
public class LastDayScene : Component
{
    [Scene("LastDay")] static void Open() => Open<LastDayScene>();

    /// <summary>A battle as any other, in the scene of its mode: who loses it can go on from its last day. What the player has stays borrowed until the run ends.</summary>
    protected static void Open<T>() where T : LastDayScene, new()
    {
        if (Scenes.Find<Borrowed>() is { } borrowed) Scenes.Keep(borrowed.Object);
        var (mode, stage) = (ModeService.ModeGamePlay, ModeService.CurrentStage);
        ResumeCampaignService.Reserve(mode.ModeType, stage);
        Scenes.Register(mode.Scene, () =>
        {
            var battle = new SceneObject("battle").Add<BattleSceneInit>().Object;
            if (ModeService.CurrentStage == stage) battle.Add<T>();
        });
        Scenes.Load(mode.Scene).Forget("The last day");
    }

    public override void OnStart() => Begin().Forget("The last day");

    async Task Begin()
    {
        await Wait.Seconds(.6, Clock.Scaled, WhileAlive);
        if (ResumeCampaignService.IsResumed) Strengthen();
        else if (ModeService.GetCurrentWorldMapConfig() is { } map) await Play(map.GetMaxWave());
    }

    /// <param name="last">Its night.</param>
    protected virtual Task Play(int last)
    {
        GrowUp(last);
        if (Scenery.Only is > 1 and var days) Town.GoTo(last - days);
        EconomyInGameService.SetCoin(0);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        return Task.CompletedTask;
    }

    /// <summary>What stands by the night before the last; what is built after that is a choice of its own.</summary>
    /// <param name="level">That of the strongest guests to come.</param>
    protected virtual void Build(int level) => Town.GrowInPart();

    protected void GrowUp(int last)
    {
        Town.GoTo(last);
        var level = Strengthen();
        // before anybody has heard of a boss
        Town.GoTo(0);
        Build(level);
        Town.GoTo(last - 1);
    }

    /// <summary>As strong as one should be for those who come; tells their level.</summary>
    int Strengthen()
    {
        var level = ModeService.GetSpawnDataByWave()!.enemies.Max(static enemy => enemy.enemyLevel);
        foreach (var stat in (ReadOnlySpan<RPGStatType>)[RPGStatType.Attack, RPGStatType.Health])
            LastingBonuses.Add(this, static unit => unit is not EnemyDataContainer, stat, new(RPGStatModType.BasePercent, U.GetPowerAt(level) - 1));
        return level;
    }
}
