namespace Lanternhold.Tests;

public sealed class BattleDayTests
{
    [Fact]
    public void Hours_strike_in_their_order_each_morning()
    {
        using var battle = Battle.Start();
        var heard = new List<string>();
        void Late() => heard.Add("late");
        void Boon()
        {
            heard.Add("boon");
            // who joins in the middle begins with the next morning, even if his hour is still to come
            BattleDay.At(Morning.Cards, Late);
        }
        BattleDay.At(Morning.Texts, () => heard.Add("text"));
        BattleDay.At(Morning.Waves, () => throw new InvalidOperationException("a boon that fails"));
        BattleDay.At(Morning.Boons, Boon);
        BattleDay.At(Nightfall.Boons, () => heard.Add("night"));
        string Day()
        {
            heard.Clear();
            EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
            battle.Run(.2f);
            return string.Join(' ', heard);
        }
        Assert.Equal(["boon text", "boon late text"], [Day(), Day()]);
        BattleDay.Stop(Morning.Boons, Boon);
        Assert.Equal("late text", Day());
        Assert.All(battle.TakeErrors(), error => Assert.StartsWith("Morning.Waves: ", error));

        heard.Clear();
        battle.GoNight();
        battle.Run(.2f);
        Assert.Equal(["night"], heard);

        // another battle knows nothing of it
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        battle.Run(.5f);
        heard.Clear();
        Assert.Equal("", Day());
    }

    /// <summary>Pets wait for the hero's place, and what locks or prices buildings for their levels.</summary>
    [Fact]
    public void Everybody_is_told_once_when_hero_and_buildings_stand()
    {
        var told = new List<(Vector2? Hero, float Silver, int Buildings)>();
        Vector2? hero = null;
        using var battle = Battle.Start(player: () =>
        {
            EventGamePlayManager.Listen(EventName.GamePlay.SetHeroPositionDone, place => hero = place);
            EventGamePlayManager.Listen(EventName.GamePlay.InitBuildingSuccess, () => told.Add((hero, EconomyInGameService.coinInGamePlay, BuildingService.buildingDict.Count)));
        });
        Assert.Equal([(BattleManager.mainHero!.UnitTransform.Position, 8, BuildingService.buildingDict.Count)], told);
    }

    [Fact]
    public void Who_leaves_a_battle_for_another_has_lost_the_one_that_he_left()
    {
        using var battle = Battle.Start(101001);
        ModeService.SetModeGamePlay(new CampaignInterface(101003));
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        battle.Run(.5f);
        Assert.Equal([101001], WorldMapService.playerWorldMap.stageInfoDataDict.Keys);
    }

    [Fact]
    public void A_mode_that_does_not_exist_is_no_campaign()
    {
        using var battle = Battle.Start(mode: new RewardingMode(), castle: false);
        Assert.Contains("99", Assert.Throws<ArgumentException>(() => ModeService.SetModeGamePlay((ModeType)99)).Message);
        Assert.IsType<RewardingMode>(ModeService.ModeGamePlay);
        ModeService.SetModeGamePlay(ModeType.Campaign);
        Assert.IsType<CampaignInterface>(ModeService.ModeGamePlay);
    }
}
