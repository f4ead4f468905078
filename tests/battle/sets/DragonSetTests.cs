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

    static BareUnit Enemy(Battle battle, Vector2 at, string tag = "")
    {
        var enemy = SkillObjectTests.Enemy(battle, at, tag);
        enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1e6f;
        enemy.Stats.UpdateStatModifiers();
        enemy.ResetHealth();
        return enemy;
    }

    static float Lost(BareUnit unit) => unit.MaxHealth - unit.CurrentHealth;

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

    [Fact]
    public void A_tower_has_no_traits_to_choose_and_a_dragon_that_spits()
    {
        using var battle = Hold(3);
        // as in a battle that began with another set
        var tower = battle.Build(34001, 3, pick: 2);
        Assert.Equal(EnumBase.Trait.None, tower.Strait!.strait);
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        var enemy = Enemy(battle, tower.UnitTransform.Position + new Vector2(-3, 0));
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

        var fence = BattleManager.Walls.First();
        BattleManager.TakeDamageRaw(1e6f, fence);
        battle.Run(1);
        Assert.True(wall.Unit.Object.Get<BuildingWallView>()!.levelView.IsRuin);
        battle.Run(16);
        Assert.False(wall.Unit.Object.Get<BuildingWallView>()!.levelView.IsRuin);
        Assert.True(mill.Level > 0);
    }
}
