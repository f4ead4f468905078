namespace Lanternhold;

/// <summary>Night over an island, and a lamp at each of its stages. They go on along the road, and the night gets lighter with each.</summary>
public sealed class Lamps : Element
{
    /// <summary>Seconds of darkness before the first, between two, and until one burns.</summary>
    const float dark = .7f, gap = .085f, kindling = .35f;

    const float size = 50, reach = 140, post = 6;

    static readonly Tint night = Tint.Parse("#1B2558"), glow = Tint.Parse("#FFB347");

    [Field(Required = true)] public Island island = null!;

    double begun;

    int Count => island.Content.stages.Length;

    public override void OnCreate()
    {
        base.OnCreate();
        begun = Time.UnscaledNow;
    }

    float Burns(int lamp) => Math.Clamp(((float)(Time.UnscaledNow - begun) - dark - gap * lamp) / kindling, 0, 1);

    protected override void Draw(Brush brush, Vector2 area)
    {
        var lit = 0f;
        for (var i = 0; i < Count; i++) lit += Burns(i) / Count;
        brush.Area(new(-2000, -1000, area.X + 4000, area.Y + 2000), night.Fade(.86f - .24f * lit));
        for (var i = 0; i < Count; i++)
        {
            if (Burns(i) is not (> 0 and var burns)) continue;
            var at = island.At(island.Content.stages[i]) - new Vector2(0, post);
            // it flares up, and then flickers a little, each in its own time
            var radius = reach * burns * (1 + .5f * MathF.Sin(burns * MathF.PI) + .05f * MathF.Sin((float)Time.UnscaledNow * 2.3f + i * 1.7f));
            brush.Part(Pictures.Light, new(at.X - radius, at.Y - radius, 2 * radius, 2 * radius), Vector2.Zero, Vector2.One, glow, 1);
            brush.Fit(Pictures.Get("lamp"), new(at.X - size / 2, at.Y - size / 2, size, size), Tint.White.Fade(burns));
        }
    }
}
