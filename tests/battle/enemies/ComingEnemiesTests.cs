namespace Lanternhold.Tests;

/// <summary>Enemies that others bring.</summary>
public sealed class ComingEnemiesTests
{
    static int[] Foes => [.. Assets.Below("GamePlay/Unit").Select(path => path[(path.LastIndexOf('_') + 1)..]).Where(id => id.All(char.IsDigit)).Select(int.Parse).Where(id => id.IsEnemy() || U.IsBoss(id)).Order()];

    /// <summary>It falls right after its call, and its friends come 1.3 seconds later.</summary>
    [Fact]
    public void A_wave_waits_for_those_who_were_called()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.WinWave);
        battle.GoNight();
        var caller = battle.Enemy(11103);
        BattleManager.IsSpawnEnemySuccess = true;
        while (!CharacterService.IsExpecting) battle.Run(.02f);
        caller.HealthChange(-float.MaxValue);
        battle.Run(1.35f);
        Assert.NotEmpty(BattleManager.enemyList);
        battle.KillAllEnemies();
        battle.Run(1.1f);
        Assert.False(battle.Heard(EventName.GamePlay.WinWave));
        battle.Run(.2f);
        Assert.True(battle.Heard(EventName.GamePlay.WinWave));
    }

    [Fact]
    public void A_wave_for_which_nobody_comes_after_all_is_won()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.WinWave);
        battle.GoNight();
        battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        using (CharacterService.Expect())
        {
            battle.KillAllEnemies();
            battle.Run(3);
            Assert.False(battle.Heard(EventName.GamePlay.WinWave));
        }
        battle.Run(1.3f);
        Assert.True(battle.Heard(EventName.GamePlay.WinWave));
    }

    /// <summary>Whoever comes by day could neither fight nor fall, and the next night would never end.</summary>
    [Fact]
    public void Nobody_is_left_behind_by_day()
    {
        using var battle = Battle.Start();
        foreach (var id in Foes) battle.Enemy(id);
        battle.KillAllEnemies();
        battle.Run(3);
        Assert.Empty(BattleManager.enemyList);
    }

    /// <summary>However each of them falls, the wave ends.</summary>
    [Fact]
    public void Every_wave_ends()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.WinWave);
        battle.GoNight();
        foreach (var id in Foes) battle.Enemy(id);
        BattleManager.IsSpawnEnemySuccess = true;
        for (var turn = 0; turn < 40 && !battle.Heard(EventName.GamePlay.WinWave); turn++)
        {
            BattleManager.mainBuilding!.ResetHealth();
            battle.KillAllEnemies();
            battle.Run(.5f);
        }
        Assert.True(BattleManager.IsWinWave, $"{string.Join(' ', BattleManager.enemyList)}, expecting {CharacterService.IsExpecting}");
    }
}
