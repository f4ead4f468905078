using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// The lamps of the night. Together they light the ground, on a grid over the window, and all that stands there takes its colours from it; each also has a halo.
/// </summary>
static class Lamplight
{
    readonly record struct Lamp(Vector2 At, float Radius, Tint Glow);

    /// <summary>A square of the grid, in world units. It keeps its place in the world, so that light lies still when the camera moves.</summary>
    const float Cell = .5f;

    /// <summary>How far a lamp lights the ground: so many times its halo, and a little more, in drawing units. From above a round of light is an oval.</summary>
    const float Wide = 1.8f, More = 50, Flat = 1.35f;

    /// <summary>The brightest that lamps make it, and how much a flame flickers.</summary>
    const float Bright = .72f, Flicker = .08f;

    /// <summary>A halo over what is lit already needs less of its own.</summary>
    const float Soft = .6f, Crowded = .7f;

    /// <summary>What lamplight does to the ground.</summary>
    static readonly Tint fire = Tint.Parse("#6CE07038");

    static readonly List<Lamp> lamps = [];

    /// <summary>What is left of the darkness at the corners of the grid.</summary>
    static float[] dark = [];
    static int columns, rows;
    static Vector2 origin;
    static float pixels;

    public static void Begin()
    {
        lamps.Clear();
        pixels = Cell * Camera.PixelsPerUnit;
        var first = new Vector2(MathF.Floor(Camera.Min.X / Cell), MathF.Ceiling(Camera.Max.Y / Cell)) * Cell;
        origin = Camera.ToWindow(first);
        (columns, rows) = ((int)(Screen.Size.X / pixels) + 3, (int)(Screen.Size.Y / pixels) + 3);
        if (dark.Length < columns * rows) dark = new float[columns * rows];
        Array.Fill(dark, 1, 0, columns * rows);
    }

    /// <param name="place">Turns drawing units into pixels, from the feet of who has it.</param>
    /// <param name="radius">Of its halo.</param>
    public static void Add(in Matrix3x2 place, Vector2 at, float radius, Tint glow) => Add(place, at, radius, glow, radius * Wide + More);

    public static void Add(in Matrix3x2 place, Vector2 at, float radius, Tint glow, float ground)
    {
        var scale = new Vector2(place.M11, place.M12).Length();
        var lamp = new Lamp(Vector2.Transform(at, place), radius * scale, glow);
        if (radius > 0) lamps.Add(lamp);
        if (ground <= 0) return;
        var power = Bright * (1 - Flicker * (.5f + .5f * MathF.Sin((float)(Time.Now % 1000) * 9 + at.X + place.M31 * .01f))) * World.Night * (glow.A / 255f);
        // the light of a high window falls down to its feet
        Shine(new(lamp.At.X, Math.Max(lamp.At.Y, place.M32)), ground * scale, power);
    }

    static void Shine(Vector2 at, float wide, float power)
    {
        at = (at - origin) / pixels;
        wide /= pixels;
        var (left, right) = (Math.Max(0, (int)MathF.Ceiling(at.X - wide)), Math.Min(columns - 1, (int)(at.X + wide)));
        var (top, bottom) = (Math.Max(0, (int)MathF.Ceiling(at.Y - wide / Flat)), Math.Min(rows - 1, (int)(at.Y + wide / Flat)));
        for (var y = top; y <= bottom; y++)
            for (var x = left; x <= right; x++)
            {
                var (across, down) = ((x - at.X) / wide, (y - at.Y) * Flat / wide);
                var rest = 1 - across * across - down * down;
                if (rest > 0) dark[y * columns + x] *= 1 - power * rest * rest;
            }
    }

    /// <summary>How light it is at a place of the window: 0 in the dark.</summary>
    public static float At(Vector2 pixel)
    {
        var at = (pixel - origin) / pixels;
        var (x, y) = ((int)at.X, (int)at.Y);
        if (at.X < 0 || at.Y < 0 || x >= columns - 1 || y >= rows - 1) return 0;
        var (right, down, i) = (at.X - x, at.Y - y, y * columns + x);
        return 1 - float.Lerp(float.Lerp(dark[i], dark[i + 1], right), float.Lerp(dark[i + columns], dark[i + columns + 1], right), down);
    }

    /// <summary>To where it gets lighter, in the window; the longer, the nearer a lamp is.</summary>
    public static Vector2 Towards(Vector2 pixel)
    {
        var (x, y) = (new Vector2(2 * pixels, 0), new Vector2(0, 2 * pixels));
        return new(At(pixel + x) - At(pixel - x), At(pixel + y) - At(pixel - y));
    }

    /// <summary>The darkness on the ground.</summary>
    public static void DrawDark(DrawList list, Tint night)
    {
        for (var y = 0; y < rows - 1; y += 2)
            for (int x = 0, next; x < columns - 1; x = next)
            {
                next = Math.Min(x + 2, columns - 1);
                var low = Math.Min(y + 2, rows - 1);
                if (low == y + 2 && next == x + 2 && !IsEven(x, y))
                {
                    for (var i = 0; i < 4; i++) Piece(x + i % 2, y + i / 2, x + i % 2 + 1, y + i / 2 + 1);
                    continue;
                }
                // where no lamp shines one piece does for many
                if (IsDark(x) && IsDark(next)) while (next < columns - 1 && IsDark(next + 1)) next++;
                Piece(x, y, next, low);

                bool IsDark(int x)
                {
                    for (var i = y; i <= low; i++) if (dark[i * columns + x] != 1) return false;
                    return true;
                }
            }

        void Piece(int x, int y, int right, int low)
        {
            var (from, to) = (origin + new Vector2(x, y) * pixels, origin + new Vector2(right, low) * pixels);
            list.Add(new Shading { On = Rect.Between(from, to), A = Of(x, y), B = Of(right, y), C = Of(right, low), D = Of(x, low) });
        }

        // four squares do as one when the points between their corners are hardly lighter or darker than it would be there
        bool IsEven(int x, int y)
        {
            const float Seen = .012f;
            var top = dark.AsSpan(y * columns + x, 3);
            var middle = dark.AsSpan((y + 1) * columns + x, 3);
            var bottom = dark.AsSpan((y + 2) * columns + x, 3);
            return Near(top[1], top[0], top[2]) && Near(bottom[1], bottom[0], bottom[2]) && Near(middle[0], top[0], bottom[0]) && Near(middle[2], top[2], bottom[2])
                && Near(middle[1], top[0], bottom[2]) && Near(middle[1], top[2], bottom[0]);
            static bool Near(float at, float a, float b) => MathF.Abs(at - (a + b) / 2) < Seen;
        }
        Tint Of(int x, int y) => Tint.Mix(fire, night, dark[y * columns + x]);
    }

    public static void DrawHalos(DrawList list)
    {
        foreach (ref readonly var lamp in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(lamps))
        {
            // among many others each adds less, or all would turn to cream
            var alone = 1 - Crowded * Math.Max(0, At(lamp.At) - Bright) / (1 - Bright);
            var half = Pictures.Halo.Box.Max * (lamp.Radius / 64);
            list.Add(new Halo(Rect.Around(lamp.At, half), lamp.Glow.Fade(World.Night * Soft * alone)));
        }
    }
}
