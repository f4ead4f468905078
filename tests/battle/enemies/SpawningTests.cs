namespace Lanternhold.Tests;

public sealed class SpawningTests
{
    /// <summary>A single night with these enemies.</summary>
    static Battle Night(params EnemyData[] enemies)
    {
        var battle = Battle.Start(mode: new OneWave(enemies), waves: true).Listen(EventName.GamePlay.WinWave);
        battle.GoNight();
        return battle;
    }

    sealed class OneWave(IEnumerable<EnemyData> enemies) : IModeGamePlay, IMapConfig
    {
        public override ModeType ModeType => ModeType.Adventure;
        public override IMapConfig GetCurrentWorldMapConfig() => this;
        int IMapConfig.GetMaxWave() => 1;
        public override void Replay(Resource? require) { }
        public int GetStage() => 1;
        public SpawnDataConfig GetSpawnData(int wave) => new() { waveNumber = wave, enemies = [.. enemies] };
        public float RatePower => 1;
        public float RateShowNpc => 0;
        public int Theme => 1;
        public int EnvironmentId => 0;

        public override Task InitMap()
        {
            new SceneObject("map").Add<SpawnPointManager>().Add(new Vector2(0, 19), new Vector2(0, -19));
            EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void Enemies_come_after_the_warning_one_each_interval_and_the_last_to_fall_ends_the_wave()
    {
        using var battle = Night(new EnemyData { enemyId = 11001, enemyLevel = 1, spawnNumber = 3, spawnLocation = 1, indicatorTime = 2, spawnDelay = 1.5f });
        for (var come = 0; come < 3; come++)
        {
            battle.Run(come == 0 ? 1.95f : 1.4f);
            Assert.Equal(come, BattleManager.enemyList.Count);
            battle.Run(.1f);
            Assert.Equal(come + 1, BattleManager.enemyList.Count);
        }
        battle.KillAllEnemies();
        battle.Run(1.15f);
        Assert.False(battle.Heard(EventName.GamePlay.WinWave));
        battle.Run(.1f);
        Assert.True(battle.Heard(EventName.GamePlay.WinWave));
    }

    [Fact]
    public void The_night_goes_on_while_somebody_is_still_on_his_way_to_another_gate()
    {
        using var battle = Night(new EnemyData { enemyId = 11001, enemyLevel = 1, spawnNumber = 1, spawnLocation = 1 }, new EnemyData { enemyId = 11001, enemyLevel = 1, spawnNumber = 1, spawnLocation = 2, indicatorTime = 5 });
        battle.Run(.1f);
        battle.KillAllEnemies();
        battle.Run(4);
        Assert.False(battle.Heard(EventName.GamePlay.WinWave));
        battle.Run(1);
        Assert.Single(BattleManager.enemyList);
    }

    [Fact]
    public void Where_nobody_is_left_the_next_come_soon_and_all_others_as_much_sooner()
    {
        EnemyData Guest(float after) => new() { enemyId = 11001, enemyLevel = 1, spawnNumber = 1, spawnLocation = 1, indicatorTime = after };
        using var battle = Night(Guest(0), Guest(20), Guest(24));
        battle.Run(2);
        battle.KillAllEnemies();
        battle.Run(2.5f);
        Assert.Empty(BattleManager.enemyList);
        battle.Run(1);
        Assert.Single(BattleManager.enemyList);
        battle.Run(4);
        Assert.Equal(2, BattleManager.enemyList.Count);
    }

    /// <summary>Those who come with him do so at once, and nobody stays away.</summary>
    [Theory, InlineData(101005), InlineData(104005)]
    public void Where_nobody_is_left_before_a_boss_his_seconds_run_down_and_he_comes(int stage)
    {
        using var battle = Battle.Start(stage, waves: true);
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        var all = ModeService.GetSpawnDataByWave()!.enemies;
        var number = all.Sum(static one => one.SpawnNumber);
        var comes = Array.Find(all, static one => U.IsBoss(one.enemyId))!.indicatorTime;
        var (before, come, empty, boss) = (all.Where(one => one.indicatorTime < comes - 5).Sum(static one => one.SpawnNumber), 0, 0d, 0d);
        var (left, jump) = (0, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.EnemySpawn, _ => come++);
        EventGamePlayManager.Listen(EventName.GamePlay.BossSpawn, _ => boss = Time.Now);
        battle.GoNight();
        for (var until = Time.Now + 120; Time.Now < until && come < number; Host.Step())
        {
            BattleManager.mainHero!.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            foreach (var guest in BattleManager.enemyList.Where(static one => !BattleManager.IsBoss(one)).ToList()) guest.HealthChange(float.MinValue);
            if (empty == 0 && come >= before && BattleManager.enemyList.Count == 0) empty = Time.Now;
            var next = EnemyIndicatorService.ToCome.Find(static road => road.Coming.Any(static one => U.IsBoss(one.enemyId)))?.Next ?? 0;
            if (next > 0) jump = Math.Max(jump, left - next);
            left = next;
        }
        Assert.Equal(number, come);
        Assert.InRange(boss - empty, 0, 6);
        Assert.InRange(jump, 0, 9);
    }

    /// <summary>Of three who come apart when they fall, one is there already.</summary>
    [Fact]
    public void Who_is_left_counts_those_who_live_and_those_who_are_still_to_come()
    {
        using var battle = Night(new EnemyData { enemyId = 11004, enemyLevel = 1, spawnNumber = 3, spawnLocation = 1, spawnDelay = 2 });
        var words = new SceneObject("left").Add<Text>();
        words.Object.Add<CountEnemyText>().text = words;
        battle.Run(.1f);
        Assert.Equal("3", words.text);
        battle.KillAllEnemies();
        battle.Run(.1f);
        Assert.NotEmpty(BattleManager.enemyList);
        Assert.Equal($"{2 + BattleManager.enemyList.Count}", words.text);
        for (var turn = 0; turn < 60 && !battle.Heard(EventName.GamePlay.WinWave); turn++)
        {
            battle.KillAllEnemies();
            battle.Run(.2f);
        }
        Assert.Equal("0", words.text);
    }

    /// <summary>A hero who keeps a part of the enemies away.</summary>
    static void Thin(float part)
    {
        if (BattleManager.mainHero == null)
        {
            var body = new SceneObject("hero").Add<Unit>();
            BattleManager.mainHero = new HeroDataContainer(body) { Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float>()) };
        }
        BattleManager.mainHero.Stats!.GetStat(RPGStatType.ReductionEnemyCount)!.StatBaseValue = part;
    }

