namespace Lanternhold.Tests;

public sealed class BrightKeepTests
{
    /// <summary>However much stands there, some get past all who are posted; and who closes the game finds as many again.</summary>
    [Fact]
    public void A_town_that_could_stop_all_thieves_before_a_boss_draws_more_of_them()
    {
        const int stage = 103005;
        using var battle = Battle.Start(stage, waves: true, land: true);
        Town.Grow(4);
        Town.GoTo(ModeService.GetMaxWave() - 2);
        battle.Run(1);
        Assert.Equal(0, CharacterService.Eager);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(8);
        Assert.True(ModeService.IsMaxWave());
        Assert.InRange(CharacterService.Eager, .1f, 4.5f);
        var thieves = Thieves();
        ResumeTests.Reopen(battle, stage);
        battle.Run(2);
        Assert.Equal(thieves, Thieves());

        static int Thieves() => ModeService.GetSpawnDataByWave()!.enemies.Where(static entry => entry.IsStraight).Sum(static entry => entry.SpawnNumber);
    }
}
