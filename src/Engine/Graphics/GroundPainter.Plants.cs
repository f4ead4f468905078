using System.Numerics;

namespace Lanternhold.Engine;

// What grows and stands on the ground.
public sealed partial class GroundPainter
{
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
}
