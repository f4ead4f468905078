using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Lines and rings of any size in the window, always with smooth edges: one drawing of a line's cross-section, stretched.</summary>
public static class Lines
{
    static readonly Picture across = Pictures.FromSvg("line", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -10 20 20"><rect x="-10" y="-8" width="20" height="16" fill="#FFFFFF"/></svg>""", across: true);

    // the drawing is a little higher than the line in it
    const float Edge = 20f / 16;

    /// <summary>A straight line, in pixels; its ends may differ in width.</summary>
    public static void Line(this DrawList list, Vector2 from, Vector2 to, float width, Tint tint, float glow = 0, float endWidth = -1)
    {
        var along = to - from;
        if (along.LengthSquared() < 1e-6f) return;
        var side = Vector2.Normalize(new Vector2(along.Y, -along.X)) * (Edge / 2);
        var (a, b) = (side * width, side * (endWidth < 0 ? width : endWidth));
        list.Add(new Quad { Picture = across, A = from + a, B = to + b, C = to - b, D = from - a, From = new(.4f, 0), To = new(.6f, 1), Tint = tint, Glow = glow });
    }

    /// <summary>A circle, in pixels.</summary>
    /// <param name="dotted">Every other part of it is left out.</param>
    public static void Ring(this DrawList list, Vector2 centre, float radius, float width, Tint tint, float glow = 0, bool dotted = false)
    {
        // so many that its corners stay within a quarter of a pixel
        var parts = Math.Clamp((int)(4.5f * MathF.Sqrt(radius)), 16, 96) / 2 * 2;
        var (inner, outer) = (radius - width * Edge / 2, radius + width * Edge / 2);
        var last = Vector2.UnitX;
        for (var i = 1; i <= parts; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / parts);
            var next = new Vector2(cos, sin);
            if (!dotted || i % 2 == 0)
                list.Add(new Quad { Picture = across, A = centre + last * outer, B = centre + next * outer, C = centre + next * inner, D = centre + last * inner,
                From = new(.4f, 0), To = new(.6f, 1), Tint = tint, Glow = glow });
            last = next;
        }
    }
}

/// <summary>A beam from its object to a point of the world that the game moves.</summary>
public sealed class BeamView : View
{
    /// <summary>Its other end, in the world.</summary>
    public Vector2 End { get; set; }

    /// <summary>In world units.</summary>
    [Field] public float width = .1f;
    [Field] public Tint tint = Tint.White;
    [Field] public float glow;

    public BeamView() => layer = Above;

    protected internal override float Reach => Vector2.Distance(Object.Position, End) + width;

    protected internal override void Draw(DrawList list, in Matrix3x2 place) =>
        list.Line(place.Translation, Camera.ToWindow(End), width * Camera.PixelsPerUnit, tint, glow);
}

/// <summary>The range of something, as a circle on the ground around its object.</summary>
public sealed class RangeView : View
{
    [Field] public float radius = 1;
    [Field] public Tint tint = Tint.White;
    /// <summary>How much of the colour its inside has.</summary>
    [Field] public float filled = .12f;
    /// <summary>Width of the rim in world units.</summary>
    [Field] public float rim = .05f;
    [Field] public bool dotted;

    /// <summary>How much of it is seen, from 0 to 1, while something else matters more.</summary>
    public float Clear { get; set; } = 1;

    public RangeView() => layer = Marks;

    protected internal override float Reach => radius + rim;

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        var pixels = radius * Camera.PixelsPerUnit * MathF.Abs(Object.Scale.X);
        if (filled > 0) list.Add(Pictures.Disc, Matrix3x2.CreateScale(pixels / 64) * Matrix3x2.CreateTranslation(place.Translation), tint.Fade(filled * Clear));
        list.Ring(place.Translation, pixels, rim * Camera.PixelsPerUnit, tint.Fade(Clear), dotted: dotted);
    }
}

/// <summary>What a moving object leaves behind it for a moment: a line that narrows to nothing.</summary>
public sealed class TrailView : View
{
    const int Length = 32;
    readonly Vector2[] points = new Vector2[Length];
    int count, first;

    /// <summary>At its object, in world units.</summary>
    [Field] public float width = .12f;
    /// <summary>Steps of 1/60 s that it lasts, up to 32.</summary>
    [Field] public int steps = 10;
    [Field] public Tint tint = Tint.White.Fade(.6f);
    [Field] public float glow;

    public TrailView() => layer = Above - 1;

    protected override void OnShow() => Clear();

    /// <summary>Forgets the way so far, after a leap from one place to another.</summary>
    public void Clear() => count = 0;

    public override void OnLateFrame()
    {
        if (Time.Delta <= 0) return;
        first = (first + Length - 1) % Length;
        points[first] = Object.Position;
        count = Math.Min(count + 1, Math.Clamp(steps, 2, Length));
    }

    protected internal override float Reach => count < 2 ? 0 : Vector2.Distance(points[first], points[(first + count - 1) % Length]) + 1;

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        var pixels = width * Camera.PixelsPerUnit;
        for (var i = 0; i + 1 < count; i++)
            list.Line(Camera.ToWindow(points[(first + i) % Length]), Camera.ToWindow(points[(first + i + 1) % Length]),
                pixels * (1 - i / (float)count), tint, glow, pixels * (1 - (i + 1) / (float)count));
    }
}
