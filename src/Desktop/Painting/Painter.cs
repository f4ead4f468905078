using System.Collections.Concurrent;
using SkiaSharp;

namespace Lanternhold.Desktop;

/// <summary>Paints on threads of its own, or finds in the cache folder what was painted before.</summary>
sealed class Painter : IDisposable
{
    readonly BlockingCollection<Painting> waiting = [];
    readonly ConcurrentQueue<Painting> done = new();
    readonly PaintCache cache;

    public Painter(PaintCache cache)
    {
        this.cache = cache;
        for (var i = Math.Clamp(Environment.ProcessorCount - 1, 1, 8); i > 0; i--)
            new Thread(Work) { IsBackground = true, Name = "Painter", Priority = ThreadPriority.BelowNormal }.Start();
    }

    public void Add(Painting painting) => waiting.Add(painting);

    public bool TryTake(out Painting? painting) => done.TryDequeue(out painting);

    void Work()
    {
        foreach (var painting in waiting.GetConsumingEnumerable())
        {
            Fill(painting);
            if (painting is { Failed: false, Drawing: PictureDrawing }) painting.Trim();
            done.Enqueue(painting);
        }
    }

    /// <summary>At once: finds it in the cache, or paints it. One that can't be painted has failed.</summary>
    public void Fill(Painting painting)
    {
        try
        {
            var key = cache.KeyOf(painting);
            if (key != null && cache.Read(key, painting)) return;
            Paint(painting);
            if (key != null) cache.Write(key, painting);
        }
        catch (Exception cause)
        {
            painting.Failed = true;
            Log.Error($"{(painting.Drawing as PictureDrawing)?.Picture.Name ?? "A letter"} could not be painted: {cause.Message}");
        }
    }

    static unsafe void Paint(Painting painting)
    {
        foreach (var cell in painting.Cells)
        {
            var info = new SKImageInfo(cell.FullWidth, cell.FullHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
            cell.Pixels = new byte[info.BytesSize];
            fixed (byte* pixels = cell.Pixels)
            {
                using var surface = SKSurface.Create(info, (nint)pixels);
                var canvas = surface.Canvas;
                // Outside of the box nothing shows, so that the border of an outer edge stays clear and softens it.
                canvas.ClipRect(SKRect.Create(Cell.Border - cell.X, Cell.Border - cell.Y, painting.Size.X, painting.Size.Y));
                canvas.Translate(Cell.Border - cell.X, Cell.Border - cell.Y);
                canvas.Scale(painting.Size.X / (painting.Box.Width * painting.Scale), painting.Size.Y / (painting.Box.Height * painting.Scale));
                canvas.Translate(-painting.Box.Left * painting.Scale, -painting.Box.Top * painting.Scale);
                painting.Drawing.Paint(canvas, painting.Scale);
                canvas.Flush();
            }
        }
    }

    public void Dispose() => waiting.CompleteAdding();
}
