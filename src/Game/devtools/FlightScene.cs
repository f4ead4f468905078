namespace Lanternhold;

/// <summary>All that is shot or thrown, one below the other, in the arcs of battles: <c>./play --scene Flights</c>. A click shows the next ones.</summary>
public sealed class FlightScene : Component
{
    [Scene("Flights")] static void Open() => new SceneObject("Flights").Add<FlightScene>();

    const int rows = 15;
    const float gap = 1.55f, speed = 7, again = 2.6f;

    /// <summary>Where they begin and land, from the middle of a row.</summary>
    static readonly Vector2 start = new(-2, 0), target = new(5, 0), side = new(-4.4f, 0);

    readonly BezierAttack flight = new();
    string[] bullets = [];
    int first;
    SceneObject? page;
    double next;

    public override void OnCreate()
    {
        var ground = new GroundPainter(World.Look = MapLook.Load(1), new(-9, -14), new(9, 14), seed: 1);
        ground.Keep(Vector2.Zero, new(9, 14));
        ground.Lay(Object);
        bullets = [.. Assets.Below("GamePlay/VFX").Where(CanHit)];
        Turn();
    }

    static bool CanHit(string path)
    {
        if (Assets.Load<Template>(path)?.Create(active: false) is not { } made) return false;
        var canHit = made.Get<ImpactHelper>() != null;
        made.Destroy();
        return canHit;
    }

    public override void OnEnable() => WorldPointer.Pressed += Press;
    public override void OnDisable() => WorldPointer.Pressed -= Press;

    void Press(WorldPress press)
    {
        first = first + rows < bullets.Length ? first + rows : 0;
        Turn();
    }

    static Vector2 Row(int i) => new(0, ((rows - 1) / 2f - i) * gap);

    void Turn()
    {
        page?.Destroy();
        (page, next) = (new SceneObject("page", Object), 0);
        foreach (var (i, path) in bullets.Skip(first).Take(rows).Index())
        {
            var name = new SceneObject(path, page) { Position = Row(i) + side }.Add<WordsView>();
            (name.text, name.size) = (path[(path.LastIndexOf('/') + 1)..], .36f);
        }
    }

    public override void OnFrame()
    {
        if (Time.Now < next) return;
        next = Time.Now + again;
        foreach (var (i, path) in bullets.Skip(first).Take(rows).Index())
        {
            var bullet = PoolService.Spawn(path, Row(i) + start, parent: page);
            flight.Run(new SceneObject("target", page) { Position = Row(i) + target }, bullet, speed, () => PoolService.Despawn(bullet));
        }
    }
}
