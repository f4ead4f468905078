namespace Lanternhold.Tests;

public sealed class WaveTests
{
    [Fact]
    public void A_wave_is_won_1200_ms_after_its_last_enemy_dies()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.WinWave, EventName.GamePlay.StartDay);
        for (var wave = 1; wave <= 2; wave++)
        {
            battle.GoNight();
            battle.Enemy();
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(.5f);
            battle.Enemy();
            battle.Run(1);
            Assert.False(battle.Heard(EventName.GamePlay.WinWave));
            battle.KillAllEnemies();
            battle.Run(1.1f);
            Assert.False(battle.Heard(EventName.GamePlay.WinWave));
            battle.Run(.2f);
            Assert.True(battle.Heard(EventName.GamePlay.WinWave));
            Assert.Equal(wave, ModeService.CurrentWave);
            battle.Run(5);
            Assert.True(battle.Heard(EventName.GamePlay.StartDay));
            Assert.False(battle.Heard(EventName.GamePlay.WinWave) || BattleManager.IsNight);
        }
    }

    [Fact]
    public void An_enemy_that_fell_before_the_last_one_came_does_not_hold_up_the_night()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.WinWave);
        battle.GoNight();
        battle.Enemy();
        battle.KillAllEnemies();
        battle.Run(2);
        Assert.False(battle.Heard(EventName.GamePlay.WinWave));
        BattleManager.IsSpawnEnemySuccess = true;
        battle.Run(1.3f);
        Assert.True(battle.Heard(EventName.GamePlay.WinWave));
    }

    /// <summary>An archer and a hero who both stay where they are would fight until the morning, which never comes. Weather that wears down the keep does not keep them up.</summary>
    [Fact]
    public void A_night_in_which_nothing_happens_any_more_ends()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Run(1);
        battle.KillAllEnemies();
        var (first, second) = (battle.Enemy(), battle.Enemy());
        BattleManager.IsSpawnEnemySuccess = true;
        battle.Listen(EventName.GamePlay.WinWave);
        for (var seconds = 0; seconds < 100; seconds++)
        {
            foreach (var enemy in (ReadOnlySpan<EnemyDataContainer>)[first, second]) enemy.UnitTransform.Position = new(0, 30);
            BattleManager.TakeDamageRaw(1, BattleManager.mainBuilding);
            battle.Run(1);
            if (seconds == 60) Assert.Equal(2, BattleManager.enemyList.Count);
        }
        Assert.True(battle.Heard(EventName.GamePlay.WinWave));
    }
}
