namespace Lanternhold;

/// <summary>What stands on the land of a world, and where its stages are: on a sheet of 1080 x 1920.</summary>
[Content("Collection/gameplay/world_map/island")]
public sealed class IslandCollection
{
    /// <summary>Of the maps, and of their stages in order.</summary>
    public Vector2[] names = [], stages = [];
    public List<IslandThing> things = [], clouds = [];
}

public sealed class IslandThing
{
    /// <summary>A rig, or a drawing.</summary>
    public string look = "";
    public float x, y, size = 1;
    public bool left;
}

/// <summary>The land of a world in the sea, with all that grows and waits on it. Clouds sail over it.</summary>
public sealed class Island : Element
{
    const float drift = 26, breath = .1f;

    static readonly Tint sea = Tint.Parse("#4CBDEB"), shade = Tint.Parse("#4D2A1B4A");

    public IslandCollection Content { get; } = Assets.Load<IslandCollection>("Collection/gameplay/world_map/island") ?? new();

    protected override void Draw(Brush brush, Vector2 size)
    {
        brush.Area(new(-2000, -1000, size.X + 4000, size.Y + 2000), sea);
        brush.Fit(Pictures.Get("island-1"), new(0, 0, size.X, size.Y), Tint.White);
        var now = (float)Time.UnscaledNow;
        foreach (var thing in Content.things) Show(brush, thing, now);
        foreach (var cloud in Content.clouds)
            if (Pictures.Get(cloud.look) is { } picture)
                brush.List.Add(picture, Matrix3x2.CreateScale(cloud.size) * Matrix3x2.CreateTranslation(cloud.x + MathF.Sin(now * breath + cloud.y) * drift, cloud.y) * brush.Place, Tint.White);
    }

    static void Show(Brush brush, IslandThing thing, float now)
    {
        var place = Matrix3x2.CreateScale(thing.left ? -thing.size : thing.size, thing.size) * Matrix3x2.CreateTranslation(thing.x, thing.y) * brush.Place;
        if (Rigs.Exists(thing.look) && Rigs.Get(thing.look) is { } rig)
        {
            Shadow(brush, thing, rig.Shadow);
            var clip = rig.Clip("Idle");
            rig.Draw(brush.List, place, new Pose(clip, clip == null ? 0 : (now + thing.y * .01f) % clip.Length, Level: 3), Tint.White);
        }
        else if (Pictures.Get(thing.look) is { } picture)
        {
            if (picture.Box.Height > 60) Shadow(brush, thing, picture.Box.Width * .4f);
            brush.List.Add(picture, place, Tint.White);
        }
    }

    static void Shadow(Brush brush, IslandThing thing, float half) =>
        brush.Stretch(Pictures.Disc, new Rect(thing.x - half * thing.size, thing.y - half * thing.size * .24f, 2 * half * thing.size, half * thing.size * .48f), shade, 0);
}
