namespace Lanternhold.Tests;

public sealed class ShyGuestsTests
{
    /// <summary>On the day of a boss, and no other; the marks of the attack say it before the night.</summary>
    [Theory]
    [InlineData(true, 34001, true)]
    [InlineData(true, 33001, false)]
    [InlineData(false, 34001, false)]
    public void Who_builds_what_his_people_avoid_meets_fewer_of_them(bool isLast, int building, bool avoided)
    {
        using var battle = Battle.Start(103005, waves: true);
        if (isLast) ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(.5f);
        int Coming() => Scenes.FindAll<WaveIcon>().Sum(static icon => int.TryParse(icon.number.text, out var many) ? many : 0);
        var before = Coming();
        battle.Build(building, 3);
        battle.Run(.5f);
        Assert.True(before > 0);
        Assert.Equal(avoided, Coming() < before * .8f);
    }
}
