namespace Lanternhold;

/// <summary>How a building looks: an empty plot, its level and trait, or what is left of it.</summary>
public sealed class BuildingLevelView : Component
{
    public const string Plot = "building-site";

    /// <summary>Seconds for which a new building is only its scaffold.</summary>
    const float workTime = .55f;

    BuildingDataContainer? building;
    Vector2 ownScale;
    bool isUnderWay;

    [Field(Required = true)] public Animator animator = null!;

    /// <summary>Of its plot, and of the effects around it; a house has 1.</summary>
    [Field] public float size = 1;

    /// <summary>What is seen while it is built; nothing for what is put up at once.</summary>
    [Field(Names = typeof(Rig))] public string scaffold = "building-scaffold";

    /// <summary>Only its ruin is to be seen.</summary>
    public bool IsRuin { get; private set; }

    public override void OnCreate() => ownScale = Object.LocalScale;

    public void SetData(BuildingDataContainer building) => this.building = building;

    /// <summary>Shows the building as it stands, whole. A level beyond those that were drawn looks like the last of them.</summary>
    public void UpdateView()
    {
        if (building == null || isUnderWay) return;
        Show(building.UnitId, building.Level, building.Strait?.strait ?? EnumBase.Trait.None);
    }

    /// <summary>The same for one that is part of no battle.</summary>
    public void Show(int unitId, int level, EnumBase.Trait trait = EnumBase.Trait.None)
    {
        IsRuin = animator.ruin = false;
        (animator.rig, animator.wear) = level == 0 ? (Plot, "") : LookOf(unitId, trait);
        animator.level = Math.Clamp(level, 1, 5);
        Object.LocalScale = level == 0 ? ownScale * size : ownScale;
        Object.SetActive(true);
    }

    /// <summary>It has reached another level. What was a plot first shows that people are at work.</summary>
    public async Task Grow(int level)
    {
        if (level > 1 || scaffold == "") { Play(level > 1 ? "upgraded" : "built"); return; }
        isUnderWay = true;
        (animator.rig, animator.wear, animator.level, Object.LocalScale) = (scaffold, "", 1, ownScale * size);
        Object.SetActive(true);
        await Wait.Seconds(workTime, Clock.Scaled, SceneLoadAsync.WhileScene);
        isUnderWay = false;
        UpdateView();
        Play("built");
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>What the player will get here, in place of the plot.</summary>
    public void Preview()
    {
        if (building is not { Level: 0 }) return;
        (animator.rig, animator.wear) = LookOf(building.UnitId, building.Strait?.strait ?? EnumBase.Trait.None);
        (animator.level, Object.LocalScale) = (1, ownScale);
        Object.SetActive(true);
    }

    /// <summary>A set has its own drawing of a building, or something to lay over it, whatever its trait.</summary>
    internal static (string Rig, string Wear) LookOf(int unitId, EnumBase.Trait trait)
    {
        var plain = $"building-{unitId}";
        var set = BuildingSetService.CurrentSet();
        if (set > 0 && Rigs.Exists($"{plain}-set{set}")) return ($"{plain}-set{set}", "");
        return (trait != EnumBase.Trait.None && Rigs.Exists($"{plain}-{(int)trait}") ? $"{plain}-{(int)trait}" : plain, set > 0 && Rigs.Exists($"set{set}-{unitId}") ? $"set{set}-{unitId}" : "");
    }

    /// <summary>An effect that happens to the building and moves it.</summary>
    public EffectView? Play(string effect)
    {
        if (!Object.ActiveInHierarchy) return null;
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