    [Fact]
    public void Fewer_come_when_the_hero_keeps_them_away_and_the_wave_still_ends()
    {
        using var battle = Night(new EnemyData { enemyId = 11001, enemyLevel = 1, spawnNumber = 10, spawnLocation = 1, spawnDelay = .5f });
        battle.Run(.1f + 7 * .5f);
        Assert.Equal(8, BattleManager.enemyList.Count);
        battle.KillAllEnemies();
        Thin(.25f);
        battle.Run(2);
        Assert.True(battle.Heard(EventName.GamePlay.WinWave));
    }

    [Fact]
    public void What_has_no_template_or_no_place_costs_a_line_in_the_log_and_not_the_night()
    {
        using var battle = Night(
            new EnemyData { enemyId = 11001, enemyLevel = 1, spawnNumber = 1, spawnLocation = 1 },
            new EnemyData { enemyId = 19999, enemyLevel = 1, spawnNumber = 2, spawnLocation = 1, spawnDelay = 1 },
            new EnemyData { enemyId = 11001, enemyLevel = 1, spawnNumber = 2, spawnLocation = 7 });
        battle.Run(.5f);
        battle.KillAllEnemies();
        battle.Run(3);
        Assert.True(battle.Heard(EventName.GamePlay.WinWave));
        Assert.Equal(["There is no Template at \"GamePlay/Unit/unit_19999\"", "Wave 0 of stage 1: enemy 11001 cannot come, there is no place 7"], battle.TakeErrors().Order());
    }

    [Fact]
    public void The_field_never_holds_more_than_the_machine_can_take()
    {
        using var battle = Night(new EnemyData { enemyId = 11003, enemyLevel = 1, spawnNumber = 1000, spawnLocation = 1 });
        battle.Run(8);
        Assert.Equal(ModeService.EnemyCountMax(), BattleManager.enemyList.Count);
        BattleManager.enemyList[0].HealthChange(float.MinValue);
        battle.Run(.1f);
        Assert.Equal(ModeService.EnemyCountMax(), BattleManager.enemyList.Count);
    }

