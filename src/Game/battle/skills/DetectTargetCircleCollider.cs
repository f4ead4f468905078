namespace Lanternhold;

/// <summary>Knows who is around a unit.</summary>
public sealed class DetectTargetCircleCollider : Component
{
    static readonly List<Collider> touched = [];

    UnitBattleInterface host = null!;
    float radius;
    List<string>? tagFilter;

    /// <param name="layer">Whoever meets that layer counts.</param>
    /// <param name="tags">Only these tags count; none: all do.</param>
    public void SetData(UnitBattleInterface unitBattleInterface, int layer, float radius, List<string>? tags = null)
    {
        (host, this.radius, tagFilter, Object.Layer) = (unitBattleInterface, radius, tags is { Count: > 0 } ? tags : null, layer);
        Object.SetParent(host.UnitTransform);
        Object.LocalPosition = Vector2.Zero;
        Object.SetActive(true);
    }

    /// <summary>The living units in the circle but its own, nearest first.</summary>
    public List<UnitBattleInterface> GetTargets()
    {
        var found = new List<UnitBattleInterface>();
        Physics.OverlapCircle(Object.Position, radius, (int)Physics.ContactsOf(Object.Layer), touched);
        foreach (var collider in touched)
            if (tagFilter?.Contains(collider.Tag) != false && collider.Unit() is { CurrentHealth: > 0 } unit && unit != host) found.Add(unit);
        return found;
    }
}

public static partial class U
{
    /// <summary>Gives a unit an eye for who is around it.</summary>
    public static DetectTargetCircleCollider GetNearTargetsCollider(UnitBattleInterface target, int layer, float radius, List<string>? tags = null)
    {
        var detector = new SceneObject("detect_circle").Add<DetectTargetCircleCollider>();
        detector.SetData(target, layer, radius, tags);
        return detector;
    }
}
