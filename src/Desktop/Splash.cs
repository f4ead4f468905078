using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>The lantern: icon of the window, and what it shows until the first picture of the game is painted.</summary>
sealed class Splash(Painter painter)
{
    /// <summary>Most show the icon of a window very small.</summary>
    const string Icon = "app-icon-small", Drawing = "app-icon";

    /// <summary>The colour of the night, as behind the game's own start screen.</summary>
    public static readonly Color Veil = new(0x2A, 0x1B, 0x4A);

    Painting? Paint(string drawing, float pixels)
    {
        if (Pictures.Get(drawing) is not { } picture) return null;
        var painting = new Painting(new PictureDrawing(picture), pixels / picture.Box.Width);
        painter.Fill(painting);
        return painting.Failed ? null : painting;
    }

    public void SetIcon(nint window)
    {
        if (Paint(Icon, 128)?.Cells[0] is not { } cell) return;
        // Icons want plain colours, not multiplied with their alpha.
        var pixels = cell.Pixels!;
        for (var i = 0; i < pixels.Length; i += 4)
            for (var c = 0; c < 3; c++)
                if (pixels[i + 3] != 0) pixels[i + c] = (byte)Math.Min(255, pixels[i + c] * 255 / pixels[i + 3]);
        Sdl.SetIcon(window, pixels, cell.FullWidth);
    }

    Cell? lantern;
    float painted;

    public void Draw(GraphicsDevice device)
    {
        var window = device.Viewport;
        var pixels = Math.Min(Math.Min(window.Width, window.Height) * .3f, Painting.Largest);
        if (pixels != painted) (lantern, painted) = (Paint(Drawing, pixels)?.Cells[0], pixels);
        if (lantern is not { } cell) return;
        using var texture = new Texture2D(device, cell.FullWidth, cell.FullHeight);
        texture.SetData(cell.Pixels);
        using var batch = new SpriteBatch(device);
        batch.Begin();
        batch.Draw(texture, new Microsoft.Xna.Framework.Vector2((window.Width - cell.FullWidth) / 2, (window.Height - cell.FullHeight) / 2), Color.White);
        batch.End();
    }
}
