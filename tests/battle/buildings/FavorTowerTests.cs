namespace Lanternhold.Tests;

/// <summary>Shooters that favors bring: they are no buildings and need no silver.</summary>
public class FavorTowerTests
{
    [Fact]
    public void A_cannon_splashes_those_around_its_target_once()
    {
        using var battle = SkillObjectTests.Field();
        var cannon = PoolService.Spawn<Cannon>("GamePlay/Building/cannon")!;
        cannon.SetData(new(new() { statType = RPGStatType.Attack, statValue = 50 }, new() { statType = RPGStatType.AttackSpeed, statValue = 10 }, new() { statType = RPGStatType.AttackRange, statValue = 6 }, new() { statType = RPGStatType.SkillRadius, statValue = 2 }));
        BareUnit[] crowd = [SkillObjectTests.Enemy(battle, new(4, 0)), SkillObjectTests.Enemy(battle, new(4.5f, 0)), SkillObjectTests.Enemy(battle, new(5, 0))];
        var far = SkillObjectTests.Enemy(battle, new(9, 0));
        battle.Run(3);
        Assert.Equal(1000, crowd[0].CurrentHealth);

        EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
        battle.Run(3);
        Assert.All(crowd, enemy => Assert.Equal(950, enemy.CurrentHealth));
        Assert.Equal(1000, far.CurrentHealth);
        battle.Run(10);
        Assert.All(crowd, enemy => Assert.Equal(900, enemy.CurrentHealth));
    }

    [Fact]
    public void A_guest_on_a_building_shoots_until_it_falls()
    {
        using var battle = SkillObjectTests.Field();
        var (house, enemy) = (battle.Place(unitId: 33001), SkillObjectTests.Enemy(battle, new(4, 0)));
        var guest = PoolService.Spawn<BuildingTowerFavor>("GamePlay/Building/tower_favor")!;
        guest.SetUnit(house);
        guest.Hit = target => BattleManager.TakeDamageRaw(10, target);
        guest.StartNight(radius: 6, atkCooldown: 2, timeToCheck: .3f);
        battle.Run(5.5f);
        Assert.Equal(980, enemy.CurrentHealth);
        house.HealthChange(-5000);
        Assert.False(guest.Object.ActiveInHierarchy);
        battle.Run(5);
        Assert.Equal(980, enemy.CurrentHealth);
    }

    [Fact]
    public void A_broken_field_takes_its_destroyers_along()
    {
        using var battle = SkillObjectTests.Field();
        var (field, near, far) = (battle.Place(unitId: 33003), SkillObjectTests.Enemy(battle, new(1, 0)), SkillObjectTests.Enemy(battle, new(5, 0)));
        field.HealthChange(-5000);
        PoolService.Spawn<TowerExplosion>("GamePlay/Explosion/explosion_explodingfarm")!.SetDamage(field, 180, .6f);
        battle.Run(1);
        Assert.Equal((820, 1000), (near.CurrentHealth, far.CurrentHealth));
    }
}
