namespace Lanternhold.Tests;

public sealed class HeroTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    [Fact]
    public void The_hero_strikes_whom_he_reaches_and_rides_on_meanwhile()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1.5f, 0));
        var before = enemy.CurrentHealth;
        battle.Run(1.2f);
        Assert.True(enemy.CurrentHealth < before);
        var from = Hero.UnitTransform.Position;
        Joystick.Stick = new(-.5f, 0);
        battle.Run(.5f);
        // half a stick is full speed; by night it is less than by day
        Assert.Equal(4.6f * .7f * .5f, from.X - Hero.UnitTransform.Position.X, .06f);
    }

    [Fact]
    public void Healing_grows_with_what_he_has()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        Hero.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1000;
        Hero.Stats.GetStat(RPGStatType.HpHealAllSource)!.StatBaseValue = .1f;
        Hero.CurrentHealth = 500;
        Hero.HealthChange(100);
        Assert.Equal(660, Hero.CurrentHealth, .01f);
    }
}
