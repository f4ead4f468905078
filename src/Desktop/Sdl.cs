using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;

namespace Lanternhold.Desktop;

/// <summary>The few calls that the window makes past MonoGame, into the library on which it stands.</summary>
static unsafe partial class Sdl
{
    const string Library = "SDL2";
    const uint Audio = 0x10;

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Find);

    /// <summary>Each system has its own name for the file. It lies beside MonoGame, which has loaded it already.</summary>
    static nint Find(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library) return 0;
        foreach (var file in (string[])["SDL2.dll", "libSDL2-2.0.so.0", "libSDL2-2.0.0.dylib"])
            if (NativeLibrary.TryLoad(file, assembly, path, out var found)) return found;
        return 0;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct AudioSpec
    {
        public int Frequency;
        public ushort Format;
        public byte Channels, Silence;
        public ushort Samples, Padding;
        public uint Size;
        public delegate* unmanaged[Cdecl]<nint, float*, int, void> Callback;
        public nint UserData;
    }

    [LibraryImport(Library)] private static partial int SDL_InitSubSystem(uint flags);
    [LibraryImport(Library)] private static partial uint SDL_OpenAudioDevice(nint device, int capture, AudioSpec* wanted, AudioSpec* got, int changes);
    [LibraryImport(Library)] private static partial void SDL_PauseAudioDevice(uint device, int pause);
    [LibraryImport(Library)] private static partial void SDL_CloseAudioDevice(uint device);
    [LibraryImport(Library)] private static partial nint SDL_GetError();
    [LibraryImport(Library)] private static partial void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<nint, byte*, int> watch, nint data);
    [LibraryImport(Library)] private static partial nint SDL_CreateRGBSurfaceWithFormatFrom(void* pixels, int width, int height, int depth, int pitch, uint format);
    [LibraryImport(Library)] private static partial void SDL_FreeSurface(nint surface);
    [LibraryImport(Library)] private static partial void SDL_SetWindowIcon(nint window, nint surface);
    [LibraryImport(Library)] private static partial void SDL_SetWindowMinimumSize(nint window, int width, int height);
    [LibraryImport(Library)] private static partial int SDL_GetDisplayUsableBounds(int display, int* bounds);
    [LibraryImport(Library)] private static partial uint SDL_GetWindowFlags(nint window);
    [LibraryImport(Library)] private static partial void SDL_MaximizeWindow(nint window);
    [LibraryImport(Library)] private static partial nint SDL_GetClipboardText();
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial int SDL_SetClipboardText(string text);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial int SDL_OpenURL(string url);
    [LibraryImport(Library)] private static partial void SDL_free(nint memory);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint SDL_GL_GetProcAddress(string name);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial int SDL_setenv(string name, string value, int overwrite);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial int SDL_ShowSimpleMessageBox(uint kind, string title, string text, nint window);

    const string X11 = "libX11.so.6";
    [LibraryImport(X11)] private static partial nint XOpenDisplay(nint name);
    [LibraryImport(X11)] private static partial int XCloseDisplay(nint display);
    [LibraryImport(X11)] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XInternAtom(nint display, string name, int onlyIfExists);
    [LibraryImport(X11)] private static partial nint* XListProperties(nint display, nint window, out int count);
    [LibraryImport(X11)] private static partial int XFree(void* memory);

    /// <summary>Whether somebody looks after the windows of this screen. Where nobody does, none fills the screen by asking for it.</summary>
    public static bool IsScreenManaged()
    {
        if (!OperatingSystem.IsLinux()) return true;
        try
        {
            var display = XOpenDisplay(0);
            if (display == 0) return true;
            var manager = XInternAtom(display, "_NET_SUPPORTING_WM_CHECK", 0);
            var known = XListProperties(display, XDefaultRootWindow(display), out var count);
            var isManaged = new Span<nint>(known, count).Contains(manager);
            if (known != null) _ = XFree(known);
            _ = XCloseDisplay(display);
            return isManaged;
        }
        catch (DllNotFoundException) { return true; }
    }

    /// <summary>Calls back on a thread of its own for every block of sound. 0 if there is no device, with the reason.</summary>
    public static uint OpenAudio(AudioSpec wanted, out string error)
    {
        error = "";
        AudioSpec got;
        var device = SDL_InitSubSystem(Audio) == 0 ? SDL_OpenAudioDevice(0, 0, &wanted, &got, 0) : 0;
        if (device == 0) error = Marshal.PtrToStringUTF8(SDL_GetError()) ?? "";
        else SDL_PauseAudioDevice(device, 0);
        return device;
    }

    public static void CloseAudio(uint device) => SDL_CloseAudioDevice(device);

    /// <summary>Sees every event of the window in its order, also those that begin and end within one frame.</summary>
    public static void Watch(delegate* unmanaged[Cdecl]<nint, byte*, int> watch) => SDL_AddEventWatch(watch, 0);

    public static void SetIcon(nint window, byte[] rgba, int size)
    {
        const uint Rgba32 = 376840196;
        fixed (byte* pixels = rgba)
        {
            var surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels, size, size, 32, size * 4, Rgba32);
            SDL_SetWindowIcon(window, surface);
            SDL_FreeSurface(surface);
        }
    }

    public static void SetMinimumSize(nint window, int width, int height) => SDL_SetWindowMinimumSize(window, width, height);

    /// <summary>The part of the first screen that no task bar covers: x, y, width, height.</summary>
    public static int[]? UsableScreen()
    {
        var bounds = stackalloc int[4];
        return SDL_GetDisplayUsableBounds(0, bounds) == 0 ? [bounds[0], bounds[1], bounds[2], bounds[3]] : null;
    }

    public static string Copied()
    {
        var text = SDL_GetClipboardText();
        var read = Marshal.PtrToStringUTF8(text) ?? "";
        SDL_free(text);
        return read;
    }

    public static void Copy(string text) => _ = SDL_SetClipboardText(text);

    /// <summary>Lets the program that the system has for a file show it.</summary>
    public static void Open(string path) => _ = SDL_OpenURL(new Uri(path).AbsoluteUri);

    /// <summary>A box of the system's own, which waits until it was read: for when the game can't draw one.</summary>
    public static void Tell(string text)
    {
        const uint Error = 0x10;
        const int Width = 56;
        var (lines, line) = (new StringBuilder(), 0);
        foreach (var word in text.Split(' '))
        {
            lines.Append(line > 0 && line + word.Length > Width ? '\n' : ' ').Append(word);
            line = lines.Length - lines.ToString().LastIndexOf('\n');
        }
        _ = SDL_ShowSimpleMessageBox(Error, "Lanternhold", lines.ToString().TrimStart(), 0);
    }

    /// <summary>
    /// Mesa, the graphics driver of most Linux systems, then works on a thread of its own: the window's is done with a large battle's frame in three quarters of the time.
    /// To be asked for before anything is drawn.
    /// </summary>
    public static void LetDriverWorkAside()
    {
        _ = SDL_setenv("mesa_glthread", "true", 0);
        // it would tell the terminal that somebody asked
        _ = SDL_setenv("MESA_DEBUG", "silent", 0);
    }

    /// <summary>Tells the graphics driver that its shaders are compiled. On Linux it gives back 6 MB, and takes them again should there be another.</summary>
    public static void EndCompiling()
    {
        if (SDL_GL_GetProcAddress("glReleaseShaderCompiler") is not 0 and var release) ((delegate* unmanaged<void>)release)();
    }

    public static void Maximize(nint window) => SDL_MaximizeWindow(window);
    public static bool IsMinimized(nint window) => (SDL_GetWindowFlags(window) & 0x40) != 0;
    public static bool IsMaximized(nint window) => (SDL_GetWindowFlags(window) & 0x80) != 0;
}
