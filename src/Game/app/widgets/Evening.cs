namespace Lanternhold;

/// <summary>What is behind full windows: evening sky and hills, quiet enough for a panel.</summary>
public sealed class Evening : Element
{
    static readonly Picture sky = Pictures.FromSvg("evening", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#3B3A80"/><stop offset="1" stop-color="#B0629A"/></linearGradient></defs><rect width="100" height="100" fill="url(#s)"/></svg>
        """, soft: true);

    static readonly Tint left = Tint.Parse("#4A3B86"), right = Tint.Parse("#40337A"), ray = Tint.Parse("#12FFFFFF");

    /// <summary>Where the light stands that the rays come from.</summary>
    [Field] public float light = 430;

    public Evening() => (stretch, blocks) = (0, true);

    protected override void Draw(Brush brush, Vector2 size)
    {
        brush.Stretch(sky, new(0, 0, size.X, size.Y * .62f + 2), Tint.White);
        brush.Area(new(0, size.Y * .62f, size.X, size.Y * .38f), Tint.Parse("#B0629A"));
        var centre = new Vector2(size.X / 2, light);
        for (var i = 0; i < 12; i++)
        {
            var angle = i * MathF.PI / 6 + (float)(Time.UnscaledNow * .02 % Math.Tau);
            Vector2 Far(float at) => centre + new Vector2(MathF.Cos(at), MathF.Sin(at)) * (size.X + size.Y);
            brush.Part(Pictures.White, new(.4f), new(.6f), ray, centre, centre, Far(angle), Far(angle + .22f));
        }
        Hill(brush, size.X / 2 - 400, size.Y, 900, size.Y * .44f, left);
        Hill(brush, size.X / 2 + 420, size.Y + 60, 900, size.Y * .42f, right);
    }

    static void Hill(Brush brush, float x, float y, float across, float up, Tint tint) =>
        brush.Stretch(Pictures.Disc, new(x - across, y - up, 2 * across, 2 * up), tint, 0);
}
