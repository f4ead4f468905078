namespace Lanternhold.Tests;

public class DragonSetTests
{
    /// <summary>A hold of the dragons, whose castle stands; only the test's enemies come.</summary>
    static Battle Hold(int castle = 1)
    {
        var battle = Battle.Start(101002, player: () => BuildingSetService.UnlockSet(1));
        if (castle > 1) battle.Build(31001, castle);
        return battle;
    }

    internal static BareUnit Enemy(Battle battle, Vector2 at, string tag = "")
    {
        var enemy = SkillObjectTests.Enemy(battle, at, tag);
        enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1e6f;
        enemy.Stats.UpdateStatModifiers();
        enemy.ResetHealth();
        return enemy;
    }

    internal static float Lost(BareUnit unit) => unit.MaxHealth - unit.CurrentHealth;

    [Fact]
    public void The_dragon_of_the_castle_breathes_at_those_who_are_near_and_spits_at_the_others()
    {
        using var battle = Hold();
        var at = BattleManager.mainBuilding!.UnitTransform.Position;
        battle.GoNight();
        var far = Enemy(battle, at + new Vector2(-7, 0));
        battle.Run(4);
        Assert.True(Lost(far) > 0 && !EffectInGameService.HasEffect(far, EnumBase.EffectID.Burning));
        far.UnitTransform.Position = at + new Vector2(-2.5f, 1);
        battle.Run(2.5f);
        Assert.True(EffectInGameService.HasEffect(far, EnumBase.EffectID.Burning));
    }

    [Theory, InlineData(-3), InlineData(3)]
    public void A_tower_has_no_traits_to_choose_and_a_dragon_that_spits_to_both_sides(float aside)
    {
        using var battle = Hold(3);
        // as in a battle that began with another set
        var tower = battle.Build(34001, 3, pick: 2);
        Assert.Equal(EnumBase.Trait.None, tower.Strait!.strait);
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        var enemy = Enemy(battle, tower.UnitTransform.Position + new Vector2(aside, 0));
        battle.Run(2.9f);
        Assert.Equal(tower.GetStat(RPGStatType.RangeDamage), Lost(enemy));
    }

    [Fact]
    public void The_fence_burns_whoever_comes_near_on_foot()
    {
        using var battle = Hold();
        var at = battle.Build(35002).UnitTransform.Position;
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        var (walker, flier) = (Enemy(battle, at + new Vector2(0, 1)), Enemy(battle, at + new Vector2(0, 1), GameConstant.Faction.LayerString.Fly));
        battle.Run(3);
        Assert.True(Lost(walker) > 0 && Lost(flier) == 0);
        walker.UnitTransform.Position = at + new Vector2(0, 6);
        battle.Run(2);
        var burned = Lost(walker);
        battle.Run(2);
        Assert.Equal(burned, Lost(walker));
    }

    [Fact]
    public void The_squad_of_the_mill_sleeps_until_somebody_comes_and_replaces_who_fell()
    {
        using var battle = Hold(3);
        var mill = battle.Build(33002, 3);
        int Count() => BattleManager.allyList.Count(troop => troop.BuildingSpawnUniqueId == mill.UniqueId);
        battle.GoNight();
        battle.Run(2);
        Assert.Equal(0, Count());
        Enemy(battle, mill.UnitTransform.Position + new Vector2(-4, 0));
        battle.Run(1);
        Assert.Equal(2, Count());
        BattleManager.allyList.Find(troop => troop.BuildingSpawnUniqueId == mill.UniqueId)!.HealthChange(-1e6f);
        battle.Run(1);
        Assert.Equal(1, Count());
        battle.Run(mill.GetStat(RPGStatType.SpawnTime) + .5f);
        Assert.Equal(2, Count());
    }
}

public class AbbeySetTests
{
    const int paladin = 21023;

