using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Keeps a moving circle on its side of outlines. It moves in strides shorter than its radius, so that no leap gets through.</summary>
static class Walls
{
    public static Vector2 Slide(Vector2 from, Vector2 to, float radius, List<Collider> walls, bool inside)
    {
        var strides = Math.Clamp((int)MathF.Ceiling(Vector2.Distance(from, to) / MathF.Max(radius, 0.05f) * 2), 1, 256);
        var stride = (to - from) / strides;
        for (; strides > 0; strides--)
        {
            var at = from + stride;
            // each wall may push into the next: a corner takes a few rounds
            var free = false;
            for (var round = 0; round < 4 && !free; round++)
            {
                free = true;
                foreach (var wall in walls) free &= !Push(ref at, radius, wall, inside);
            }
            if (!free)
            {
                // walls that were built around him leave him no room: he gets out between them
                if (inside || !IsCaught(from, radius, walls)) break;
                at = from + stride;
            }
            from = at;
        }
        return from;
    }

    static bool IsCaught(Vector2 at, float radius, List<Collider> walls) => walls.Exists(wall => Push(ref at, radius, wall, inside: false));

    /// <summary>Moves a circle out of a wall by the shortest way; false when it is clear.</summary>
    static bool Push(ref Vector2 at, float radius, Collider wall, bool inside)
    {
        const float Skin = 1e-3f;
        if (wall.Corners is not { } corners)
        {
            var (away, distance) = (at - wall.centre, Vector2.Distance(at, wall.centre));
            var room = inside ? wall.reach - radius : wall.reach + radius;
            if (inside ? distance <= room + Skin : distance >= room - Skin) return false;
            at = wall.centre + (distance > 0 ? away / distance : Vector2.UnitY) * MathF.Max(room, 0);
            return true;
        }
        var gap = MathF.Sqrt(Shapes.Nearest(corners, at, out var edge));
        var right = Shapes.Inside(corners, at) == inside;
        if (gap == 0 || right && gap >= radius - Skin) return false;
        var outward = (right ? at - edge : edge - at) / gap;
        at = edge + outward * radius;
        return true;
    }
}
