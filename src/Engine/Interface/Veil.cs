using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Darkens all that is behind a window and keeps presses from it. A warm light shows where the window stands.</summary>
public class Veil : Element
{
    [Field] public Tint colour = Tint.Parse("#C02A1B4A");
    /// <summary>Colour of the light, its distance from the upper edge, and its radius; 0 for none.</summary>
    [Field] public Tint glow = Tint.Parse("#FFA23C");
    [Field] public float glowY = 400;
    [Field] public float radius = 780;

    public Veil() { blocks = true; stretch = 0; }

    private protected override void Draw(Brush brush, Vector2 size)
    {
        brush.Area(new(0, 0, size.X, size.Y), colour);
        if (radius > 0) brush.Part(Pictures.Light, new(size.X / 2 - radius, glowY - radius, 2 * radius, 2 * radius), Vector2.Zero, Vector2.One, glow, 1);
    }
}
