using Microsoft.Xna.Framework.Graphics;
using Area = Microsoft.Xna.Framework.Rectangle;
using XnaColor = Microsoft.Xna.Framework.Color;

namespace Lanternhold.Desktop;

/// <summary>
/// The halos of all lamps. Hundreds lie over one another, and nothing in them is sharp: they are added up in a small picture, which is then stretched over the window,
/// so that a pixel there pays for one and not for each.
/// </summary>
sealed class Halos(GraphicsDevice device) : IDisposable
{
    /// <summary>Pixels of the window to one of the picture, and to the side of a square of it. Only squares into which a halo reaches are shown.</summary>
    const int Coarse = 4, Square = 32;

    /// <summary>A smaller one would flicker in so coarse a picture when it moves, and costs little by itself.</summary>
    public const float Least = 32;

    readonly SpriteBatch sprites = new(device);
    readonly List<(Texture2D Texture, Area Part, Rect On, XnaColor Colour)> all = [];
    readonly List<(Rect On, Vector2 From, Vector2 To)> rows = [];
    bool[] lit = [];
    int columns, lines;

    /// <summary>The light of all together.</summary>
    public RenderTarget2D? Picture { get; private set; }

    public void Clear() => all.Clear();

    public void Add(Texture2D texture, Cell cell, Rect on, XnaColor colour)
    {
        if (all.Count == 0) Begin();
        all.Add((texture, new(cell.Left, cell.Top, cell.Width, cell.Height), on, colour));
        var (middle, radius) = (on.Centre, on.Width / 2);
        var (right, bottom) = (Math.Min(columns - 1, (int)(on.Right / Square)), Math.Min(lines - 1, (int)(on.Bottom / Square)));
        for (var y = Math.Max(0, (int)(on.Top / Square)); y <= bottom; y++)
            for (var x = Math.Max(0, (int)(on.Left / Square)); x <= right; x++)
            {
                var nearest = Vector2.Clamp(middle, new Vector2(x, y) * Square, new Vector2(x + 1, y + 1) * Square);
                if (Vector2.DistanceSquared(nearest, middle) < radius * radius) lit[y * columns + x] = true;
            }
    }

    void Begin()
    {
        var (width, height) = ((device.Viewport.Width - 1) / Square + 1, (device.Viewport.Height - 1) / Square + 1);
        if ((width, height) != (columns, lines))
        {
            (columns, lines, lit) = (width, height, new bool[width * height]);
            Picture?.Dispose();
            Picture = new(device, width * Square / Coarse, height * Square / Coarse);
        }
        Array.Clear(lit);
    }

    /// <summary>Where there is light: rows of squares, and the part of the picture for each, from 0 to 1.</summary>
    public List<(Rect On, Vector2 From, Vector2 To)> FindLit()
    {
        rows.Clear();
        var size = new Vector2(columns, lines);
        for (int at = 0, end; all.Count > 0 && at < lit.Length; at = end)
        {
            end = at + 1;
            if (!lit[at]) continue;
            while (end % columns != 0 && lit[end]) end++;
            Vector2 from = new(at % columns, at / columns), to = new(from.X + end - at, from.Y + 1);
            rows.Add((Rect.Between(from * Square, to * Square), from / size, to / size));
        }
        return rows;
    }

    /// <summary>Adds them up. Comes before all that is painted into the window itself.</summary>
    public void Paint()
    {
        if (all.Count == 0) return;
        device.SetRenderTarget(Picture);
        device.Clear(XnaColor.Transparent);
        sprites.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp, DepthStencilState.None, RasterizerState.CullNone, null, Microsoft.Xna.Framework.Matrix.CreateScale(1f / Coarse) * Renderer.Widen(device));
        foreach (var (texture, part, on, colour) in all)
            sprites.Draw(texture, new Microsoft.Xna.Framework.Vector2(on.Left, on.Top), part, colour, 0, default, new Microsoft.Xna.Framework.Vector2(on.Width / part.Width, on.Height / part.Height), SpriteEffects.None, 0);
        sprites.End();
        device.SetRenderTarget(null);
    }

    public void Dispose()
    {
        Picture?.Dispose();
        sprites.Dispose();
    }
}
