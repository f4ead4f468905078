namespace Lanternhold.Tests;

public sealed class CuriousGuestsTests
{
    static int Curious => ModeService.GetSpawnDataByWave()!.enemies.Where(entry => entry.isElite).Sum(entry => entry.spawnNumber);

    [Fact]
    public void Calm_nights_bring_curious_guests_until_one_hurts()
    {
        using var battle = Battle.Start(101003, player: () => Player.Change<PlayerWorldMap>().calmNights = 1);
        Assert.Equal(0, Curious);
        battle.WinNight();
        Assert.InRange(Curious, 1, 3);
        battle.GoNight();
        BattleManager.mainBuilding!.HealthChange(-.5f * BattleManager.mainBuilding.MaxHealth);
        battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(5);
        Assert.Equal(0, Curious);
    }

    [Fact]
    public void Their_silver_is_paid_once()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var silver = EconomyInGameService.coinInGamePlay;
        var enemy = CharacterService.SpawnEnemy(11001, 1, isElite: true)!;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, enemy);
        enemy.HealthChange(-enemy.MaxHealth);
        battle.Run(.5f);
        Assert.Equal(silver + Purses.Silver, EconomyInGameService.coinInGamePlay);
    }
}
