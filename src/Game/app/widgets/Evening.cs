namespace Lanternhold;

/// <summary>What is behind full windows: evening sky and hills, quiet enough for a panel. Nothing of it sticks out of the window while that slides.</summary>
public sealed class Evening : Rays
{
    /// <summary>Where the hills begin, of the height; their drawing goes on that far below.</summary>
    const float horizon = .4f, soft = 8;

    static readonly Picture sky = Pictures.FromSvg("evening", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#3B3A80"/><stop offset=".6" stop-color="#8A549A"/><stop offset="1" stop-color="#C8709C"/></linearGradient></defs><rect width="100" height="100" fill="url(#s)"/></svg>
        """, soft: true);

    static readonly Tint ground = Tint.Parse("#33285F");

    public Evening() => (blocks, light, tint) = (true, 430, Tint.Parse("#1CFFFFFF"));

    protected override void Draw(Brush brush, Vector2 size)
    {
        var line = size.Y * horizon;
        // its soft edge lies beyond the window, which would else shine through there
        brush.Stretch(sky, new Rect(0, 0, size.X, line + 60).Grow(soft), Tint.White);
        base.Draw(brush, size);
        if (Pictures.Get("evening-hills") is not { } hills) return;
        // the middle of the drawing, as wide as the window
        var (box, half) = (hills.Box, Math.Min(size.X / 2, hills.Box.Width / 2) / hills.Box.Width);
        var shown = new Rect(0, line + box.Top, size.X, box.Height);
        brush.Part(hills, shown, new(.5f - half, 0), new(.5f + half, 1), Tint.White);
        // over the soft edge of the drawing, so that nothing shines through between them
        brush.Area(new(0, shown.Bottom - 3, size.X, size.Y - shown.Bottom + 3), ground);
    }
}
