using System.Numerics;
using System.Runtime.CompilerServices;

namespace Lanternhold.Engine;

/// <summary>
/// A map's ground as patches from the shared atlas: sharp at any zoom, quick to load and small, however large the map is.
/// What is added later lies on top.
/// </summary>
public sealed class GroundView : View
{
    struct Patch
    {
        public Picture Picture;
        public Vector2 A, B, C, D, Middle, From, To;
        public float Reach;
        public Tint Tint;
    }

    // the cross-section of a road, much larger than shown, so that its edges are sharp
    static readonly Picture across = Pictures.FromSvg("band", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="-16 -66 32 132"><rect x="-16" y="-64" width="32" height="128" fill="#FFFFFF"/></svg>""", across: true);
    const float Edge = 132f / 128;

    readonly List<Patch> patches = [];

    /// <summary>The seamless drawing that fills all between these corners of the world.</summary>
    public Picture? Tile;
    public Vector2 Min, Max;

    /// <summary>Shown by night only, in its own colours.</summary>
    public bool Glowing;

    public GroundView() => layer = Ground;

    protected internal override float Reach => Vector2.Max(Vector2.Abs(Min), Vector2.Abs(Max)).Length();

    /// <summary>Drawing units, y downwards, like all that follows.</summary>
    void Add(Picture picture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 from, Vector2 to, Tint tint)
    {
        var middle = (a + b + c + d) / 4;
        var reach = MathF.Sqrt(Math.Max(Math.Max(Vector2.DistanceSquared(a, middle), Vector2.DistanceSquared(b, middle)), Math.Max(Vector2.DistanceSquared(c, middle), Vector2.DistanceSquared(d, middle))));
        patches.Add(new Patch { Picture = picture, A = a, B = b, C = c, D = d, From = from, To = to, Tint = tint, Middle = middle, Reach = reach });
    }

    public void Mark(Picture picture, Vector2 at, float size)
    {
        var (min, max) = (at + picture.Box.Min * size, at + picture.Box.Max * size);
        Add(picture, min, new(max.X, min.Y), max, new(min.X, max.Y), Vector2.Zero, Vector2.One, Tint.White);
    }

    /// <summary>Lays a seamless drawing over the inside of a closed line, in squares that get smaller towards its rim.</summary>
    public void Cover(Picture tile, Vector2[] line)
    {
        const int Finest = 4;
        const float Seam = .7f;
        var side = tile.Box.Width;
        var (low, high) = (line.Aggregate(Vector2.Min), line.Aggregate(Vector2.Max));
        for (var y = MathF.Floor(low.Y / side); y * side < high.Y; y++)
            for (var x = MathF.Floor(low.X / side); x * side < high.X; x++)
                Square(new Vector2(x, y) * side, side, Vector2.Zero, 1, 0);

        void Square(Vector2 at, float size, Vector2 from, float part, int depth)
        {
            // far from the line there is only sea
            if (!IsNearLine(at, size) && !Shapes.Inside(line, at)) return;
            Vector2[] corners = [at, at + new Vector2(size, 0), at + new Vector2(size), at + new Vector2(0, size)];
            var inside = corners.Count(corner => Shapes.Inside(line, corner));
            if (inside == 4 && (depth > 0 || !line.Any(point => point.X > at.X && point.Y > at.Y && point.X < at.X + size && point.Y < at.Y + size)))
            {
                // a little too large, so that no seam is seen
                var more = new Vector2(Seam, -Seam);
                Add(tile, corners[0] - new Vector2(Seam), corners[1] + more, corners[2] + new Vector2(Seam), corners[3] - more, Vector2.Max(from, new(.0015f)), Vector2.Min(from + new Vector2(part), new(.9985f)), Tint.White);
                return;
            }
            if (depth == Finest) return;
            for (var i = 0; i < 4; i++)
            {
                var way = new Vector2(i % 2, i / 2);
                Square(at + way * size / 2, size / 2, from + way * part / 2, part / 2, depth + 1);
            }
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        bool IsNearLine(Vector2 at, float size)
        {
            for (int i = 0, j = line.Length - 1; i < line.Length; j = i++)
                if (Math.Max(line[i].X, line[j].X) >= at.X && Math.Min(line[i].X, line[j].X) <= at.X + size && Math.Max(line[i].Y, line[j].Y) >= at.Y && Math.Min(line[i].Y, line[j].Y) <= at.Y + size) return true;
            return false;
        }
    }

    /// <summary>A band along a line; tapered, it runs out at both ends.</summary>
    public void Band(ReadOnlySpan<Vector2> line, bool closed, float width, Tint tint, bool tapered = false)
    {
        var (count, half) = (line.Length, width * Edge / 2);
        float Wide(int i) => tapered ? half * MathF.Sqrt(MathF.Max(0, MathF.Sin(MathF.PI * i / (count - 1)))) : half;
        for (int i = 0, next; i + (closed ? 0 : 1) < count; i = next)
        {
            next = i + 1;
            while (!tapered && next < count - 1 && IsStraight(line[i..(next + 2)])) next++;
            var (a, b) = (line[i], line[next % count]);
            var (sideA, sideB) = (Side(line, i, closed) * Wide(i), Side(line, next % count, closed) * Wide(next));
            Add(across, a + sideA, b + sideB, b - sideB, a - sideA, new(.4f, 0), new(.6f, 1), tint);
        }
    }

    /// <summary>No point is so far beside the way from the first to the last that it would be seen.</summary>
    static bool IsStraight(ReadOnlySpan<Vector2> line)
    {
        const float Seen = .4f;
        var way = Vector2.Normalize(line[^1] - line[0]);
        foreach (var point in line) if (MathF.Abs((point.X - line[0].X) * way.Y - (point.Y - line[0].Y) * way.X) > Seen) return false;
        return true;
    }

    /// <summary>Width of the line that makes the rim of what is filled smooth.</summary>
    public const float Smooth = 4;

    /// <summary>The inside of a closed line whose middle sees all of it.</summary>
    public void Fill(ReadOnlySpan<Vector2> line, Tint tint)
    {
        var middle = Vector2.Zero;
        foreach (var point in line) middle += point / line.Length;
        // two triangles a patch; an odd one at the end has its fourth corner on an edge
        for (var i = 0; i < line.Length; i += 2)
        {
            var (a, b) = (line[i], line[(i + 1) % line.Length]);
            Add(Pictures.White, middle, a, b, i + 1 < line.Length ? line[(i + 2) % line.Length] : (b + middle) / 2, new(.4f), new(.6f), tint);
        }
        Band(line, true, Smooth, tint);
    }

    /// <summary>To the right of the line as it runs, of such a length that bands keep their width in bends.</summary>
    public static Vector2 Side(ReadOnlySpan<Vector2> line, int i, bool closed)
    {
        var count = line.Length;
        var (before, after) = closed ? (line[(i + count - 1) % count], line[(i + 1) % count]) : (line[Math.Max(i - 1, 0)], line[Math.Min(i + 1, count - 1)]);
        var along = Vector2.Normalize(after - before);
        return new Vector2(-along.Y, along.X);
    }

    protected internal override void Tell(ISet<Picture> pictures)
    {
        if (Tile != null) pictures.Add(Tile);
        foreach (var patch in patches) pictures.Add(patch.Picture);
    }

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Glowing && World.Night <= 0) return;
        var light = Tint.White.Fade(Glowing ? World.Night : 1);
        var (scale, origin) = (place.M11, place.Translation);
        var half = Screen.Size / 2 / scale;
        var seen = (Screen.Size / 2 - origin) / scale;
        if (Tile != null) Tiles(list, scale, origin, light);
        foreach (ref readonly var patch in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(patches))
        {
            var away = Vector2.Abs(patch.Middle - seen);
            if (away.X > half.X + patch.Reach || away.Y > half.Y + patch.Reach) continue;
            list.Add(new Quad
            {
                Picture = patch.Picture, A = patch.A * scale + origin, B = patch.B * scale + origin, C = patch.C * scale + origin, D = patch.D * scale + origin,
                From = patch.From, To = patch.To, Tint = patch.Tint * light,
            });
        }
    }

    void Tiles(DrawList list, float scale, Vector2 origin, Tint light)
    {
        var size = Tile!.Box.Size * scale;
        var (min, max) = (Vector2.Max(Vector2.Zero, new Vector2(Min.X, -Max.Y) * 100 * scale + origin), Vector2.Min(Screen.Size, new Vector2(Max.X, -Min.Y) * 100 * scale + origin));
        for (var y = MathF.Floor((min.Y - origin.Y) / size.Y); y * size.Y + origin.Y < max.Y; y++)
            for (var x = MathF.Floor((min.X - origin.X) / size.X); x * size.X + origin.X < max.X; x++)
            {
                // whole pixels, so that no seam is seen
                var at = new Vector2(MathF.Round(x * size.X + origin.X), MathF.Round(y * size.Y + origin.Y));
                var to = new Vector2(MathF.Round((x + 1) * size.X + origin.X), MathF.Round((y + 1) * size.Y + origin.Y));
                list.Add(Quad.Of(Tile, Rect.Between(at, to), light) with { From = new(.0015f), To = new(.9985f) });
            }
    }
}
