namespace Lanternhold;

/// <summary>Which troops follow the hero and look at nobody meanwhile.</summary>
sealed class LureEar
{
    Listeners? heard;

    public bool isOnLure { get; private set; }

    /// <summary>It is let loose: who was near when it was called may be far away by now.</summary>
    public Action? Ended { get; init; }

    public void Begin(UnitBattleInterface unit)
    {
        isOnLure = false;
        (heard ??= new() { { UnitEventName.OnLure, () => isOnLure = true }, { UnitEventName.EndLure, LetLoose }, { UnitEventName.Die, End } }).Begin(unit.Observer);
    }

    void LetLoose()
    {
        End();
        Ended?.Invoke();
    }

    void End() => isOnLure = false;

    public void Stop()
    {
        heard?.End();
        End();
    }
}

/// <summary>Whom a troop goes for: some of those whom its sweeping look reaches, nearest first; nobody while it follows the hero.</summary>
public class TroopDetectTarget : ICharacterDetectTarget
{
    readonly LureEar lure;
    Vector2 door;

    public TroopDetectTarget() => (layers, lure) = (1 << GameConstant.Faction.Layer.Enemy, new() { Ended = LookAnew });

    void LookAnew()
    {
        ClearTarget();
        ForceRefresh();
    }

    /// <summary>While guests are still to come every second soldier guards his hall, and all as long as some will pass it, unless he has an order or somebody to strike: who runs out to the first of them is missed when others come from elsewhere.</summary>
    bool IsGuard => !BattleManager.IsSpawnEnemySuccess && unit is TroopsDataContainer { BuildingSpawnUniqueId: not 0, move: { IsLuring: false, IsMiniMapLuring: false } } && (unit.UniqueId % 2 == 0 || IsAwaited)
        && !HeroLure.IsHis(unit) && unit.GetTargetToAttack() == null;

    /// <summary>Seconds from one look at the road to the next.</summary>
    const float look = 1;
    double looks;

    bool IsAwaited
    {
        get
        {
            if (Time.Now >= looks) (looks, field) = (Time.Now + look, SpawnPointThread.IsAwaited(door, float.PositiveInfinity, HomeGuard.Near));
            return field;
        }
    }

    /// <summary>The door that it guards now.</summary>
    public Vector2? Guarded => IsGuard ? door : null;

    /// <summary>Who is the hero's fights beside him, wherever he himself was let loose.</summary>
    protected override Vector2 Centre => IsGuard ? door : HeroLure.IsHis(unit) && BattleManager.lurePoint is { } hero ? hero.Position : base.Centre;
    protected override float Radius => IsGuard ? HomeGuard.Sight : base.Radius;
    protected override bool IsLost(UnitBattleInterface target) => base.IsLost(target) || !IsMet(target);
    public override void AddTarget(UnitBattleInterface target) { if (IsMet(target)) base.AddTarget(target); }

    bool IsMet(UnitBattleInterface target) => !IsGuard || HomeGuard.Meets(target, door);

    public override void OnInit()
    {
        intervalTimeRefresh = Rng.Game.Range(2f, 3f);
        (door, looks) = (Object.Position, 0);
        lure.Begin(unit);
    }

    public override void OnRemoveUnit() => lure.Stop();

    public override UnitBattleInterface? GetTarget()
    {
        if (lure.isOnLure) return null;
        UpdateTargets();
        if (seekTargets.Count > 0) return BossTrick.OpenOf(seekTargets) ?? seekTargets.Find(HeroLure.CanBeHurt) ?? seekTargets[0];
        ForceRefresh();
        return null;
    }
}

/// <summary>Whom a troop can hit from where it stands; looks about three times a second.</summary>
public class TroopDetectToAttack : ICharacterAttackTarget
{
    readonly LureEar lure = new();
    Sight? sight;
    float timeCheck, interval;

    public TroopDetectToAttack() => layers = 1 << GameConstant.Faction.Layer.Enemy;

    /// <summary>Seconds until it looks about again.</summary>
    protected virtual float Interval => Rng.Game.Range(0.25f, 0.35f);

    public override void OnCreate() { }
    public override void OnInit() => lure.Begin(unit);

    public override void RemoveUnit()
    {
        lure.Stop();
        base.RemoveUnit();
    }

    public override void OnFrame()
    {
        timeCheck += Time.Delta;
        if (timeCheck < interval || unit == null) return;
        (timeCheck, interval) = (0, Interval);
        CheckForTargets();
    }

    protected virtual void CheckForTargets()
    {
        (sight ??= new(layers)).Look(Object.Position, Radius, tags, seekTargets);
        Arrange();
    }

    public override UnitBattleInterface? GetTarget()
    {
        if (lure.isOnLure) return null;
        if (BossTrick.OpenOf(seekTargets) is { } open) return open;
        UnitBattleInterface? safe = null;
        foreach (var target in seekTargets)
        {
            if (HeroLure.CanBeHurt(target)) return target;
            if (!BattleManager.IsDie(target)) safe ??= target;
        }
        return safe;
    }
}
