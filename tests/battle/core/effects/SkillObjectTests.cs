namespace Lanternhold.Tests;

public class SkillObjectTests
{
    /// <summary>An enemy that areas can meet.</summary>
    internal static BareUnit Enemy(Battle battle, Vector2 at, string tag = "")
    {
        var unit = battle.Place(at, unitId: 11001);
        (unit.Unit.Object.Layer, unit.Unit.Object.Tag) = (10, tag);
        unit.Unit.Object.Add<ICharacterPhysic>().SetUnit(unit);
        unit.Unit.Object.Add<CircleCollider>();
        return unit;
    }

    /// <summary>A night on an empty field.</summary>
    public static Battle Field()
    {
        var battle = Battle.Start();
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        return battle;
    }

    static BattleComponent Area(string name = "area_fire") => PoolService.Spawn<BattleComponent>("GamePlay/VFX/" + name)!;

    [Fact]
    public void An_area_tells_who_comes_and_goes()
    {
        using var battle = Field();
        var (inside, outside, flier) = (Enemy(battle, new(.5f, 0)), Enemy(battle, new(5, 0)), Enemy(battle, new(0, .5f), "Fly"));
        List<UnitBattleInterface> entered = [], left = [];
        Area().StartLogic(null, OnTriggerAction: entered.Add, OnEndTriggerAction: left.Add, existTime: 2, tagIgnoreCollisionSet: [PhysicExtensions.GetTagHashId("Fly")]);

        battle.Run(.5f);
        Assert.Equal([inside], entered);
        inside.Unit.Object.Position = new(9, 0);
        outside.Unit.Object.Position = default;
        battle.Run(.5f);
        Assert.Equal([inside, outside], entered);
        Assert.Equal([inside], left);
        battle.Run(1.1f);
        Assert.Equal([inside, outside], left);
        Assert.NotNull(flier);
    }

    [Fact]
    public void Who_falls_inside_is_let_go()
    {
        using var battle = Field();
        var enemy = battle.Enemy(at: new(9, 9));
        List<UnitBattleInterface> left = [];
        var area = Area();
        area.Object.Position = new(9, 9);
        area.StartLogic(null, OnEndTriggerAction: left.Add);
        battle.Run(.1f);
        Assert.Equal([enemy], area.unitStay);

        enemy.HealthChange(-float.MaxValue);
        battle.Run(3);
        Assert.Empty(area.unitStay);
        Assert.Equal([enemy], left);
    }

    [Fact]
    public void An_area_with_an_interval_hits_again_and_again_but_keeps_who_stays()
    {
        using var battle = Field();
        Enemy(battle, default);
        var (hits, left) = (0, 0);
        var area = Area();
        area.StartLogic(null, OnTriggerAction: _ => hits++, OnEndTriggerAction: _ => left++, intervalOnOffCollider: .5f, existTime: 2.2f);

        battle.Run(2.1f);
        Assert.Equal((5, 0, 1), (hits, left, area.unitStay.Count));
        battle.Run(.2f);
        Assert.Equal((5, 1, 0), (hits, left, area.unitStay.Count));
    }

    [Theory]
    [InlineData("its time")]
    [InlineData("the night")]
    [InlineData("its owner")]
    public void A_use_ends_once_and_ten_uses_leave_no_listener(string endedBy)
    {
        using var battle = Field();
        Enemy(battle, default);
        var (ends, listeners) = (0, EventGamePlayManager.ListenerCount);
        for (var use = 1; use <= 10; use++)
        {
            var area = Area("strike");
            area.StartLogic(null, OnDisableLogic: () => ends++);
            area.onDisable = () => ends++;
            if (endedBy == "its time") battle.Run(2.5f);
            if (endedBy == "the night") EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
            if (endedBy == "its owner") PoolService.Despawn(area);
            Assert.False(area.Object.ActiveInHierarchy);
            Assert.Equal(use * 2, ends);
        }
        Assert.Equal(listeners, EventGamePlayManager.ListenerCount);
    }

    [Fact]
    public void A_late_step_of_one_use_does_nothing_to_the_next()
    {
        using var battle = Field();
        Enemy(battle, default);
        var (first, second) = (0, 0);
        var strike = Area("strike");
        strike.StartLogic(null, OnTriggerAction: _ => first++);
        battle.Run(.5f);
        PoolService.Despawn(strike);
        Assert.Same(strike, Area("strike"));
        strike.StartLogic(null, OnTriggerAction: _ => second++);

        battle.Run(.8f);
        Assert.Equal((0, 0), (first, second));
        battle.Run(.5f);
        Assert.Equal((0, 1), (first, second));
    }

    [Fact]
    public void A_ricochet_hits_where_it_begins_and_then_once_for_each_bounce()
    {
        using var battle = Field();
        var owner = battle.Place();
        var enemies = Enumerable.Range(0, 4).Select(i => Enemy(battle, new(i * 2, 0)).UniqueId).ToArray();
        List<int> hit = [];
        var ends = 0;
        owner.Observer.Listen(UnitEventName.LastRicochet, () => ends++);
        var bullet = Area("ricochet");
        bullet.hits = SkillTargets.Enemies;
        bullet.StartLogic(owner.Unit);
        bullet.ModifyMechanicProperty(new() { bulletCount = 2, success = hit.Add });

        battle.Run(2);
        Assert.Equal(enemies[..3], hit);
        Assert.Equal(1, ends);
        Assert.False(bullet.Object.ActiveInHierarchy);
    }

    [Fact]
    public void What_is_nothing_but_an_effect_ends_by_itself()
    {
        using var battle = Field();
        foreach (var path in Assets.Below("GamePlay").Where(path => Assets.File(path, ".xml") is { } file && File.ReadAllText(file).StartsWith("<EffectView")))
        {
            var effect = PoolService.Spawn<EffectView>(path)!;
            battle.Run(effect.Length + .1f);
            Assert.True(effect.stay || !effect.Object.ActiveSelf, $"{path} never ends");
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    public void Lightning_goes_out_with_its_last_bolt_or_when_nobody_is_left(float bolts, bool isOnBetween)
    {
        using var battle = Field();
        for (var i = 1; i <= 2; i++) Enemy(battle, new(i, 0));
        var lightning = Area("chain_lightning");
        lightning.timer = 9;
        lightning.ModifyMechanicProperty(new() { bulletCount = bolts });
        for (var start = 1; start <= 3 && (start == 1 || isOnBetween); start++)
        {
            lightning.StartLogic(null);
            battle.Run(.2f);
            Assert.Equal(isOnBetween && start < 3, lightning.Object.ActiveInHierarchy);
        }
    }

    [Theory]
    [InlineData("ring", 2, 8)]
    [InlineData("orbs", 1, 8)]
    public void Parts_of_a_skill_hit_for_it_on_all_sides(string skill, float distance, int enemies)
    {
        using var battle = Field();
        HashSet<UnitBattleInterface> hit = [];
        for (var i = 0; i < enemies; i++) Enemy(battle, distance * new Vector2(MathF.Cos(i * MathF.Tau / enemies), MathF.Sin(i * MathF.Tau / enemies)));
        Area(skill).StartLogic(null, OnTriggerAction: unit => hit.Add(unit));
        battle.Run(2);
        Assert.Equal(enemies, hit.Count);
    }
}