    [Fact]
    public void By_day_each_place_tells_what_will_come()
    {
        using var battle = Battle.Start(mode: new OneWave([new() { enemyId = 11001, spawnNumber = 3, spawnLocation = 1 }, new() { enemyId = 12001, spawnNumber = 3, spawnLocation = 2 }]), waves: true);
        // a card turns all archers into hens
        EventGamePlayManager.Listen(EventName.GamePlay.InitEnemyDataWave, wave => wave[0].enemyId = 11020);
        var told = new List<string>();
        EventGamePlayManager.Listen(EventName.GamePlay.IndicatorShow, coming =>
            told.Add($"{coming.id}: {string.Join(", ", coming.enemyDatas.Select(e => $"{e.SpawnNumber} x {e.enemyId}"))}"));
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(.1f);
        Assert.Equal(["1: 3 x 11020", "2: 3 x 11020"], told);
    }

    /// <summary>Of every kind that comes in any stage some come by one road, whether all come or something keeps a part of them away.</summary>
    [Theory, InlineData(0, 0), InlineData(.3f, .25f)]
    public void As_many_march_in_by_each_road_as_its_mark_has_told(float asleep, float away)
    {
        List<EnemyData> guests = [];
        using var battle = Battle.Start(mode: new OneWave(guests), waves: true);
        foreach (var kind in WorldMapCollection.All.dataGroups.SelectMany(static stage => stage.Enemies).Where(static id => !U.IsBoss(id)).Distinct())
            guests.Add(new() { enemyId = kind, enemyLevel = 1, spawnNumber = 5, spawnLocation = 1 + guests.Count % 2 });
        Assert.InRange(guests.Count, 20, 50);
        CharacterService.PercentReduceEnemySpawn = asleep;
        Thin(0);
        LastingBonuses.Add(this, Whom.IsHero, RPGStatType.ReductionEnemyCount, new(EnumBase.RPGStatModType.BaseAdd, away));
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(1);
        var told = EnemyIndicatorService.ListCluster.Select(static road => (road.centerPosition, road.GenerateVisualElement(1, 1).Sum(static kind => kind.All))).ToList();
        var words = new SceneObject("left").Add<Text>();
        words.Object.Add<CountEnemyText>().text = words;
        battle.GoNight();
        Host.Step();
        Assert.Equal($"{told.Sum(static road => road.Item2)}", words.text);
        battle.Run(.6f);
        Assert.Equal(told, told.Select(road => (road.centerPosition, BattleManager.enemyList.Count(enemy => Vector2.Distance(enemy.UnitTransform.Position, road.centerPosition) < 15))));
    }

    [Fact]
    public void Each_boss_is_introduced_before_anything_can_be_built()
    {
        EnemyData[] bosses = [new() { enemyId = 100001, spawnLocation = 1 }, new() { enemyId = 100001, spawnLocation = 2 }, new() { enemyId = 100002, spawnLocation = 1 }];
        using var battle = Battle.Start(mode: new OneWave(bosses));
        Introductions.Begin();
        // the night was lost, and comes again
        for (var morning = 0; morning < 2; morning++)
        {
            EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
            Host.Run(.2f);
            foreach (var boss in (int[])[100001, 100002])
            {
                Host.Run(.3f);
                Assert.Equal(boss, Assert.IsType<ScreenBossInfo>(UILoader.TopModal).Property.enemyId);
                Host.Run(.6f);
                UILoader.PopModal().Forget();
            }
            // and at no other moment of the day
            for (var i = 0; i < 50; i++)
            {
                Host.Run(.2f);
                Assert.Null(UILoader.TopModal);
            }
        }
    }

