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
        // until the picture rests
        battle.Run(3);
        Assert.Same(house, enemy.GetTargetToAttack());
        Assert.Same(enemy, PressedThings.EnemyAt(place + new Vector2(.4f, 1.3f)));
        Assert.Null(PressedThings.EnemyAt(place + new Vector2(4, 0)));
        // who reaches him already wants to go where he is sent
        BattleManager.mainHero.UnitTransform.Position = enemy.UnitTransform.Position - new Vector2(0, .3f);
        Assert.Null(PressedThings.EnemyAt(place + new Vector2(.4f, 1.3f)));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void What_is_strange_on_the_map_has_a_word_for_whoever_presses_it_by_day(bool isNight)
    {
        using var battle = Battle.Start(101001);
        if (isNight) battle.GoNight();
        var letters = Scenes.FindAll<PictureView>().Find(static one => one.picture == "letter-heap")!.Object;
        BuildingPresses.Obey(new(letters.Position + new Vector2(0, 1), How.Tap));
        battle.Run(.2f);
        Assert.Equal(!isNight, Scenes.FindAll<ChattingDialog>().Exists(said => said.Object.IsBelow(letters)));
    }
}
