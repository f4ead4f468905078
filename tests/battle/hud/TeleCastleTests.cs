namespace Lanternhold.Tests;

public class TeleCastleTests
{
    [Fact]
    public void By_day_the_hero_is_home_at_once()
    {
        using var battle = Battle.Start(102001, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(4);
        var (hero, home) = (BattleManager.mainHero!.UnitTransform, Scenes.Find<TeleCastle>()!);
        Assert.True(home.Object.ActiveInHierarchy);
        hero.Position = new(0, -15);
        Joystick.RideTo(new(0, -18));
        home.Get<Button>()!.Press();
        battle.Run(1);
        Assert.InRange(Vector2.Distance(hero.Position, BattleManager.mainBuilding!.UnitTransform.Position), 1, 4);
        // who is there needs no way
        Assert.Equal(0, home.Get<Button>()!.opacity);
        battle.GoNight();
        Assert.False(home.Object.ActiveInHierarchy);
    }
}
