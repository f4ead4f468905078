namespace Lanternhold;

/// <summary>
/// Looks about for targets by night: from time to time a circle grows around the unit and takes up whom it reaches,
/// nearest first, until the list is full. One query a sweep; who stands farther off is taken up later.
/// </summary>
public abstract class TargetFinder : Component
{
    /// <summary>More than a list ever takes up in one sweep, even if many fall meanwhile.</summary>
    const int Nearest = 64;

    static readonly List<Collider> touched = [];

    readonly List<(UnitBattleInterface Unit, float Distance)> reached = [];
    int taken;
    float age = -1, time;
    protected float intervalTimeRefresh;

    public UnitBattleInterface unit = null!;

    /// <summary>Whom it knows of, nearest first.</summary>
    public readonly List<UnitBattleInterface> seekTargets = [];

    /// <summary>Layers it looks on, one bit each.</summary>
    [Field] public int layers;
    [Field] public int Max = 3;

    /// <summary>Only these tags count; none: all do.</summary>
    [Field(Names = typeof(UnitTag))] public List<string> tags = [];

    /// <summary>Around what it looks, and how far the circle grows.</summary>
    protected virtual Vector2 Centre => Object.Position;
    protected abstract float Radius { get; }
    protected abstract float SweepTime { get; }
    protected virtual bool IsFull => seekTargets.Count >= Max;

    /// <summary>Whether a known target is no longer worth remembering.</summary>
    protected virtual bool IsLost(UnitBattleInterface target) => BattleManager.IsDie(target) || DistanceTo(target) > Radius;

    public float DistanceTo(UnitBattleInterface target) => Vector2.Distance(Centre, target.UnitTransform.Position);

    public override void OnEnable() => time = intervalTimeRefresh;

    public override void OnDisable()
    {
        EndSweep();
        ClearTarget();
    }

    /// <summary>One step of looking about; only by night.</summary>
    protected void RefreshTargets()
    {
        if (!BattleManager.IsNight) return;
        if (age >= 0) { Sweep(); return; }
        time += Time.Delta;
        if (time <= intervalTimeRefresh) return;
        ForceRefresh();
    }

    /// <summary>Drops whom it has lost and looks about now; a sweep under way goes on.</summary>
    public void ForceRefresh()
    {
        time = 0;
        UpdateTargets();
        if (age < 0) UpdateCollider();
    }

    public virtual void UpdateTargets()
    {
        for (var i = seekTargets.Count - 1; i >= 0; i--)
            if (IsLost(seekTargets[i])) seekTargets.RemoveAt(i);
    }

    void UpdateCollider()
    {
        reached.Clear();
        (age, taken) = (0, 0);
        var centre = Centre;
        Physics.OverlapCircle(centre, Radius, layers, touched, tags.Count == 0 ? Math.Max(Nearest, 4 * Max) : int.MaxValue);
        foreach (var collider in touched)
            if (IsTargetValid(collider.Tag) && collider.Unit() is { } found && found != unit)
                reached.Add((found, Vector2.Distance(centre, collider.Centre)));
    }

    void Sweep()
    {
        age += Time.Delta;
        var radius = Radius * Math.Min(1, age / SweepTime);
        for (; taken < reached.Count && (reached[taken].Distance <= radius || age >= SweepTime); taken++)
        {
            if (IsFull) { EndSweep(); return; }
            if (!BattleManager.IsDie(reached[taken].Unit)) AddTarget(reached[taken].Unit);
        }
        if (taken == reached.Count || age >= SweepTime) EndSweep();
    }

    void EndSweep()
    {
        age = -1;
        reached.Clear();
    }

    public virtual void AddTarget(UnitBattleInterface target)
    {
        if (seekTargets.Contains(target)) return;
        seekTargets.Add(target);
        Arrange();
    }

    /// <summary>Puts the best target first. Lists are short.</summary>
    protected void Arrange()
    {
        for (var i = 1; i < seekTargets.Count; i++)
            for (var j = i; j > 0 && Sort(seekTargets[j], seekTargets[j - 1]) < 0; j--)
                (seekTargets[j], seekTargets[j - 1]) = (seekTargets[j - 1], seekTargets[j]);
    }

    /// <summary>Below 0: the first is the better target.</summary>
    protected virtual int Sort(UnitBattleInterface a, UnitBattleInterface b) =>
        Vector2.DistanceSquared(Centre, a.UnitTransform.Position).CompareTo(Vector2.DistanceSquared(Centre, b.UnitTransform.Position));

    public bool HasTarget => seekTargets.Count > 0;
    public void RemoveTarget(UnitBattleInterface target) => seekTargets.Remove(target);
    public void ClearTarget() => seekTargets.Clear();

    public bool IsTargetValid(string tag)
    {
        if (tags.Count == 0) return true;
        foreach (var wanted in tags) if (wanted.Equals(tag, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }

    /// <summary>The smaller, the sooner it strikes that one, however near others are.</summary>
    public virtual int Rank(UnitBattleInterface one) => 0;

    /// <summary>The target to act on, or none.</summary>
    public abstract UnitBattleInterface? GetTarget();
}

/// <summary>Finds what the unit can hit from where it stands.</summary>
public abstract class ICharacterAttackTarget : TargetFinder
{
    static readonly List<Collider> touched = [];

    protected override float Radius => MathF.Max(1, unit?.GetStat(RPGStatType.AttackRange) ?? 1);
    protected override float SweepTime => 0.2f;

    // one more than the number says: the list is full when it has grown beyond it
    protected override bool IsFull => seekTargets.Count > Max;

    public override void OnCreate() => intervalTimeRefresh = Rng.Game.Range(0.3f, 0.5f);
    public override void OnFrame() => RefreshTargets();

    /// <summary>What closes its way, while it tears that down.</summary>
    public virtual UnitBattleInterface? Obstacle => null;

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        OnInit();
    }

    public virtual void OnInit() { }
    public virtual void RemoveUnit() => ClearTarget();

    /// <summary>Up to that many targets: the known ones, or whoever is in reach when those are too few.</summary>
    public virtual List<UnitBattleInterface> GetTargetList(int count)
    {
        UpdateTargets();
        if (seekTargets.Count >= count) return seekTargets.GetRange(0, count);
        var found = new List<UnitBattleInterface>();
        Physics.OverlapCircle(Object.Position, Radius, layers, touched);
        foreach (var collider in touched)
        {
            if (found.Count == count) break;
            if (IsTargetValid(collider.Tag) && collider.Unit() is { } near && near != unit
                && !BattleManager.IsDie(near) && !found.Contains(near)) found.Add(near);
        }
        return found;
    }
}

/// <summary>Finds what the unit would walk to, all over the map.</summary>
public abstract class ICharacterDetectTarget : TargetFinder
{
    protected override float Radius => 50;
    protected override float SweepTime => 1;

    public override void OnCreate() => intervalTimeRefresh = Rng.Game.Range(1f, 3f);
    public override void OnLateFrame() => RefreshTargets();

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        SetupDefaultTarget();
        OnInit();
    }

    /// <summary>It belongs to the hero himself: whatever soldiers are told, it keeps beside him.</summary>
    public virtual bool KeepsToHero => false;

    protected virtual void SetupDefaultTarget() { }
    public abstract void OnInit();
    public virtual void OnRemoveUnit() { }

    public void RemoveUnit()
    {
        OnRemoveUnit();
        ClearTarget();
    }

    public virtual List<UnitBattleInterface> GetTargetList(int count)
    {
        UpdateTargets();
        return seekTargets.GetRange(0, Math.Min(count, seekTargets.Count));
    }
}
