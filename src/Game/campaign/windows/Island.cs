namespace Lanternhold;

/// <summary>What stands on the land of a world, and where its stages are: on a sheet of 1080 x 1920.</summary>
[Content("Collection/gameplay/world_map/island")]
public sealed class IslandCollection
{
    /// <summary>Of the maps, and of their stages in order.</summary>
    public Vector2[] names = [], stages = [];
    public List<IslandThing> things = [], clouds = [];
}

/// <summary>The land of a world in the sea, with all that grows and waits on it. In a wide window it lies down: the first map on the left, the last one on the right.</summary>
public sealed class Island : Land
{
    /// <summary>The land with its surf on the sheet, and the room that a wide window leaves for it: below its head, above the navigation.</summary>
    static readonly Rect land = Rect.Between(new(40, 325), new(1035, 1715));
    const float head = 132, foot = 246, side = 40;

    /// <summary>On the sheet: how far a landmark stands behind its stage.</summary>
    const float behind = 40;

    public IslandCollection Content { get; } = Assets.Load<IslandCollection>("Collection/gameplay/world_map/island") ?? new();

    /// <summary>Only the sea and its clouds, to lie behind something else.</summary>
    [Field] public bool sunk;

    Matrix3x2 place = Matrix3x2.Identity;
    List<IslandThing>? things, clouds;

    public override void OnCreate()
    {
        base.OnCreate();
        Screen.Resized += Adapt;
    }

    public override void OnDestroy()
    {
        Screen.Resized -= Adapt;
        base.OnDestroy();
    }

    /// <summary>Where something on the sheet is now.</summary>
    public Vector2 At(Vector2 onSheet)
    {
        if (things == null) Adapt();
        return Vector2.Transform(onSheet, place);
    }

    bool Lies => Wide.IsNow && !sunk;

    void Adapt()
    {
        (width, height, place, things, clouds) = (1080, 1920, Matrix3x2.Identity, Content.things, Content.clouds);
        if (!Lies) return;
        (width, height) = (Ui.Size.X, Ui.Size.Y);
        var high = (height - head - foot) / land.Width;
        var wide = Math.Min((width - 2 * side) / land.Height, high * 1.7f);
        place = new(0, high, -wide, 0, width / 2 + land.Centre.Y * wide, (head + height - foot) / 2 - land.Centre.X * high);
        var size = MathF.Sqrt(high * wide);
        things = [.. Content.things.Select(thing => Lay(thing, size)).OrderBy(thing => thing.y)];
        clouds = [.. Content.clouds.Select(cloud => Lay(cloud, size))];
    }

    /// <summary>All that stands keeps standing, and landmarks stay behind their stage.</summary>
    IslandThing Lay(IslandThing thing, float size)
    {
        var own = new Vector2(thing.x, thing.y);
        var stage = Array.Find(Content.stages, stage => stage.X == own.X && MathF.Abs(stage.Y - own.Y) < behind);
        var at = stage == default ? At(own) : At(stage) + (own - stage) * size;
        return new() { look = thing.look, left = thing.left, size = thing.size * size, x = at.X, y = at.Y };
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (things == null) Adapt();
        Sea(brush, size);
        if (!sunk) Ground(brush);
        Clouds(brush, clouds!);
    }

    void Ground(Brush brush)
    {
        if (Pictures.Get("island-1") is { } ground)
            brush.Part(ground, Vector2.Zero, Vector2.One, Tint.White, At(Vector2.Zero), At(new(1080, 0)), At(new(1080, 1920)), At(new(0, 1920)));
        Show(brush, things!, Tint.White);
    }
}
