namespace Lanternhold.Tests;

public sealed class ShapesTests
{
    static readonly Vector2[] square = [new(0, 0), new(10, 0), new(10, 10), new(0, 10)];

    static float Area(IReadOnlyList<Vector2> shape) => shape.Select((at, i) => at.X * shape[(i + 1) % shape.Count].Y - shape[(i + 1) % shape.Count].X * at.Y).Sum() / 2;

    [Fact]
    public void A_sketch_is_the_same_for_the_same_seed_and_its_zones_have_outlines()
    {
        static (IslandGenerator2D, int[,]) Make() => new IslandGenerator2D { width = 60, height = 40, zoneCount = 4, useCircularMask = true } is var made ? (made, made.Generate(new(3))) : default;
        var ((sketch, zones), (_, again)) = (Make(), Make());
        Assert.Equal(zones, again);
        Assert.Equal((IslandGenerator2D.sea, true), (zones[0, 0], zones[30, 20] >= 0));
        Assert.All(sketch.seeds, seed => Assert.True(sketch.IsInsideMask((int)seed.X, (int)seed.Y)));
        var borders = IslandGeneratorHelper.GetRegionBoundaries(zones);
        Assert.Contains(borders, zone => zone.Value.Count > 10);
        // each step goes to a neighbour, but for the last few that were left over
        Assert.All(borders.Where(zone => zone.Key >= 0), zone => Assert.True(zone.Value.Zip(zone.Value.Skip(1), Vector2.Distance).Count(step => step > 3) <= zone.Value.Count / 10 + 1));
    }

    [Fact]
    public void A_line_keeps_what_stands_out()
    {
        Vector2[] line = [new(0, 0), new(1, .1f), new(2, -.1f), new(3, 5), new(4, 6), new(5, 7), new(6, 8.1f), new(7, 9)];
        Assert.Equal([line[0], line[2], line[3], line[7]], IslandGeneratorHelper.SimplifyRDP(line, .5f));
        Assert.Equal([line[0], line[7]], IslandGeneratorHelper.SimplifyRDP(line, 100));
        // closed in itself, and of one point
        Assert.Equal(3, IslandGeneratorHelper.SimplifyRDP([new(0, 0), new(5, 5), new(0, 0)], 1).Count);
        Assert.Single(IslandGeneratorHelper.SimplifyRDP([new(1, 1)], 1));
    }

    [Fact]
    public void Regions_fill_an_outline_and_one_without_an_inside_has_none()
    {
        var regions = RegionSplitter.GenerateRegions(square, 6, gridResolution: 80, seed: 5);
        Assert.Equal(6, regions.Count);
        Assert.InRange(regions.Sum(Area), 85, 100.1f);
        Assert.Equal(regions, RegionSplitter.GenerateRegions(square, 6, gridResolution: 80, seed: 5));
        Assert.Empty(RegionSplitter.GenerateRegions([new(0, 0), new(5, 5), new(10, 10)], 3));
        Assert.Equal(25, Area(RegionSplitter.ClipPolygon(square, [new(5, 5), new(15, 5), new(15, 15), new(5, 15)])), .001f);
        Assert.Empty(RegionSplitter.ClipPolygon(square, [new(20, 20), new(30, 20), new(30, 30)]));
    }

    [Fact]
    public void A_wall_is_solid_around_its_outline_and_free_within()
    {
        foreach (var wall in (Vector2[][])[SpriteShapeControllerHelper.GenerateMapCollider(square, 2), SpriteShapeControllerHelper.ExpandPolygonCollider(square, 1, 2)])
        {
            Assert.False(RegionSplitter.IsPointInPolygon(new(5, 5), wall));
            Assert.All((Vector2[])[new(-1, 5), new(11.5f, 5), new(5, -1.5f), new(5, 11)], at => Assert.True(RegionSplitter.IsPointInPolygon(at, wall), $"{at} is open"));
            Assert.False(RegionSplitter.IsPointInPolygon(new(-3, 5), wall));
        }
        Assert.Empty(SpriteShapeControllerHelper.GenerateMapCollider([], 2));
    }

    [Fact]
    public void A_road_has_two_sides_and_smooth_lines_run_through_their_points()
    {
        var road = SpriteShapeHelper.GenerateRoad([new(0, 0), new(10, 0)], .5f);
        Assert.Equal([new(0, .4f), new(10, .4f), new(10, -.4f), new(0, -.4f)], road.positions);
        Assert.Empty(SpriteShapeHelper.GenerateRoad([new(1, 1)], 1).positions);
        var round = SplineCacheData.Of(square).AutoSmoothTangents(.4f).Sample(8);
        Assert.Equal((32, true), (round.Length, square.All(round.Contains)));
        Assert.InRange(Area(round), 110, 160);
        Assert.Equal(100, Area(SpriteShapeControllerHelper.GetHull([SplineCacheData.Of(square), SplineCacheData.Of([new(3, 3), new(4, 4)], isOpenEnded: true)], 2)), .01f);
    }
}
