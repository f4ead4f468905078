namespace Lanternhold;

/// <summary>Cracks in the shield of a boss: one after the other as it is worn down, and the first ones soon, so that nobody strikes it for nothing.</summary>
public sealed class ShieldCracks : View
{
    /// <summary>World units: how high its middle is, its radius, and how thick a crack begins.</summary>
    const float middle = 1, dome = 1.2f, thick = .1f;

    /// <summary>From where somebody knocks inwards, in parts of the radius.</summary>
    static readonly Vector2[][] cracks =
    [
        [new(-.82f, -.3f), new(-.58f, -.2f), new(-.52f, .02f), new(-.3f, .08f)],
        [new(.78f, -.42f), new(.6f, -.18f), new(.38f, -.22f), new(.26f, 0)],
        [new(-.5f, .72f), new(-.4f, .5f), new(-.18f, .5f), new(-.1f, .3f)],
        [new(.1f, -.9f), new(.02f, -.66f), new(.18f, -.5f), new(.08f, -.3f)],
        [new(-.58f, -.2f), new(-.4f, -.42f), new(-.44f, -.62f)],
        [new(.6f, -.18f), new(.66f, .1f), new(.5f, .26f), new(.56f, .46f)],
    ];

    static readonly Tint light = Tint.Parse("#F6EEFF"), ink = Tint.Parse("#3A2140");

    /// <summary>How much of it is left.</summary>
    public float Left { get; set; } = 1;

    public ShieldCracks() => layer = Above + 4;

    protected override float Reach => middle + dome;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        for (var i = 0; i < cracks.Length; i++)
        {
            var grown = Math.Clamp(MathF.Sqrt(1 - Left) * cracks.Length - i, 0, 1);
            if (grown == 0) return;
            for (var part = 1; part < cracks[i].Length; part++)
            {
                var width = thick * (1 - .6f * part / cracks[i].Length) * Camera.PixelsPerUnit;
                var (from, to) = (At(cracks[i][part - 1]), At(cracks[i][part]));
                list.Line(from, to, 1.8f * width, ink.Fade(grown));
                list.Line(from, to, width, light.Fade(grown));
            }
        }

        Vector2 At(Vector2 knock) => Camera.ToWindow(Object.Position + new Vector2(0, middle) + knock * dome);
    }
}
