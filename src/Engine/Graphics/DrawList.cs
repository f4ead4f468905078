using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A picture, or a part of it, on four corners of the window, in pixels: upper left, upper right, lower right, lower left.</summary>
public struct Quad
{
    public Picture Picture;
    public Vector2 A, B, C, D;

    /// <summary>The part of the picture's box that is shown, from 0 to 1.</summary>
    public Vector2 From, To;
    public Tint Tint;

    /// <summary>1: its light is added to what is below; 0: it covers it.</summary>
    public float Glow;

    /// <summary>How many pixels a unit of the picture covers, across and down.</summary>
    public readonly Vector2 Scale => new Vector2((B - A).Length(), (D - A).Length()) / (Picture.Box.Size * (To - From));

    /// <summary>The one of them at which it has to be painted.</summary>
    public readonly float Needs => Scale is var scale && Picture.Across ? scale.Y : Math.Max(scale.X, scale.Y);

    /// <summary>A whole picture on an upright rectangle of the window.</summary>
    public static Quad Of(Picture picture, Rect on, Tint tint) => new()
    {
        Picture = picture, Tint = tint, To = Vector2.One,
        A = on.Min, B = new(on.Right, on.Top), C = on.Max, D = new(on.Left, on.Bottom),
    };

    /// <summary>An area in one colour.</summary>
    public static Quad Area(Rect on, Tint tint) => Of(Pictures.White, on, tint) with { From = new(.4f), To = new(.6f) };
}

/// <summary>An upright area of the window whose colour runs from corner to corner: upper left, upper right, lower right, lower left.</summary>
public struct Shading
{
    public Rect On;
    public Tint A, B, C, D;
}

/// <summary>A round light on an upright square of the window, added to what is below.</summary>
public readonly record struct Halo(Rect On, Tint Tint);

/// <summary>One line of text. Its glyphs are drawn by the window, at the size at which they appear.</summary>
public struct TextRun
{
    public string Text;
    public FontFace Font;

    /// <summary>Height of the font, and place of the first letter's base line, both before <see cref="Transform"/>.</summary>
    public float Size;
    public Vector2 At;
    public Matrix3x2 Transform;
    public Tint Tint;

    /// <summary>Width of the ink line around the letters, as a share of the size; 0 for none.</summary>
    public float Outline;
}

/// <summary>The two fonts of the game: white titles with an ink line, and plain text on parchment.</summary>
public enum FontFace { Title, Body }

/// <summary>
/// Everything that one picture of the game shows, from back to front. The window draws it, tests read it.
/// </summary>
public sealed class DrawList
{
    public enum Kind : byte { Quad, Shading, Text, Clip, Halos }

    /// <summary>What comes next: a quad, a shading, a text or a change of the clip, by its place in the list of that kind; or all halos.</summary>
    public readonly record struct Item(Kind Kind, int Index);

    public readonly List<Item> Items = [];
    public readonly List<Quad> Quads = [];
    public readonly List<Shading> Shadings = [];
    public readonly List<TextRun> Texts = [];

    /// <summary>They are shown together, in the place of the first.</summary>
    public readonly List<Halo> Halos = [];

    /// <summary>Areas of the window outside of which nothing is drawn; null ends the clip.</summary>
    public readonly List<Rect?> Clips = [];

    public void Clear()
    {
        Items.Clear();
        Quads.Clear();
        Shadings.Clear();
        Texts.Clear();
        Halos.Clear();
        Clips.Clear();
    }

    public void Add(in Quad quad)
    {
        Items.Add(new(Kind.Quad, Quads.Count));
        Quads.Add(quad);
    }

    /// <summary>Its edges lie between pixels: of two that meet there, both would else leave out a line of them when one was painted a frame earlier.</summary>
    public void Add(in Shading shading)
    {
        Items.Add(new(Kind.Shading, Shadings.Count));
        Shadings.Add(shading with { On = Rect.Between(Between(shading.On.Min), Between(shading.On.Max)) });

        // edges are often at half a pixel, or a hair beside it: these all go the same way
        static Vector2 Between(Vector2 corner) => new(MathF.Floor(corner.X + .3f), MathF.Floor(corner.Y + .3f));
    }

    public void Add(in Halo halo)
    {
        if (Halos.Count == 0) Items.Add(new(Kind.Halos, 0));
        Halos.Add(halo);
    }

    /// <summary>A whole picture; <paramref name="place"/> turns its drawing units, from its pivot, into pixels of the window.</summary>
    public void Add(Picture picture, in Matrix3x2 place, Tint tint, float glow = 0)
    {
        var box = picture.Box;
        var a = new Vector2(place.M11 * box.X + place.M21 * box.Y + place.M31, place.M12 * box.X + place.M22 * box.Y + place.M32);
        var across = new Vector2(place.M11, place.M12) * box.Width;
        var down = new Vector2(place.M21, place.M22) * box.Height;
        Items.Add(new(Kind.Quad, Quads.Count));
        Quads.Add(new Quad { Picture = picture, A = a, B = a + across, C = a + across + down, D = a + down, To = Vector2.One, Tint = tint, Glow = glow });
    }

    /// <summary>
    /// A picture stretched to a size, in the units of <paramref name="place"/>, from its upper left corner.
    /// Where it has slices, its edges keep their width, times <paramref name="scale"/>.
    /// </summary>
    public void Add(Picture picture, in Matrix3x2 place, Vector2 size, Tint tint, float scale = 1)
    {
        var box = picture.Box;
        if (picture.Slice is not { Length: 4 } slice) slice = noSlice;
        // edges that do not fit side by side share the room
        var fit = Math.Min(scale, Math.Min(size.X / Math.Max(slice[0] + slice[2], 1e-3f), size.Y / Math.Max(slice[1] + slice[3], 1e-3f)));
        ReadOnlySpan<float> sx = [0, slice[0] / box.Width, 1 - slice[2] / box.Width, 1], sy = [0, slice[1] / box.Height, 1 - slice[3] / box.Height, 1];
        ReadOnlySpan<float> tx = [0, slice[0] * fit, size.X - slice[2] * fit, size.X], ty = [0, slice[1] * fit, size.Y - slice[3] * fit, size.Y];
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 3; x++)
            {
                if (tx[x + 1] - tx[x] < 1e-3f || ty[y + 1] - ty[y] < 1e-3f) continue;
                Add(new Quad
                {
                    Picture = picture, Tint = tint, From = new(sx[x], sy[y]), To = new(sx[x + 1], sy[y + 1]),
                    A = Vector2.Transform(new(tx[x], ty[y]), place), B = Vector2.Transform(new(tx[x + 1], ty[y]), place),
                    C = Vector2.Transform(new(tx[x + 1], ty[y + 1]), place), D = Vector2.Transform(new(tx[x], ty[y + 1]), place),
                });
            }
    }

    static readonly float[] noSlice = [0, 0, 0, 0];

    public void Add(in TextRun text)
    {
        Items.Add(new(Kind.Text, Texts.Count));
        Texts.Add(text);
    }

    public void Clip(Rect? area)
    {
        Items.Add(new(Kind.Clip, Clips.Count));
        Clips.Add(area);
    }
}
