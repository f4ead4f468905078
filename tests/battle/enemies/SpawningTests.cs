namespace Lanternhold.Tests;

public sealed class SpawningTests
{
    /// <summary>A single night with these enemies.</summary>
    static Battle Night(params EnemyData[] enemies)
    {
        var battle = Battle.Start(mode: new OneWave(enemies), waves: true).Listen(EventName.GamePlay.WinWave);
        battle.GoNight();
        return battle;
    }

    sealed class OneWave(EnemyData[] enemies) : IModeGamePlay, IMapConfig
    {
        public override ModeType ModeType => ModeType.Adventure;
        public override int CurrentStage => 1;
        public override IMapConfig GetCurrentWorldMapConfig() => this;
        int IMapConfig.GetMaxWave() => 1;
        public override int GetMaxWave() => 2;
        public override void AddSilverGame() { }
        public override void Replay(Resource? require) { }
        public int GetStage() => 1;
        public SpawnDataConfig GetSpawnData(int wave) => new() { waveNumber = wave, enemies = enemies };
        public float RatePower => 1;
        public float RateShowNpc => 0;
        public int Theme => 1;
        public int EnvironmentId => 0;

        public override Task InitMap()
        {
            new SceneObject("map").Add<SpawnPointManager>().Add(new Vector2(0, 19));
            EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void Enemies_come_after_the_warning_one_each_interval_and_the_last_to_fall_ends_the_wave()
    {
        using var battle = Night(new EnemyData { enemyId = 11001, enemyLevel = 1, spawnNumber = 3, spawnLocation = 1, indicatorTime = 2, spawnDelay = 1.5f });
        for (var come = 0; come < 3; come++)
        {
            battle.Run(come == 0 ? 1.95f : 1.4f);
            Assert.Equal(come, BattleManager.enemyList.Count);
            battle.Run(.1f);
            Assert.Equal(come + 1, BattleManager.enemyList.Count);
        }
        battle.KillAllEnemies();
        battle.Run(1.15f);
        Assert.False(battle.Heard(EventName.GamePlay.WinWave));
        battle.Run(.1f);
        Assert.True(battle.Heard(EventName.GamePlay.WinWave));
    }
}
