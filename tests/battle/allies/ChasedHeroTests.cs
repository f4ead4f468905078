namespace Lanternhold.Tests;

public sealed class ChasedHeroTests
{
    /// <summary>He has three quarters of his health left, and stands still among twenty.</summary>
    [Theory, InlineData(103001), InlineData(1030011)]
    public void A_crowd_leaves_the_hero_time_to_ride_out(int stage)
    {
        using var battle = Battle.Start(stage);
        battle.GoNight();
        var (hero, place) = (BattleManager.mainHero!, new Vector2(0, 18));
        hero.UnitTransform.Position = place;
        hero.HealthChange(-hero.MaxHealth / 4);
        for (var i = 0; i < 20; i++) battle.Enemy(at: place + Exact.Turn(Vector2.UnitX, i * 18), level: 60);
        while (hero.CurrentHealth > hero.MaxHealth * .74f) Host.Step();
        var began = Time.Now;
        while (hero.CurrentHealth > hero.MaxHealth * .1f) Host.Step();
        Assert.InRange(Time.Now - began, 4.5, 8);
    }

    /// <summary>Others hack at towers for their own reasons.</summary>
    [Theory, InlineData(16001, true), InlineData(12005, false)]
    public void Who_stays_among_his_towers_reads_once_why_they_fall(int guest, bool isRead)
    {
        using var battle = Battle.Start(103001);
        var tower = battle.Build(34001);
        battle.GoNight();
        var (at, read, struck) = (tower.UnitTransform.Position, new HashSet<DmgTextController>(), 0);
        EventGamePlayManager.Listen(EventName.GamePlay.BuildingHurt, hit => { if (hit.defender == tower) struck++; });
        for (var i = 0; i < 6; i++) battle.Enemy(guest, at + new Vector2(i - 3, 4), level: 10);
        for (var step = 0; step < 60 * 12; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = at + new Vector2(0, -1.5f);
            BattleManager.mainHero.ResetHealth();
            Host.Step();
            read.UnionWith(Scenes.FindAll<DmgTextController>().Where(static one => one._text.text.Contains(Texts.Get("battle", "want_you"), StringComparison.Ordinal)));
        }
        Assert.True(struck > 0);
        Assert.Equal(isRead ? 1 : 0, read.Count);
    }

    /// <summary>Below a tower nobody has to be told.</summary>
    [Theory, InlineData(20, 6, true), InlineData(20, 2, false), InlineData(2, 6, false)]
    public void Whom_a_crowd_follows_is_led_to_his_towers_once(float away, int guests, bool isLed)
    {
        using var battle = Battle.Start(103001);
        var tower = battle.Build(34001);
        battle.GoNight();
        var (hero, words) = (BattleManager.mainHero!, Scenes.Find<BossWords>()!);
        var way = hero.Unit.Get<WayToFight>()!;
        Assert.Equal((isLed, isLed), Chase());
        Assert.Equal((false, false), Chase());

        (bool, bool) Chase()
        {
            var (isRead, leads) = (false, false);
            var place = tower.UnitTransform.Position + new Vector2(0, away);
            hero.UnitTransform.Position = place;
            for (var i = 0; i < guests; i++) battle.Enemy(at: place + Exact.Turn(Vector2.UnitX, i * 60)).Stay();
            for (var step = 0; step < 60 * 10; step++)
            {
                hero.ResetHealth();
                hero.HealthChange(-hero.MaxHealth / 2);
                Host.Step();
                isRead |= words.text.Contains(Texts.Get("battle", "to_towers"), StringComparison.Ordinal);
                leads |= way.Fight == tower;
            }
            battle.KillAllEnemies();
            return (isRead, leads);
        }
    }
}
