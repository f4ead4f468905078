namespace Lanternhold.Tests;

public sealed class LastCoinsTests : AnyBuilding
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

    /// <summary>The keep of the first land grows no higher than 2: there nothing is offered that no press could buy.</summary>
    [Theory, InlineData(101001, false), InlineData(101003, true)]
    public void What_is_offered_for_the_last_coins_is_bought_with_two_presses(int stage, bool isOffered)
    {
        using var battle = Battle.Start(stage);
        battle.Run(1);
        Town.GoTo(ModeService.GetMaxWave() - 1);
        // what the second floors open is built as well
        for (var round = 0; round < 3; round++) Town.Grow(2);
        EconomyInGameService.SetCoin(2);
        var keep = BuildingService.Keep!;
        battle.Run(.3f);
        Assert.Equal(isOffered, Scenes.FindAll<ShortNotificationView>().Exists(static one => one.notiText.text == Texts.Get("battle", "last_coins")));
        Assert.Equal((isOffered, isOffered), (BuildingService.IsAnythingToBuild(), BuildingService.KeepToRaise != null));
        battle.Run(2);
        Press(battle, Camera.ToWindow(keep.Unit.Object.Get<BuildingBaseUnitView>()!.Sign?.price.Middle ?? keep.UnitTransform.Position + new Vector2(0, .6f)), .07f, 1);
        // it has several forms
        if (isOffered) Press(battle, UILoader.TopModal!.Object.GetAll<PickStraitNewView>()[0].buildBtn.OnWindow.Centre, .07f, 6);
        else Assert.Equal(Texts.Get("gameplay", "build_highest"), Scenes.Find<TooltipView>()!.text.text);
        Assert.Equal(isOffered ? (3, 0) : (2, 2), (keep.Level, EconomyInGameService.coinInGamePlay));
    }
}
