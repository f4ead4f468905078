namespace Lanternhold;

/// <summary>What stands and walks on the hill before the keep. Places count from the foot of the keep's gate, y downwards.</summary>
[Content("Collection/home/hill")]
public sealed class HillCollection
{
    public List<HillThing> far = [], things = [];
}

public sealed class HillThing
{
    /// <summary>A rig, or a drawing.</summary>
    [Field(Names = typeof(HillThing))] public string look = "";
    public float x, y, size = 1;
    public bool left;
    /// <summary>A house that is dark until so many maps are lit.</summary>
    public int maps;
}

/// <summary>
/// The keep on its hill at dusk, behind the title: smoke rises, sails turn, lanterns breathe. It shows what all of it can become, and one house
/// after the other has light. What is near follows the pointer more than what is far.
/// </summary>
public sealed class Hill : Element
{
    const float wideSize = .8f, wideFoot = .56f, lampSize = .55f;

    /// <summary>How far things follow the pointer: the moon, clouds, hills, and the lawn at the keep's gate and for each unit before it.</summary>
    const float moonSway = 4, cloudSway = 8, farSway = 12, lawnSway = 15, nearSway = .02f;

    const int grown = 3;

    static readonly Tint dusk = Tint.Parse("#D6BEE6"), dark = Tint.Parse("#8E7EC0"), far = Tint.Parse("#7A5FB0"), faces = Tint.Parse("#EBDCF4"), pink = Tint.Parse("#FFB0B8"),
        grass = Tint.Parse("#688D4C"), shade = Tint.Parse("#4D2A1B4A"), fire = Tint.Parse("#E08A30"), lantern = Tint.Parse("#C07028"), gold = Tint.Parse("#FFF3B8");

    /// <summary>From top to horizon, which lies at that part of the height.</summary>
    static readonly Tint[] sky = [Tint.Parse("#37357C"), Tint.Parse("#6D4A9E"), Tint.Parse("#D9709A"), Tint.Parse("#FFB26B")];
    const float horizon = .62f;

    static readonly (float X, float Y, float Size, float Speed)[] clouds = [(-430, -560, 1.5f, 5), (400, -470, 1.2f, 3.5f), (-300, -440, .9f, 2.5f)];

    /// <summary>Where the foot of the keep's gate stands, of the height of an upright window.</summary>
    [Field] public float foot = .526f;

    /// <summary>One of them with its looks: a rig, or else a drawing.</summary>
    sealed record Standing(HillThing Thing, Rig? Rig, Picture? Drawing, Clip? Idle);

    Standing[] standing = [];
    List<HillThing> behind = [];
    DrawList list = null!;
    Matrix3x2 place;
    float now, sway;

    /// <summary>How many houses have light: as many as the start has come.</summary>
    public int Maps { get; set; }

    public Hill() => stretch = 0;

    public override void OnEnable()
    {
        base.OnEnable();
        if (Assets.Load<HillCollection>("Collection/home/hill") is not { } content) return;
        behind = content.far;
        standing = [.. content.things.OrderBy(static thing => thing.y).Select(Look)];
    }

    static Standing Look(HillThing thing)
    {
        var rig = Rigs.Exists(thing.look) ? Rigs.Get(thing.look) : null;
        return new(thing, rig, rig == null ? Pictures.Get(thing.look) : null, rig?.Clip("idle"));
    }

    public override void OnFrame()
    {
        var aside = Input.Pointer is { } pointer ? Math.Clamp(pointer.X / Screen.Size.X * 2 - 1, -1, 1) : 0;
        sway += (aside - sway) * Math.Min(1, Time.UnscaledDelta * 4);
    }

    bool IsDark(HillThing thing) => thing.maps > Maps;

    /// <summary>How far what stands there has followed the pointer.</summary>
    float SwayAt(float y) => sway * (lawnSway + y * nearSway);

