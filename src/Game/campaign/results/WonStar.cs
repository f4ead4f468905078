namespace Lanternhold;

/// <summary>One of the stars of a victory. It lands when its turn has come; one that was won does so with a ring and sparks.</summary>
public sealed class WonStar : Image
{
    const float landing = .3f, shining = .5f;
    const int sparks = 6;

    static readonly Tint ring = Tint.Parse("#FFE680");

    float shine = 1;

    public bool IsWon { get; set { field = value; colours = value ? "" : "trim=grey"; } }

    public void Land(float after)
    {
        Object.LocalScale = Vector2.Zero;
        Object.ScaleTo(1, landing).With(Ease.OutBack).On(Clock.Unscaled).After(after);
        if (IsWon) Tween.Run(this, 0f, 1, shining, value => shine = value).On(Clock.Unscaled).After(after + landing / 2);
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (shine is > 0 and < 1)
        {
            var (centre, reach, left) = (size / 2, size.X * (.4f + .6f * shine), 1 - shine);
            brush.List.Ring(Vector2.Transform(centre, brush.Place), reach * Screen.Scale, 16 * left * Screen.Scale, ring.Fade(left));
            for (var i = 0; i < sparks; i++)
            {
                var (sin, cos) = MathF.SinCos((i + .25f) * MathF.Tau / sparks);
                var (at, half) = (centre + new Vector2(cos, sin) * (reach + 8), 24 * MathF.Sqrt(left));
                brush.Fit(Pictures.Get("star"), new(at.X - half, at.Y - half, 2 * half, 2 * half), Tint.White);
            }
        }
        base.Draw(brush, size);
    }
}
