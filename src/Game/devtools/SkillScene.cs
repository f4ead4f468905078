namespace Lanternhold;

/// <summary>
/// All that skills are built from, by the names of their templates: <c>./play --scene Skills</c>. Everything is shown anew every few seconds;
/// a click turns the page.
/// </summary>
public sealed class SkillScene : Component
{
    [Scene("Skills")] static void Open() => new SceneObject("Skills").Add<SkillScene>();

    const int Columns = 7, Rows = 10;
    const float Again = 3;

    static readonly string[] folders = ["GamePlay/BuildingSet", "GamePlay/Effect", "GamePlay/Explosion", "GamePlay/VFX"];

    readonly List<string> all = [];
    readonly List<(string Path, Vector2 Place, Animator? Victim)> shown = [];
    SceneObject? page;
    int first;
    double next;

    public override void OnCreate()
    {
        var ground = new GroundPainter(World.Look = MapLook.Load(1), new(-8, -14), new(8, 14), seed: 1);
        ground.Keep(Vector2.Zero, new(8, 14));
        ground.Lay(Object);
        foreach (var folder in folders) all.AddRange(Assets.Below(folder).Where(path => Assets.Load<Template>(path) != null));
        Turn();
    }

    public override void OnEnable() => Input.Happened += OnInput;
    public override void OnDisable() => Input.Happened -= OnInput;

    void OnInput(InputEvent happening)
    {
        if (happening.Kind != InputKind.PointerDown) return;
        first = first + Columns * Rows < all.Count ? first + Columns * Rows : 0;
        Turn();
    }

    void Turn()
    {
        page?.Destroy();
        page = new SceneObject("page", Object);
        shown.Clear();
        next = 0;
        foreach (var path in all.Skip(first).Take(Columns * Rows))
        {
            var place = new Vector2((shown.Count % Columns - (Columns - 1) / 2f) * 1.95f, 10.6f - shown.Count / Columns * 2.4f);
            var name = new SceneObject(path, page) { Position = place - new Vector2(0, .5f) }.Add<WordsView>();
            (name.text, name.size) = (Path.GetFileName(path).Replace("effect_", ""), .24f);
            Animator? victim = null;
            if (path.StartsWith(folders[0])) (victim = new SceneObject("victim", page) { Position = place }.Add<Animator>()).rig = shown.Count % 2 == 0 ? "unit-11001" : "unit-21001";
            shown.Add((path, place, victim));
        }
    }

    public override void OnFrame()
    {
        if (Time.Now < next) return;
        next = Time.Now + Again;
        foreach (var (path, place, victim) in shown)
        {
            if (PoolService.Spawn(path, place, parent: page) is not { } thing) continue;
            foreach (var view in thing.GetAll<EffectView>(inactive: true)) view.victim = victim;
            if (thing.Get<BattleComponent>() is { } skill) skill.StartLogic(null);
            PoolService.Despawn(thing, Again - .1f);
        }
    }
}