    protected override void Draw(Brush brush, Vector2 size)
    {
        (list, now) = (brush.List, (float)Time.UnscaledNow);
        var wide = size.X > size.Y;
        var zoom = wide ? wideSize : 1;
        for (var i = 1; i < sky.Length; i++) brush.Shade(new(0, size.Y * horizon * (i - 1) / (sky.Length - 1), size.X, size.Y * horizon / (sky.Length - 1)), sky[i - 1], sky[i]);
        brush.Area(new(0, size.Y * horizon, size.X, size.Y * (1 - horizon)), grass);
        Stars(brush, size);
        place = Matrix3x2.CreateScale(zoom) * Matrix3x2.CreateTranslation(size.X / 2, size.Y * (wide ? wideFoot : foot)) * brush.Place;

        // in a wide window it keeps clear of what lies at the edges
        var (moonX, moonY) = wide ? ((500 - size.X / 2) / zoom, (340 - size.Y * wideFoot) / zoom) : (190, -700);
        Show("moon", moonX + sway * moonSway, moonY, 1, Tint.White);
        // they sail from one side to the other and come back
        var room = size.X / zoom + 500;
        foreach (var (x, y, scale, speed) in clouds) Show("cloud", (x + now * speed + room / 2) % room - room / 2 + sway * cloudSway, y, scale, pink);
        Show("hill-far", sway * farSway, 0, 1, Tint.White);
        // the lawn leans, so that all who stand on it keep their places
        if (Pictures.Get("hill-dusk") is { } lawn) list.Add(lawn, new Matrix3x2(1, 0, sway * nearSway, 1, sway * lawnSway, 0) * place, Tint.White);
        foreach (var thing in behind) Show(thing.look, thing.x + SwayAt(thing.y), thing.y, thing.size, far);

        foreach (var one in standing) Shadow(one);
        foreach (var one in standing) Stand(one);
        foreach (var one in standing) Lights(one);
        // the great lantern breathes, and lights all of it
        Light(SwayAt(0), -380, 560 * (1 + .04f * MathF.Sin(now * 2.1f)), lantern);
    }

    void Show(string name, float x, float y, float size, Tint tint)
    {
        if (Pictures.Get(name) is { } picture) list.Add(picture, Matrix3x2.CreateScale(size) * Matrix3x2.CreateTranslation(x, y) * place, tint);
    }

    void Light(float x, float y, float radius, Tint tint) =>
        list.Add(Pictures.Light, Matrix3x2.CreateScale(radius / 64) * Matrix3x2.CreateTranslation(x, y) * place, tint, 1);

    /// <summary>Some of them twinkle.</summary>
    void Stars(Brush brush, Vector2 size)
    {
        for (var i = 0; i < 70; i++)
        {
            var shine = i % 5 == 0 ? .6f + .4f * MathF.Sin(now * (.8f + i * .01f) + i) : i % 4 == 0 ? 1 : .56f;
            // golden ratios spread them evenly without a pattern
            var (x, y, radius) = (i * .618034f % 1 * size.X, i * .754878f % 1 * size.Y * .36f, 2 + i % 3);
            brush.Fit(Pictures.Disc, new(x - radius, y - radius, 2 * radius, 2 * radius), (i % 4 == 0 ? gold : Tint.White).Fade(shine));
        }
    }

    void Shadow(Standing one)
    {
        var (thing, rig) = (one.Thing, one.Rig);
        var (half, high) = rig != null ? (rig.Shadow, rig.Stands ? rig.Shadow * .14f + 8 : rig.Shadow * .34f)
            : one.Drawing != null && thing.look.StartsWith("tree") ? (one.Drawing.Box.Width * .4f, 12) : (0, 0);
        if (half > 0) list.Add(Pictures.Disc, Matrix3x2.CreateScale(half * thing.size / 64, high * thing.size / 64) * Matrix3x2.CreateTranslation(thing.x + SwayAt(thing.y), thing.y) * place, shade);
    }

    void Stand(Standing one)
    {
        var thing = one.Thing;
        var own = Matrix3x2.CreateScale(thing.left ? -thing.size : thing.size, thing.size) * Matrix3x2.CreateTranslation(thing.x + SwayAt(thing.y), thing.y) * place;
        if (one.Drawing != null) list.Add(one.Drawing, own, dusk);
        if (one.Rig == null) return;
        // no two breathe alike
        var time = one.Idle == null ? 0 : (now + MathF.Abs(thing.x) * .01f) % one.Idle.Length;
        one.Rig.Draw(list, own, new Pose(one.Idle, time, grown, Night: IsDark(thing) ? 0 : 1), IsDark(thing) ? dark : one.Rig.Stands ? dusk : faces);
    }

    void Lights(Standing one)
    {
        var thing = one.Thing;
        if (IsDark(thing)) return;
        var x = thing.x + SwayAt(thing.y);
        if (thing.look == "lantern") Light(x, thing.y - 22 * thing.size, 84 * thing.size * (1 + .06f * MathF.Sin(now * 2 + thing.x)), fire);
        if (one.Rig == null) return;
        foreach (var lamp in one.Rig.Lights) Light(x + lamp.At.X * thing.size, thing.y + lamp.At.Y * thing.size, lamp.Radius * thing.size * lampSize, fire);
    }
}
