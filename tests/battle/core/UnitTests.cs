namespace Lanternhold.Tests;

public sealed class UnitTests
{
    [Fact]
    public void A_troop_that_gets_its_health_from_somebody_begins_whole()
    {
        using var battle = Battle.Start();
        LastingBonuses.Add(this, unit => unit is TroopsDataContainer, RPGStatType.Health, new(RPGStatModType.BasePercent, .5f));
        battle.GoNight();
        var troop = BattleManager.SpawnAlly(21001, 1, default)!;
        troop.OverrideStatBase(RPGStatType.Health, 200);
        Assert.Equal((300, 300), (troop.CurrentHealth, troop.MaxHealth));
    }

    [Fact]
    public void A_new_night_fills_the_health_and_its_bar()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var castle = BattleManager.mainBuilding!;
        var shown = 1f;
        castle.Observer.Listen(UnitEventName.HealthChange, part => shown = part);
        castle.HealthChange(-castle.MaxHealth / 2);
        Assert.Equal(.5f, shown, .01f);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(3);
        battle.GoNight();
        Assert.Equal(1, shown);
    }

    [Fact]
    public void The_nearest_who_do_not_burn_yet_are_found()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (first, second, burning, _, edge) = (battle.Enemy(at: new(2, 15)), battle.Enemy(at: new(-2, 15)), battle.Enemy(at: new(0, 16)), battle.Enemy(at: new(0, 18)), battle.Enemy(at: new(0, 20)));
        EffectInGameService.AddEffect(EffectFactory.Get(EnumBase.EffectID.Burning)!.SetValue(1, 5), burning);
        var here = new SceneObject("here") { Position = new(0, 15) };
        Assert.Equal([second, first], U.GetListEnemyNearTransform(here, 2, 5));
        Assert.DoesNotContain(edge, U.GetListEnemyNearTransform(here, 9, 5));
    }
}
