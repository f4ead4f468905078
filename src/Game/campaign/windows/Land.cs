namespace Lanternhold;

public sealed class IslandThing
{
    /// <summary>A rig, or a drawing.</summary>
    public string look = "";
    public float x, y, size = 1;
    public bool left;
}

/// <summary>Land in the sea, seen from above, with what grows and waits on it.</summary>
public abstract class Land : Element
{
    /// <summary>What is lower than this lies on the ground and has no shadow.</summary>
    const float flat = 60;

    const float drift = 26, breath = .1f;

    static readonly Tint sea = Tint.Parse("#4CBDEB"), shade = Tint.Parse("#4D2A1B4A");

    /// <summary>Water as far as the window reaches.</summary>
    protected static void Sea(Brush brush, Vector2 size) => brush.Area(new(-2000, -1000, size.X + 4000, size.Y + 2000), sea);

    protected static void Clouds(Brush brush, List<IslandThing> clouds)
    {
        var now = (float)Time.UnscaledNow;
        foreach (var cloud in clouds)
            if (Pictures.Get(cloud.look) is { } picture)
                brush.List.Add(picture, Matrix3x2.CreateScale(cloud.size) * Matrix3x2.CreateTranslation(cloud.x + MathF.Sin(now * breath + cloud.y) * drift, cloud.y) * brush.Place, Tint.White);
    }

    /// <summary>Shows things, those that are behind first.</summary>
    protected static void Show(Brush brush, List<IslandThing> things, Tint tint)
    {
        var now = (float)Time.UnscaledNow;
        foreach (var thing in things)
        {
            var place = Matrix3x2.CreateScale(thing.left ? -thing.size : thing.size, thing.size) * Matrix3x2.CreateTranslation(thing.x, thing.y) * brush.Place;
            if (Rigs.Exists(thing.look) && Rigs.Get(thing.look) is { } rig)
            {
                Shadow(brush, thing, rig.Shadow);
                var clip = rig.Clip("Idle");
                // no two breathe alike
                rig.Draw(brush.List, place, new Pose(clip, clip == null ? 0 : (now + thing.y * .01f) % clip.Length, Level: 3), brush.Fade(tint));
            }
            else if (Pictures.Get(thing.look) is { } picture)
            {
                if (picture.Box.Height > flat) Shadow(brush, thing, picture.Box.Width * .4f);
                brush.List.Add(picture, place, brush.Fade(tint));
            }
        }
    }

    static void Shadow(Brush brush, IslandThing thing, float half) =>
        brush.Stretch(Pictures.Disc, new Rect(thing.x - half * thing.size, thing.y - half * thing.size * .24f, 2 * half * thing.size, half * thing.size * .48f), shade, 0);
}
