namespace Lanternhold.Tests;

public sealed class FirstDefeatsTests
{
    /// <summary>Also who plays badly gets on; in Hard he has to grow, or to come back a few times.</summary>
    [Theory]
    [InlineData(101003, 0, false, 0f)]
    [InlineData(101003, 1, false, .2f)]
    [InlineData(102005, 9, false, .55f)]
    [InlineData(101003, 2, true, 0f)]
    [InlineData(104001, 1, false, .2f)]
    [InlineData(1010041, 1, false, .06f)]
    [InlineData(1010041, 9, false, .65f)]
    [InlineData(1010041, 9, true, 0f)]
    [InlineData(101003, 1, false, 0f, true)]
    public void After_defeats_some_of_the_Gloam_stay_in_bed(int stage, int defeats, bool passed, float asleep, bool allCome = false)
    {
        using (var battle = Battle.Start(stage, player: () =>
        {
            if (passed) WorldMapService.SetStagePlayingAfterWinning(stage);
            var map = Player.Change<PlayerWorldMap>();
            (map.firstDefeats, map.allCome) = (defeats, allCome);
            map.defeats[stage] = defeats;
        }))
        {
            Assert.Equal(asleep, CharacterService.PercentReduceEnemySpawn);
            EventGamePlayManager.Emit(EventName.GamePlay.Lose);
            var (first, here) = (Player.Get<PlayerWorldMap>().firstDefeats, Player.Get<PlayerWorldMap>().defeats[stage]);
            Assert.Equal(passed ? 0 : 1, first + here - 2 * defeats);
        }
    }
}
