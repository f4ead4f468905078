namespace Lanternhold.Tests;

public sealed class TroopTests
{
    static TroopsDataContainer Send(int id, Vector2 at)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.SpawnUnitInBuilding, new SpawnUnitInBuildingDelivery { uniqueIdBuilding = 77, idBuilding = 32002, idAlly = id, level = 1, posSpawn = at });
        return BattleManager.allyList[^1];
    }

    [Fact]
    public void An_archer_shoots_at_several_and_again()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var archer = Send(22001, new(0, -10));
        archer.Stats!.GetStat(RPGStatType.BuildingTargetCount)!.StatBaseValue = 2;
        archer.Stats.GetStat(RPGStatType.MultiShoot)!.StatBaseValue = 1;
        var enemies = new[] { -1f, 0, 1 }.Select(x => battle.Enemy(at: new(x * 1.5f, -15))).ToArray();
        // one blow, by its mark: three arrows, and three more shortly after
        battle.Run(.5f);
        var health = enemies.Select(e => e.CurrentHealth).ToArray();
        archer.Observer.Emit(UnitEventName.DoAttack);
        int Arrows() => Scenes.Roots.Count(o => o is { Name: "arrow", ActiveSelf: true });
        Assert.Equal(3, Arrows());
        battle.Run(.2f);
        Assert.Equal(6, Arrows());
        battle.Run(1);
        Assert.All(enemies.Zip(health), pair => Assert.True(pair.First.CurrentHealth < pair.Second));
    }

    [Fact]
    public void An_orb_bursts_also_where_its_target_fell()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var mage = Send(22008, new(0, -10));
        var (aim, beside) = (battle.Enemy(at: new(0, -14)), battle.Enemy(at: new(.5f, -14)));
        battle.Run(.4f);
        var health = beside.CurrentHealth;
        mage.Observer.Emit(UnitEventName.DoAttack);
        mage.Stats!.GetStat(RPGStatType.AttackSpeed)!.StatBaseValue = 0;
        aim.HealthChange(-99999);
        battle.Run(1);
        Assert.True(beside.CurrentHealth < health);
    }

    [Fact]
    public void Its_building_hears_of_a_fallen_troop_but_not_of_one_that_was_taken_away()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.TroopsDie);
        battle.GoNight();
        var (fallen, taken) = (Send(21001, new(0, -10)), Send(21001, new(2, -10)));
        taken.HealthChangeWithOptionalEvent(-99999);
        battle.Run(3);
        Assert.False(battle.Heard(EventName.GamePlay.TroopsDie));
        Assert.False(taken.Unit.IsActive);
        fallen.HealthChange(-99999);
        Assert.DoesNotContain(fallen, BattleManager.allyList);
        battle.Run(3);
        Assert.True(battle.Heard(EventName.GamePlay.TroopsDie));
        Assert.Equal((77, true), (fallen.BuildingSpawnUniqueId, fallen.IsReplaced));
    }

    /// <summary>All but the one that fights only with the weapon that it is given.</summary>
    static List<int> Kinds => [.. Assets.Below("GamePlay/Unit").Select(path => path[^5..]).Where(id => int.TryParse(id, out var number) && number.IsTroop()).Select(int.Parse).Where(static id => id != 24002)];

    [Fact]
    public void Whatever_a_troop_does_its_own_side_is_not_hurt_nor_held_up()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        foreach (var id in Kinds)
        {
            var hero = BattleManager.mainHero!;
            hero.UnitTransform.Position = new(-1, -10);
            var enemy = battle.Enemy(at: new(0, -11.5f));
            enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 50_000;
            enemy.Stats.GetStat(RPGStatType.MeleeDamage)!.StatBaseValue = 0;
            enemy.ResetHealth();
            UnitBattleInterface[] side = [Send(21001, new(1, -10)), hero, Send(id, new(0, -10)), BattleManager.mainBuilding!];
            battle.Run(.2f);
            var speed = side[0].GetStat(RPGStatType.MoveSpeed);
            battle.Run(4);
            foreach (var one in side) Assert.True(one.CurrentHealth == one.MaxHealth, $"{id} hurts {one}");
            Assert.True(side[0].GetStat(RPGStatType.MoveSpeed) >= speed, $"{id} holds up its own");
            foreach (var troop in BattleManager.allyList.ToArray()) troop.HealthChangeWithOptionalEvent(-99999);
            battle.KillAllEnemies();
            battle.Run(.2f);
        }
    }

    [Fact]
    public void Every_troop_comes_fights_and_goes()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var ids = Kinds;
        Assert.True(ids.Count >= 28);
        foreach (var id in ids)
        {
            BattleManager.mainHero!.UnitTransform.Position = new(0, 17);
            var enemy = battle.Enemy(at: new(0, -11));
            enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 5000;
            enemy.Stats.GetStat(RPGStatType.MeleeDamage)!.StatBaseValue = 0;
            enemy.ResetHealth();
            var troop = Send(id, new(0, -10));
            battle.Run(4);
            // two go after the hero until their perk sees somebody
            if (id is 21019 or 21024) Assert.Equal(BattleManager.mainHero, troop.GetDetectTarget());
            else Assert.True(enemy.CurrentHealth < 5000, $"{id} does no harm");
            troop.HealthChange(-99999);
            battle.KillAllEnemies();
            battle.Run(2);
            Assert.False(troop.Unit.IsActive);
        }
        Assert.Empty(BattleManager.allyList);
    }

    [Fact]
    public void Twenty_nights_of_troops_leave_nothing_behind()
    {
        using var battle = Battle.Start();
        // coins on the ground are more with each night
        EconomyInGameService.CanClaimSilverWaveBonus = false;
        int[] kinds = [21001, 21013, 21016, 21017, 21021, 21024, 22001, 22005, 22009, 22010, 24001];
        var counts = new List<(int, int, int)>();
        for (var night = 0; night < 20; night++)
        {
            foreach (var id in kinds) Send(id, new(0, -10));
            battle.GoNight();
            for (var i = 0; i < 6; i++) battle.Enemy(at: new(i - 3, -12));
            Send(21016, new(0, -10));
            BattleManager.allyList[0].HealthChange(-99999);
            battle.Run(3);
            battle.KillAllEnemies();
            EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
            battle.Run(3);
            Assert.Empty(BattleManager.allyList);
            counts.Add((EventGamePlayManager.ListenerCount, U.GameplayLifeCycleUpdate.Count + U.DontDestroyUpdate.Count, Scenes.FindAll<Component>(inactive: true).Count));
        }
        var ((listeners, timers, parts), before) = (counts[19], counts[16]);
        // now and then the perks of the keeper need one effect more than ever before, of up to five parts
        Assert.True((listeners, timers) == (before.Item1, before.Item2) && parts - before.Item3 < 6, string.Join("\n", counts));
    }

    [Fact]
    public void The_map_sends_a_troop_to_a_place_until_it_says_otherwise()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        BattleManager.IsSpawnEnemySuccess = true;
        var troop = Send(21001, new(0, -10));
        battle.Enemy(at: new(0, 20)).Stats!.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue = 0;
        troop.Observer.Emit(UnitEventName.MiniMapLure, new(4, -14));
        battle.Run(4);
        Assert.True(Vector2.Distance(troop.UnitTransform.Position, new(4, -14)) < .5f);
        troop.Observer.Emit(UnitEventName.MiniMapEndLure);
        battle.Run(3);
        Assert.True(troop.UnitTransform.Position.Y > -12);
    }

    [Fact]
    public void Who_is_called_follows_the_hero_until_he_stops_to_fight()
    {
        using var battle = Battle.Start();
        battle.Build(32001);
        battle.GoNight();
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, -10);
        var troop = Send(21001, new(0, -11));
        var horn = Scenes.FindAll<LureContainer>().Single();
        horn.toggle.Press();
        var enemy = battle.Enemy(at: new(-1.8f, -14));
        (enemy.Stats!.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue, enemy.Stats.GetStat(RPGStatType.Health)!.StatBaseValue) = (0, 9999);
        enemy.ResetHealth();
        // a stun does not make it forget whom it follows, and he strikes in passing
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetValue(0, .5f), troop);
        Joystick.Stick = new(0, -1);
        battle.Run(2);
        Joystick.Stick = default;
        Assert.Null(troop.GetTargetToAttack());
        battle.Run(2);
        Assert.InRange(Vector2.Distance(troop.UnitTransform.Position, hero.Position), 0, 3);
        hero.Position = new(0, -14);
        battle.Run(1.5f);
        battle.Run(3);
        // the call holds meanwhile, and all are counted
        Assert.Equal((enemy, true, "3"), (troop.GetTargetToAttack(), horn.toggle.on, horn.count.text));
        // whoever comes later follows, too
        Send(21001, new(0, -9));
        Send(21001, new(0, 25));
        battle.Run(.1f);
        Assert.Equal((true, "5"), (horn.toggle.on, horn.count.text));
        // who stands behind a shield is nobody to fight
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.InvincibleShield2)!.SetDuration(30), enemy);
        battle.Run(19);
        // each of the two buttons does one thing, however often it is pressed
        foreach (var (key, follows) in ((Key, bool)[])[(Key.E, true), (Key.F, false), (Key.F, false), (Key.E, true), (Key.E, true), (Key.F, false)])
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(1);
            Assert.Equal((follows, follows), (horn.toggle.on, troop.move!.IsLuring));
        }
    }

    [Fact]
    public void Who_follows_leaves_no_house_alone_and_then_follows_again()
    {
        using var battle = Battle.Start();
        var tower = battle.Build(34001);
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 14);
        var troop = Send(21001, new(0, 12));
        var horn = Scenes.FindAll<LureContainer>().Single().toggle;
        horn.on = true;
        battle.Run(5);
        Assert.True(horn.on);
        var enemy = battle.Enemy(at: tower.UnitTransform.Position + new Vector2(0, -1));
        (enemy.Stats!.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue, enemy.Stats.GetStat(RPGStatType.Health)!.StatBaseValue) = (0, 9999);
        enemy.ResetHealth();
        battle.Run(3);
        Assert.Same(enemy, troop.GetDetectTarget());
        battle.KillAllEnemies();
        BattleManager.mainHero!.UnitTransform.Position = troop.UnitTransform.Position;
        battle.Run(2);
        Assert.Equal((true, true), (horn.on, troop.move!.IsLuring));
    }

    /// <summary>They strike who strikes them, and the hero has stepped away from there. Who is beside him goes on.</summary>
    [Theory, InlineData(10, true), InlineData(2, false)]
    public void Who_fights_away_from_the_hero_breaks_off_when_the_horn_is_blown_again_and_shows_that(float away, bool comes)
    {
        using var battle = Battle.Start();
        battle.Build(32001);
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        BattleManager.BonusStats(hero, RPGStatType.AttackRange, new(RPGStatModType.BasePercent, -.9f, battle));
        hero.UnitTransform.Position = new(0, -14);
        var (troop, horn) = (Send(21001, new(0, -15)), Scenes.Find<LureContainer>()!.toggle);
        BattleManager.BonusStats(troop, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        troop.ResetHealth();
        horn.Press();
        for (var i = 0; i <= BattleManager.Few; i++)
        {
            var guest = battle.Enemy(at: new Vector2(0, -15) + Exact.Turn(new(1.5f, 0), 60 * i));
            BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            guest.ResetHealth();
        }
        battle.Run(5);
        hero.UnitTransform.Position = troop.UnitTransform.Position + new Vector2(away, 0);
        battle.Run(.5f);
        Assert.NotNull(troop.GetTargetToAttack());
        horn.Press();
        battle.Run(.2f);
        Assert.Equal((comes, comes, true), (troop.move!.IsLuring, troop.GetTargetToAttack() == null, HeroLure.IsComing(troop)));
    }

    /// <summary>By a keg, or a boss's fire. Where nobody looks fewer are many.</summary>
    [Theory, InlineData(4, true, false), InlineData(5, true, true), InlineData(2, false, false), InlineData(3, false, true)]
    public void Of_many_soldiers_who_fall_at_once_one_reads_who_did_it(int many, bool isSeen, bool isTold)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var guest = battle.Enemy(18003, new(15, 0)).Stay();
        var soldiers = Enumerable.Range(0, many).Select(static i => BattleManager.SpawnAlly(21001, 1, new(i, -15))!).ToList();
        battle.Run(.1f);
        CameraFollow.Instance!.stop = true;
        Camera.Position = new(0, isSeen ? -15 : 45);
        foreach (var soldier in soldiers) BattleManager.TakeDamageRaw(soldier.MaxHealth * 99, soldier, attackUnitBattleInterface: guest);
        battle.Run(.3f);
        Assert.Equal(isTold, BossWords.Now.Contains(Texts.Get("battle", "soldiers_lost", many, Texts.Get("unit", "unit_18003"))));
    }

    [Fact]
    public void Half_of_the_soldiers_guard_their_hall_until_all_guests_are_there()
    {
        using var battle = Battle.Start();
        var hall = battle.Build(32001).UnitTransform.Position;
        var away = -Vector2.Normalize(hall);
        battle.GoNight();
        BattleManager.IsSpawnEnemySuccess = false;
        var outside = Stand(hall + away * 20);
        Assert.Equal([null, outside], Aims());
        Assert.Equal([Stand(hall - away * 9), outside], Aims());
        battle.KillAllEnemies();
        outside = Stand(hall + away * 20);
        // and all of them while somebody will pass it
        var gate = Scenes.Find<SpawnPointManager>()!.spawnPoints.MinBy(gate => Vector2.Distance(gate.Object.Position, hall))!;
        gate.SpawnTest(new() { enemyId = 11001, spawnNumber = 1, indicatorTime = 99 }, static () => { });
        Assert.Equal([null, null], Aims());
        gate.DisposeAllThread();
        BattleManager.IsSpawnEnemySuccess = true;
        Assert.Equal([outside, outside], Aims());

        EnemyDataContainer Stand(Vector2 place)
        {
            var enemy = battle.Enemy(at: place);
            enemy.Stats!.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue = 0;
            return enemy;
        }

        UnitBattleInterface?[] Aims()
        {
            battle.Run(3);
            return [.. BattleManager.allyList.OrderBy(static troop => troop.UniqueId % 2).Select(static troop => troop.GetDetectTarget())];
        }
    }

    [Fact]
    public void Who_has_let_a_night_pass_without_the_horn_hears_it_in_the_next()
    {
        using var battle = Battle.Start();
        var horn = Scenes.FindAll<LureContainer>().Single();
        foreach (var isBlown in (bool[])[false, true])
        {
            battle.GoNight();
            BattleManager.mainHero!.UnitTransform.Position = new(0, -6);
            var troop = Send(21001, new(3, -9));
            // who comes his way needs no horn
            for (var guest = 0; guest < 4; guest++) battle.Enemy(at: new(guest, -16));
            battle.Run(.5f);
            Assert.Equal((false, false), (horn.callLight.Object.ActiveSelf, horn.toggle.on));
            battle.KillAllEnemies();
            for (var guest = 0; guest < 4; guest++) battle.Enemy(at: new(14, guest));
            battle.Run(1);
            Assert.Equal((true, isBlown, isBlown), (horn.callLight.Object.ActiveSelf || isBlown, horn.toggle.on, troop.move!.IsLuring));
            battle.KillAllEnemies();
            EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
            battle.Run(5);
        }
    }

    [Fact]
    public void A_flier_goes_straight_for_its_enemy_and_then_back_to_its_post()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var body = new SceneObject("unit_21001") { Position = new(-6, 0), Layer = GameConstant.Faction.Layer.Ally };
        var feet = body.Add<PathAgent>();
        var (sight, troop) = (body.Add<TroopDetectTarget>(), body.Add<Troop>());
        body.Add<TroopDetectToAttack>();
        body.Add<TroopFlyMove>().pathAgent = feet;
        var flier = new TroopsDataContainer(troop);
        BattleManager.AddAlly(flier);
        BattleManager.AddUnitBattle(flier);
        flier.Observer.Emit(UnitEventName.SetPositionToComeback, new(-6, 3));
        // the castle lies between them
        var enemy = battle.Enemy(at: new(8, 0));
        enemy.Stats!.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue = 0;
        battle.Run(3);
        Assert.Equal(enemy, sight.GetTarget());
        Assert.InRange(Vector2.Distance(body.Position, enemy.UnitTransform.Position), 0, 1.5f);
        battle.KillAllEnemies();
        battle.Run(3);
        Assert.Equal(new(-6, 3), body.Position);
    }

    [Fact]
    public void Who_has_little_left_is_judged()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var judge = Send(21014, new(0, -10));
        var enemy = battle.Enemy(at: new(0, -11));
        enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 100000;
        enemy.ResetHealth();
        enemy.CurrentHealth = 15000;
        judge.Observer.Target = enemy;
        judge.Observer.Emit(UnitEventName.DoAttack);
        Assert.Equal(0, enemy.CurrentHealth);
    }

    [Fact]
    public void A_ghost_twice_as_large_reaches_twice_as_far()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var ghost = BattleManager.SpawnAlly(21008, 1, new(0, -15))!;
        battle.Run(.2f);
        var foe = battle.Enemy(at: new(2.6f, -15));
        foreach (var one in (UnitBattleInterface[])[ghost, foe]) EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Root)!.SetValue(0, 99), one);
        battle.Run(1);
        Assert.Null(ghost.GetTargetToAttack());
        BattleManager.BonusStats(ghost, RPGStatType.ScaleUnit, new(RPGStatModType.BaseAdd, 1));
        battle.Run(1);
        Assert.Same(foe, ghost.GetTargetToAttack());
    }
}
