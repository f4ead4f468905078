namespace Lanternhold;

/// <summary>What stands on the land of a world, and where its stages are: on a sheet of 1080 x 1920.</summary>
[Content("Collection/gameplay/world_map/island")]
public sealed class IslandCollection
{
    /// <summary>Of the maps, and of their stages in order.</summary>
    public Vector2[] names = [], stages = [];
    public List<IslandThing> things = [], clouds = [];
}

/// <summary>The land of a world in the sea, with all that grows and waits on it.</summary>
public sealed class Island : Land
{
    public IslandCollection Content { get; } = Assets.Load<IslandCollection>("Collection/gameplay/world_map/island") ?? new();

    /// <summary>Only the sea and its clouds, to lie behind something else.</summary>
    [Field] public bool sunk;

    protected override void Draw(Brush brush, Vector2 size)
    {
        Sea(brush, size);
        if (!sunk) Ground(brush, size);
        Clouds(brush, Content.clouds);
    }

    void Ground(Brush brush, Vector2 size)
    {
        brush.Fit(Pictures.Get("island-1"), new(0, 0, size.X, size.Y), Tint.White);
        Show(brush, Content.things, Tint.White);
    }
}
