namespace Lanternhold.Tests;

public abstract class AnyHero
{
    protected static HeroDataContainer Hero => BattleManager.mainHero!;

    protected static Battle Night()
    {
        var battle = Battle.Start();
        battle.GoNight();
        // out of the castle's reach
        Hero.UnitTransform.Position = new(0, -15);
        return battle;
    }
}
