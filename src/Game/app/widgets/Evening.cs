namespace Lanternhold;

/// <summary>What is behind full windows: evening sky and hills, quiet enough for a panel.</summary>
public sealed class Evening : Rays
{
    static readonly Picture sky = Pictures.FromSvg("evening", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#3B3A80"/><stop offset="1" stop-color="#B0629A"/></linearGradient></defs><rect width="100" height="100" fill="url(#s)"/></svg>
        """, soft: true);

    static readonly Tint left = Tint.Parse("#4A3B86"), right = Tint.Parse("#40337A"), low = Tint.Parse("#B0629A");

    public Evening() => (blocks, light, tint) = (true, 430, Tint.Parse("#12FFFFFF"));

    protected override void Draw(Brush brush, Vector2 size)
    {
        brush.Stretch(sky, new(-30, -30, size.X + 60, size.Y * .62f + 40), Tint.White);
        brush.Area(new(0, size.Y * .62f, size.X, size.Y * .38f), low);
        base.Draw(brush, size);
        Hill(brush, size.X / 2 - 400, size.Y, 900, size.Y * .44f, left);
        Hill(brush, size.X / 2 + 420, size.Y + 60, 900, size.Y * .42f, right);
    }

    static void Hill(Brush brush, float x, float y, float across, float up, Tint tint) =>
        brush.Stretch(Pictures.Disc, new(x - across, y - up, 2 * across, 2 * up), tint, 0);
}
