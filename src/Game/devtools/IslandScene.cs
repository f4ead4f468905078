using System.Globalization;

namespace Lanternhold;

/// <summary>
/// Sketches an island for a new country, another one for each number: <c>./play --scene Island --only 7 --size 1200x1200</c>. Its zones are marked
/// on it, and the log has its coast as <c>home_map.json</c> takes it.
/// </summary>
public sealed class IslandScene : Component
{
    [Scene("Island")] static void Open() => new SceneObject("Island").Add<IslandScene>();

    /// <summary>Cells of the sketch, and world units that they cover.</summary>
    const int cells = 160;
    const float size = 40;

    /// <summary>How exactly coast and borders are kept, in cells, and how far apart two points of a border are at the most.</summary>
    const float coastTolerance = 2.5f, borderTolerance = 1.5f, gap = 4;

    /// <summary>Zones whose middle is nearer to that of the sketch are land, as a part of its width.</summary>
    const float inland = .34f;

    public override void OnStart()
    {
        var seed = Math.Max(1, Scenery.Only ?? 1);
        var sketch = new IslandGenerator2D { width = cells, height = cells, zoneCount = 16, borderWarpStrength = .3f, borderWarpScale = .03f };
        var zones = sketch.Generate(new((ulong)seed));
        var land = sketch.seeds.Select(static middle => Vector2.Distance(middle, new(cells / 2)) < inland * cells).ToArray();
        var coast = SplineCacheData.Of(Outline(Land(zones, land), 1, coastTolerance)).AutoSmoothTangents(.33f).Sample(2);
        Log.Info($"Island {seed}: \"coast\": [{string.Join(", ", coast.Select(static at => string.Create(CultureInfo.InvariantCulture, $"[{at.X:0.#}, {at.Y:0.#}]")))}]");
        (World.Look, Camera.Size) = (MapLook.Load(seed % 6 + 1), size / 2 + 4);
        HomeLand.Lay(new HomeIsland { ground = seed % 6 + 1, seed = seed, coast = coast }, Object);
        var marks = new SceneObject("zones", Object).Add<GroundView>();
        (marks.Min, marks.Max, marks.layer) = (new(-size), new(size), View.Above);
        for (var zone = 0; zone < sketch.zoneCount; zone++)
            if (land[zone] && Outline(zones, zone, borderTolerance) is { Length: > 2 } border) marks.Band([.. border.Select(static at => at * new Vector2(100, -100))], true, 16, Tint.White.Fade(.6f));
    }

    static int[,] Land(int[,] zones, bool[] isLand)
    {
        var land = new int[cells, cells];
        for (var x = 0; x < cells; x++) for (var y = 0; y < cells; y++) land[x, y] = isLand[zones[x, y]] ? 1 : 0;
        return land;
    }

    /// <summary>Round a zone, in world units.</summary>
    static Vector2[] Outline(int[,] zones, int zone, float tolerance)
    {
        if (!IslandGeneratorHelper.GetRegionBoundaries(zones).TryGetValue(zone, out var border)) return [];
        // cells that were left over on the way round lie elsewhere
        var jump = Enumerable.Range(1, border.Count - 1).FirstOrDefault(i => Vector2.Distance(border[i], border[i - 1]) > gap, border.Count);
        var line = IslandGeneratorHelper.SimplifyRDP(border[..jump], tolerance);
        // it ends where it began
        return [.. line.SkipLast(1).Select(static cell => (cell / cells - new Vector2(.5f)) * size)];
    }
}
