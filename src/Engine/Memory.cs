using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics.X86;

namespace Lanternhold.Engine;

/// <summary>
/// Memory answers many questions as fast as one. A loop over thousands of objects asks for those that come some turns later,
/// and finds them at hand instead of waiting for each.
/// </summary>
public static class Memory
{
    /// <summary>How many turns ahead a loop does well to ask.</summary>
    public const int Ahead = 8;

    const int Line = 64;

    /// <summary>Has the beginning of an object fetched, without waiting for it. Only a hint: it never changes what happens.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static unsafe void Fetch(object? thing, int lines = 2)
    {
        if (!Sse.IsSupported) return;
        var at = *(byte**)Unsafe.AsPointer(ref thing);
        for (var line = 0; line < lines; line++) Sse.Prefetch0(at + line * Line);
    }

    /// <summary>The same for the one in a list whose turn comes a little later.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void FetchAhead<T>(List<T> all, int turn, int lines) where T : class?
    {
        if (turn + Ahead < all.Count) Fetch(all[turn + Ahead], lines);
    }

    /// <summary>
    /// A start leaves much behind, and looking through it again and again would hold up the first picture. So nobody collects it until a scene gives back what it needed,
    /// or until this room is full.
    /// </summary>
    public static void StartUncollected()
    {
        const long room = 256 << 20, ofLargeThings = 128 << 20;
        // the first collection that is asked for ends it; a machine that has not so much to spare collects as usual
        GC.TryStartNoGCRegion(room, ofLargeThings, disallowFullBlockingGC: true);
    }

    /// <summary>
    /// Gives back to the machine what was needed only to make a scene: a third of all objects' memory, and what painting left free. It takes some hundredths of a second, so call it behind a cover.
    /// Without a window nothing happens.
    /// </summary>
    public static unsafe void GiveBack()
    {
        if (Screen.Painter == null) return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // glibc keeps what native code has freed until it is asked; other systems lack the function and the need
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim)) ((delegate* unmanaged<nuint, int>)trim)(0);
        if (OperatingSystem.IsLinux()) LetGoOfShaderCompiler();
    }

    /// <summary>
    /// The graphics driver brings a compiler for its shaders, which has nothing to do once a scene was drawn. 40 MB of its code would stay with the game; should it be called again, the system brings back
    /// the few pages that it runs through.
    /// </summary>
    static unsafe void LetGoOfShaderCompiler()
    {
        const int notNeeded = 4;
        if (!NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "madvise", out var advise)) return;
        // only code, which nobody writes to: anything else would be lost
        foreach (var line in File.ReadLines("/proc/self/maps").Where(line => line.Contains(" r-xp ") && line.Contains("/libLLVM")))
        {
            var ends = line.Split(' ')[0].Split('-').Select(end => nuint.Parse(end, NumberStyles.HexNumber)).ToArray();
            _ = ((delegate* unmanaged<nuint, nuint, int, int>)advise)(ends[0], ends[1] - ends[0], notNeeded);
        }
    }

    /// <summary>
    /// What native code frees in one frame it has again in the next. Left to itself glibc gives the graphics driver's share back to the machine in between, and each
    /// page of it costs anew: a third of a large frame without a graphics card.
    /// </summary>
    public static unsafe void KeepForFrames()
    {
        const int trimThreshold = -1, kept = 64 << 20;
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var set)) ((delegate* unmanaged<int, int, int>)set)(trimThreshold, kept);
    }
}
