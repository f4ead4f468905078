namespace Lanternhold;

/// <summary>All that skills are built from, by the names of their templates: <c>./play --scene Skills</c>. Everything is shown anew every few seconds.</summary>
public sealed class SkillScene : Component
{
    const int Columns = 7;
    const float Again = 3;

    static readonly string[] folders = ["GamePlay/Effect", "GamePlay/Explosion", "GamePlay/VFX"];

    readonly List<(string Path, Vector2 Place, Animator? Victim)> shown = [];
    double next;

    public override void OnCreate()
    {
        var ground = new GroundPainter(World.Look = MapLook.Load(1), new(-8, -14), new(8, 14), seed: 1);
        ground.Keep(Vector2.Zero, new(8, 14));
        ground.Lay(Object);
        foreach (var folder in folders)
            foreach (var path in Assets.Below(folder).Where(path => Assets.Load<Template>(path) != null).Order(StringComparer.Ordinal))
            {
                var place = new Vector2((shown.Count % Columns - (Columns - 1) / 2f) * 1.95f, 10.6f - shown.Count / Columns * 2.4f);
                var name = new SceneObject(path, Object) { Position = place - new Vector2(0, .5f) }.Add<WordsView>();
                (name.text, name.size) = (Path.GetFileName(path).Replace("effect_", ""), .24f);
                Animator? victim = null;
                if (folder == folders[0]) (victim = new SceneObject("victim", Object) { Position = place }.Add<Animator>()).rig = shown.Count % 2 == 0 ? "unit-11001" : "unit-21001";
                shown.Add((path, place, victim));
            }
    }

    public override void OnFrame()
    {
        if (Time.Now < next) return;
        next = Time.Now + Again;
        foreach (var (path, place, victim) in shown)
        {
            if (PoolService.Spawn(path, place) is not { } thing) continue;
            foreach (var view in thing.GetAll<EffectView>(inactive: true)) view.victim = victim;
            if (thing.Get<BattleComponent>() is { } skill) skill.StartLogic(null);
            PoolService.Despawn(thing, Again - .1f);
        }
    }
}
