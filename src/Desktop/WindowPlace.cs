using System.Globalization;
using Microsoft.Xna.Framework;

namespace Lanternhold.Desktop;

/// <summary>Size and place of the window, kept from run to run. At first it has the shape of the screen, wide or upright, and is as large as that allows.</summary>
sealed class WindowPlace(Microsoft.Xna.Framework.Game game, GraphicsDeviceManager graphics, (int Width, int Height)? wanted)
{
    const int FullScreen = 1, Maximized = 2;

    static string File => Path.Combine(Home.Folder, "window.txt");

    /// <summary>Left, top, width, height of the window when it doesn't fill the screen.</summary>
    int[] free = [];

    /// <summary>It fills a screen on which nobody looks after windows, so that it has to do that by itself.</summary>
    bool fills;

    /// <summary>Where the window says it stands after it was put in its place. Title bars make that differ, so that only how far it was moved since is kept.</summary>
    Point? settled;

    public void Restore()
    {
        var screen = Sdl.UsableScreen() ?? [0, 0, 1080, 1920];
        var kept = Read();
        if (wanted is { } size) free = [screen[0], screen[1], size.Width, size.Height];
        else if (kept != null && IsReachable(kept, screen)) free = kept[..4];
        else
        {
            var (shape, highest) = screen[2] > screen[3] ? (16 / 9f, 1080) : (9 / 16f, 1920);
            // Room for a title bar.
            var height = Math.Min(highest, (int)Math.Min(screen[3] * .9f, screen[2] * .96f / shape));
            var width = (int)(height * shape);
            free = [screen[0] + (screen[2] - width) / 2, screen[1] + (screen[3] - height) / 2, width, height];
        }
        Resize(free[2], free[3]);
        game.Window.Position = new Point(free[0], free[1]);
        Sdl.SetMinimumSize(game.Window.Handle, 270, 270);
        if (wanted != null || kept == null) return;
        if (kept[4] == FullScreen) ToggleFullScreen();
        else if (kept[4] == Maximized) Sdl.Maximize(game.Window.Handle);
    }

    void Resize(int width, int height)
    {
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (width, height);
        graphics.ApplyChanges();
    }

    /// <summary>To be called when the window has been seen for a moment.</summary>
    public void Settle()
    {
        if (!graphics.IsFullScreen && !Sdl.IsMaximized(game.Window.Handle)) settled = game.Window.Position;
    }

    public bool IsFullScreen => graphics.IsFullScreen || fills;

    public void ToggleFullScreen()
    {
        if (!IsFullScreen)
        {
            Remember();
            if (!Sdl.IsScreenManaged() && Sdl.UsableScreen() is { } screen)
            {
                fills = true;
                game.Window.Position = new(screen[0], screen[1]);
                Resize(screen[2], screen[3]);
                return;
            }
            graphics.IsFullScreen = true;
            graphics.ApplyChanges();
        }
        else
        {
            graphics.IsFullScreen = false;
            Resize(free[2], free[3]);
            if (fills) game.Window.Position = new(free[0], free[1]);
            fills = false;
        }
    }

    void Remember()
    {
        if (IsFullScreen || Sdl.IsMinimized(game.Window.Handle) || Sdl.IsMaximized(game.Window.Handle)) return;
        var (bounds, moved) = (game.Window.ClientBounds, settled is { } at ? game.Window.Position - at : Point.Zero);
        free = [free[0] + moved.X, free[1] + moved.Y, bounds.Width, bounds.Height];
        settled += moved;
    }

    public void Save()
    {
        Remember();
        try { System.IO.File.WriteAllText(File, string.Join(' ', free.Append(IsFullScreen ? FullScreen : Sdl.IsMaximized(game.Window.Handle) ? Maximized : 0))); }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException) { Log.Warn($"The place of the window is forgotten: {cause.Message}"); }
    }

    static int[]? Read()
    {
        if (!System.IO.File.Exists(File)) return null;
        var numbers = System.IO.File.ReadAllText(File).Split(' ').Select(p => int.TryParse(p, CultureInfo.InvariantCulture, out var n) ? n : (int?)null).ToArray();
        return numbers.Length == 5 && !numbers.Contains(null) ? [.. numbers.Select(n => n!.Value)] : null;
    }

    /// <summary>Whether its title bar can be grasped; a second screen may be gone.</summary>
    static bool IsReachable(int[] window, int[] screen) =>
        window[2] >= 270 && window[3] >= 270 && window[2] <= 8192 && window[3] <= 8192
        && window[0] + window[2] > screen[0] + 100 && window[0] < screen[0] + screen[2] - 100 && window[1] >= screen[1] - 10 && window[1] < screen[1] + screen[3] - 50;
}
