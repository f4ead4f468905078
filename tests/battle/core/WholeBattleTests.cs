namespace Lanternhold.Tests;

public sealed class WholeBattleTests
{
    static void PlayWave(Battle battle)
    {
        battle.GoNight();
        for (var i = 0; i < 5; i++) battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(4);
    }

    [Fact]
    public void The_last_wave_wins_the_battle_and_a_battle_ends_once()
    {
        using var battle = Battle.Start(101001).Listen(EventName.GamePlay.Win, EventName.GamePlay.Lose);
        var sent = new List<object>();
        TrackingService.Sent += (name, values) => { if (name == "battle_end") sent.Add(values["win"]); };
        for (var wave = 0; wave < ModeService.GetMaxWave() - 1; wave++) PlayWave(battle);
        Assert.False(battle.Heard(EventName.GamePlay.Win));
        PlayWave(battle);
        Assert.True(battle.Heard(EventName.GamePlay.Win) && ModeService.IsWin);
        Assert.Empty(Scenes.FindAll<BuildSlot>());
        EventGamePlayManager.Emit(EventName.GamePlay.LoseInNight);
        Assert.False(battle.Heard(EventName.GamePlay.Lose));
        Assert.Equal([1], sent);
    }

    [Fact]
    public void The_battle_is_lost_with_the_castle_even_if_the_last_enemy_falls_too()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.Lose, EventName.GamePlay.Win);
        battle.GoNight();
        battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(.5f);
        var castle = BattleManager.mainBuilding!;
        castle.HealthChange(-castle.MaxHealth);
        Assert.True(battle.Heard(EventName.GamePlay.Lose));
        battle.Run(5);
        Assert.False(ModeService.IsWin || battle.Heard(EventName.GamePlay.Win));
        Assert.Equal(0, ModeService.CurrentWave);
    }

    [Fact]
    public void Nobody_comes_to_a_battle_that_is_lost()
    {
        using var battle = Battle.Start(103004, waves: true);
        battle.GoNight();
        battle.Run(4);
        Assert.NotEmpty(BattleManager.enemyList);
        EventGamePlayManager.Emit(EventName.GamePlay.Lose);
        battle.Run(20);
        Assert.Empty(BattleManager.enemyList);
    }

    [Fact]
    public void Waves_leave_nothing_behind()
    {
        using var battle = Battle.Start(103004, waves: true);
        BattleManager.mainBuilding!.Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1e6f });
        // the wave with the most kinds, again and again; what stays behind grows with each night, a pool only when more are shown at once than ever before
        var counts = new List<(int, int, int, int)>();
        for (var night = 0; night < 10; night++)
        {
            ModeService.SetWave(4);
            battle.GoNight();
            for (var second = 0; BattleManager.IsNight && second < 300; second++)
            {
                if (second % 10 == 9) battle.KillAllEnemies();
                battle.Run(1);
            }
            battle.Run(3);
            Assert.False(BattleManager.IsNight);
            counts.Add((EventGamePlayManager.ListenerCount, U.GameplayLifeCycleUpdate.Count, Scenes.FindAll<Component>(inactive: true).Count, BattleManager.enemyList.Count));
        }
        Assert.True(counts.Skip(5).Distinct().Count() < 5, string.Join("\n", counts));
    }
}
