namespace Lanternhold;

/// <summary>
/// Divides a rectangle, or the ellipse in it, into zones with winding borders: the first sketch of a new country. Each zone is what lies
/// nearest to its seed; the seeds first move apart, so that zones are about as large as each other.
/// </summary>
public sealed class IslandGenerator2D
{
    public int width = 512, height = 512, zoneCount = 12, relaxationIterations = 3;
    public bool useCircularMask;

    /// <summary>How far borders wind, as a part of the whole, and how closely.</summary>
    public float borderWarpStrength = .4f, borderWarpScale = .02f;
    public float outlineThickness = 1.5f;

    /// <summary>The middles of the zones.</summary>
    public Vector2[] seeds = [];

    /// <summary>No zone: beyond the ellipse.</summary>
    public const int sea = -1;

    Vector2[] winding = [];

    /// <summary>The number of the zone of each cell, [x, y].</summary>
    public int[,] Generate(Rng random)
    {
        seeds = [.. Enumerable.Range(0, zoneCount).Select(_ => new Vector2(random.Range(0, width), random.Range(0, height)))];
        // it does not depend on the seeds, so once is enough
        winding = new Vector2[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                winding[y * width + x] = new Vector2(x, y) + new Vector2((Noise(new Vector2(x, y) * borderWarpScale) - .5f) * width, (Noise(new Vector2(x + 1000, y + 1000) * borderWarpScale) - .5f) * height) * borderWarpStrength;
        for (var round = 0; round < relaxationIterations; round++) Relax(Zones());
        return Zones();
    }

    int[,] Zones()
    {
        var zones = new int[width, height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++) zones[x, y] = IsInsideMask(x, y) ? FindNearestSeed(x, y) : sea;
        return zones;
    }

    /// <summary>Each seed goes to the middle of its zone. One without a cell stays.</summary>
    void Relax(int[,] zones)
    {
        var (sums, counts) = (new Vector2[seeds.Length], new int[seeds.Length]);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                if (zones[x, y] is not sea and var zone) { sums[zone] += new Vector2(x, y); counts[zone]++; }
        for (var i = 0; i < seeds.Length; i++) if (counts[i] > 0) seeds[i] = sums[i] / counts[i];
    }

    public bool IsInsideMask(int x, int y) =>
        !useCircularMask || new Vector2((x - width / 2f) / (width / 2f), (y - height / 2f) / (height / 2f)).Length() <= 1;

    int FindNearestSeed(int x, int y)
    {
        var (at, best, least) = (winding[y * width + x], 0, float.MaxValue);
        for (var i = 0; i < seeds.Length; i++)
            if (Vector2.DistanceSquared(seeds[i], at) is var distance && distance < least) (best, least) = (i, distance);
        return best;
    }

    /// <summary>A cell at the border of its zone, as broad as the outline.</summary>
    public bool IsOutline(int[,] zones, int x, int y)
    {
        var thick = (int)MathF.Round(outlineThickness);
        if (x < thick || y < thick || x >= width - thick || y >= height - thick) return false;
        for (var i = -thick; i <= thick; i++)
            for (var j = -thick; j <= thick; j++) if (zones[x + i, y + j] != zones[x, y]) return true;
        return false;
    }

    /// <summary>Smooth hills from 0 to 1, one about every unit.</summary>
    static float Noise(Vector2 at)
    {
        var (x, y) = (MathF.Floor(at.X), MathF.Floor(at.Y));
        var part = at - new Vector2(x, y);
        float Slope(int i, int j)
        {
            var (sin, cos) = MathF.SinCos(new Rng((ulong)(((int)x + i) * 73856093 ^ ((int)y + j) * 19349663)).Range(0f, MathF.Tau));
            return Vector2.Dot(new(cos, sin), part - new Vector2(i, j));
        }
        static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);
        var (right, up) = (Ease(part.X), Ease(part.Y));
        return .5f + float.Lerp(float.Lerp(Slope(0, 0), Slope(1, 0), right), float.Lerp(Slope(0, 1), Slope(1, 1), right), up) * .7f;
    }
}
