namespace Lanternhold.Tests;

public sealed class LastingBonusTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    [Fact]
    public void The_hero_keeps_what_his_cards_give_him_by_day_and_by_night()
    {
        using var battle = Battle.Start(player: () => RewardsService.RecieveManyRewards([new Reward(ResourceType.Card, 50002, 1)], isShowPopup: false));
        var health = Hero.GetStat(RPGStatType.Health);
        for (var night = 0; night < 2; night++)
        {
            battle.GoNight();
            Assert.Equal(health, Hero.GetStat(RPGStatType.Health));
            battle.GoDay();
            Assert.Equal(health, Hero.GetStat(RPGStatType.Health));
        }
    }

    [Fact]
    public void All_who_are_meant_have_a_bonus_as_it_is_now_until_its_source_goes()
    {
        using var battle = Battle.Start(101002);
        var bonus = new RPGStatModifier(RPGStatModType.BaseAdd, 50);
        LastingBonuses.Add(this, unit => unit is EnemyDataContainer, RPGStatType.Health, bonus);
        battle.GoNight();
        var (hurt, hero) = (battle.Enemy(), Hero.MaxHealth);
        var plain = hurt.MaxHealth - 50;
        Assert.Equal((plain + 50, this), (hurt.CurrentHealth, bonus.Source));
        hurt.HealthChange(-10);

        bonus.Value = 80;
        var late = battle.Enemy();
        Assert.Equal((plain + 80, plain + 70), (hurt.MaxHealth, hurt.CurrentHealth));
        Assert.Equal((plain + 80, hero), (late.CurrentHealth, Hero.MaxHealth));

        LastingBonuses.Remove(this);
        Assert.Equal((plain, plain, hero), (hurt.MaxHealth, battle.Enemy().MaxHealth, Hero.MaxHealth));
    }

    [Fact]
    public void A_bonus_can_follow_a_count_a_level_and_the_hour()
    {
        using var battle = Battle.Start(101002).Trot();
        var tower = battle.Build(34001);
        var (attack, speed, cost) = (Hero.GetStat(RPGStatType.Attack), Hero.GetStat(RPGStatType.MoveSpeed), tower.GetStat(RPGStatType.Defense));
        LastingBonuses.Add(this, unit => unit is HeroDataContainer, RPGStatType.Attack, RPGStatModType.TotalAdd, _ => 3 * BattleManager.allyList.Count, EventName.GamePlay.TroopsSpawn);
        LastingBonuses.Add(this, unit => unit is HeroDataContainer && LastingBonuses.IsNight, RPGStatType.MoveSpeed, new(RPGStatModType.TotalAdd, 1));
        LastingBonuses.Add(this, unit => unit is BuildingDataContainer { Level: > 1 }, RPGStatType.Defense, RPGStatModType.TotalAdd, unit => .1f * unit.Level);
        for (var i = 1; i <= 3; i++)
        {
            BattleManager.SpawnAlly(21001, 1, default);
            Assert.Equal(attack + 3 * i, Hero.GetStat(RPGStatType.Attack));
        }
        Assert.Equal((speed, cost), (Hero.GetStat(RPGStatType.MoveSpeed), tower.GetStat(RPGStatType.Defense)));
        foreach (var level in (int[])[2, 3])
        {
            battle.Build(34001, level);
            Assert.Equal(cost + .1f * level, tower.GetStat(RPGStatType.Defense), .001f);
        }
        battle.GoNight();
        // by night he is slower, and this is added to what is left
        Assert.Equal(speed * .7f + 1, Hero.GetStat(RPGStatType.MoveSpeed), .001f);
        LastingBonuses.Add(this, Hero, RPGStatType.Health, RPGStatModType.TotalAdd, _ => 10 * BattleManager.enemyList.Count, EventName.GamePlay.AddUnit, EventName.GamePlay.RemoveUnit);
        var health = Hero.MaxHealth;
        var enemy = battle.Enemy();
        Assert.Equal(health + 10, Hero.MaxHealth);
        enemy.HealthChange(-1e6f);
        Assert.Equal(health, Hero.MaxHealth);
        battle.GoDay();
        Assert.Equal((speed, attack), (Hero.GetStat(RPGStatType.MoveSpeed), Hero.GetStat(RPGStatType.Attack)));
    }

    [Fact]
    public void One_alone_can_have_a_bonus_even_a_copy_that_gets_none_of_the_army()
    {
        using var battle = Battle.Start(101002);
        battle.GoNight();
        var copy = BattleManager.SpawnShadow(21001, 1, default)!;
        var health = copy.MaxHealth;
        LastingBonuses.Add(this, unit => unit is TroopsDataContainer, RPGStatType.Health, new(RPGStatModType.BaseAdd, 50));
        Assert.Equal(health, copy.MaxHealth);
        var part = .5f;
        LastingBonuses.Add(this, copy, RPGStatType.Health, RPGStatModType.TotalPercent, _ => part, EventName.GamePlay.HeroDie);
        Assert.Equal(health * 1.5f, copy.MaxHealth, .01f);
        part = 1;
        Hero.HealthChange(-1e6f);
        Assert.Equal(health * 2, copy.CurrentHealth, .01f);
        LastingBonuses.Remove(this);
        Assert.Equal(health, copy.MaxHealth);
    }

    [Fact]
    public void Effects_come_to_all_who_join_the_fight_and_again_to_who_returns()
    {
        using var battle = Battle.Start();
        var slow = EffectFactory.Get(EnumBase.EffectID.Slow)!.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, -.5f, 0);
        LastingBonuses.Add(this, unit => unit is HeroDataContainer or EnemyDataContainer or BuildingDataContainer { Level: > 0 }, slow);
        for (var night = 0; night < 2; night++)
        {
            battle.GoNight();
            var enemy = battle.Enemy();
            battle.Run(.1f);
            Assert.All((UnitBattleInterface[])[enemy, Hero, BattleManager.mainBuilding!], unit => Assert.True(EffectInGameService.IsSlow(unit), $"{unit}"));
            Hero.HealthChange(-1e6f);
            Assert.False(EffectInGameService.IsSlow(Hero));
            EventGamePlayManager.Emit(EventName.GamePlay.HeroRevive);
            battle.Run(.1f);
            Assert.True(EffectInGameService.IsSlow(Hero));
            if (night == 0) battle.GoDay();
        }
        LastingBonuses.Remove(this);
        Assert.False(EffectInGameService.IsSlow(Hero) || EffectInGameService.IsSlow(BattleManager.mainBuilding));
    }

    [Fact]
    public void A_mistake_in_a_bonus_costs_only_that_bonus()
    {
        using var battle = Battle.Start();
        LastingBonuses.Add(this, _ => throw new InvalidOperationException("whom?"), RPGStatType.Health, new(RPGStatModType.BaseAdd, 50));
        battle.GoNight();
        battle.Enemy();
        Assert.NotEmpty(BattleManager.enemyList);
        Assert.All(battle.TakeErrors(), error => Assert.Contains("whom?", error));
    }
}
