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
    Shape? coast;
    readonly List<(Vector2 At, Vector2 Half)> kept = [];
    readonly List<Plant> set = [];

    /// <summary>How deep the wood is that closes the map on all sides; roads lead through it.</summary>
    public Vector2 Border { get; init; } = Vector2.One;

    /// <summary>The collision layer of pools, trunks and rocks: nobody walks through them. Without one they are only seen.</summary>
    public int? Solid { get; init; }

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

    // ---- the painted ground

    /// <summary>From the deep water to the sand.</summary>
    static readonly (string Colour, float Width, float Drop)[] shore = [("#2C8FD0", 110, 14), ("#8FE6FA", 72, 0), ("#E9FBFF", 56, 0), ("#B98850", 44, 12), ("#EDD09A", 38, 0)];

    /// <summary>The whole ground as one picture, for small maps of it: tile, pools, roads and small flat marks.</summary>
    public Picture Ground()
    {
        var svg = Open();
        svg.Append($"<defs><pattern id=\"tile\" width=\"512\" height=\"512\" patternUnits=\"userSpaceOnUse\">{Inside(look.tile)}</pattern></defs>");
        if (coast != null)
        {
            foreach (var (colour, width, drop) in shore) Stroke(svg, coast, colour, width, drop);
            svg.Append($"<clipPath id=\"coast\"><path d=\"{coast.Path}\"/></clipPath><g clip-path=\"url(#coast)\">");
        }
        svg.Append($"<rect {Area} fill=\"url(#tile)\"/>");
        Pools(svg);
        Roads(svg);
        Marks(svg);
        if (coast != null) svg.Append("</g>");
        return Pictures.FromSvg("ground", svg.Append("</svg>").ToString(), large: true);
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
        if (look.flat.Length == 0) return;
        svg.Append("<defs>");
        foreach (var mark in look.flat.Distinct()) svg.Append($"<g id=\"{mark}\">{Inside(mark)}</g>");
        svg.Append("</defs>");
        foreach (var (mark, at, size) in Flat()) svg.Append(CultureInfo.InvariantCulture, $"<use xlink:href=\"#{mark}\" transform=\"translate({Text(at)}) scale({size:0.##})\"/>");
    }

    /// <summary>Small marks without ink on free ground.</summary>
    IEnumerable<Plant> Flat()
    {
        const float PerUnit = .76f;
        var random = new Rng((ulong)seed);
        for (var left = look.flat.Length == 0 ? 0 : (int)((max.X - min.X) * (max.Y - min.Y) * PerUnit); left > 0; left--)
        {
            var plant = new Plant(random.Pick(look.flat), new Vector2(random.Range(min.X, max.X), random.Range(min.Y, max.Y)), random.Range(.9f, 1.4f));
            if (Free(plant.At, .2f)) yield return plant;
        }
    }

    /// <summary>What is inside a drawing, to be put into another.</summary>
    static string Inside(string drawing) => Pictures.Get(drawing) is { } picture ? Body().Match(picture.Svg).Groups[1].Value : "";

    [GeneratedRegex("<svg[^>]*>(.*)</svg>", RegexOptions.Singleline)] private static partial Regex Body();

    // ---- what stands on it

    /// <summary>Trees and props in small groups, away from roads and buildings and thicker towards the edges; a border at the sides; what floats on the pools.</summary>
    public List<Plant> Plants()
    {
        var (random, all) = (new Rng((ulong)seed + 1), new List<Plant>(set));
        var (middle, half) = ((min + max) / 2, (max - min) / 2);
        const float Row = 1.25f;

        void Try(string picture, Vector2 at, float size, float room)
        {
            if (look.rows) at = new Vector2(MathF.Round(at.X / Row), MathF.Round(at.Y / Row)) * Row;
            if (!Free(at, .15f + room * .42f) || !OnLand(picture, at, size) || kept.Any(k => Hides(k.At, k.Half, at)) || all.Any(p => MathF.Abs(p.At.X - at.X) < room && MathF.Abs(p.At.Y - at.Y) < room * .8f)) return;
            all.Add(new Plant(picture, at, size));
        }

        for (var deep = .3f; deep < Math.Max(Border.X, Border.Y) && look.border.Length > 0; deep += .85f)
            foreach (var at in Around(deep, 1.3f))
                Try(random.Pick(look.border), at + new Vector2(random.Range(-.3f, .3f), random.Range(-.2f, .2f)), random.Range(.9f, 1.15f), .8f);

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

    /// <summary>What is broad does not hang over the coast.</summary>
    bool OnLand(string picture, Vector2 at, float size) =>
        coast == null || Pictures.Get(picture)?.Box is not { } box || coast.Contains(at + new Vector2(box.Left * size / 100, 0)) && coast.Contains(at + new Vector2(box.Right * size / 100, 0));

    /// <summary>Places along the edge of the map, so deep in it.</summary>
    IEnumerable<Vector2> Around(float deep, float step)
    {
        var (low, high) = (min + new Vector2(deep), max - new Vector2(deep));
        if (deep < Border.Y) for (var x = min.X + deep * .7f; x < max.X; x += step) { yield return new(x, high.Y); yield return new(x, low.Y); }
        if (deep < Border.X) for (var y = min.Y + Border.Y + deep * .7f; y < max.Y - Border.Y; y += step) { yield return new(low.X, y); yield return new(high.X, y); }
    }

    /// <summary>Whether a tree would stand in a building or, from below, in front of it.</summary>
    static bool Hides(Vector2 building, Vector2 half, Vector2 at) =>
        MathF.Abs(at.X - building.X) < half.X + .6f && at.Y < building.Y + half.Y + .3f && at.Y > building.Y - half.Y - 1.3f;

    /// <summary>Puts ground and plants into the scene, below one object.</summary>
    public SceneObject Lay(SceneObject? parent = null)
    {
        var root = new SceneObject("Ground", parent);
        var ground = root.Add<GroundView>();
        (ground.Tile, ground.Min, ground.Max) = (Pictures.Get(look.tile), min, max);
        Pools(ground);
        Roads(ground);
        foreach (var (mark, at, size) in Flat()) if (Pictures.Get(mark) is { } picture) ground.Mark(picture, Drawn(at), size);
        if (look.glow != null && pools.Count > 0)
        {
            var lava = new SceneObject("Pools", root).Add<GroundView>();
            (lava.Min, lava.Max, lava.Glowing, lava.layer) = (min, max, true, View.Marks);
            Pools(lava);
            foreach (var pool in pools) Shine(root, pool, Tint.Parse(look.glow), 1);
        }
        else if (!look.pit) foreach (var pool in pools) Shine(root, pool, moon, .7f);

        var land = new SceneObject("Land", root, active: false);
        foreach (var plant in Plants())
        {
            var thing = new SceneObject(plant.Picture, root) { LocalPosition = plant.At, LocalScale = new Vector2(plant.Size, MathF.Abs(plant.Size)) };
            var view = thing.Add<PictureView>();
            var stands = !look.onPool.Contains(plant.Picture) && Pictures.Get(plant.Picture) is { Box.Height: > 40 };
            (view.picture, view.shade, view.shadow) = (plant.Picture, Shade.Nature, stands);
            if (stands && InReach(plant.At)) Close(land, plant);
        }
        if (Solid is { } layer)
        {
            land.Layer = layer;
            foreach (var pool in pools) land.Add<PolygonCollider>().points = [.. pool.Line.Where((_, i) => i % 3 == 0)];
            land.Add<PathObstacle>().toughness = 1000;
            land.SetActive(true);
        }
        return root;
    }

    bool InReach(Vector2 at) => Vector2.Clamp(at, min + Border, max - Border) == at;

    /// <summary>Of a tree the trunk is in the way, of what is broad its whole foot. One object has them all: a single obstacle for all paths.</summary>
    static void Close(SceneObject land, Plant plant)
    {
        const float Trunk = .16f;
        var (box, size) = (Pictures.Get(plant.Picture)!.Box, MathF.Abs(plant.Size));
        if (box.Width < 1.1f * box.Height && box.Width < 130)
        {
            var trunk = land.Add<CircleCollider>();
            (trunk.radius, trunk.offset) = (Trunk * size, plant.At);
            return;
        }
        var foot = land.Add<BoxCollider>();
        (foot.size, foot.offset) = (new Vector2(box.Width * .008f, .4f) * size, plant.At + new Vector2(0, .1f));
    }

    static Vector2 Drawn(Vector2 world) => world * new Vector2(100, -100);

    /// <summary>The line of a shape in drawing units, moved outwards and down. Roads bend gently: fewer points do.</summary>
    static Vector2[] Outline(Shape shape, float outwards = 0, float drop = 0)
    {
        var line = shape.Line.Where((_, i) => shape.Closed || i % 2 == 0 || i == shape.Line.Length - 1).Select(Drawn).ToArray();
        if (outwards == 0 && drop == 0) return line;
        var area = 0f;
        for (var i = 0; i < line.Length; i++) area += line[i].X * line[(i + 1) % line.Length].Y - line[(i + 1) % line.Length].X * line[i].Y;
        return [.. line.Select((point, i) => point + GroundView.Side(line, i, shape.Closed) * (area > 0 ? -outwards : outwards) + new Vector2(0, drop))];
    }

    void Roads(GroundView view)
    {
        ReadOnlySpan<float> grow = [26, 10, 0, 0], drop = [6.4f, 2.6f, 0, -3.8f];
        for (var layer = 0; layer < 4; layer++)
        {
            var colour = Tint.Parse(look.path[layer]);
            foreach (var road in roads) view.Band(Outline(road, 0, drop[layer]), false, (layer == 3 ? road.Width * .62f : road.Width) + grow[layer], colour);
            foreach (var square in squares) view.Fill(Outline(square, 19 + grow[layer] / 2, drop[layer]), colour);
        }
    }

    /// <summary>The same shores as in the picture, each a filled shape on the last.</summary>
    void Pools(GroundView view)
    {
        foreach (var pool in pools)
        {
            void Fill(int colour, float outwards, float drop) => view.Fill(Outline(pool, outwards, drop), Tint.Parse(look.pool[colour]));
            Fill(0, 28, 7);
            Fill(1, 21, 3);
            Fill(2, 15.5f, 0);
            Fill(4, 0, 0);
            Fill(3, look.pit ? -39 : -14, look.pit ? 18 : 6);
            // foam below the far shore
            var line = Outline(pool, 0, look.pit ? 6 : 18);
            var inside = Enumerable.Range(0, line.Length).Where(i => pool.Contains(line[i] * new Vector2(.01f, -.01f))).ToHashSet();
            var first = Enumerable.Range(0, line.Length).FirstOrDefault(i => inside.Contains(i) && !inside.Contains((i + line.Length - 1) % line.Length));
            var foam = Enumerable.Range(first, line.Length).Select(i => i % line.Length).TakeWhile(inside.Contains).Select(i => line[i]).ToArray();
            if (foam.Length > 1) view.Band(foam, false, look.pit ? 21 : 11, Tint.Parse(look.pool[5]), tapered: true);
        }
    }

    static readonly Tint moon = Tint.Parse("#8FB8FF");

    /// <summary>Lava lights what is around it, and the moon lies on water.</summary>
    static void Shine(SceneObject root, Shape pool, Tint tint, float wide)
    {
        var (low, high) = (pool.Line.Aggregate(Vector2.Min), pool.Line.Aggregate(Vector2.Max));
        var shine = new SceneObject("Shine", root) { LocalPosition = (low + high) / 2 }.Add<LightView>();
        (shine.radius, shine.ground, shine.tint) = ((high.X - low.X) * wide, tint == moon ? 0 : (high.X - low.X) * wide * 1.2f, tint);
    }
}
