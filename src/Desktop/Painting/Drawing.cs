using SkiaSharp;
using Svg.Skia;

namespace Lanternhold.Desktop;

/// <summary>Something that is painted once for each scale at which it is shown.</summary>
abstract class Drawing
{
    /// <summary>Its paintings, ready or on their way.</summary>
    public readonly List<Painting> Paintings = new(1);

    /// <summary>Scales that it has no painting for: the last frame in which each was wanted, and for how many in a row.</summary>
    readonly List<(float Scale, long Frame, int InARow)> wishes = [];

    /// <summary>So many scales are kept in mind. What grows or shrinks passes through more, and wants none of them for long.</summary>
    const int MostScales = 8;

    public Painting? At(float scale)
    {
        foreach (var painting in Paintings) if (painting.Scale == scale) return painting;
        return null;
    }

    /// <summary>One that is nearly as large is on its way.</summary>
    public bool IsOrdered(float scale)
    {
        foreach (var painting in Paintings) if (!painting.Ready && !painting.Failed && painting.Scale * 2 > scale) return true;
        return false;
    }

    /// <summary>One that is still to be painted.</summary>
    public Painting Add(float scale)
    {
        wishes.RemoveAll(wish => wish.Scale == scale);
        var painting = new Painting(this, scale);
        Paintings.Add(painting);
        return painting;
    }

    /// <summary>For how many frames in a row, with this one, that scale has been wanted.</summary>
    public int Want(float scale, long frame)
    {
        for (var i = 0; i < wishes.Count; i++)
            if (wishes[i] is var (wanted, last, inARow) && wanted == scale)
            {
                if (last != frame) wishes[i] = (scale, frame, inARow = last == frame - 1 ? inARow + 1 : 1);
                return inARow;
            }
        if (Paintings.Count + wishes.Count > MostScales) wishes.Clear();
        wishes.Add((scale, frame, 1));
        return 1;
    }

    /// <summary>The box to paint at that scale, in units of the drawing around its pivot.</summary>
    public abstract Rect BoxAt(float scale);

    /// <summary>The scale to paint at when that one is wanted: one of few, so that a growing picture is not painted anew in each frame.</summary>
    public abstract float StepOf(float wanted, float windowScale);

    /// <summary>All that the look depends on, to find it in the cache again; null if painting is as quick as reading.</summary>
    public virtual string? Source => null;

    /// <summary>Draws with the pivot at the canvas origin, <paramref name="scale"/> pixels to a unit. Runs on any thread.</summary>
    public abstract void Paint(SKCanvas canvas, float scale);
}

/// <summary>A picture of the game: an SVG text.</summary>
sealed class PictureDrawing(Picture picture) : Drawing
{
    /// <summary>What is shown still larger is stretched.</summary>
    const float MostPixels = 5000;

    public Picture Picture => picture;
    public override string Source => picture.Svg;
    public override Rect BoxAt(float scale) => picture.Box;

    /// <summary>Exact for what has its own size in the interface, else up to 9 % larger than wanted.</summary>
    public override float StepOf(float wanted, float windowScale)
    {
        if (picture.Soft > 0) return picture.Soft;
        var most = MostPixels / Math.Max(picture.Box.Width, picture.Box.Height);
        return Math.Min(most, windowScale * MathF.Pow(2, MathF.Ceiling(MathF.Log2(wanted / windowScale) * 8 - .05f) / 8));
    }

    public override void Paint(SKCanvas canvas, float scale)
    {
        using var svg = new SKSvg();
        if (svg.FromSvg(picture.Svg) is not { } drawing) throw new InvalidDataException("it is no drawing");
        canvas.Scale(scale);
        canvas.Translate(picture.Box.Left, picture.Box.Top);
        canvas.DrawPicture(drawing);
    }
}
