namespace Lanternhold.Tests;

public sealed class BossFightTests
{
    /// <summary>What the fight told whoever stands behind it.</summary>
    sealed class Told : BossFightTerms
    {
        public readonly List<BossFightResult> Results = [];
        public bool Refuses, Breaks;

        public override Resource Price => new(MoneyType.GuildBossTicket, 1);
        public override Task<bool> Pay() => Breaks ? Task.FromException<bool>(new FormatException("nobody understands the answer")) : Task.FromResult(!Refuses);

        public override Task End(BossFightResult result)
        {
            Results.Add(result);
            return Task.CompletedTask;
        }
    }

    static (Battle Battle, Told Told) Day(GuildBossDifficulty difficulty = GuildBossDifficulty.Easy)
    {
        var told = new Told();
        return (Battle.Start(mode: new BossGuildModeInterface(difficulty, told), waves: true, castle: false), told);
    }

    static (Battle Battle, Told Told, BossGuildAbility Boss) Night(GuildBossDifficulty difficulty = GuildBossDifficulty.Easy)
    {
        var (battle, told) = Day(difficulty);
        battle.Run(1);
        battle.GoNight();
        battle.Run(.2f);
        return (battle, told, Assert.Single(BattleManager.enemyList).Unit.Get<BossGuildAbility>()!);
    }

    static void Hit(BossGuildAbility boss, float damage) => BattleManager.TakeDamageRaw(damage, boss.unit);

    static void Spare()
    {
        BattleManager.mainHero!.ResetHealth();
        foreach (var building in BuildingService.buildingDict.Values) building.ResetHealth();
    }

    [Fact]
    public void What_it_knocks_down_is_built_up_again_shoots_and_sends_soldiers()
    {
        var (battle, _) = Day();
        using var fight = battle;
        battle.Run(1);
        EconomyInGameService.AddCoin(200);
        Town.Spend();
        battle.Run(3);
        battle.GoNight();
        battle.Run(.2f);
        var (town, soldiers) = (BuildingService.buildingDict.Values.Where(static house => house.IsStanding).ToList(), BattleManager.allyList.Count);
        Assert.True(soldiers > 0 && town.Exists(static house => house.Is(UnitTag.Tower)));
        foreach (var house in town) BattleManager.TakeDamageRaw(house.CurrentHealth * 100, house, attackUnitBattleInterface: BattleManager.enemyList[0]);
        foreach (var soldier in BattleManager.allyList.ToList()) BattleManager.TakeDamageRaw(soldier.CurrentHealth * 100, soldier);
        battle.Run(1);
        Assert.Equal((0, 0), (town.Count(static house => house.IsStanding), BattleManager.allyList.Count));
        for (var second = 0; second < 19; second++) { BattleManager.mainHero!.ResetHealth(); battle.Run(1); }
        battle.Run(1);
        Assert.True(town.TrueForAll(static house => house.IsStanding));
        Assert.Contains(Scenes.FindAll<BuildingRangeDetect>(), static attack => attack.Enabled);
        for (var second = 0; second < 40 && BattleManager.allyList.Count == 0; second++) { Spare(); battle.Run(1); }
        Assert.NotEmpty(BattleManager.allyList);
    }

