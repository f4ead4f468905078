namespace Lanternhold;

/// <summary>Where marks can lie on the battle, in interface units: with room for their arrows at the sides, clear of what hangs above, the middle button below, and the thumbs in the lower corners.</summary>
static class HudEdge
{
    const float side = 46, above = 262, below = 232, thumbs = 440, thumbWidth = 400;

    /// <summary>
    /// In a wide window marks lie right at the upper and lower edge: between purse and day at the left and the pause at the right,
    /// and on both sides of the middle button, up to stick and skill.
    /// </summary>
    const float edge = 44, corners = 180, day = 680, pause = 200, button = 220, stick = 340, skill = 270;

    /// <summary>The place for a mark of that half size which is nearest to what it is about.</summary>
    public static Vector2 Hold(Vector2 at, Vector2 half)
    {
        var all = Ui.Size;
        if (Wide.IsNow && at.Y < half.Y + corners) return new(Between(at.X, half.X + day, all.X - half.X - pause), Math.Max(at.Y, half.Y + edge));
        if (Wide.IsNow && at.Y > all.Y - half.Y - below && Beside(at.X, half.X, all.X) is { } free) return new(free, Math.Min(at.Y, all.Y - half.Y - edge));
        var x = Between(at.X, half.X + side, all.X - half.X - side);
        var isOverThumbs = x - half.X < thumbWidth || x + half.X > all.X - thumbWidth;
        // above and below it stays on the road that it means
        return new(x, Between(at.Y, half.Y + (Wide.IsNow ? corners : above), all.Y - half.Y - (isOverThumbs ? thumbs : below)));
    }

    /// <summary>Beside the middle button, on the nearer side if there is room for it.</summary>
    static float? Beside(float at, float half, float all)
    {
        var (left, right) = (all / 2 - button - half, all / 2 + button + half);
        var (hasLeft, hasRight) = (left >= stick + half, right <= all - skill - half);
        if (hasLeft && (at < all / 2 || !hasRight)) return Math.Clamp(at, stick + half, left);
        return hasRight ? Math.Clamp(at, right, all - skill - half) : null;
    }

    /// <summary>In a window too narrow or too flat for all of that, the middle of what is left.</summary>
    static float Between(float at, float from, float to) => from < to ? Math.Clamp(at, from, to) : (from + to) / 2;
}
