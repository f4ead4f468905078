namespace Lanternhold.Tests;

public sealed class ResumeTests
{
    /// <summary>The game was closed and the same stage, or another, is opened again.</summary>
    static void Reopen(Battle battle, int stage)
    {
        ModeService.SetModeGamePlay(new CampaignInterface(stage));
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        battle.Run(.5f);
    }

    static (int Wave, float Silver, int Castle) Now() => (ModeService.CurrentWave, EconomyInGameService.coinInGamePlay, BattleManager.mainBuilding!.Level);

    [Fact]
    public void A_battle_goes_on_where_its_last_day_began()
    {
        using var battle = Battle.Start(101002);
        battle.GoNight();
        battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(2);
        BattleManager.mainBuilding!.buildingData.level = 3;
        EconomyInGameService.SetCoin(77);
        StatisticInGameService.Add(DamageSource.ally, 21001, 500);
        battle.Run(5);
        var saved = Now();
        Assert.Equal((1, 77, 3), saved);

        Reopen(battle, 101002);
        Assert.Equal(saved, Now());
        Assert.Equal(500, Assert.Single(StatisticInGameService.GetDealDamageStatisticList()).dealDamage);

        // another stage, and a battle that was given up, begin anew
        Reopen(battle, 101001);
        Assert.Equal((0, 8, 0), Now());
        ResumeCampaignService.ClearData();
        battle.Run(5);
        Assert.False(ResumeCampaignService.HaveResumeData());
    }
}
