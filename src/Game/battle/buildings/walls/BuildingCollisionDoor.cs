namespace Lanternhold;

/// <summary>
/// The door of a gate. It opens for friends, and for who has a key, and closes behind the last one, also when that one falls in it. While enemies stand before it, the road
/// through it is closed: they have to break the gate or walk around. It opens again when nobody is near: else all who are on their way around would turn back as soon as the last one before it has fallen.
/// </summary>
public sealed class BuildingCollisionDoor : Component
{
    /// <summary>Who is so far away has come around it, or has the shorter way before him; and seconds from one look to the next.</summary>
    const float far = 8, look = .5f;

    static readonly List<Collider> found = [];
    readonly List<Collider> friends = [], enemies = [];
    double next;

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

    public override void OnFrame()
    {
        if (Time.Now < next || enemies.Count > 0 || colliderSeekEnemy is not { ActiveSelf: true }) return;
        next = Time.Now + look;
        SetState();
    }

    bool IsClosed => enemies.Count > 0 || colliderSeekEnemy is { ActiveSelf: true } && Physics.OverlapCircle(Object.Position, far, GameConstant.Faction.Gloam, found, 1) > 0;

    /// <summary>Before a boss nobody stops him on his way to the keep.</summary>
    static bool HasKey(Collider enemy) => enemy.Unit() is EnemyDataContainer { Thirst: not null } thief && thief.Minds == BattleManager.mainBuilding;

    void SetState()
    {
        colliderSeekEnemy?.SetActive(IsClosed);
        if (isOpen == (friends.Count > 0 || enemies.Exists(HasKey))) return;
        isOpen = !isOpen;
        levelView.animator.Play(isOpen ? "Open" : "Close");
    }
}
