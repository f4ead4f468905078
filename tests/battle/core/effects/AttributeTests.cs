namespace Lanternhold.Tests;

public class AttributeTests
{
    [Theory]
    [InlineData(UnitAttributeType.Normal, 11001, UnitAttributeType.Normal, 21001, DamageType.RangedDamage, 100)]
    [InlineData(UnitAttributeType.Normal, 11001, UnitAttributeType.Vanguard, 21001, DamageType.RangedDamage, 60)]
    [InlineData(UnitAttributeType.Normal, 11001, UnitAttributeType.Vanguard, 21001, DamageType.MeleeDamage, 100)]
    [InlineData(UnitAttributeType.Vehicle, 11001, UnitAttributeType.Normal, 32001, DamageType.MeleeDamage, 150)]
    [InlineData(UnitAttributeType.Vehicle, 11001, UnitAttributeType.Normal, 21001, DamageType.MeleeDamage, 100)]
    [InlineData(UnitAttributeType.Normal, 21001, UnitAttributeType.Vehicle, 11001, DamageType.RangedDamage, 80)]
    [InlineData(UnitAttributeType.Slayer, 11001, UnitAttributeType.Normal, 21001, DamageType.MeleeDamage, 100)]
    public void Traits_change_what_a_blow_does(UnitAttributeType attackerHas, int attackerId, UnitAttributeType defenderHas, int defenderId, DamageType blow, float expected)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var attacker = battle.Place(damageType: blow, unitId: attackerId, stats: [(RPGStatType.MeleeDamage, 100), (RPGStatType.RangeDamage, 100)]);
        var defender = battle.Place(unitId: defenderId);
        new AttributeList().Init(attacker.Unit, [attackerHas]);
        new AttributeList().Init(defender.Unit, [defenderHas]);

        BattleManager.TakeDamage(attacker, defender);
        Assert.Equal(expected, 1000 - defender.CurrentHealth, .01f);
    }

    [Fact]
    public void A_perk_makes_an_area_weaken_those_inside_for_one_use()
    {
        using var battle = SkillObjectTests.Field();
        var (owner, victim) = (battle.Place(new(5, 5)), SkillObjectTests.Enemy(battle, default));
        owner.Observer.SetPerkDataDeliveryData(new(nameof(AbilityMechanicType.DamageApm)), new(a: .5f));
        var area = PoolService.Spawn<BattleComponent>("GamePlay/VFX/area_fire")!;
        area.abilityMechanics = AbilityMechanicType.DamageApm;
        area.StartLogic(owner.Unit, existTime: 1);

        battle.Run(.5f);
        BattleManager.TakeDamageRaw(100, victim);
        Assert.Equal(850, victim.CurrentHealth);
        battle.Run(1);
        BattleManager.TakeDamageRaw(100, victim);
        Assert.Equal(750, victim.CurrentHealth);
    }

    [Fact]
    public void What_burns_on_a_perks_ground_is_no_blow_of_its_owner()
    {
        using var battle = SkillObjectTests.Field();
        var (owner, victim) = (battle.Place(new(5, 5)), SkillObjectTests.Enemy(battle, default));
        // a perk's own bonuses for his blows must not count here
        owner.Observer.Listen(UnitEventName.PreAttack, () => Assert.Fail("He struck nobody"));
        owner.Stats!.GetStat(RPGStatType.Attack)!.StatBaseValue = 100;
        owner.Observer.SetPerkDataDeliveryData(new(nameof(AbilityMechanicType.Burning)), new(a: .2f, b: .25f, c: 3));
        var area = PoolService.Spawn<BattleComponent>("GamePlay/VFX/area_fire")!;
        area.abilityMechanics = AbilityMechanicType.Burning;
        area.StartLogic(owner.Unit, existTime: 2);
        battle.Run(1);
        Assert.InRange(victim.CurrentHealth, 900, 980);
    }
}