    [Fact]
    public void A_boss_is_announced_before_the_favors_of_his_morning()
    {
        using var battle = Battle.Start(101005, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        ModeService.SetWave(ModeService.GetMaxWave() - 2);
        battle.WinNight();
        var boss = Assert.IsType<ScreenBossInfo>(UILoader.TopModal);
        battle.Run(10);
        boss.OnPressPop().Forget();
        for (var step = 0; UILoader.TopModal is not ScrollerPickFavor; step++)
        {
            // who goes on pressing builds nothing, and sends nobody anywhere
            var at = Screen.Size * new Vector2(.5f, .8f);
            Input.Push(new(step % 2 == 0 ? InputKind.PointerDown : InputKind.PointerUp, at));
            Host.Run(.1f);
            Assert.False(Joystick.IsRiding);
            Assert.InRange(step, 0, 20);
        }
    }

    /// <summary>However calmly he strikes, or presses the land. Who has read it closes it with the same key.</summary>
    [Theory, InlineData(true, .3f), InlineData(true, 1.5f), InlineData(true, 2), InlineData(false, .3f), InlineData(false, 1.5f)]
    public void Who_still_fights_as_a_boss_is_announced_does_not_close_that_unread(bool isKey, float every)
    {
        using var battle = Battle.Start(101005, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        BackKeyManager.Start();
        Screen.Resize(new(1280, 720));
        ModeService.SetWave(ModeService.GetMaxWave() - 2);
        battle.GoNight();
        battle.Enemy();
        battle.Run(.2f);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        var (boss, until) = ((ScreenBossInfo?)null, double.MaxValue);
        while (Time.UnscaledNow < until)
        {
            Press();
            battle.Run(every);
            if (boss == null && (boss = UILoader.TopModal as ScreenBossInfo) != null) until = Time.UnscaledNow + 3;
        }
        Assert.Same(boss, UILoader.TopModal);
        battle.Run(3);
        Press();
        battle.Run(1);
        Assert.NotSame(boss, UILoader.TopModal);

        void Press()
        {
            var at = new Vector2(60, 400);
            Input.Push(isKey ? new(InputKind.KeyDown, Key: Key.Space) : new(InputKind.PointerDown, at));
            Input.Push(isKey ? new(InputKind.KeyUp, Key: Key.Space) : new(InputKind.PointerUp, at));
        }
    }

    [Fact]
    public void Who_clicks_an_introduction_away_stays_where_he_is()
    {
        using var battle = Battle.Start(101003);
        battle.Run(3.5f);
        UILoader.ShowModal(ModalKey.EnemyInfo, new EnemyNewInfoProperty(11001, 1)).Forget();
        battle.Run(1);
        var beside = UILoader.TopModal!.panel!.OnWindow.Min + new Vector2(40, -120);
        void Click(float then)
        {
            Input.Push(new(InputKind.PointerDown, beside));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, beside));
            battle.Run(then);
        }
        Click(.2f);
        Assert.Null(UILoader.TopModal);
        // the second of two
        Click(.5f);
        Assert.False(Joystick.IsRiding);
        Click(.5f);
        Assert.True(Joystick.IsRiding);
    }

    [Fact]
    public void Ten_waves_leave_no_more_behind_than_one()
    {
        using var battle = Night(new EnemyData { enemyId = 11001, enemyLevel = 1, spawnNumber = 5, spawnLocation = 1 }, new EnemyData { enemyId = 11006, enemyLevel = 1, spawnNumber = 1, spawnLocation = 1 });
        var left = new List<(int, int, int)>();
        for (var wave = 0; wave < 10; wave++)
        {
            ModeService.SetWave(0);
            if (wave > 0) battle.GoNight();
            battle.Run(3);
            battle.KillAllEnemies();
            battle.Run(6);
            Assert.False(BattleManager.IsNight);
            left.Add((EventGamePlayManager.ListenerCount, U.GameplayLifeCycleUpdate.Count, Scenes.FindAll<Enemy>(inactive: true).Count));
        }
        Assert.Equal(left[1], left[^1]);
    }

    [Fact]
    public void The_same_night_comes_again_to_the_last_step()
    {
        var nights = new List<string>();
        for (var time = 0; time < 2; time++)
        {
            using var battle = Battle.Start(103003, seed: 7, waves: true);
            ModeService.SetWave(4);
            battle.GoNight();
            battle.Run(14);
            nights.Add($"{BattleManager.mainBuilding!.CurrentHealth} {string.Join(" ", BattleManager.enemyList.Select(e => e.UnitTransform.Position))}");
            Assert.True(BattleManager.enemyList.Count > 5);
        }
        Assert.Equal(nights[0], nights[1]);
    }
}
