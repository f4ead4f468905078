using System.Diagnostics;
using System.Globalization;
using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>How fast the picture was made, printed as "name: value".</summary>
sealed class Figures
{
    readonly List<double> steps = [], built = [], drawn = [];
    double first;
    int paintings, batches, quads;

    public void Step(TimeSpan time) => steps.Add(time.TotalMilliseconds);

    public void Shown(Gallery gallery) =>
        (first, paintings) = ((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds, gallery.Paintings);

    public void Built(TimeSpan time, Renderer renderer)
    {
        built.Add(time.TotalMilliseconds);
        (batches, quads) = (Math.Max(batches, renderer.Batches), Math.Max(quads, renderer.Quads));
    }

    /// <summary>Reads a pixel back, which waits until all is really drawn.</summary>
    public void Drawn(GraphicsDevice device, long begin)
    {
        device.GetBackBufferData(new Microsoft.Xna.Framework.Rectangle(0, 0, 1, 1), new byte[4], 0, 4);
        drawn.Add(Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
    }

    public void Print()
    {
        static double Median(List<double> all) => all.Count == 0 ? 0 : all.Order().ElementAt(all.Count / 2);
        foreach (var (name, value) in (ReadOnlySpan<(string, double)>)[
            ("first_picture_ms", first), ("first_paintings", paintings), ("step_ms", Median(steps)), ("build_ms", Median(built)), ("draw_ms", Median(drawn)),
            ("batches", batches), ("quads", quads), ("memory_mb", Environment.WorkingSet / 1048576.0)])
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.##}"));
    }
}
