using System.Numerics;

namespace Lanternhold.Engine;

// The ground in the scene: painted shapes, plants, and what is in the way.
public sealed partial class GroundPainter
{
    /// <summary>Puts ground and plants into the scene, below one object.</summary>
    public SceneObject Lay(SceneObject? parent = null)
    {
        var root = new SceneObject("Ground", parent);
        var ground = root.Add<GroundView>();
        (ground.Min, ground.Max) = (min, max);
        if (coast == null) ground.Tile = Pictures.Get(look.tile);
        else Shore(ground, coast);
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

        var land = new SceneObject("Land", root, active: false) { IsFixed = true };
        var plants = Plants();
        foreach (var plant in plants)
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
            if (ClosesWoods) Woods(new("Woods", root) { Layer = layer, IsFixed = true }, plants.FindAll(static plant => Pictures.Get(plant.Picture) is { Box.Height: > 40 }));
        }
        return root;
    }

    /// <summary>Where trees stand close all around, or masses of them, the player's rider does not go in between them. It is no wall: whoever comes out of a wood does so. Of what is no wood there are few.</summary>
    void Woods(SceneObject woods, List<Plant> plants)
    {
        const float Thick = .95f, Most = 1.35f, Near = 1.9f, Broad = 130;
        const int Wood = 5, Few = 8;
        var kinds = plants.CountBy(static plant => plant.Picture).Where(static kind => kind.Value > Few).Select(static kind => kind.Key).ToHashSet();
        foreach (var plant in plants)
        {
            var width = Pictures.Get(plant.Picture)!.Box.Width;
            var isMass = width > Broad && kinds.Contains(plant.Picture);
            var radius = isMass ? Math.Min(Most, width * MathF.Abs(plant.Size) / 200) : Thick;
            if (!Free(plant.At, radius) || kept.Exists(place => IsClosed(place.At, place.Half, plant.At, radius))
                || !isMass && !plants.Where(other => Vector2.DistanceSquared(other.At, plant.At) < Near * Near).Skip(Wood - 1).Any()) continue;
            var shape = woods.Add<CircleCollider>();
            (shape.radius, shape.offset, shape.isTrigger) = (radius, plant.At, true);
        }

        // there is a way to each plot, and all around the keep
        static bool IsClosed(Vector2 at, Vector2 half, Vector2 plant, float radius) => half == Plot
            ? Vector2.Distance(at, plant) < radius + Plot.X
            : half.Y > Plot.Y && Vector2.Distance(Vector2.Clamp(plant, at - half, at + half), plant) < radius;
    }

    bool InReach(Vector2 at) => Vector2.Clamp(at, min + Border, max - Border) == at;

    static bool IsTree(Plant plant) => Pictures.Get(plant.Picture)?.Box is { Height: > 40 } box && box.Width < 1.1f * box.Height && box.Width < 130;

    /// <summary>Of a tree the trunk is in the way, of what is broad its whole foot. One object has them all: a single obstacle for all paths.</summary>
    static void Close(SceneObject land, Plant plant)
    {
        const float Trunk = .16f;
        var (box, size) = (Pictures.Get(plant.Picture)!.Box, MathF.Abs(plant.Size));
        if (IsTree(plant))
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

    /// <summary>An island: surf, a beach in the colours of the map's pools, and its ground, whose rim hides that it is made of squares.</summary>
    void Shore(GroundView view, Shape land)
    {
        const float Beach = 50, Rim = 74, Cliff = 64;
        foreach (var (colour, width, drop) in surf) view.Band(Outline(land, 0, drop), true, width, Tint.Parse(colour));
        // seen from the south, it stands out of the water
        view.Fill(Outline(land, 0, Cliff), Tint.Parse(look.pool[1]));
        view.Band(Outline(land, 0, Cliff * .45f), true, 7, Tint.Parse(look.pool[1]).Fade(.5f));
        view.Fill(Outline(land), Tint.Parse(look.pool[2]));
        var ground = Outline(land, -Beach);
        if (Pictures.Get(look.tile) is { } tile) view.Cover(tile, ground);
        view.Band(ground, true, Rim, Tint.Parse(look.path[0]));
    }

    /// <summary>From the deep water to the foam.</summary>
    static readonly (string Colour, float Width, float Drop)[] surf = [("#50BBE8", 460, 70), ("#69D0F2", 270, 68), ("#8FE6FA", 140, 66), ("#E9FBFF", 74, 64)];

    void Roads(GroundView view)
    {
        // farther inside of a square only its uppermost layer is seen
        const float Deep = 40;
        foreach (var (i, ((grow, drop, part), name)) in roadLayers.Zip(look.path).Index())
        {
            var colour = Tint.Parse(name);
            foreach (var road in roads) view.Band(Outline(road, 0, drop), false, road.Width * part + grow, colour);
            foreach (var square in squares)
                if (i == roadLayers.Length - 1) view.Fill(Outline(square, 19 + grow / 2, drop), colour);
                else view.Band(Outline(square, 19 + (grow + GroundView.Smooth - Deep) / 2, drop), true, Deep, colour);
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
