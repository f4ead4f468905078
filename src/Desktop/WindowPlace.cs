using System.Globalization;
using Microsoft.Xna.Framework;

namespace Lanternhold.Desktop;

/// <summary>Size and place of the window, kept from run to run. At first it stands upright, 9:16, as large as the screen allows.</summary>
sealed class WindowPlace(Microsoft.Xna.Framework.Game game, GraphicsDeviceManager graphics, (int Width, int Height)? wanted)
{
    static string File => Path.Combine(Home.Folder, "window.txt");

    /// <summary>Left, top, width, height of the window when it doesn't fill the screen.</summary>
    int[] free = [];

    public void Restore()
    {
        var screen = Sdl.UsableScreen() ?? [0, 0, 1080, 1920];
        var kept = Read();
        if (wanted is { } size) free = [screen[0], screen[1], size.Width, size.Height];
        else if (kept != null && IsReachable(kept, screen)) free = kept[..4];
        else
        {
            // Room for a title bar.
            var height = Math.Min(1920, Math.Min((int)(screen[3] * .93f), (int)(screen[2] * 16 / 9f)));
            free = [screen[0] + (screen[2] - height * 9 / 16) / 2, screen[1] + (screen[3] - height) / 2, height * 9 / 16, height];
        }
        Apply();
        Sdl.SetMinimumSize(game.Window.Handle, 270, 270);
        if (wanted == null && kept is [.., 1]) ToggleFullScreen();
    }

    void Apply()
    {
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = (free[2], free[3]);
        graphics.ApplyChanges();
        game.Window.Position = new Point(free[0], free[1]);
    }

    public void ToggleFullScreen()
    {
        if (!graphics.IsFullScreen)
        {
            Remember();
            graphics.IsFullScreen = true;
            graphics.ApplyChanges();
        }
        else
        {
            graphics.IsFullScreen = false;
            Apply();
        }
    }

    void Remember()
    {
        if (graphics.IsFullScreen || Sdl.IsMinimized(game.Window.Handle) || Sdl.IsMaximized(game.Window.Handle)) return;
        var bounds = game.Window.ClientBounds;
        free = [game.Window.Position.X, game.Window.Position.Y, bounds.Width, bounds.Height];
    }

    public void Save()
    {
        Remember();
        try { System.IO.File.WriteAllText(File, string.Join(' ', free.Append(graphics.IsFullScreen ? 1 : 0))); }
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
