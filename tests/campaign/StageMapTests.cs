namespace Lanternhold.Tests;

public sealed class StageMapTests
{
    const int Land = 1 << GameConstant.Faction.Layer.Land;

    [Fact]
    public void Nature_leaves_roads_and_plots_free()
    {
        var faults = new List<string>();
        Host.Start();
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true).ToList())
        {
            using var battle = Battle.Start(stage, land: true);
            faults.AddRange(MapFaults.InTheWay(Assets.Load<StageMapData>($"{StageMapData.Folder}map_{stage}")!.Layout()).Select(fault => $"{stage}: {fault}"));
            // nor does anybody cross a river beside its bridge
            foreach (var bridge in Scenes.FindAll<PictureView>().Where(static view => view.picture.StartsWith("bridge")).Select(static view => view.Object))
                foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                    if (PathGrid.Current!.IsFree(bridge.Position + new Vector2(side * 1.7f * bridge.Scale.X, 0))) faults.Add($"{stage}: open water beside the bridge at {bridge.Position}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Nobody_is_led_into_a_wood_where_he_would_be_lost()
    {
        using var battle = Battle.Start(101002, land: true);
        var hero = BattleManager.mainHero!.UnitTransform;
        var crowns = new List<Collider>();
        foreach (var way in (Vector2[])[new(1, -.4f), new(-1, -.4f), new(-1, 1), new(1, .2f)])
        {
            hero.Position = new(0, -4);
            Joystick.Stick = way;
            battle.Run(6);
            Assert.False(Physics.OverlapPoint(hero.Position, Land, crowns) > 0 && crowns.Exists(static shape => shape.isTrigger));
            Assert.InRange(MathF.Abs(hero.Position.X), 3, MapEdge.Half.X - MapEdge.Wood);
        }
    }

    /// <summary>Around the keep first, straight to the river, and where no bridge is near.</summary>
    [Theory, InlineData(101004, 0, 4, true), InlineData(102002, 2, -4, true), InlineData(102002, 4, -2, true), InlineData(102002, 14, -4, false)]
    public void Who_is_led_at_a_river_rides_over_its_bridge_if_one_is_near_and_never_along_it(int stage, float x, float y, bool isNear)
    {
        using var battle = Battle.Start(stage, land: true);
        battle.GoNight();
        battle.Run(1);
        var (hero, bank) = (BattleManager.mainHero!.UnitTransform, Scenes.FindAll<PictureView>().Where(static view => view.picture.StartsWith("bridge")).Max(static view => view.Object.Position.Y));
        hero.Position = new(x, y);
        battle.Run(.1f);
        Joystick.Stick = new(0, -1);
        for (var step = 0; step < 240; step++)
        {
            Host.Step();
            Assert.InRange(hero.Position.X, x - 4.5f, x + 4.5f);
        }
        Assert.Equal(isNear, hero.Position.Y < bank - 1);
    }

    [Fact]
    public void The_hero_rides_around_ponds_and_trees()
    {
        using var battle = Battle.Start(land: true);
        var pond = Assets.Load<StageMapData>($"{StageMapData.Folder}map_101001")!.pools[0];
        var (middle, shore) = (pond.Aggregate(Vector2.Zero, (sum, point) => sum + point) / pond.Length, pond.MaxBy(point => point.Y));
        Assert.False(PathGrid.Current!.IsFree(middle));
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = shore + new Vector2(0, 1.2f);
        Joystick.Stick = new(0, -1);
        var pondOrTree = new List<Collider>();
        for (var step = 0; step < 150; step++)
        {
            Host.Step();
            Physics.OverlapCircle(hero.Position, .1f, Land, pondOrTree);
            Assert.DoesNotContain(pondOrTree, static shape => !shape.isTrigger);
        }
        // he rode around it
        Assert.True(hero.Position.Y < pond.Min(point => point.Y));
    }
}
