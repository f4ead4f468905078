namespace Lanternhold.Tests;

public class ProjectileTests
{
    int hit, missed;

    /// <summary>An arrow on its way to somebody seven steps off.</summary>
    (UnitBattleInterface Target, SceneObject Arrow) Shoot(Battle battle)
    {
        battle.GoNight();
        var (target, arrow) = (battle.Place(new(7, 0)), PoolService.Spawn("GamePlay/VFX/arrow")!);
        new BezierAttack().Run(target, arrow, speed: 10, () => hit++, () => missed++);
        return (target, arrow);
    }

    [Fact]
    public void An_arrow_flies_in_an_arc_and_is_there_in_time()
    {
        using var battle = Battle.Start();
        var (_, arrow) = Shoot(battle);
        battle.Run(.35f);
        // half way: half as high as the point that draws it up
        Assert.Equal(3.5f, arrow.Position.X, .2f);
        Assert.Equal(1, arrow.Position.Y, .05f);
        battle.Run(.3f);
        Assert.Equal((0, 0), (hit, missed));
        battle.Run(.1f);
        Assert.Equal((1, 0), (hit, missed));
    }

    [Fact]
    public void An_arrow_lands_where_its_target_died()
    {
        using var battle = Battle.Start();
        var (target, arrow) = Shoot(battle);
        battle.Run(.3f);
        BattleManager.TakeDamageInstantKill(target, 5000);
        target.Unit.Object.Position = new(20, 20);
        battle.Run(.5f);
        Assert.Equal((0, 1), (hit, missed));
        Assert.Equal(new(7, 0), arrow.Position);
    }

    [Fact]
    public void A_towers_shot_turns_to_the_next_enemy()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var tower = battle.Place(unitId: 32001, stats: (RPGStatType.RangeDamage, 30));
        var (first, second) = (battle.Place(new(7, 0)), battle.Place(new(7, 3)));
        var arrow = PoolService.Spawn("GamePlay/VFX/arrow")!;
        var (hit, over) = (0, 0);
        new BezierAttackTower().Run(tower, first, arrow, speed: 10, () => hit++, () => over++, () => second);

        battle.Run(.3f);
        BattleManager.TakeDamageInstantKill(first, 5000);
        battle.Run(1);
        Assert.Equal((0, 1), (hit, over));
        Assert.Equal(970, second.CurrentHealth);
    }

    [Fact]
    public void A_shot_leaves_an_arrow_alone_that_somebody_else_has_by_now()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var arrow = PoolService.Spawn("GamePlay/VFX/arrow")!;
        new MoveToPosition().Execute(arrow, new(5, 0), speed: 10, fail: () => PoolService.Despawn(arrow));
        battle.Run(.1f);
        PoolService.Despawn(arrow);
        Assert.Same(arrow, PoolService.Spawn("GamePlay/VFX/arrow", new(0, 9)));

        battle.Run(1);
        Assert.True(arrow.ActiveInHierarchy);
        Assert.Equal(new(0, 9), arrow.Position);
    }
}
