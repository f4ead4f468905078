namespace Lanternhold;

/// <summary>
/// The door of a gate. It opens for friends and closes behind the last one, also when that one falls in it. While enemies stand before it, the road
/// through it is closed: they have to break the gate or walk around.
/// </summary>
public sealed class BuildingCollisionDoor : Component
{
    readonly List<Collider> friends = [], enemies = [];

    [Field(Required = true)] public BuildingLevelView levelView = null!;

    /// <summary>Keeps enemies from walking through.</summary>
    [Field] public SceneObject? colliderSeekEnemy;

    public bool isOpen { get; private set; }

    public override void OnEnable() => SetState();

    public override void OnDisable()
    {
        friends.Clear();
        enemies.Clear();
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
        if (SideOf(other)?.Remove(other) == true) SetState();
    }

    void SetState()
    {
        colliderSeekEnemy?.SetActive(enemies.Count > 0);
        if (isOpen == friends.Count > 0) return;
        isOpen = !isOpen;
        levelView.animator.Play(isOpen ? "Open" : "Close");
    }
}
