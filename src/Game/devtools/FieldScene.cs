namespace Lanternhold;

/// <summary>
/// A hold under attack from both sides, with as many figures as a large battle has. Space turns day into night and back.
/// It shows at a glance whether drawing is right, and the benchmark measures it.
/// </summary>
public sealed class FieldScene : Component
{
    public const int Enemies = 300, Friends = 100, Towers = 50, Shots = 200;

    static readonly string[] foes = ["unit-11001", "unit-11002", "unit-11012", "unit-11007", "unit-12002", "unit-11004", "unit-11011", "unit-11009", "unit-13001", "unit-12001", "unit-11003", "unit-16001"];
    static readonly string[] friends = ["unit-21001", "unit-21002", "unit-22001", "unit-21003", "unit-21005", "unit-22005", "unit-21004", "unit-22010", "unit-22003"];
    static readonly string[] bosses = ["unit-100007", "unit-100002"];
    static readonly string[] towers = ["building-34001", "building-34001-17", "building-34001-16", "building-34001", "building-34001-18"];
    static readonly string[] shots = ["effect-arrow", "effect-arrow", "effect-arrow-fire", "effect-bolt", "effect-arrow-frost"];

    readonly List<EffectView> sparks = [];
    int nextSpark;
    float hour, wanted;

    public override void OnCreate()
    {
        (Camera.Position, Camera.Size) = (new Vector2(0, .6f), 16.5f);
        World.Look = MapLook.Load(2);
        var ground = new GroundPainter(World.Look, new Vector2(-17, -19), new Vector2(17, 20), seed: 4);
        ground.Square(new(-2.7f, .4f), new(-1.5f, 1), new(1.5f, 1), new(2.7f, .4f), new(2.6f, -.8f), new(0, -1.3f), new(-2.6f, -.8f));
        ground.Road(1.05f, new(0, 20), new(-.3f, 13), new(.1f, 7), new(0, 1), new(0, -4), new(-.5f, -9), new(0, -19));
        ground.Pool(new(-9, 10), new(-7.6f, 10.6f), new(-6.2f, 10), new(-6.6f, 8.9f), new(-8.4f, 8.7f));
        ground.Keep(Vector2.Zero, new Vector2(9.4f, 8));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) ground.Keep(new Vector2(0, side * 13), new Vector2(7.6f, 4.5f));
        ground.Lay(Object);

        Hold();
        var list = new List<Animator>();
        for (var i = 0; i < Towers; i++) list.Add(Tower(i));
        for (var i = 0; i < Friends; i++) Fighter(friends[i % friends.Length], i, friend: true);
        for (var i = 0; i < Enemies; i++) Fighter(i % 150 == 149 ? bosses[i / 150] : foes[i * 7 % foes.Length], i, friend: false);
        for (var i = 0; i < 40; i++) sparks.Add(Spark());
        for (var i = 0; i < Shots; i++)
        {
            var shot = new SceneObject("Shot", Object).Add<FieldShot>();
            (shot.tower, shot.delay) = (list[i % Towers], i / (float)Towers * .3f + i % 7 * .05f);
            var view = shot.Object.Add<EffectView>();
            (view.effect, view.layer) = (shots[i % Towers % shots.Length], View.Above);
        }
    }

    public override void OnEnable() => Input.Happened += OnInput;
    public override void OnDisable() => Input.Happened -= OnInput;

    void OnInput(InputEvent happening)
    {
        if (happening is { Kind: InputKind.KeyDown, Key: Key.Space }) wanted = 1 - wanted;
    }

    public override void OnFrame()
    {
        hour += Math.Clamp(wanted - hour, -Time.UnscaledDelta, Time.UnscaledDelta);
        World.Night = hour;
    }

    /// <summary>Turns at once to day (0) or night (1).</summary>
    public void SetHour(float night) => hour = wanted = World.Night = night;

    Animator Stand(string rig, float x, float y, int level = 1)
    {
        var animator = new SceneObject(rig, Object) { LocalPosition = new Vector2(x, y) }.Add<Animator>();
        (animator.rig, animator.level) = (rig, level);
        animator.Play("Idle");
        return animator;
    }

    void Hold()
    {
        Stand("building-31001", 0, 0, 4);
        Stand("building-33001", -1.9f, 5.4f, 2);
        Stand("building-32001", 1.9f, 5.2f, 3);
        Stand("building-33002", 1.8f, -3.4f, 2);
        Stand("building-32002", -1.7f, -3.6f, 2);
        Stand("building-33003", -1.8f, -6, 2);
        Stand("building-33001", 1.9f, -6, 3);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-1, -1.5f), (1, -1.5f), (-.9f, 3.2f), (.9f, 3.2f), (-.9f, -7.4f), (.9f, -7.4f)])
        {
            var lantern = new SceneObject("lantern", Object) { LocalPosition = new Vector2(x, y) }.Add<PictureView>();
            (lantern.picture, lantern.shade, lantern.shadow) = ("lantern", Shade.Nature, true);
        }
    }

    /// <summary>Seven rows on either side of the keep, each second column between the rows of its neighbours.</summary>
    Animator Tower(int i)
    {
        var (row, column) = (i / 8, i % 8);
        var x = (column % 2 * 2 - 1) * (3.9f + column / 2 * 1.6f);
        return Stand(towers[i % towers.Length], x, 7 - row * 2.4f - column / 2 % 2 * 1.2f, row == 0 ? 5 : 1 + (row + column) % 2);
    }

    void Fighter(string rig, int i, bool friend)
    {
        var side = i % 2 * 2 - 1;
        var (columns, row) = (friend ? 25 : 19, i / 2 / (friend ? 25 : 19));
        var x = (i / 2 % columns - (columns - 1) / 2f) * (17.6f / columns) + row % 2 * .3f + Rng.Game.Range(-.15f, .15f);
        var y = side * (friend ? 9.1f + row * .8f : 11.4f + row * .9f);
        var animator = Stand(rig, x, y + (side > 0 ? .6f : 0));
        var fighter = animator.Object.Add<FieldFighter>();
        (fighter.field, fighter.friend) = (this, friend);
        animator.Object.Layer = friend ? 1 : 2;
        animator.Object.Add<CircleCollider>().radius = .3f;
        var bar = animator.Object.Add<HealthBar>();
        (bar.above, bar.tint) = (animator, friend ? HealthBar.Friend : HealthBar.Foe);
        if (rig.Length > 10) bar.width = 1.9f;
    }

    EffectView Spark()
    {
        var spark = new SceneObject("Spark", Object, active: false).Add<EffectView>();
        spark.effect = "effect-hit";
        return spark;
    }

    public void Hit(Animator whom)
    {
        var spark = sparks[nextSpark++ % sparks.Count];
        spark.Object.SetActive(false);
        spark.Object.Position = whom.Object.Position;
        spark.victim = whom;
        spark.Object.SetActive(true);
    }
}