    [Fact]
    public void The_abbey_shields_guards_heals_hums_and_raises_its_fences()
    {
        using var battle = Battle.Start(101002, player: () => BuildingSetService.UnlockSet(3));
        battle.Build(31001, 3);
        var (tower, mill, wall) = (battle.Build(34001), battle.Build(33002), battle.Build(35002));
        battle.Build(32001);
        battle.Run(.2f);
        var guard = Assert.Single(BattleManager.allyList, troop => troop.BuildingSpawnUniqueId == tower.UniqueId);
        Assert.Equal(paladin, guard.UnitId);
        var (health, hero) = (guard.MaxHealth, BattleManager.mainHero!);
        battle.GoNight();
        battle.Run(.2f);
        Assert.Equal(health * 1.05f, guard.MaxHealth, .01f);

        // a shield of 44 goes first
        var full = hero.CurrentHealth;
        BattleManager.TakeDamageRaw(40, hero);
        Assert.Equal(full, hero.CurrentHealth);
        hero.HealthChange(-.5f * hero.MaxHealth);
        var low = hero.CurrentHealth;
        var enemy = SkillObjectTests.Enemy(battle, guard.UnitTransform.Position + new Vector2(.6f, 0));
        battle.Run(4.5f);
        Assert.True(hero.CurrentHealth >= low + .04f * hero.MaxHealth);
        Assert.True(enemy.CurrentHealth < enemy.MaxHealth);

        // insured is a fence once a night, however often it gets up
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(115, Rarity.Unique)!);
        List<float> silver = [EconomyInGameService.coinInGamePlay];
        for (var fall = 0; fall < 2; fall++)
        {
            BattleManager.TakeDamageRaw(1e6f, BattleManager.Walls.First());
            battle.Run(1);
            Assert.True(wall.Unit.Object.Get<BuildingWallView>()!.levelView.IsRuin);
            silver.Add(EconomyInGameService.coinInGamePlay);
            battle.Run(16);
            Assert.False(wall.Unit.Object.Get<BuildingWallView>()!.levelView.IsRuin);
        }
        Assert.True(silver[1] > silver[0]);
        Assert.Equal(silver[1], silver[2]);
        Assert.True(mill.Level > 0);
    }

    /// <summary>Its towers stand there from the first day on.</summary>
    [Fact]
    public void What_a_town_begins_with_is_of_the_abbey_too()
    {
        using var battle = Battle.Start(101004, player: () => BuildingSetService.UnlockSet(3));
        battle.Run(.2f);
        var towers = BuildingService.buildingDict.Values.Where(static building => building.Is(UnitTag.Tower) && building.Level > 0).ToList();
        Assert.Equal(2, towers.Count);
        battle.GoNight();
        battle.Run(.2f);
        Assert.All(towers, static tower => Assert.Single(BattleManager.allyList, troop => troop.BuildingSpawnUniqueId == tower.UniqueId));
        // both make them stronger
        Assert.All(BattleManager.allyList.FindAll(static troop => troop.UnitId == paladin), static guard => Assert.Equal(1.1f, guard.MaxHealth / guard.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue, .001f));
    }

    [Fact]
    public void The_guards_of_a_tower_come_back_to_it_after_a_fight()
    {
        using var battle = Battle.Start(101002, player: () => BuildingSetService.UnlockSet(3));
        battle.Build(31001, 3);
        var tower = battle.Build(34001);
        battle.Run(.2f);
        var guard = BattleManager.allyList.Find(troop => troop.BuildingSpawnUniqueId == tower.UniqueId)!;
        var post = guard.UnitTransform.Position;
        float Away() => Vector2.Distance(post, guard.UnitTransform.Position);
        battle.GoNight();
        var enemy = DragonSetTests.Enemy(battle, post + new Vector2(0, 9));
        battle.Run(6);
        Assert.True(Away() > 6);
        enemy.HealthChange(-1e7f);
        battle.Run(6);
        Assert.True(Away() < 4);
    }
}

public class HedgeSetTests
{
    static Battle Hold(int castle = 1)
    {
        var battle = Battle.Start(101002, player: () => BuildingSetService.UnlockSet(2));
        if (castle > 1) battle.Build(31001, castle);
        return battle;
    }

    static BareUnit Enemy(Battle battle, Vector2 at, string tag = "") => DragonSetTests.Enemy(battle, at, tag);
    static float Lost(BareUnit unit) => DragonSetTests.Lost(unit);

    static List<BattleComponent> Traps(string kind)
    {
        List<Collider> found = [];
        Physics.OverlapCircle(BattleManager.mainBuilding!.UnitTransform.Position, 15, 1 << (int)SkillTargets.Enemies, found);
        return [.. found.Select(area => area.Object.Get<BattleComponent>()!).Where(trap => trap.Object.Name.Contains(kind))];
    }

