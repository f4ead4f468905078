namespace Lanternhold;

/// <summary>Where marks can lie on the battle, in interface units: with room for their arrows at the sides, clear of the ribbon above, the middle button below, and the thumbs in the lower corners.</summary>
static class HudEdge
{
    const float side = 46, above = 262, below = 232, thumbs = 440, thumbWidth = 400, ribbon = 270, top = 62, button = 200, bottom = 50;

    /// <summary>The place for a mark of that half size which is nearest to what it is about.</summary>
    public static Vector2 Hold(Vector2 at, Vector2 half)
    {
        var all = Ui.Size;
        var x = Math.Clamp(at.X, half.X + side, all.X - half.X - side);
        var isOverThumbs = x - half.X < thumbWidth || x + half.X > all.X - thumbWidth;
        var y = Math.Clamp(at.Y, half.Y + above, all.Y - half.Y - (isOverThumbs ? thumbs : below));
        // a wide window has room beside the ribbon and the button, and little between them
        bool IsAt(float wide) => MathF.Abs(x - all.X / 2) < wide + half.X;
        if (Wide.IsNow && at.Y < y && IsAt(ribbon)) return new(all.X / 2 - ribbon - half.X, half.Y + top);
        if (Wide.IsNow && at.Y > y && IsAt(button)) return new(all.X / 2 - button - half.X, all.Y - half.Y - bottom);
        return new(x, y);
    }
}
