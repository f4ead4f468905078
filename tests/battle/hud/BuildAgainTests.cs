/*
 * Builds three things by day, goes into the night, loads the same stage once more and has the
 * button of BuildAgain put them up again with one press.
 */
namespace Lanternhold.Tests;

public sealed class BuildAgainTests
{
    [Fact]
    public void Who_plays_a_day_once_more_builds_with_one_press_what_he_built_as_far_as_his_silver_goes()
    {
        using var battle = Battle.Start(101002);
        static BuildingDataContainer One(int kind) => BuildingService.GetBuildings(kind)[0];
        static Button Again() => Scenes.Find<BuildAgain>()!.again;
        EconomyInGameService.SetCoin(100);
        foreach (var kind in (int[])[33001, 34001, 31001])
            Assert.Equal(BuildResult.Built, BuildingService.Build(One(kind), BuildingService.Choices(One(kind))[0]));
        battle.Run(.5f);
        Assert.False(Again().IsActive);
        battle.GoNight();

        ModeService.SetModeGamePlay(new CampaignInterface(101002));
        Scenes.Load(ModeService.ModeGamePlay.Scene).Forget();
        battle.Run(3);
        // All has to be gone again here, or the levels read after the press could be left from the
        // first time.
        Assert.Equal(0, One(33001).Level);
        EconomyInGameService.SetCoin(9);
        battle.Run(.2f);
        Assert.True(Again().IsActive);
        Again().Press();
        battle.Run(3);
        Assert.Equal((1, 1, 1, false), (One(33001).Level, One(34001).Level, One(31001).Level, Again().IsActive));
        // Of nine silver at most four may be left, so the press must have paid.
        Assert.InRange(EconomyInGameService.coinInGamePlay, 0, 4);
    }
}
