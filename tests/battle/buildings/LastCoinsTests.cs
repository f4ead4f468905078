namespace Lanternhold.Tests;

public sealed class LastCoinsTests
{
    /// <summary>On any other day it waits for the next morning, and so it does where a card counts it.</summary>
    [Theory, InlineData(1, false, true), InlineData(2, false, false), InlineData(1, true, false)]
    public void What_is_too_little_for_anything_on_the_last_day_buys_the_cheapest_thing(int nights, bool isCounted, bool buys)
    {
        using var battle = Battle.Start(103003);
        ModeService.SetWave(ModeService.GetMaxWave() - nights);
        battle.Build(34001);
        if (isCounted) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(119, Rarity.Legendary)!);
        EconomyInGameService.SetCoin(1);
        Assert.False(BuildingService.IsAnythingToBuild());
        battle.Build(34001, 2);
        Assert.Equal(buys, BuildingService.IsAnythingToBuild());
    }
}
