namespace Lanternhold.Tests;

public sealed class StageMapTests
{
    const int Land = 1 << GameConstant.Faction.Layer.Land;

    /// <summary>Ponds and rocks stand where nobody builds, and leave the straight ways to the castle open: distances are part of the balance.</summary>
    [Fact]
    public void Nature_leaves_roads_and_plots_free()
    {
        var (faults, inTheWay) = (new List<string>(), new List<Collider>());
        Host.Start();
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true).ToList())
        {
            using var battle = Battle.Start(stage, land: true);
            var layout = Assets.Load<StageMapData>($"{StageMapData.Folder}map_{stage}")!.Layout();
            foreach (var gate in layout.spawnPoints)
                for (var part = 1f; part > .3f; part -= .02f)
                    if (Physics.OverlapCircle(gate * part, .45f, Land, inTheWay) > 0) { faults.Add($"{stage}: something stands in the way from {gate}, at {gate * part}"); break; }
            foreach (var plot in layout.buildings)
                if (Physics.OverlapCircle(plot.pos, .9f, Land, inTheWay) > 0) faults.Add($"{stage}: something stands on the plot {plot.gId}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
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
            Assert.Equal(0, Physics.OverlapCircle(hero.Position, .1f, Land, pondOrTree));
        }
        // he rode around it
        Assert.True(hero.Position.Y < pond.Min(point => point.Y));
    }
}
