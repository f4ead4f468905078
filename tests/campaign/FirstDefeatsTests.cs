namespace Lanternhold.Tests;

public sealed class FirstDefeatsTests
{
    /// <summary>Also who plays badly gets on; later he has to grow.</summary>
    [Theory]
    [InlineData(101003, 0, false, 0f)]
    [InlineData(101003, 1, false, .2f)]
    [InlineData(102005, 9, false, .55f)]
    [InlineData(101003, 2, true, 0f)]
    [InlineData(103001, 2, false, 0f)]
    [InlineData(1010041, 2, false, 0f)]
    public void After_a_defeat_in_the_first_maps_some_of_the_Gloam_stay_in_bed(int stage, int defeats, bool passed, float asleep)
    {
        using var battle = Battle.Start(stage, player: () =>
        {
            if (passed) WorldMapService.SetStagePlayingAfterWinning(stage);
            Player.Change<PlayerWorldMap>().firstDefeats = defeats;
        });
        Assert.Equal(asleep, CharacterService.PercentReduceEnemySpawn);
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
        Assert.Equal(asleep > 0 ? 0 : defeats, Player.Get<PlayerWorldMap>().firstDefeats);
    }
}
