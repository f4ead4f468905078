namespace Lanternhold;

/// <summary>Light beams behind something to be proud of; they turn slowly. They start from its middle, or <see cref="light"/> below its upper edge.</summary>
public class Rays : Element
{
    const int beams = 14;
    const float length = 1300, halfWidth = 130;

    [Field] public Tint tint = Tint.Parse("#14FFE680");
    [Field] public float light;

    public Rays() => stretch = 0;

    protected override void Draw(Brush brush, Vector2 size) => Shine(brush, new(size.X / 2, light > 0 ? light : size.Y / 2), tint);

    protected static void Shine(Brush brush, Vector2 centre, Tint tint)
    {
        var turned = (float)(Time.UnscaledNow * .03 % Math.Tau);
        for (var i = 0; i < beams; i++)
        {
            var (sin, cos) = MathF.SinCos(turned + i * MathF.Tau / beams);
            Vector2 At(float along, float aside) => centre + new Vector2(cos * along - sin * aside, sin * along + cos * aside);
            brush.Part(Pictures.White, new(.4f), new(.6f), tint, At(0, -1), At(length, -halfWidth), At(length, halfWidth), At(0, 1));
        }
    }
}
