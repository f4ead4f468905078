namespace Lanternhold.Tests;

public sealed class WeatherTests
{
    /// <summary>The first night of a land in that weather.</summary>
    static Battle Night(EnvironmentBattleType weather, ulong seed = 1)
    {
        var battle = Battle.Start(WorldMapCollection.All.dataGroups.First(stage => stage.EnvironmentId == (int)weather).stageId, seed: seed);
        battle.GoNight();
        return battle;
    }

    static List<SceneObject> There(string part) => [.. Scenes.Roots.Where(thing => thing.ActiveSelf && thing.Name == "environment_" + part)];

    [Theory, InlineData(EnvironmentBattleType.Storm, 5, "1_0_indicator"), InlineData(EnvironmentBattleType.Meteor, 8, "2_0_indicator")]
    public void What_strikes_shows_where_a_second_before(EnvironmentBattleType weather, float interval, string warning)
    {
        using var battle = Night(weather);
        battle.Run(interval - .1f);
        Assert.Empty(There(warning));
        battle.Run(.2f);
        var troop = battle.Troop(Assert.Single(There(warning)).Position);
        battle.Run(.8f);
        Assert.Equal(troop.MaxHealth, troop.CurrentHealth);
        battle.Run(5);
        Assert.True(troop.CurrentHealth < troop.MaxHealth);
    }

    /// <summary>There he can't ride away from it.</summary>
    [Theory, InlineData(EnvironmentBattleType.Storm, false), InlineData(EnvironmentBattleType.Storm, true), InlineData(EnvironmentBattleType.Meteor, false), InlineData(EnvironmentBattleType.Meteor, true)]
    public void What_strikes_around_the_hero_spares_the_town_only_in_the_night_of_a_boss(EnvironmentBattleType weather, bool hasBoss)
    {
        using var battle = Battle.Start(102005);
        EnvironmentBattleService.Init((int)weather);
        if (hasBoss) ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        for (var second = 0; second < 180; second++)
        {
            BattleManager.mainHero!.UnitTransform.Position = keep.UnitTransform.Position;
            battle.Run(1);
        }
        Assert.Equal(hasBoss, keep.CurrentHealth == keep.MaxHealth);
    }

    [Fact]
    public void A_stone_that_falls_as_the_night_ends_never_lands()
    {
        using var battle = Night(EnvironmentBattleType.Meteor);
        battle.Run(9.5f);
        Assert.Single(There("2_0"));
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(5);
        Assert.DoesNotContain(Scenes.Roots, thing => thing.ActiveSelf && thing.Name.StartsWith("environment_", StringComparison.Ordinal));
    }

