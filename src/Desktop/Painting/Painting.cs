using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>A drawing at one scale: one cell of an atlas page, or many textures of its own if it is large.</summary>
sealed class Painting
{
    /// <summary>Cells are not larger than this, without their border.</summary>
    public const int Largest = 1000;

    public readonly Drawing Drawing;

    /// <summary>Pixels to a unit of the drawing.</summary>
    public readonly float Scale;
    public readonly Rect Box;

    /// <summary>Whole pixels, which the box fills to its edge: it is stretched by the rest of a pixel, so that the edge is not half clear.</summary>
    public readonly Vector2 Size;
    public readonly Cell[] Cells;

    public bool Ready, Failed;

    /// <summary>Last frame in which it was wanted.</summary>
    public long Wanted;

    /// <summary>The least and the largest scale that it was found for: it fits all between them, too, and nobody has to reckon.</summary>
    float least = float.PositiveInfinity, most;

    public bool Serves(float scale) => scale >= least && scale <= most;
    public void Serve(float scale) => (least, most) = (Math.Min(least, scale), Math.Max(most, scale));

    /// <summary>The window has another scale.</summary>
    public void ServeNone() => (least, most) = (float.PositiveInfinity, 0);

    public Painting(Drawing drawing, float scale)
    {
        (Drawing, Scale, Box) = (drawing, scale, drawing.BoxAt(scale));
        var (width, height) = PixelsOf(Box, scale);
        Size = new(width, height);
        var (columns, rows) = ((width - 1) / Largest + 1, (height - 1) / Largest + 1);
        Cells = new Cell[columns * rows];
        for (var i = 0; i < Cells.Length; i++)
        {
            var (x, y) = (i % columns * Largest, i / columns * Largest);
            Cells[i] = new Cell(x, y, Math.Min(Largest, width - x), Math.Min(Largest, height - y))
            {
                From = new Vector2(x, y) / Size,
                To = Vector2.Min(new Vector2(x + Largest, y + Largest) / Size, Vector2.One),
            };
        }
    }

    static (int Width, int Height) PixelsOf(Rect box, float scale) =>
        (Math.Max(1, (int)MathF.Ceiling(box.Width * scale - .01f)), Math.Max(1, (int)MathF.Ceiling(box.Height * scale - .01f)));

    public bool IsTiled => Cells.Length > 1;

    /// <summary>A painting of that scale would be tiled.</summary>
    public static bool IsLarge(Drawing drawing, float scale) => PixelsOf(drawing.BoxAt(scale), scale) is (> Largest, _) or (_, > Largest);

    /// <summary>Cuts off what is wholly clear: many drawings leave room around them, which would be painted over and over.</summary>
    public void Trim()
    {
        if (IsTiled) return;
        var cell = Cells[0];
        cell.Trim();
        (cell.From, cell.To) = (new Vector2(cell.X, cell.Y) / Size, new Vector2(cell.X + cell.Width, cell.Y + cell.Height) / Size);
    }
}

/// <summary>A rectangle of a painting, in pixels, with a border around it: an edge takes in half a pixel of it, and smoothing as much again and a hair of the next, which must not be what lay there before.</summary>
sealed class Cell(int x, int y, int width, int height)
{
    public const int Border = 2;

    public int X { get; private set; } = x;
    public int Y { get; private set; } = y;
    public int Width { get; private set; } = width;
    public int Height { get; private set; } = height;

    /// <summary>The part of the drawing's box that it shows, from 0 to 1.</summary>
    public Vector2 From, To;

    /// <summary>Where it lies in its texture: of the first pixel inside the border.</summary>
    public Texture2D? Texture;
    public int Left, Top;

    /// <summary>Until it is uploaded: colours multiplied with their alpha. What was cut off leaves room behind them.</summary>
    public byte[]? Pixels;

    public int FullWidth => Width + 2 * Border;
    public int FullHeight => Height + 2 * Border;

    public void Trim()
    {
        var pixels = MemoryMarshal.Cast<byte, int>(Pixels.AsSpan());
        var (left, top, right, bottom) = (Width, Height, 0, 0);
        for (var y = 0; y < Height; y++)
        {
            var row = pixels.Slice((y + Border) * FullWidth + Border, Width);
            var first = row.IndexOfAnyExcept(0);
            if (first < 0) continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        if (right == 0 || (right - left) * (bottom - top) == Width * Height) return;
        var (wide, high) = (right - left + 2 * Border, bottom - top + 2 * Border);
        for (var y = 0; y < high; y++) pixels.Slice((y + top) * FullWidth + left, wide).CopyTo(pixels[(y * wide)..]);
        (X, Y, Width, Height) = (X + left, Y + top, right - left, bottom - top);
    }
}
