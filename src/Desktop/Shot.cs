using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Lanternhold.Desktop;

/// <summary>Saves what the window shows.</summary>
static class Shot
{
    public static void Save(GraphicsDevice device, string path)
    {
        var (width, height) = (device.PresentationParameters.BackBufferWidth, device.PresentationParameters.BackBufferHeight);
        var pixels = new byte[width * height * 4];
        device.GetBackBufferData(pixels);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}
