namespace Lanternhold.Tests;

public sealed class RidersLuckTests
{
    /// <summary>Whoever rides to and fro, or has answered a boss, and has lost half of the keep finds the rest of the battle easier; who stands there, or plays a harder night, doesn't.</summary>
    [Theory]
    [InlineData(103001, true, true)]
    [InlineData(103001, false, false)]
    [InlineData(103001, false, true, true)]
    [InlineData(101004, false, false)]
    [InlineData(1030011, true, false)]
    public void Who_rides_and_loses_all_the_same_has_luck(int stage, bool rides, bool helped, bool answers = false)
    {
        using var battle = Battle.Start(stage);
        CheatService.noSpawnEnemy = true;
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
        var usual = CharacterService.PercentReduceEnemySpawn;
        EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
        keep.HealthChange(-.6f * keep.MaxHealth);
        if (answers) EventGamePlayManager.Emit(EventName.GamePlay.TrickAnswered, 100008);
        for (var look = 0; look < 60; look++)
        {
            if (rides) hero.UnitTransform.Position = new(look % 2, -4);
            Host.Run(.25f);
        }
        // an answer is worth less than a night in the saddle
        var least = answers ? .3f : .5f;
        var hit = new TakeDamageBaseDelivery { defender = keep };
        keep.Observer.Emit(UnitEventName.PreTakeDamage, hit);
        Assert.Equal(helped, hit.reduceDamagePercent > least);
        Assert.Equal(helped, CharacterService.PercentReduceEnemySpawn > usual + least);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        Assert.Equal(helped, CharacterService.PercentReduceEnemySpawn > usual + .6f * least);
        // also for whoever closes the game before the next night
        var dawn = CharacterService.PercentReduceEnemySpawn;
        ResumeCampaignService.UpdateResumeData();
        ResumeTests.Reopen(battle, stage);
        Assert.Equal(dawn, CharacterService.PercentReduceEnemySpawn, .01f);
        // no more come than the day has told, also to who stands; a night without a loss leaves less of it
        EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
        Host.Run(15);
        Assert.Equal(dawn, CharacterService.PercentReduceEnemySpawn, .01f);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        Assert.Equal(helped, CharacterService.PercentReduceEnemySpawn < dawn - .08f * least);
    }
}
