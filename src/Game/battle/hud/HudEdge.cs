namespace Lanternhold;

/// <summary>Where marks can lie on the battle, in interface units: with room for their arrows at the sides, clear of the ribbon above, the middle button below, and the thumbs in the lower corners.</summary>
static class HudEdge
{
    const float side = 46, above = 262, below = 232, thumbs = 440, thumbWidth = 400;

    /// <summary>The place for a mark of that half size which is nearest to what it is about.</summary>
    public static Vector2 Hold(Vector2 at, Vector2 half)
    {
        var all = Ui.Size;
        var x = Between(at.X, half.X + side, all.X - half.X - side);
        var isOverThumbs = x - half.X < thumbWidth || x + half.X > all.X - thumbWidth;
        // above and below it stays on the road that it means
        return new(x, Between(at.Y, half.Y + above, all.Y - half.Y - (isOverThumbs ? thumbs : below)));
    }

    /// <summary>In a window too narrow or too flat for all of that, the middle of what is left.</summary>
    static float Between(float at, float from, float to) => from < to ? Math.Clamp(at, from, to) : (from + to) / 2;
}
