using System.Runtime.InteropServices;
using System.Security.Cryptography;
using SkiaSharp;

namespace Lanternhold.Desktop;

/// <summary>
/// The large libraries of the system are loaded on another thread, before the window asks for them. The largest is the compiler in the graphics driver,
/// whose name differs from system to system: where it lay is kept from start to start.
/// </summary>
static class Libraries
{
    const string Compiler = "/libLLVM";

    static string File => Path.Combine(Home.Cache, "driver");

    public static void Prepare()
    {
        if (System.IO.File.Exists(File)) NativeLibrary.TryLoad(System.IO.File.ReadAllText(File), out _);
        // whoever uses them first loads them
        SHA256.HashData([]);
        new SKPaint().Dispose();
    }

    /// <summary>To be called when the window has drawn something.</summary>
    public static void Remember()
    {
        if (!OperatingSystem.IsLinux() || System.IO.File.ReadLines("/proc/self/maps").FirstOrDefault(static line => line.Contains(Compiler)) is not { } found) return;
        try { System.IO.File.WriteAllText(File, found[found.IndexOf('/')..]); }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException) { Log.Warn($"The next start is slower: {cause.Message}"); }
    }
}
