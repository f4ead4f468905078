namespace Lanternhold.Tests;

public sealed class DreadedTests
{
    /// <summary>Signs show who of tonight dreads them: in 1-4 Grumblers come from the north, so that gate frightens them, the other one does not, and nobody fears a house.</summary>
    [Theory, InlineData(101004, 0, 1)]
    public void A_sign_shows_who_of_tonight_is_afraid_of_it(int stage, int wave, int gates)
    {
        using var battle = Battle.Start(stage, waves: true);
        ModeService.SetWave(wave);
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(1);
        int Faces(UnitTag kind) => Scenes.FindAll<BuildSlot>().Count(sign => sign.data?.Is(kind) == true && sign.CanShow() && sign.guest.Object.ActiveSelf);
        Assert.Equal((gates, 0), (Faces(UnitTag.Gate), Faces(UnitTag.House)));
    }

    /// <summary>No morning comes that would pay it, so before the last night no house asks for silver; on the day before, it does.</summary>
    [Theory, InlineData(1, false), InlineData(2, true)]
    public void On_the_last_day_no_house_asks_for_silver(int left, bool asks)
    {
        using var battle = Battle.Start(102005, waves: true);
        battle.Build(31001, 3);
        ModeService.SetWave(ModeService.GetMaxWave() - left);
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(1);
        Assert.Contains(BuildingService.GetBuildings(33001), BuildingService.CanBuild);
        Assert.Equal(asks, BuildingService.SignsToPay.Any(static sign => sign.data!.Is(UnitTag.House)));
    }
}
