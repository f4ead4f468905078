using System.Diagnostics;
using System.Globalization;
using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>How fast the picture was made, printed as "name: value".</summary>
sealed class Figures
{
    readonly List<double> steps = [], built = [], submitted = [], drawn = [];
    double first, work, start, memory;
    int paintings, batches, quads;

    public void Step(TimeSpan time)
    {
        steps.Add(time.TotalMilliseconds);
        work += time.TotalMilliseconds;
    }

    public void Shown(Gallery gallery) =>
        (first, work, paintings) = ((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds, 0, gallery.Paintings);

    /// <summary>A frame waited for its drawings.</summary>
    public void Held(TimeSpan time) => work += time.TotalMilliseconds;

    public void Built(TimeSpan time, Renderer renderer)
    {
        work += time.TotalMilliseconds;
        // all that the game did until then; not what it waited so that the player sees something
        if (start == 0 && Engine.Scenes.Active == SceneConstant.HomeScene) start = first + work;
        built.Add(time.TotalMilliseconds);
        (batches, quads) = (Math.Max(batches, renderer.Batches), Math.Max(quads, renderer.Quads));
    }

    /// <summary>Reads a pixel back, which waits until all is really drawn.</summary>
    public void Drawn(GraphicsDevice device, long begin)
    {
        submitted.Add(Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
        device.GetBackBufferData(new Microsoft.Xna.Framework.Rectangle(0, 0, 1, 1), new byte[4], 0, 4);
        drawn.Add(Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
    }

    /// <summary>What the game takes, before saving a picture of it takes as much again.</summary>
    public void Weigh() => memory = Environment.WorkingSet / 1048576.0;

    public void Print()
    {
        static double Median(List<double> all) => all.Count == 0 ? 0 : all.Order().ElementAt(all.Count / 2);
        foreach (var (name, value) in (ReadOnlySpan<(string, double)>)[
            ("first_picture_ms", first), ("start_ms", start), ("first_paintings", paintings), ("step_ms", Median(steps)), ("build_ms", Median(built)), ("submit_ms", Median(submitted)), ("draw_ms", Median(drawn)),
            ("batches", batches), ("quads", quads), ("memory_mb", memory > 0 ? memory : Environment.WorkingSet / 1048576.0)])
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.##}"));
    }
}