    [Fact]
    public void The_keep_sows_more_kinds_of_traps_as_it_grows()
    {
        using var battle = Hold();
        battle.GoNight();
        battle.Run(.2f);
        Assert.Equal((8, 0, 0), (Traps("thorn").Count, Traps("iron").Count, Traps("blood").Count));
        battle.WinNight();
        battle.Build(31001, 3);
        battle.GoNight();
        battle.Run(.2f);
        Assert.Equal((8, 4, 3), (Traps("thorn").Count, Traps("iron").Count, Traps("blood").Count));
    }

    [Fact]
    public void Thorns_prick_and_wither_jaws_hold_and_only_beetroots_mind_those_who_fly()
    {
        using var battle = Hold(3);
        battle.GoNight();
        battle.Run(.1f);
        var traps = (Thorn: Traps("thorn")[0], Jaws: Traps("iron")[0], Beetroot: Traps("blood")[0]);
        BattleManager.mainBuilding!.Unit.Object.Get<BuildingTowerBasicAttack>()!.Enabled = false;
        var (walker, flier) = (Enemy(battle, traps.Thorn.Object.Position), Enemy(battle, traps.Jaws.Object.Position, GameConstant.Faction.LayerString.Fly));
        battle.Run(1.2f);
        var first = Lost(walker);
        Assert.True(first > 0 && Lost(flier) == 0 && traps.Jaws.Object.ActiveInHierarchy);
        battle.Run(1);
        Assert.True(Lost(walker) > first);
        battle.Run(5);
        Assert.False(traps.Thorn.Object.ActiveInHierarchy);

        walker.UnitTransform.Position = traps.Jaws.Object.Position;
        flier.UnitTransform.Position = traps.Beetroot.Object.Position;
        battle.Run(.5f);
        Assert.True(EffectInGameService.IsRoot(walker) && EffectInGameService.IsSlow(flier) && Lost(flier) > 0);
        Assert.False(traps.Jaws.Object.ActiveInHierarchy || traps.Beetroot.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_rose_holds_all_who_are_near_its_target()
    {
        using var battle = Hold(3);
        var tower = battle.Build(34001);
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        var at = tower.UnitTransform.Position + new Vector2(-3, 0);
        var (target, friend, far) = (Enemy(battle, at), Enemy(battle, at + new Vector2(-.8f, 0)), Enemy(battle, at + new Vector2(-3, 0)));
        battle.Run(4.2f);
        Assert.True(EffectInGameService.IsRoot(friend) && !EffectInGameService.IsRoot(far));
        battle.Run(1);
        Assert.True(Lost(target) > Lost(friend) && Lost(friend) > 0);
    }

    [Fact]
    public void A_hedge_is_slow_to_pass_on_foot()
    {
        using var battle = Hold();
        var at = battle.Build(35002).UnitTransform.Position;
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        var (walker, flier) = (Enemy(battle, at + new Vector2(0, .8f)), Enemy(battle, at + new Vector2(0, .8f), GameConstant.Faction.LayerString.Fly));
        battle.Run(1.2f);
        Assert.True(Lost(walker) > 0 && EffectInGameService.IsSlow(walker));
        Assert.True(Lost(flier) == 0 && !EffectInGameService.IsSlow(flier));
        walker.UnitTransform.Position = at + new Vector2(0, 6);
        battle.Run(.2f);
        Assert.False(EffectInGameService.IsSlow(walker));
    }

    [Fact]
    public void The_garden_grows_helpers_from_those_who_nod_off()
    {
        using var battle = Hold(3);
        var mill = battle.Build(33002);
        int Count() => BattleManager.allyList.Count(troop => troop.BuildingSpawnUniqueId == mill.UniqueId);
        battle.GoNight();
        for (var i = 0; i < 4; i++) battle.Enemy();
        battle.KillAllEnemies();
        battle.Run(.1f);
        Assert.Equal(0, Count());
        battle.Enemy();
        battle.KillAllEnemies();
        battle.Run(.1f);
        Assert.Equal(1, Count());
        battle.WinNight();
        battle.Run(1);
        Assert.Equal(1, Count());

        // nor does the garden begin anew when the game was closed
        battle.GoNight();
        battle.Enemy();
        battle.KillAllEnemies();
        battle.WinNight();
        battle.Run(3);
        var grown = Grown();
        Assert.NotEqual("0", grown[..1]);
        ResumeTests.Reopen(battle, 101002);
        battle.Run(1);
        mill = BuildingService.GetBuilding(mill.UniqueId)!;
        Assert.Equal((1, grown), (Count(), Grown()));

        string Grown() => mill.Unit.Object.Get<BuildingSet2WindmilView>()!.stackText.text;
    }
}
