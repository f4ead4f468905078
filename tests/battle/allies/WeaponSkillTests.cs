namespace Lanternhold.Tests;

/// <summary>What single skills do that no other does.</summary>
public sealed class WeaponSkillTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    static Battle Night(int weapon)
    {
        var battle = Battle.Start(player: () => ItemService.Equip(weapon));
        battle.GoNight();
        Hero.UnitTransform.Position = new(0, -15);
        BattleManager.BattleCustom.HeroCanMove = false;
        return battle;
    }

    static EnemyDataContainer Enemy(Battle battle, float x, float y)
    {
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(x, y));
        enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 100000;
        enemy.ResetHealth();
        return enemy;
    }

    static void CastAt(Vector2 place)
    {
        Hero.Observer.Emit(UnitEventName.ActiveSkillHoldDrag, place);
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        Hero.Observer.Emit(UnitEventName.ActiveSkillHoldDrag, GameConstant.NULL_VECTOR);
    }

    static float Lost(EnemyDataContainer enemy) => 100000 - enemy.CurrentHealth;

    [Fact]
    public void In_the_shade_friends_get_well_and_enemies_slow_and_weak()
    {
        using var battle = Night(1021);
        // so far away that the hero does not help with his own blows
        var (inside, outside) = (Enemy(battle, 12, 0), Enemy(battle, -12, 0));
        var friend = BattleManager.SpawnAlly(21001, 1, inside.UnitTransform.Position)!;
        friend.HealthChange(-friend.MaxHealth / 2);
        static float Attack(EnemyDataContainer one) => one.GetStat(one.DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage);
        var (speed, attack, health) = (inside.GetStat(RPGStatType.MoveSpeed), Attack(inside), friend.CurrentHealth);
        CastAt(inside.UnitTransform.Position);
        // under two willows nobody is twice as weak
        CastAt(inside.UnitTransform.Position);
        battle.Run(1.5f);
        Assert.Equal((speed * .7f, attack * .8f), (inside.GetStat(RPGStatType.MoveSpeed), Attack(inside)));
        Assert.Equal(attack, Attack(outside));
        Assert.True(friend.CurrentHealth > health);
        battle.Run(5);
        Assert.Equal((speed, attack), (inside.GetStat(RPGStatType.MoveSpeed), Attack(inside)));
    }

    [Theory, InlineData(1011), InlineData(1023), InlineData(1025)]
    public void A_press_goes_to_the_heap_and_not_to_the_one_beside_him(int weapon)
    {
        using var battle = Night(weapon);
        var (one, heap) = (Enemy(battle, -1, 0), Enumerable.Range(0, 3).Select(place => Enemy(battle, 2, place * .2f)).ToList());
        battle.Run(.3f);
        var struck = new HashSet<UnitBattleInterface>();
        foreach (var enemy in heap.Append(one)) enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.attackType == AttackType.Active) struck.Add(enemy); });
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(1);
        Assert.Contains(heap[1], struck);
        Assert.DoesNotContain(one, struck);
    }

    [Fact]
    public void Fire_is_worse_for_those_who_burn()
    {
        using var battle = Night(1024);
        var (fresh, burning) = (Enemy(battle, 8, 0), Enemy(battle, 9, 0));
        EffectInGameService.AddEffect(EffectFactory.Get(EnumBase.EffectID.Burning)!.SetValue(0, 9), burning);
        CastAt(fresh.UnitTransform.Position);
        battle.Run(.7f);
        var attack = Hero.GetStat(RPGStatType.Attack);
        Assert.Equal(1.7f * attack, Lost(fresh), .1f);
        Assert.Equal(2.5f * attack, Lost(burning), .1f);
        Assert.True(EffectInGameService.HasEffect(fresh, EnumBase.EffectID.Burning));
    }

    [Fact]
    public void A_furrow_goes_where_it_is_dragged_and_throws_up_everybody_once()
    {
        using var battle = Night(1025);
        EnemyDataContainer[] row = [Enemy(battle, 3.5f, 0), Enemy(battle, 5.5f, 0)];
        var behind = Enemy(battle, -3.5f, 0);
        var thrown = new List<EnemyDataContainer>();
        foreach (var enemy in row.Append(behind)) enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.attackType == AttackType.Active) thrown.Add(enemy); });
        CastAt(Hero.UnitTransform.Position + Vector2.UnitX);
        battle.Run(1);
        Assert.Equal(row, thrown);
    }

    [Theory, InlineData(1028), InlineData(1029)]
    public void A_thrown_lid_bounces_on_and_nothing_hurts_who_throws_it(int weapon)
    {
        using var battle = Night(weapon);
        var crowd = Enumerable.Range(0, 4).Select(i => Enemy(battle, 1, i - 1.5f)).ToList();
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        var health = Hero.CurrentHealth;
        battle.Run(1.8f);
        Assert.Equal(health, Hero.CurrentHealth);
        Assert.All(crowd, enemy => Assert.NotEqual(0, Lost(enemy)));
    }

    [Fact]
    public void Time_stops_where_it_is_told_to_and_goes_on()
    {
        using var battle = Night(1030);
        var (inside, outside) = (Enemy(battle, 8, 0), Enemy(battle, -8, 0));
        CastAt(inside.UnitTransform.Position);
        battle.Run(.5f);
        Assert.Equal((true, false), (EffectInGameService.IsStill(inside), EffectInGameService.IsStill(outside)));
        foreach (var enemy in new[] { inside, outside }) BattleManager.TakeDamageByWeapon(Hero, enemy, 1030, 100, DamageType.RangedDamage, 1, AttackType.Other);
        Assert.Equal(1.3f, Lost(inside) / Lost(outside), .01f);
        battle.Run(2.6f);
        Assert.False(EffectInGameService.IsStill(inside));
    }

    [Fact]
    public void Each_hit_of_a_sleigh_brings_the_skill_back_sooner()
    {
        using var battle = Night(1032);
        // they come down from its upper edge
        (CameraFollow.Instance!.stop, Camera.Position) = (true, new(0, -5));
        for (var i = 0; i < 6; i++) Enemy(battle, MathF.Cos(i), MathF.Sin(i));
        var ready = 0;
        Hero.Observer.Listen(UnitEventName.ActiveSkillFinish, () => ready++);
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        // without a hit it takes nearly a second more
        battle.Run(14.5f);
        Assert.Equal(1, ready);
    }
}
