namespace Lanternhold.Tests;

public sealed class GiantGlassTests
{
    [Theory, InlineData(1, 0, -2, true), InlineData(0, 0, -2, false), InlineData(1, 0, 2, false), InlineData(1, 4, -2, false)]
    public void A_boss_is_seen_through_the_giants_who_stand_before_him(float larger, float x, float y, bool isGlass)
    {
        using var battle = Battle.Start(land: true);
        battle.GoNight();
        var (hero, boss) = (BattleManager.mainHero!, battle.Enemy(100008, new(0, 12)));
        BattleManager.BonusStats(hero, RPGStatType.ScaleUnit, new(RPGStatModType.BaseAdd, larger, this));
        hero.UnitTransform.Position = boss.UnitTransform.Position + new Vector2(x, y);
        battle.Run(.1f);
        Assert.Equal(isGlass, hero.Unit.Get<Animator>()!.Clear < 1);
        boss.HealthChange(-boss.MaxHealth);
        battle.Run(.1f);
        Assert.Equal(1, hero.Unit.Get<Animator>()!.Clear);
    }
}
