using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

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
        public bool Near(Vector2 at, float distance)
        {
            foreach (var point in Line) if (Vector2.DistanceSquared(point, at) < distance * distance) return true;
            return false;
        }

        public bool Contains(Vector2 at)
        {
            var inside = false;
            for (int i = 0, j = Line.Length - 1; i < Line.Length; j = i++)
                if (Line[i].Y > at.Y != Line[j].Y > at.Y && at.X < (Line[j].X - Line[i].X) * (at.Y - Line[i].Y) / (Line[j].Y - Line[i].Y) + Line[i].X) inside = !inside;
            return inside;
        }
    }

    readonly List<Shape> roads = [], squares = [], pools = [];
    readonly List<(Vector2 At, Vector2 Half)> kept = [];

    /// <summary>A road; its usual width is 0.95, a path to a house takes 0.45.</summary>
    public void Road(float width, params Vector2[] points) => roads.Add(Made(points, width, false));

    /// <summary>An open place in the colours of the roads.</summary>
    public void Square(params Vector2[] points) => squares.Add(Made(points, 0, true));

    /// <summary>Water, ice, lava or a pit, as the map has them.</summary>
    public void Pool(params Vector2[] points) => pools.Add(Made(points, 0, true));

    /// <summary>Nothing grows here: a building, a plot, a place to fight.</summary>
    public void Keep(Vector2 centre, Vector2 half) => kept.Add((centre, half));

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

    /// <summary>So far, in world units, from roads, squares and pools.</summary>
    public bool Free(Vector2 at, float room) =>
        !roads.Any(r => r.Near(at, r.Width / 200 + room)) && !squares.Concat(pools).Any(s => s.Near(at, .2f + room) || s.Contains(at));

    // ---- the painted ground

    /// <summary>The whole ground as one picture: tile, pools, roads and small flat marks.</summary>
    public Picture Ground()
    {
        var svg = Open();
        svg.Append($"<defs><pattern id=\"tile\" width=\"512\" height=\"512\" patternUnits=\"userSpaceOnUse\">{Inside(look.tile)}</pattern></defs>");
        svg.Append($"<rect {Area} fill=\"url(#tile)\"/>");
        Pools(svg);
        Roads(svg);
        Marks(svg);
        return Pictures.FromSvg("ground", svg.Append("</svg>").ToString(), large: true);
    }

    /// <summary>The pools alone, for those that glow at night. Null when they don't.</summary>
    public Picture? Glowing()
    {
        if (look.glow == null || pools.Count == 0) return null;
        var svg = Open();
        Pools(svg);
        return Pictures.FromSvg("pools", svg.Append("</svg>").ToString(), large: true);
    }

    string Area => string.Create(CultureInfo.InvariantCulture, $"x=\"{min.X * 100}\" y=\"{-max.Y * 100}\" width=\"{(max.X - min.X) * 100}\" height=\"{(max.Y - min.Y) * 100}\"");

    StringBuilder Open() => new StringBuilder("<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" viewBox=\"")
        .Append(string.Create(CultureInfo.InvariantCulture, $"{min.X * 100} {-max.Y * 100} {(max.X - min.X) * 100} {(max.Y - min.Y) * 100}")).Append("\">");

    static void Stroke(StringBuilder svg, Shape shape, string colour, float width, float drop = 0, bool fill = false) => svg.Append(CultureInfo.InvariantCulture,
        $"<path d=\"{shape.Path}\" transform=\"translate(0,{drop})\" fill=\"{(fill ? colour : "none")}\" stroke=\"{colour}\" stroke-width=\"{width}\" stroke-linecap=\"round\" stroke-linejoin=\"round\"/>");

    /// <summary>All are drawn together, layer by layer, so that crossings melt into each other.</summary>
    void Roads(StringBuilder svg)
    {
        ReadOnlySpan<float> grow = [26, 10, 0, 0], drop = [6.4f, 2.6f, 0, -3.8f];
        for (var layer = 0; layer < 4; layer++)
        {
            foreach (var road in roads) Stroke(svg, road, look.path[layer], (layer == 3 ? road.Width * .62f : road.Width) + grow[layer], drop[layer]);
            foreach (var square in squares) Stroke(svg, square, look.path[layer], 38 + grow[layer], drop[layer], fill: true);
        }
    }

    void Pools(StringBuilder svg)
    {
        for (var i = 0; i < pools.Count; i++)
        {
            var pool = pools[i];
            Stroke(svg, pool, look.pool[0], 56, 7);
            Stroke(svg, pool, look.pool[1], 42, 3);
            Stroke(svg, pool, look.pool[2], 31);
            svg.Append($"<clipPath id=\"pool{i}\"><path d=\"{pool.Path}\"/></clipPath><g clip-path=\"url(#pool{i})\"><path d=\"{pool.Path}\" fill=\"{look.pool[3]}\"/>");
            Stroke(svg, pool, look.pool[4], look.pit ? 78 : 28, look.pit ? 18 : 6);
            Stroke(svg, pool, look.pool[5], look.pit ? 21 : 11, look.pit ? 6 : 18);
            svg.Append("</g>");
        }
    }

    void Marks(StringBuilder svg)
    {
        const float PerUnit = .76f;
        if (look.flat.Length == 0) return;
        svg.Append("<defs>");
        foreach (var mark in look.flat.Distinct()) svg.Append($"<g id=\"{mark}\">{Inside(mark)}</g>");
        svg.Append("</defs>");
        var random = new Rng((ulong)seed);
        for (var left = (int)((max.X - min.X) * (max.Y - min.Y) * PerUnit); left > 0; left--)
        {
            var at = new Vector2(random.Range(min.X, max.X), random.Range(min.Y, max.Y));
            var (size, mark) = (random.Range(.9f, 1.4f), random.Pick(look.flat));
            if (Free(at, .2f)) svg.Append(CultureInfo.InvariantCulture, $"<use xlink:href=\"#{mark}\" transform=\"translate({Text(at)}) scale({size:0.##})\"/>");
        }
    }

    /// <summary>What is inside a drawing, to be put into another.</summary>
    static string Inside(string drawing) => Pictures.Get(drawing) is { } picture ? Body().Match(picture.Svg).Groups[1].Value : "";

    [GeneratedRegex("<svg[^>]*>(.*)</svg>", RegexOptions.Singleline)] private static partial Regex Body();

    // ---- what stands on it

    /// <summary>Trees and props in small groups, away from roads and buildings and thicker towards the edges; a border at the sides; what floats on the pools.</summary>
    public List<Plant> Plants()
    {
        var (random, all) = (new Rng((ulong)seed + 1), new List<Plant>());
        var (middle, half) = ((min + max) / 2, (max - min) / 2);

        void Try(string picture, Vector2 at, float size, float room)
        {
            if (!Free(at, .15f + room * .42f) || kept.Any(k => Hides(k.At, k.Half, at)) || all.Any(p => MathF.Abs(p.At.X - at.X) < room && MathF.Abs(p.At.Y - at.Y) < room * .8f)) return;
            all.Add(new Plant(picture, at, size));
        }

        if (look.border.Length > 0)
            for (var y = max.Y; y > min.Y; y -= 1.5f)
                foreach (var side in (ReadOnlySpan<float>)[min.X + .3f, max.X - .3f])
                    Try(random.Pick(look.border), new Vector2(side + random.Range(-.25f, .25f), y), random.Range(.9f, 1.15f), 1.2f);

        for (var group = (int)(half.X * half.Y * .6f); group > 0 && look.trees.Length > 0; group--)
        {
            var at = new Vector2(random.Range(min.X, max.X), random.Range(min.Y, max.Y));
            var away = Vector2.Abs(at - middle) / half;
            var open = random.Range(0f, 1f) > .25f + Math.Max(away.X, away.Y);
            for (var i = 0; i < 4; i++)
            {
                var tree = !open && i < 3;
                var from = tree ? look.trees : look.props;
                if (from.Length > 0) Try(random.Pick(from), at + new Vector2(i % 2 * 1.15f + random.Range(0, .4f), i / 2 * -.7f - random.Range(0, .3f)), random.Range(tree ? .85f : .75f, 1.1f), .72f);
                if (open || i == 1 + group % 3) break;
            }
        }

        foreach (var pool in pools)
        {
            var centre = pool.Line.Aggregate(Vector2.Zero, (sum, p) => sum + p) / pool.Line.Length;
            for (var i = 0; i < (look.pit ? 1 : 3) && look.onPool.Length > 0; i++)
                all.Add(new Plant(random.Pick(look.onPool), centre + new Vector2(i * .8f - .8f, i % 2 * .45f - .1f), look.pit ? 1 : .9f));
        }
        return all;
    }

    /// <summary>Whether a tree would stand in a building or, from below, in front of it.</summary>
    static bool Hides(Vector2 building, Vector2 half, Vector2 at) =>
        MathF.Abs(at.X - building.X) < half.X + .6f && at.Y < building.Y + half.Y + .3f && at.Y > building.Y - half.Y - 1.3f;

    /// <summary>Puts ground and plants into the scene, below one object.</summary>
    public SceneObject Lay(SceneObject? parent = null)
    {
        var root = new SceneObject("Ground", parent);
        var ground = root.Add<PictureView>();
        (ground.Picture, ground.layer, ground.shade) = (Ground(), View.Ground, Shade.Ground);
        if (Glowing() is { } glowing)
        {
            var lava = new SceneObject("Pools", root).Add<GlowingPools>();
            (lava.Picture, lava.Glow, lava.At) = (glowing, Tint.Parse(look.glow!), [.. pools.Select(p => Middle(p.Line))]);
        }
        foreach (var plant in Plants())
        {
            var thing = new SceneObject(plant.Picture, root) { LocalPosition = plant.At, LocalScale = new Vector2(plant.Size) };
            var view = thing.Add<PictureView>();
            (view.picture, view.shade, view.shadow) = (plant.Picture, Shade.Nature, !look.onPool.Contains(plant.Picture) && Pictures.Get(plant.Picture) is { Box.Height: > 40 });
        }
        return root;
    }

    static (Vector2, float) Middle(Vector2[] line)
    {
        var (low, high) = (line.Aggregate(Vector2.Min), line.Aggregate(Vector2.Max));
        return ((low + high) / 2, high.X - low.X);
    }

    /// <summary>Pools of lava keep their colours at night and light what is around them.</summary>
    sealed class GlowingPools : View
    {
        public Picture Picture = null!;
        public Tint Glow;
        public (Vector2 At, float Radius)[] At = [];

        public GlowingPools() => layer = Marks;

        protected internal override float Reach => Picture.Box.Size.Length() / 100;

        protected internal override void Draw(DrawList list, in Matrix3x2 place)
        {
            if (World.Night > 0) list.Add(Picture, place, Tint.White.Fade(World.Night));
        }

        protected internal override void DrawLights(DrawList list, in Matrix3x2 place)
        {
            foreach (var (at, radius) in At) Lamp(list, place, at * new Vector2(100, -100), radius * 100, Glow);
        }
    }
}
