namespace Lanternhold;

/// <summary>Looks around a thing from time to time, by night, for all who are near it; the nearest come first.</summary>
public sealed class DetectUnitInCircle(SceneObject root, int layerMask)
{
    const int capacity = 20;
    static readonly List<Collider> touched = [];

    readonly List<UnitBattleInterface> seekTargets = [], asked = [];
    double next;

    public float radius;

    /// <summary>Seconds between two looks.</summary>
    public float timerToCheckUpdate = .3f;

    void Look()
    {
        if (Time.Now < next) return;
        next = Time.Now + timerToCheckUpdate;
        seekTargets.Clear();
        if (CheatService.isStopFindTarget) return;
        Physics.OverlapCircle(root.Position, radius, layerMask, touched, capacity);
        foreach (var collider in touched)
            if (collider.Unit() is { } unit && !seekTargets.Contains(unit)) seekTargets.Add(unit);
    }

    /// <summary>Good until the next question.</summary>
    public List<UnitBattleInterface> GetTargetList(int count)
    {
        Look();
        asked.Clear();
        foreach (var target in seekTargets) if (asked.Count < count && !BattleManager.IsDie(target)) asked.Add(target);
        return asked;
    }

    public UnitBattleInterface? GetTarget() => GetTargetList(1) is [var first] ? first : null;

    /// <summary>Any of those whom it sees.</summary>
    public UnitBattleInterface? GetAny() => U.GetRandom(GetTargetList(capacity));
}
