namespace Lanternhold;

/// <summary>The helpers who go into battle with the hero run after him between battles too. Each has a place beside him, where it rests.</summary>
public sealed class PetHomeController : Component
{
    /// <summary>So near to its place a helper has arrived. Then it stands for a moment, in seconds.</summary>
    const float rangeToIdle = 1, rest = 1;

    /// <summary>World units a second that they are slower than he.</summary>
    const float slower = .5f;

    static readonly Vector2[] offset = [new(-1.5f, -.3f), new(1.5f, -.4f), new(-.1f, -1.2f)];

    sealed class Helper(PetData data, Animator figure)
    {
        public readonly PetData data = data;
        public readonly Animator figure = figure;
        public float cooldown;
    }

    readonly List<Helper> helpers = [];

    public override void OnCreate()
    {
        new Listeners { { EventName.Ui.PopModalHomeCheck, UpdateView } }.Begin(EventManager, WhileAlive);
        UpdateView();
    }

    public override void OnDestroy()
    {
        foreach (var helper in helpers) helper.figure.Object.Destroy();
    }

    /// <summary>Others may go with him now.</summary>
    void UpdateView()
    {
        var pets = PetService.GetAllPetInBattle().ToList();
        if (pets.SequenceEqual(helpers.Select(static helper => helper.data))) return;
        foreach (var helper in helpers) helper.figure.Object.Destroy();
        helpers.Clear();
        foreach (var pet in pets)
        {
            var figure = new SceneObject($"pet {pet.petId}", Object.Parent) { LocalPosition = Object.Position + offset[helpers.Count % offset.Length] }.Add<Animator>();
            figure.rig = $"unit-{pet.petId}";
            helpers.Add(new(pet, figure));
        }
    }

    public override void OnFrame()
    {
        var hero = Object.Position;
        for (var i = 0; i < helpers.Count; i++) Follow(helpers[i], hero + offset[i % offset.Length]);
    }

    static void Follow(Helper helper, Vector2 place)
    {
        var body = helper.figure.Object;
        helper.cooldown -= Time.Delta * HomeMapService.GetSpeedScale();
        var way = place - body.Position;
        if (helper.cooldown > 0) return;
        if (way.Length() <= rangeToIdle)
        {
            helper.cooldown = rest;
            helper.figure.Play("Idle");
            return;
        }
        helper.figure.Play("Move");
        if (way.X != 0) body.LocalScale = new(way.X < 0 ? -1 : 1, 1);
        var stride = Math.Max(1, HomePlayerUnit.Speed - slower) * Time.Delta;
        body.Position = way.Length() <= stride ? place : body.Position + way.Direction() * stride;
    }
}
