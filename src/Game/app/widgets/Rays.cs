namespace Lanternhold;

/// <summary>Light beams behind something to be proud of; they turn slowly. They start from its middle, or <see cref="light"/> below its upper edge.</summary>
public class Rays : Element
{
    const int beams = 14;
    const float halfWidth = .1f;

    [Field] public Tint tint = Tint.Parse("#14FFE680");
    [Field] public float light;

    public Rays() => stretch = 0;

    protected override void Draw(Brush brush, Vector2 size) => Shine(brush, new(size.X / 2, light > 0 ? light : size.Y / 2), size.Length(), tint);

    /// <summary>They fade on their way, so that no end is seen.</summary>
    static void Shine(Brush brush, Vector2 centre, float length, Tint tint)
    {
        if (Pictures.Get("light-beam") is not { } beam) return;
        var turned = (float)(Time.UnscaledNow * .03 % Math.Tau);
        for (var i = 0; i < beams; i++)
        {
            var (sin, cos) = MathF.SinCos(turned + i * MathF.Tau / beams);
            Vector2 At(float along, float aside) => centre + new Vector2(cos * along - sin * aside, sin * along + cos * aside) * length;
            brush.Part(beam, Vector2.Zero, Vector2.One, tint, At(0, -halfWidth), At(1, -halfWidth), At(1, halfWidth), At(0, halfWidth));
        }
    }
}