    /// <summary>What he loses is the score, so it must come from who strikes and not from how large he is.</summary>
    [Fact]
    public void Nobody_scores_by_the_health_of_the_boss()
    {
        using var battle = Battle.Start(begin: static () => new BossGuildModeInterface(GuildBossDifficulty.Apocalypse, new()), waves: true, castle: false, player: static () => ItemService.Equip(1014, Rarity.Common));
        battle.Run(1);
        battle.GoNight();
        battle.Run(.2f);
        var (hero, boss, most) = (BattleManager.mainHero!, BattleManager.enemyList[0], 0f);
        boss.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => most = MathF.Max(most, hit.finalDamage));
        hero.UnitTransform.Position = boss.UnitTransform.Position + new Vector2(1.5f, 0);
        hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(1.5f);
        Assert.InRange(most, 1, 4 * hero.GetStat(RPGStatType.Attack));
    }

    [Theory]
    [InlineData(100005)]
    [InlineData(100006)]
    public void It_casts_all_it_has_in_each_phase_and_leaves_nothing_behind(int id)
    {
        var mode = id == 100005 ? new BossGuildModeInterface(GuildBossDifficulty.Apocalypse, new()) : new BossWorldModeInterface();
        using var battle = Battle.Start(mode: mode, waves: true, castle: false);
        battle.Run(1);
        battle.GoNight();
        // where no bed opens
        BattleManager.mainHero!.UnitTransform.Position = new(5.6f, -6);
        BattleManager.BonusStats(BattleManager.mainHero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e7f));
        battle.Run(.2f);
        var boss = BattleManager.enemyList[0].Unit.Get<BossGuildAbility>()!;
        var listeners = 0;
        foreach (var phase in Assets.Load<BossGuildBehaviourCollection>()!.GetBehaviourConfig(id)!.phaseConfigs)
        {
            var cast = new HashSet<string>();
            void Cast(LogLevel level, string line) { if (line.Contains(" casts ")) cast.Add(line.Split(" casts ")[1]); }
            Log.Written += Cast;
            if (phase.phaseId > 1) boss.SetupPhase(phase.phaseId);
            for (var second = 0; second < 50; second++)
            {
                battle.Run(1);
                Spare();
                // the fight goes on for as long as this takes
                BossFight.TimeLeft = 150;
            }
            Log.Written -= Cast;
            Assert.Superset(phase.abilityConfigs.Where(row => row.skillId < (int)BossGuildAbilityType.PoisonResistance).Select(row => $"{(BossGuildAbilityType)row.skillId}").ToHashSet(), cast);
            if (phase.phaseId == 1) listeners = EventGamePlayManager.ListenerCount;
        }
        BossFight.TimeLeft = 0;
        battle.Run(15);
        Assert.Empty(BattleManager.enemyList);
        Assert.Empty(Scenes.FindAll<BattleComponent>());
        Assert.True(EventGamePlayManager.ListenerCount <= listeners);
    }

    [Fact]
    public void Damage_and_time_bring_the_next_phase_up_to_the_last_one()
    {
        var (battle, _, boss) = Night();
        using var over = battle;
        Hit(boss, 8999);
        battle.Run(.1f);
        Assert.Equal(1, BossFight.Phase);
        Hit(boss, 1);
        battle.Run(.1f);
        Assert.Equal(2, BossFight.Phase);
        BossFight.TimeLeft = 104;
        battle.Run(.1f);
        Assert.Equal(3, BossFight.Phase);
        BossFight.TimeLeft = 20;
        Hit(boss, 1e6f);
        battle.Run(.1f);
        Assert.Equal(3, BossFight.Phase);
    }

    [Fact]
    public void All_that_hurts_it_counts_once_and_small_hits_beside_a_large_sum()
    {
        var (battle, told, boss) = Night();
        using var over = battle;
        var (hero, before) = (BattleManager.mainHero!, BossFight.Damage);
        var shown = 0d;
        new Listeners { { UnitEventName.Unharmed, hit => shown += hit } }.Begin(boss.unit.Observer);
        Hit(boss, 5e7f);
        for (var i = 0; i < 100; i++) Hit(boss, 1);
        BattleManager.TakeDamageByPerk(hero, boss.unit, 10, 1001, 1);
        BattleManager.TakeDamageByBuilding(hero, 10, boss.unit);
        BattleManager.TakeDamage(battle.Troop(new(0, -3), stats: [(RPGStatType.Health, 100), (RPGStatType.MeleeDamage, 10)]), boss.unit);
        // nobody falls from nothing, and it does not count
        boss.unit.HealthChange(float.MinValue);
        Assert.Equal(before + shown, BossFight.Damage);
        Assert.Equal(5e7 + 130, BossFight.Damage - before);
        BossFight.TimeLeft = 0;
        battle.Run(6);
        Assert.Equal((long)BossFight.Damage, Assert.Single(told.Results).Damage);
    }

    [Fact]
    public void An_area_that_covers_all_of_it_hits_each_head_once()
    {
        var (battle, _, boss) = Night(GuildBossDifficulty.Apocalypse);
        using var over = battle;
        boss.SetupPhase(4);
        battle.Run(.1f);
        Assert.Equal(3, BattleManager.enemyList.Count);
        var (met, before) = (new List<UnitBattleInterface>(), BossFight.Damage);
        var area = PoolService.Spawn<BattleComponent>("GamePlay/VFX/VFX_ability/ability_10015/ability_10015_100005", boss.Object.Position + new Vector2(0, 2))!;
        area.collider2D!.Object.Layer = (int)SkillTargets.Enemies;
        area.StartLogic(null, OnTriggerAction: met.Add, radius: 6);
        battle.Run(.1f);
        Assert.Equal(3, met.Count);
        Assert.Equal(3, met.Distinct().Count());
    }

    [Fact]
    public void The_end_of_the_time_is_a_victory_and_whoever_falls_then_changes_nothing()
    {
        var (battle, told, _) = Night();
        using var over = battle;
        BossFight.TimeLeft = .5f;
        battle.Run(1);
        BattleManager.mainHero!.HealthChange(float.MinValue);
        battle.Run(6);
        var result = Assert.Single(told.Results);
        Assert.True(result.HasLasted);
        Assert.Equal("", result.Description);
    }

    [Theory, InlineData(10013), InlineData(10014), InlineData(10015), InlineData(10019), InlineData(10020), InlineData(10021), InlineData(10022)]
    public void What_strikes_was_shown_there_before(int skill)
    {
        var (battle, _, boss) = Night(GuildBossDifficulty.Apocalypse);
        using var over = battle;
        BattleManager.BonusStats(BattleManager.mainHero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e7f));
        BattleManager.mainHero!.UnitTransform.Position = new(5, -5.9f);
        boss.SetupOnly(skill);
        var (since, struck, known) = (new Dictionary<Vector2, double>(), 0, new HashSet<Use>());
        for (var step = 0; step < 1200; step++)
        {
            Host.Step();
            foreach (var thing in Scenes.FindAll<BattleComponent>())
            {
                if (!thing.Object.Name.StartsWith("ability_") || !known.Add(new(thing.Object)) && !thing.Object.Name.Contains("_indicator")) continue;
                var place = Vector2.Round(thing.Object.Position * 10);
                if (thing.Object.Name.Contains("_indicator")) { since.TryAdd(place, Time.Now); continue; }
                struck++;
                Assert.True(since.TryGetValue(place, out var shown), $"{thing.Object.Name} at {place / 10} was never shown");
                Assert.True(Time.Now - shown > .4f, $"{thing.Object.Name} was shown for {Time.Now - shown:0.0} s");
            }
        }
        Assert.True(struck > 0);
    }

    /// <summary>Whoever stands still is hit by the pillow, and by more than that; whoever flees does not get out of the bed.</summary>
    [Theory, InlineData(0, 3), InlineData(5.5f, -1), InlineData(0, -10.2f), InlineData(-5, -10.2f), InlineData(0, -20), InlineData(-18, 0)]
    public void Nowhere_is_one_safe(float x, float y)
    {
        var (battle, _, boss) = Night();
        using var over = battle;
        var (hero, hits) = (BattleManager.mainHero!, 0);
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e7f));
        hero.UnitTransform.Position = new(x, y);
        hero.Observer.Listen(UnitEventName.TakeDamageSuccess, _ => hits++);
        boss.SetupOnly(10014);
        battle.Run(20);
        Assert.True(hits > 0);
        Assert.InRange(hero.UnitTransform.Position.X, -6, 6);
        Assert.InRange(hero.UnitTransform.Position.Y, -10.6f, 3.1f);
    }

    [Fact]
    public void Whoever_stands_in_a_puddle_stays_ill()
    {
        var (battle, _, boss) = Night();
        using var over = battle;
        var (hero, ill) = (BattleManager.mainHero!, new List<double>());
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e7f));
        hero.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.GetDamageType() == DamageType.Poison) ill.Add(Time.Now); });
        boss.SetupOnly(10016);
        for (var step = 0; step < 1200 && ill.Count == 0; step++) Host.Step();
        // no further sneeze comes
        boss.SetupOnly(10014);
        battle.Run(7);
        Assert.True(ill[^1] - ill[0] > 6);
    }

    [Fact]
    public void Who_gives_up_keeps_what_he_has_done_and_ends_the_fight_once()
    {
        var (battle, told, boss) = Night();
        using var over = battle;
        Assert.True(ModeService.CheckCondition(ModeCondition.ShowBtnSurrenderInPause));
        Hit(boss, 500);
        EventGamePlayManager.Emit(EventName.GamePlay.Lose);
        battle.Run(1);
        EventGamePlayManager.Emit(EventName.GamePlay.Lose);
        battle.Run(6);
        var result = Assert.Single(told.Results);
        Assert.False(result.HasLasted);
        Assert.True(result.Damage >= 500);
        Assert.Equal("", result.Description);
    }

    [Fact]
    public void Whoever_falls_is_told_why()
    {
        var (battle, told, boss) = Night(GuildBossDifficulty.Apocalypse);
        using var over = battle;
        boss.SetupOnly(10014);
        for (var second = 0; second < 60 && told.Results.Count == 0; second++) battle.Run(1);
        var result = Assert.Single(told.Results);
        Assert.False(result.HasLasted);
        Assert.StartsWith("Pillow Fight", result.Description);
    }

    [Fact]
    public void From_home_to_Evening_Hill_twice_and_home_again()
    {
        Host.Start();
        AppScenes.Register();
        BattleSceneInit.Register();
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(2);
        try
        {
            new SceneObject("door").Add<Button>().Object.Add<BossWorld1Button>().Get<Button>()!.Press();
            Host.Run(1);
            Assert.IsType<ScreenConfirm>(UILoader.TopModal).buttonYes.Press();
            Fight();
            BossFight.TimeLeft = 0;
            Host.Run(9);
            var victory = Assert.IsType<ScreenVictory>(UILoader.TopModal);
            Assert.Equal(1, Player.Get<PlayerRating>().countPassStage);
            victory.onBtn.Press();
            Fight();
            EventGamePlayManager.Emit(EventName.GamePlay.Lose);
            Host.Run(9);
            Assert.IsType<ScreenLose>(UILoader.TopModal).homeBtn.Press();
            Host.Run(4);
            Assert.Equal(SceneConstant.HomeScene, Scenes.Active);
        }
        finally { Host.End(); }

        static void Fight()
        {
            Host.Run(6);
            Assert.Equal((SceneConstant.BossWorld, 0f, 0d), (Scenes.Active, EconomyInGameService.coinInGamePlay, BossFight.Damage));
            Scenes.Find<HoldContainer>()!.goNight.Press();
            Host.Run(3);
            Assert.Equal(100006, Assert.Single(BattleManager.enemyList).UnitId);
        }
    }

    [Fact]
    public void The_day_goes_on_while_the_night_cannot_be_paid()
    {
        var (battle, told) = Day();
        using var over = battle;
        battle.Run(4);
        var controls = Scenes.Find<HoldContainer>()!;
        Assert.Equal(Texts.Get("guild", "boss_fight"), controls.goNight.text);
        told.Refuses = true;
        controls.GoNight();
        battle.Run(2);
        Assert.False(BattleManager.IsNight);
        Assert.Equal(Texts.Get("guild", "boss_fight"), controls.goNight.text);
        Assert.True(controls.goNight.IsActive);
        Assert.True(ModeService.CheckCondition(ModeCondition.ShowBtnHomeInPause));
        (told.Refuses, told.Breaks) = (false, true);
        controls.GoNight();
        battle.Run(2);
        Assert.Single(battle.TakeErrors());
        Assert.True(controls.goNight.IsActive);
        told.Breaks = false;
        controls.GoNight();
        battle.Run(.3f);
        Assert.Equal((false, false), (BattleManager.IsNight, ModeService.CheckCondition(ModeCondition.ShowBtnHomeInPause)));
        battle.Run(2);
        Assert.True(BattleManager.IsNight);
        Assert.True(ModeService.CheckCondition(ModeCondition.ShowBtnSurrenderInPause));
    }

    [Fact]
    public void All_that_the_silver_can_build_can_be_built_without_a_keep()
    {
        var (battle, _) = Day();
        using var over = battle;
        battle.Run(4);
        for (var level = 0; level < 2; level++)
            foreach (var building in BuildingService.buildingDict.Values)
                Assert.Equal(BuildResult.Built, BuildingService.Build(building, BuildingService.Choices(building)[0]));
        // and the night still says what it costs
        Assert.Equal("1", Scenes.Find<HoldContainer>()!.goNight.price);
    }

    [Theory]
    [InlineData(10023, DamageType.Poison, .7f)]
    [InlineData(10023, DamageType.Burn, 1)]
    [InlineData(10024, DamageType.Burn, .7f)]
    [InlineData(10025, DamageType.RangedDamage, .75f)]
    [InlineData(10026, DamageType.RangedDamage, .8f)]
    [InlineData(10026, DamageType.MeleeDamage, 1)]
    public void A_habit_softens_its_own_kind_of_damage(int habit, DamageType kind, float left)
    {
        // the easiest difficulty has no habits, and no phase that hurts more
        var (battle, _, boss) = Night();
        using var over = battle;
        var row = Assets.Load<BossGuildBehaviourCollection>()!.GetBehaviourConfig(100005)!.phaseConfigs[0].abilityConfigs.First(one => one.skillId == habit);
        BossGuildAbilityFactory.Get((BossGuildAbilityType)habit)!.SetData(boss, row);
        var before = BossFight.Damage;
        BattleManager.TakeDamageRaw(1000, boss.unit, damageType: kind);
        Assert.Equal(1000 * left, BossFight.Damage - before, 1);
    }
}
