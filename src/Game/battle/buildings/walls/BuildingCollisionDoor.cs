namespace Lanternhold;

/// <summary>
/// The door of a gate. It opens for friends and closes behind the last one, also when that one falls in it. While enemies stand before it, the road
/// through it is closed: they have to break the gate or walk around. Whoever has turned away to walk around doesn't come back because of that.
/// </summary>
public sealed class BuildingCollisionDoor : Component
{
    /// <summary>Seconds for which it stays closed after that: then the way around is the shorter one.</summary>
    const float detour = 8;

    readonly List<Collider> friends = [], enemies = [];
    double closedUntil;

    [Field(Required = true)] public BuildingLevelView levelView = null!;

    /// <summary>Keeps enemies from walking through.</summary>
    [Field] public SceneObject? colliderSeekEnemy;

    public bool isOpen { get; private set; }

    public override void OnEnable() => SetState();

    public override void OnDisable()
    {
        friends.Clear();
        enemies.Clear();
        closedUntil = 0;
        SetState();
    }

    // by their colliders: who has fallen is no unit any more when he leaves
    List<Collider>? SideOf(Collider other) => other.Layer switch
    {
        GameConstant.Faction.Layer.Enemy => enemies,
        GameConstant.Faction.Layer.Ally or GameConstant.Faction.Layer.BuildingIgnoreHero => friends,
        _ => null,
    };

    public override void OnTriggerEnter(Collider other)
    {
        if (other.Object.Get<IUnitBody>() == null || SideOf(other) is not { } side || side.Contains(other)) return;
        side.Add(other);
        SetState();
    }

    public override void OnTriggerLeave(Collider other)
    {
        if (SideOf(other) is not { } side || !side.Remove(other)) return;
        if (side == enemies && other.IsActive) closedUntil = Time.Now + detour;
        SetState();
    }

    public override void OnFrame() { if (closedUntil > 0 && Time.Now >= closedUntil) SetState(); }

    void SetState()
    {
        if (Time.Now >= closedUntil) closedUntil = 0;
        colliderSeekEnemy?.SetActive(enemies.Count > 0 || closedUntil > 0);
        if (isOpen == friends.Count > 0) return;
        isOpen = !isOpen;
        levelView.animator.Play(isOpen ? "Open" : "Close");
    }
}
