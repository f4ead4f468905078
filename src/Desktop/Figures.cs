using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>A moment on the clock, and on one that only runs while the processor works for this thread: not while a busy machine, or the painter, lets it wait.</summary>
readonly partial record struct Moment(TimeSpan Clock, TimeSpan Work)
{
    const int OfThisThread = 3;

    [LibraryImport("libc")] private static unsafe partial int clock_gettime(int clock, long* secondsAndNanoseconds);

    /// <summary>Other systems than Linux have no such clock at hand, and tell the time.</summary>
    public static unsafe Moment Now
    {
        get
        {
            var clock = Stopwatch.GetElapsedTime(0);
            if (!OperatingSystem.IsLinux()) return new(clock, clock);
            var work = stackalloc long[2];
            _ = clock_gettime(OfThisThread, work);
            return new(clock, TimeSpan.FromSeconds(work[0]) + TimeSpan.FromTicks(work[1] / TimeSpan.NanosecondsPerTick));
        }
    }

    public static Moment operator -(Moment end, Moment begin) => new(end.Clock - begin.Clock, end.Work - begin.Work);
}

/// <summary>How fast the picture was made, printed as "name: value".</summary>
sealed class Figures
{
    readonly List<double> steps = [], built = [], submitted = [], drawn = [];
    double first, work, start, memory;
    int paintings, batches, quads;

    public void Step(Moment begin) => steps.Add(Since(begin));

    public void Shown(Gallery gallery) =>
        (first, work, paintings) = ((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds, 0, gallery.Paintings);

    /// <summary>A frame waited for its drawings.</summary>
    public void Held(Moment begin) => Since(begin);

    public void Built(Moment begin, Renderer renderer)
    {
        built.Add(Since(begin));
        // all that the game did until then; not what it waited so that the player sees something
        if (start == 0 && Engine.Scenes.Active == SceneConstant.HomeScene) start = first + work;
        (batches, quads) = (Math.Max(batches, renderer.Batches), Math.Max(quads, renderer.Quads));
    }

    /// <summary>Reads a pixel back, which waits until all is really drawn.</summary>
    public void Drawn(GraphicsDevice device, Moment begin)
    {
        submitted.Add((Moment.Now - begin).Work.TotalMilliseconds);
        device.GetBackBufferData(new Microsoft.Xna.Framework.Rectangle(0, 0, 1, 1), new byte[4], 0, 4);
        drawn.Add((Moment.Now - begin).Clock.TotalMilliseconds);
    }

    /// <summary>What the processor did since then, in milliseconds. The start counts what it took on the clock: there the player waits for the painters, too.</summary>
    double Since(Moment begin)
    {
        var time = Moment.Now - begin;
        work += time.Clock.TotalMilliseconds;
        return time.Work.TotalMilliseconds;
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
