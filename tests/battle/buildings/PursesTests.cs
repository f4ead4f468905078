/*
 * Checks what silver a slain enemy adds and when the buildings of a plan become active, each in a
 * battle of its own that moves on by Run.
 */
namespace Lanternhold.Tests;

public sealed class PursesTests
{
    [Theory, InlineData(false, 0), InlineData(true, Purses.Silver)]
    public void Who_is_larger_than_his_kind_pays_once(bool isElite, float pays)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var silver = EconomyInGameService.coinInGamePlay;
        var enemy = CharacterService.SpawnEnemy(11001, 1, isElite: isElite)!;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, enemy);
        // Takes exactly his full health. The silver was read before he came, so the sum below
        // holds only his pay: nothing, or Purses.Silver for an elite.
        enemy.HealthChange(-enemy.MaxHealth);
        battle.Run(.5f);
        Assert.Equal(silver + pays, EconomyInGameService.coinInGamePlay);
    }

    /// <summary>What a plan begins with waits for the keep, and so does what that opens.</summary>
    [Fact]
    public void A_town_that_stands_already_is_there_when_the_keep_is()
    {
        using var battle = Battle.Start(104001, castle: false);
        int Standing(int kind) => BuildingService.GetBuildings(kind).Count(BuildingService.IsBuildingActive);
        battle.Run(.5f);
        // Half a second has passed, yet none counts as active until 31001 is built below.
        Assert.Equal((0, 0, 0), (Standing(33001), Standing(33002), Standing(33003)));
        battle.Build(31001);
        battle.Run(.5f);
        Assert.Equal((1, 1, 1), (Standing(33001), Standing(33002), Standing(33003)));
    }
}
