namespace Lanternhold.Tests;

public class HelpPressTests
{
    [Fact]
    public void A_press_on_a_house_that_is_struck_means_who_strikes_it()
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001);
        battle.GoNight();
        var place = house.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = place + new Vector2(0, 9);
        var enemy = battle.Enemy(at: place - new Vector2(0, 1));
        battle.Run(1);
        Assert.Same(house, enemy.GetTargetToAttack());
        Assert.Same(enemy, PressedThings.EnemyAt(place + new Vector2(0, 1)));
        Assert.Null(PressedThings.EnemyAt(place + new Vector2(4, 0)));
    }
}
