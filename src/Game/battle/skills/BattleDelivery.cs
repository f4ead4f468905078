namespace Lanternhold;

/// <summary>What the one who starts a skill object wants of it, for this use.</summary>
public struct BattleDelivery()
{
    /// <summary>Whose skill it is, if anybody's.</summary>
    public Unit? unit;

    /// <summary>What it turns to, where it is cast.</summary>
    public SceneObject? target, castPoint;

    /// <summary>A living unit came into the area, left it. When the area goes, it lets go of everybody.</summary>
    public Action<UnitBattleInterface>? OnTriggerAction, OnEndTriggerAction;

    /// <summary>It is there; it is over, once.</summary>
    public Action? OnStartLogic, OnDisableLogic;

    /// <summary>Scale of the object; 0 leaves it as it is.</summary>
    public float radius;

    /// <summary>Seconds that it stays at least.</summary>
    public float existTime;

    /// <summary>Tags of those that count; none: all do. The others never count, by their <see cref="PhysicExtensions.GetTagHashId"/>.</summary>
    public List<string>? tagCollisionList;
    public HashSet<int>? tagIgnoreCollisionSet;

    public bool isShowImpact = true;

    /// <summary>Reports everybody inside again and again, so many seconds apart; 0 only as they enter.</summary>
    public float intervalOnOffCollider;
}
