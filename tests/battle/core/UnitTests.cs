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
        castle.HealthChange(-castle.MaxHealth / 2);
        Assert.Equal(.5f, castle.Observer.GetFloatData(UnitEventName.HealthChange), .01f);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(3);
        battle.GoNight();
        Assert.Equal(1, castle.Observer.GetFloatData(UnitEventName.HealthChange));
    }

    [Fact]
    public void A_record_of_values_that_is_sent_arrives()
    {
        using var battle = Battle.Start();
        var unit = battle.Place();
        unit.Observer.EmitEventData(UnitEventName.LoadData, new StatModel { statType = RPGStatType.Health, statValue = 2 });
        Assert.Equal(2, unit.Observer.GetData<StatModel>(UnitEventName.LoadData).statValue);
        unit.Observer.EmitEventData(UnitEventName.ShowInfoTrait, EnumBase.Trait.Ballista);
        Assert.Equal(EnumBase.Trait.Ballista, unit.Observer.GetData<EnumBase.Trait>(UnitEventName.ShowInfoTrait));
    }

    [Fact]
    public void The_nearest_who_do_not_burn_yet_are_found()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (first, second, burning, _, edge) = (battle.Enemy(at: new(2, 15)), battle.Enemy(at: new(-2, 15)), battle.Enemy(at: new(0, 16)), battle.Enemy(at: new(0, 18)), battle.Enemy(at: new(0, 20)));
        EffectInGameService.AddEffect(EffectFactory.Get(EnumBase.EffectID.Burning)!.SetData(RPGStatType.None, RPGStatModType.BaseAdd, 1, 5), burning);
        var here = new SceneObject("here") { Position = new(0, 15) };
        Assert.Equal([second, first], U.GetListEnemyNearTransform(here, 2, 5));
        Assert.DoesNotContain(edge, U.GetListEnemyNearTransform(here, 9, 5));
    }
}
