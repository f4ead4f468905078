namespace Lanternhold;

/// <summary>How a building looks: an empty plot, its level and trait, or what is left of it.</summary>
public sealed class BuildingLevelView : Component
{
    const string plot = "building-site";

    BuildingDataContainer? building;
    Vector2 ownScale;

    [Field(Required = true)] public Animator animator = null!;

    /// <summary>Of its plot, and of the effects around it; a house has 1.</summary>
    [Field] public float size = 1;

    /// <summary>Only its ruin is to be seen.</summary>
    public bool IsRuin { get; private set; }

    public override void OnCreate() => ownScale = Object.LocalScale;

    public void SetData(BuildingDataContainer building) => this.building = building;

    /// <summary>Shows the building as it stands, whole. A level beyond those that were drawn looks like the last of them.</summary>
    public void UpdateView()
    {
        if (building == null) return;
        IsRuin = animator.ruin = false;
        var level = building.Level;
        animator.rig = level == 0 ? plot : RigOf(building);
        animator.level = Math.Clamp(level, 1, 5);
        Object.LocalScale = level == 0 ? ownScale * size : ownScale;
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>What the player will get here, in place of the plot.</summary>
    public void Preview()
    {
        if (building is not { Level: 0 }) return;
        (animator.rig, animator.level, Object.LocalScale) = ($"building-{building.UnitId}", 1, ownScale);
        Object.SetActive(true);
    }

    static string RigOf(BuildingDataContainer building)
    {
        var plain = $"building-{building.UnitId}";
        var set = BuildingSetService.CurrentSet();
        if (set > 0) return Rigs.Exists($"{plain}-set{set}") ? $"{plain}-set{set}" : plain;
        var trait = building.Strait?.strait ?? EnumBase.Trait.None;
        return trait != EnumBase.Trait.None && Rigs.Exists($"{plain}-{(int)trait}") ? $"{plain}-{(int)trait}" : plain;
    }

    /// <summary>An effect that happens to the building and moves it.</summary>
    public EffectView? Play(string effect)
    {
        var shown = PoolService.Spawn<EffectView>("GamePlay/Building/Effects/" + effect, Object.Position);
        if (shown == null) return null;
        shown.victim = animator;
        shown.Object.LocalScale = new(size);
        return shown;
    }

    /// <summary>It breaks down; dust hides how it turns into a ruin.</summary>
    public async Task Fall()
    {
        IsRuin = true;
        var time = Play("fallen")?.Length ?? 0;
        await Wait.Seconds(time * .6f, Clock.Scaled, SceneLoadAsync.WhileScene);
        // it may have been repaired meanwhile
        animator.ruin = IsRuin;
    }
}
