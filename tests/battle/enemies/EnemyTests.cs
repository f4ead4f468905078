namespace Lanternhold.Tests;

public sealed class EnemyTests
{
    public static TheoryData<int> All => [.. Assets.Load<EnemyStatCollection>()!.dataGroups.Select(e => e.enemyId).Where(id => id < 100000)];

    [Theory, MemberData(nameof(All))]
    public void Every_enemy_gets_to_its_target_hurts_it_and_can_be_beaten(int id)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var castle = BattleManager.mainBuilding!;
        var troop = battle.Troop(new(0, 3));
        var body = battle.Enemy(id, new(0, 7)).Unit.Object;
        // a template that is like another can get two of a kind
        Assert.Equal((1, 1, 1, 1), (body.GetAll<ICharacterAbility>().Count, body.GetAll<ICharacterMove>().Count, body.GetAll<ICharacterDetectTarget>().Count, body.GetAll<ICharacterAnim>().Count));
        var hurt = false;
        for (var second = 0; second < 20 && !hurt; second++)
        {
            battle.Run(1);
            hurt = castle.CurrentHealth < castle.MaxHealth || troop.CurrentHealth < troop.MaxHealth;
        }
        Assert.True(hurt || id == 19003, $"{id} hurts nobody");
        // what one leaves behind is fewer each time
        for (var lives = 0; lives < 4; lives++)
        {
            battle.KillAllEnemies();
            battle.Run(2);
        }
        Assert.Empty(BattleManager.enemyList);
        Assert.Empty(Scenes.FindAll<Enemy>());
    }

    /// <summary>A strong one that stays alive, and a troop with a long arm.</summary>
    static (EnemyDataContainer Enemy, BareUnit Troop) Duel(Battle battle, int id = 11001)
    {
        battle.GoNight();
        var enemy = battle.Enemy(id, new(0, 10));
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 5000));
        var troop = battle.Troop(new(-6, 10));
        battle.Run(.1f);
        return (enemy, troop);
    }

    [Fact]
    public void Who_hits_an_enemy_draws_it_for_two_seconds()
    {
        using var battle = Battle.Start();
        var (enemy, _) = Duel(battle, 12001);
        var far = battle.Place(new(0, 60));
        Assert.NotEqual(far, enemy.GetDetectTarget());
        BattleManager.TakeDamage(far, enemy);
        Assert.Equal(far, enemy.GetDetectTarget());
        battle.Run(1.5f);
        // a second hit does not hold it longer
        BattleManager.TakeDamage(far, enemy);
        Assert.Equal(far, enemy.GetDetectTarget());
        battle.Run(.6f);
        Assert.NotEqual(far, enemy.GetDetectTarget());
    }

    [Fact]
    public void Fear_drives_an_enemy_about_and_it_hits_nobody()
    {
        using var battle = Battle.Start();
        var (enemy, troop) = Duel(battle);
        troop.Unit.Object.Position = enemy.UnitTransform.Position + Vector2.UnitX;
        battle.Run(.5f);
        Assert.Equal(troop, enemy.GetTargetToAttack());
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Fear)!.SetDuration(3), enemy);
        // a shorter one does not end it
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Fear)!.SetDuration(1), enemy);
        var (health, place) = (troop.CurrentHealth, enemy.UnitTransform.Position);
        Assert.Null(enemy.GetTargetToAttack());
        battle.Run(.9f);
        Assert.InRange(Vector2.Distance(place, enemy.UnitTransform.Position), .5f, 3);
        battle.Run(.5f);
        troop.Unit.Object.Position = enemy.UnitTransform.Position + Vector2.UnitX;
        battle.Run(.4f);
        Assert.Null(enemy.GetTargetToAttack());
        battle.Run(1);
        Assert.Equal(health, troop.CurrentHealth);
        battle.Run(5);
        Assert.True(troop.CurrentHealth < health);
    }

    [Fact]
    public void A_lost_bonus_of_health_leaves_an_enemy_alive_that_can_fall()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var enemy = battle.Enemy();
        var bonus = new RPGStatModifier(RPGStatModType.BaseAdd, 50);
        BattleManager.BonusStats(enemy, RPGStatType.Health, bonus);
        enemy.HealthChange(20 - enemy.CurrentHealth);
        BattleManager.RemoveStat(enemy, RPGStatType.Health, bonus);
        Assert.Equal(1, enemy.CurrentHealth);
        enemy.HealthChange(-5);
        Assert.Empty(BattleManager.enemyList);
    }

    [Fact]
    public void A_mini_boss_deals_twice_the_damage()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var plain = battle.Enemy();
        EventGamePlayManager.Listen(EventName.GamePlay.EnemyPreSpawn, enemy => enemy.isMiniBoss = true);
        var boss = battle.Enemy();
        foreach (var stat in (ReadOnlySpan<RPGStatType>)[RPGStatType.Health, RPGStatType.Attack, RPGStatType.MeleeDamage]) Assert.Equal(2 * plain.GetStat(stat), boss.GetStat(stat));
        Assert.Equal(2, boss.CurrentHealth / plain.CurrentHealth);
    }

    [Fact]
    public void An_elite_comes_with_all_of_its_bonuses_and_full_health()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (plain, elite) = (battle.Enemy(), CharacterService.SpawnEnemy(11001, 1, isElite: true)!);
        Assert.Equal((2, 2, 1.5f, 1.25f), (elite.MaxHealth / plain.MaxHealth, elite.CurrentHealth / plain.CurrentHealth, elite.GetStat(RPGStatType.Attack) / plain.GetStat(RPGStatType.Attack), elite.GetStat(RPGStatType.ScaleUnit)));
    }

    [Theory]
    [InlineData(11001)]
    [InlineData(16001)]
    [InlineData(17002)]
    [InlineData(12001)]
    public void What_closes_every_road_is_torn_down(int id)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        // a wall right across the map
        var wall = new SceneObject("wall") { Position = new(0, 6), Layer = GameConstant.Faction.Layer.Building }.Add<Unit>();
        wall.unitId = 35001;
        wall.Object.Add<BoxCollider>().size = new(60, 1);
        wall.Object.Add<PathObstacle>();
        var building = new BareUnit(wall, DamageType.RangedDamage) { Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1000 }) };
        building.ResetHealth();
        wall.Object.Add<ICharacterPhysic>().SetUnit(building);
        BattleManager.AddUnitBattle(building);
        battle.Enemy(id, new(0, 9));
        battle.Run(12);
        Assert.True(building.CurrentHealth < building.MaxHealth);
    }

    [Fact]
    public void A_leader_brings_twelve_who_march_and_fall_with_him_and_again_twelve_the_next_time()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        for (var time = 0; time < 2; time++)
        {
            var leader = battle.Enemy(11006, new(0, 15));
            battle.Run(.5f);
            var followers = BattleManager.enemyList.OfType<Enemy11012DataContainer>().ToList();
            Assert.Equal(12, followers.Count);
            Assert.Equal(12, followers.Select(f => f.point).Distinct().Count());
            Assert.Equal((-2, -3), (followers[0].point.X, followers[0].point.Y));
            battle.Run(4);
            Assert.All(followers, f => Assert.InRange(Vector2.Distance(f.point, f.UnitTransform.Position - leader.UnitTransform.Position), 0, .1f));
            // one sees whom to strike
            Assert.Equal(1, Arrows(leader));

            followers[3].HealthChange(-30);
            Assert.Equal(leader.MaxHealth - 30, leader.CurrentHealth);
            leader.HealthChange(float.MinValue);
            var isRead = false;
            for (var step = 0; step < 60 * 2; step++)
            {
                Host.Step();
                isRead |= Scenes.FindAll<WordsView>().Any(static words => words.text == Texts.Get("battle", "leader_falls"));
            }
            Assert.Empty(BattleManager.enemyList);
            Assert.Equal(0, Arrows(leader));
            // once is enough
            Assert.Equal(time == 0, isRead);
        }

        static int Arrows(UnitBattleInterface leader) => Scenes.FindAll<EffectView>().Count(arrow => arrow.effect == "effect-boss-holder" && arrow.victim == leader.Unit.Get<Animator>());
    }

    [Fact]
    public void A_keg_bursts_once()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var troop = battle.Troop(new(0, 10), stats: [(RPGStatType.Health, 10000)]);
        var runner = battle.Enemy(18003, new(0, 10.5f));
        runner.HealthChange(float.MinValue);
        battle.Run(.5f);
        Assert.Equal(10000, troop.CurrentHealth);
        battle.Run(1.8f);
        // those whom it has left have begun to strike as well
        Assert.InRange((10000 - troop.CurrentHealth) / runner.GetStat(RPGStatType.MeleeDamage), .99f, 1.5f);
    }

    /// <summary>A Big Yawn's costs as much as the trick of a boss, and so do the bolts of a few crossbows.</summary>
    [Theory, InlineData(17001, .8f, true), InlineData(17001, .8f, false), InlineData(12003, 3.5f, true), InlineData(12003, 3.5f, false)]
    public void A_heavy_blow_is_seen_coming_and_meets_only_the_hero_who_stays(int id, float far, bool leaves)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (hero, home) = (BattleManager.mainHero!, new Vector2(0, 12));
        var guest = battle.Enemy(id, home + new Vector2(far, 0));
        BattleManager.BonusStats(guest, RPGStatType.Attack, new(RPGStatModType.BaseAdd, hero.MaxHealth / 4, this));
        var (seen, struck) = (0d, 0d);
        for (var step = 0; step < 60 * 6 && struck == 0; step++)
        {
            if (seen == 0 || !leaves) hero.UnitTransform.Position = home;
            Host.Step();
            if (seen == 0 && Scenes.FindAll<StruckGround>().Exists(static ground => ground.IsHis)) seen = Time.Now;
            if (seen > 0 && leaves) hero.UnitTransform.Position = home + new Vector2(0, 9);
            if (hero.CurrentHealth < hero.MaxHealth) struck = Time.Now;
            if (leaves && seen > 0 && Time.Now > seen + 1.2) break;
        }
        Assert.True(seen > 0);
        if (leaves) Assert.Equal(0, struck);
        else Assert.InRange(struck - seen, .9, 1.2);
    }

    /// <summary>The nearest place to which nobody can walk.</summary>
    static Vector2 Pocket(Vector2 near) => (from x in Enumerable.Range(-20, 40) from y in Enumerable.Range(0, 20) let place = new Vector2(x, y) where PathGrid.Current!.IsEnclosed(place) select place)
        .MinBy(place => Vector2.Distance(place, near));

    [Fact]
    public void Nobody_waits_before_the_wood_for_a_hero_who_hides_in_it()
    {
        using var battle = Battle.Start(101002, land: true);
        battle.GoNight();
        var enemy = battle.Enemy(at: new(0, 12));
        var pocket = Pocket(enemy.UnitTransform.Position);
        BattleManager.mainHero!.UnitTransform.Position = pocket;
        battle.Run(25);
        Assert.True(BattleManager.mainBuilding!.CurrentHealth < BattleManager.mainBuilding.MaxHealth, $"{enemy.UnitTransform.Position} waits for {pocket}");
    }

    [Fact]
    public void Whoever_is_called_up_in_a_wood_finds_out_of_it()
    {
        using var battle = Battle.Start(101002, land: true);
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = new(0, -15);
        // a keg that leaves two Skitters where it bursts
        battle.Enemy(18003, Pocket(new(0, 12))).HealthChange(float.MinValue);
        battle.Run(25);
        Assert.True(BattleManager.mainBuilding!.CurrentHealth < BattleManager.mainBuilding.MaxHealth || BattleManager.enemyList.Count == 0, string.Join(' ', BattleManager.enemyList.Select(static enemy => enemy.UnitTransform.Position)));
    }
}
