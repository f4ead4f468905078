using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;

namespace Lanternhold.Engine;

/// <summary>Something that grows or lies on a map: a drawing, its place in the world and its size.</summary>
public readonly record struct Plant(string Picture, Vector2 At, float Size);

/// <summary>
/// Makes a map's ground and what stands on it. First say where roads, squares, pools and buildings are, in world units;
/// then take the painted <see cref="Ground"/>, the <see cref="Plants"/>, or put all of it into the scene with <see cref="Lay"/>.
/// The same seed gives the same map.
/// </summary>
public sealed partial class GroundPainter(MapLook look, Vector2 min, Vector2 max, int seed)
{
    /// <summary>A smooth line through points, as a path of a drawing and as close points to ask what is near.</summary>
    sealed record Shape(string Path, float Width, Vector2[] Line, bool Closed)
    {
        readonly Rect around = Shapes.Bounds(Line);

        // a map is made at once, and much is asked for it: compiled for speed at the first call
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public bool Near(Vector2 at, float distance)
        {
            if (!around.Grow(distance).Contains(at)) return false;
            foreach (var point in Line) if (Vector2.DistanceSquared(point, at) < distance * distance) return true;
            return false;
        }

        public bool Contains(Vector2 at) => around.Contains(at) && Shapes.Inside(Line, at);
    }

    /// <summary>The colours of a road lie on each other: how much wider than the road each is, in drawing units, how much lower, and which part of the road it covers.</summary>
    static readonly (float Grow, float Drop, float Part)[] roadLayers = [(26, 6.4f, 1), (10, 2.6f, 1), (0, 0, 1), (0, -3.8f, .62f)];

    readonly List<Shape> roads = [], squares = [], pools = [];
    Shape? coast;
    readonly List<(Vector2 At, Vector2 Half)> kept = [];
    readonly List<Plant> set = [];

    /// <summary>How deep the wood is that closes the map on all sides; roads lead through it.</summary>
    public Vector2 Border { get; init; } = Vector2.One;

    /// <summary>The collision layer of pools, trunks and rocks: nobody walks through them. Without one they are only seen.</summary>
    public int? Solid { get; init; }

    /// <summary>Nobody is led into the woods, where he would be lost below the crowns.</summary>
    public bool ClosesWoods { get; init; }

    /// <summary>Half of what is kept free for a building, where the rider has to come.</summary>
    public static readonly Vector2 Plot = new(1.2f, 1);

    /// <summary>A road; its usual width is 0.95, a path to a house takes 0.45.</summary>
    public void Road(float width, params Vector2[] points) => roads.Add(Made(points, width, false));

    /// <summary>An open place in the colours of the roads.</summary>
    public void Square(params Vector2[] points) => squares.Add(Made(points, 0, true));

    /// <summary>Water, ice, lava or a pit, as the map has them.</summary>
    public void Pool(params Vector2[] points) => pools.Add(Made(points, 0, true));

    /// <summary>The land ends at this shore, in sand and foam. For what is shown as a whole: see <see cref="Ground"/>.</summary>
    public void Coast(params Vector2[] points) => coast = Made(points, 0, true);

    /// <summary>Nothing grows here: a building, a plot, a place to fight.</summary>
    public void Keep(Vector2 centre, Vector2 half) => kept.Add((centre, half));

    /// <summary>Something that stands at its own place; nothing else grows there. A negative size looks to the left.</summary>
    public void Set(string thing, Vector2 at, float size = 1)
    {
        set.Add(new Plant(thing, at, size));
        if (Pictures.Get(thing) is { } picture) kept.Add((at, new Vector2(picture.Box.Width * MathF.Abs(size) / 200, .2f)));
    }

    static Shape Made(Vector2[] points, float width, bool closed)
    {
        var (path, line) = (new StringBuilder($"M{Text(points[0])}"), new List<Vector2>());
        Vector2 At(int i) => closed ? points[(i + points.Length) % points.Length] : points[Math.Clamp(i, 0, points.Length - 1)];
        for (var i = 0; i < points.Length - (closed ? 0 : 1); i++)
        {
            var (a, b, c, d) = (At(i - 1), At(i), At(i + 1), At(i + 2));
            var (from, to) = (b + (c - a) / 6, c - (d - b) / 6);
            path.Append($" C{Text(from)} {Text(to)} {Text(c)}");
            var steps = Math.Max(1, (int)(Vector2.Distance(b, c) / .2f));
            for (var step = 0; step < steps; step++)
            {
                var (t, u) = (step / (float)steps, 1 - step / (float)steps);
                line.Add(b * (u * u * u) + from * (3 * u * u * t) + to * (3 * u * t * t) + c * (t * t * t));
            }
        }
        if (closed) path.Append('Z'); else line.Add(points[^1]);
        return new Shape(path.ToString(), width * 100, [.. line], closed);
    }

    /// <summary>A world point in drawing units.</summary>
    static string Text(Vector2 at) => string.Create(CultureInfo.InvariantCulture, $"{at.X * 100:0.#},{-at.Y * 100:0.#}");

    /// <summary>So far, in world units, from roads, squares, pools and the coast.</summary>
    public bool Free(Vector2 at, float room) =>
        coast?.Contains(at) != false && coast?.Near(at, .1f + room) != true &&
        !roads.Any(r => r.Near(at, r.Width / 200 + room)) && !squares.Concat(pools).Any(s => s.Near(at, .2f + room) || s.Contains(at));
}