    [Fact]
    public void Who_stands_in_two_puddles_feels_one_until_he_has_left_both()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (felt, troop) = (0, battle.Troop(new(0, -10)));
        var ground = new BadGround(unit => unit == troop, _ => felt++, _ => felt--);
        foreach (var x in (float[])[-1, 1]) ground.Open(PoolService.Spawn<BattleComponent>("GamePlay/VFX/area_poison", new(x, -10)), radius: 2);
        battle.Run(.1f);
        ground.Hurt(10);
        Assert.Equal((1, troop.MaxHealth - 10), (felt, troop.CurrentHealth));
        troop.UnitTransform.Position = new(2.5f, -10);
        battle.Run(.1f);
        Assert.Equal(1, felt);
        ground.Clear();
        battle.Run(.1f);
        ground.Hurt(10);
        Assert.Equal((0, troop.MaxHealth - 10), (felt, troop.CurrentHealth));
    }

    /// <summary>By day nobody has seen where one will be.</summary>
    [Fact]
    public void No_puddle_opens_where_the_hero_waits_for_the_night()
    {
        var nearest = float.MaxValue;
        for (var night = 1ul; night < 12; night++)
        {
            using var battle = Night(EnvironmentBattleType.PoisonSwamp, seed: night);
            battle.Run(3);
            var puddles = There("3_0");
            Assert.NotEmpty(puddles);
            nearest = Math.Min(nearest, puddles.Min(static puddle => Vector2.Distance(puddle.Position, BattleManager.mainHero!.UnitTransform.Position)));
        }
        Assert.True(nearest > 5, $"{nearest}");
    }

    /// <summary>What lies on the ground then is his.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void No_puddle_opens_on_the_night_of_a_boss(bool hasBoss)
    {
        using var battle = Battle.Start(102005);
        EnvironmentBattleService.Init((int)EnvironmentBattleType.PoisonSwamp);
        if (hasBoss) ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.GoNight();
        battle.Run(3);
        Assert.Equal(hasBoss, There("3_0").Count == 0);
    }

    [Fact]
    public void Whoever_gets_up_in_a_puddle_is_slow_again()
    {
        using var battle = Night(EnvironmentBattleType.PoisonSwamp);
        var hero = BattleManager.mainHero!;
        var speed = hero.GetStat(RPGStatType.MoveSpeed);
        battle.Run(2);
        hero.UnitTransform.Position = Scenes.FindAll<BattleComponent>().First(static thing => thing.Object.Name.Contains("environment_3")).Object.Position;
        battle.Run(.5f);
        var slow = hero.GetStat(RPGStatType.MoveSpeed);
        Assert.True(slow < speed);
        hero.HealthChange(-1e6f);
        for (var seconds = 0; BattleManager.IsDie(hero) && seconds < 60; seconds++) battle.Run(1);
        battle.Run(.5f);
        Assert.Equal(slow, hero.GetStat(RPGStatType.MoveSpeed));
        // and dry when he has left it
        hero.UnitTransform.Position = new(0, 60);
        battle.Run(.5f);
        Assert.Equal(speed, hero.GetStat(RPGStatType.MoveSpeed));
    }

    [Fact]
    public void Gusts_make_everybody_slower_until_he_freezes()
    {
        using var battle = Night(EnvironmentBattleType.FrozenWind);
        var hero = BattleManager.mainHero!;
        var speed = hero.GetStat(RPGStatType.MoveSpeed);
        battle.Run(9.8f);
        Assert.Equal(speed, hero.GetStat(RPGStatType.MoveSpeed));
        battle.Run(.5f);
        Assert.InRange(hero.GetStat(RPGStatType.MoveSpeed), speed * .94f, speed * .99f);
        for (var gust = 2; !EffectInGameService.IsFreeze(hero); gust++)
        {
            Assert.InRange(gust, 2, 6);
            battle.Run(10);
        }
        Assert.Contains(Scenes.FindAll<WordsView>(), static words => words.text == Texts.Get("environment", "frozen"));
    }

    /// <summary>Also when he comes back at once: he fights there, and has done as he was told.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_leaves_the_ground_that_freezes_is_only_slow(bool returns)
    {
        using var battle = Night(EnvironmentBattleType.FrozenWind);
        var (hero, warned) = (BattleManager.mainHero!, 0);
        var fights = hero.UnitTransform.Position;
        for (var step = 0; step < 60 * 80; step++)
        {
            if (BossMark.Shown is [var ice] && ice.Covers(hero.UnitTransform.Position))
            {
                warned++;
                hero.UnitTransform.Position += new Vector2(4, 0);
            }
            Host.Step();
            if (returns && hero.UnitTransform.Position != fights)
            {
                Host.Step();
                hero.UnitTransform.Position = fights;
            }
            Assert.False(EffectInGameService.IsFreeze(hero));
        }
        Assert.InRange(warned, 2, 6);
        Assert.True(EffectInGameService.IsSlow(hero));
    }

    [Fact]
    public void Nobody_has_to_get_out_of_anything_once_the_last_guest_has_gone()
    {
        using var battle = Night(EnvironmentBattleType.FrozenWind);
        for (var until = Time.Now + 80; BossMark.Shown.Count == 0 && Time.Now < until; Host.Step()) { }
        Assert.Single(BossMark.Shown);
        BattleManager.IsWinWave = true;
        battle.Run(.1f);
        Assert.Empty(BossMark.Shown);
        BattleManager.IsWinWave = false;
    }

    [Fact]
    public void Once_a_boss_has_come_gusts_hold_others_but_not_the_hero()
    {
        using var battle = Night(EnvironmentBattleType.FrozenWind);
        var (hero, guest) = (BattleManager.mainHero!, battle.Enemy(11001, new(0, 20)));
        var speed = hero.GetStat(RPGStatType.MoveSpeed);
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, guest);
        battle.Run(10.5f);
        Assert.True(EffectInGameService.IsSlow(guest));
        Assert.Equal(speed, hero.GetStat(RPGStatType.MoveSpeed));
    }

    [Fact]
    public void Calm_lands_stay_calm() => Assert.Equal(0, WorldMapService.GetWorldMapConfigWithStageId(101001).EnvironmentId);

    [Fact]
    public void Whoever_gets_up_again_has_no_frost_left()
    {
        using var battle = Night(EnvironmentBattleType.FrozenWind);
        var hero = BattleManager.mainHero!;
        var speed = hero.GetStat(RPGStatType.MoveSpeed);
        battle.Run(20.5f);
        hero.HealthChange(-1e6f);
        battle.Run(9.8f);
        Assert.False(BattleManager.IsDie(hero));
        // one gust: two steps of frost at most
        Assert.InRange(hero.GetStat(RPGStatType.MoveSpeed), speed * .955f, speed * .985f);
    }

    /// <summary>A land has its weather in the campaign; other modes say whether they have any.</summary>
    [Fact]
    public void Other_modes_stay_dry()
    {
        var stage = WorldMapCollection.All.dataGroups.First(static stage => stage.EnvironmentId != 0).stageId;
        foreach (var mode in (IModeGamePlay?[])[null, new Practice(stage)])
        {
            using var battle = Battle.Start(stage, mode: mode);
            Assert.Equal(mode == null ? 1 : 0, SourceService.GetSourceListWithType(SourceType.Environment).Count);
        }
    }
}
