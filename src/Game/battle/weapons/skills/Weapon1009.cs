namespace Lanternhold;

/// <summary>The lighthouse lens: one beam that does not let go of its target unless somebody else is meant, and burns it ten times a second.</summary>
public sealed class WeaponPassive1009 : PassiveWeaponBase
{
    const float Tick = 0.1f;

    /// <summary>So many ticks are one blow for those who roll or count with each blow.</summary>
    const int Blow = 10;

    ProgressThread? beamThread;
    UnitBattleInterface? cacheTarget;
    Use beam;
    bool isHot;
    int ticks;

    /// <summary>Burns that have come due.</summary>
    float due;

    public WeaponPassive1009() => (type, damageType) = (WeaponType.Weapon9, DamageType.RangedDamage);

    /// <summary>There is one beam.</summary>
    public override bool CanBounce => false;

    float damagePercent => aPassive;

    /// <summary>Who strikes faster burns more often.</summary>
    float Pace => unit.Stats?.GetStat(RPGStatType.AttackSpeed) is { StatBaseValue: > 0 } speed ? speed.StatValue / speed.StatBaseValue : 1;

    protected override void OnStartNight() => beamThread = ThreadService.IntervalInBattle(beamThread, Tick, "the beam").Subscribe(Burn).Start();
    protected override void OnInitInNight() => OnStartNight();
    protected override void OnRemove() => OnFinishNight();

    protected override void OnFinishNight()
    {
        beamThread?.Dispose();
        ResetBeam();
    }

    /// <summary>His blow only lights it; the beam does the rest.</summary>
    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (!beam.Lasts && UpdateTarget()) StartBeam();
    }

    bool UpdateTarget()
    {
        var near = unit.GetDetectTargetList(int.MaxValue);
        var first = unit.GetTargetToAttack() ?? near.FirstOrDefault();
        if (BattleManager.IsDie(cacheTarget) || !near.Contains(cacheTarget) || first != null && unit.Rank(first) < unit.Rank(cacheTarget)) cacheTarget = first;
        return !BattleManager.IsDie(unit) && cacheTarget != null;
    }

    void StartBeam()
    {
        beam.End();
        isHot = isInDurationActive;
        if (PoolService.Spawn<WeaponBeam1009Component>(isHot ? objectPath + "_hot" : objectPath, unit.UnitTransform.Position) is { } light) beam = new(light.Object);
        Point();
    }

    void Point() => beam.Thing?.Get<WeaponBeam1009Component>()?.SetPos(unit.View.Place(UnitView.PassivePoint), cacheTarget!.View.Place(UnitView.Torso));

    void Burn()
    {
        if (!beam.Lasts) return;
        if (!UpdateTarget()) { ResetBeam(); return; }
        if (isHot != isInDurationActive) StartBeam(); else Point();
        var damage = damagePercent * lastAttack;
        if (isHot && weapon.active is WeaponActive1009 active) damage *= 1 + active.attackPercent;
        for (due += Pace; due >= 1; due--) Hit(cacheTarget!, damage, AttackType.BasicAttack, isBlow: ticks++ % Blow == 0);
    }

    void ResetBeam()
    {
        beam.End();
        cacheTarget = null;
        unit.Observer.Emit(UnitEventName.Perk1009StopPassive);
    }
}

/// <summary>For a while the beam burns much hotter.</summary>
public sealed class WeaponActive1009 : LastingWeaponActive
{
    public WeaponActive1009() => (type, damageType) = (WeaponType.Weapon9, DamageType.RangedDamage);

    public float attackPercent => aActive;
    protected override float duration => bActive;
}

/// <summary>A beam of light from a hand to whom it points at.</summary>
public sealed class WeaponBeam1009Component : AutoDisable
{
    [Field] public List<BeamView> beams = [];

    /// <summary>Where it hits.</summary>
    [Field(Required = true)] public SceneObject spot = null!;

    SceneObject? spaPos, target;

    public void SetPos(SceneObject spawnPos, SceneObject target)
    {
        (spaPos, this.target) = (spawnPos, target);
        Follow();
    }

    void Follow()
    {
        if (spaPos.Exists()) Object.Position = spaPos.Position;
        if (target.Exists()) spot.Position = target.Position;
        foreach (var beam in beams) beam.End = spot.Position;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        Follow();
    }

    protected override void OnDisableLogic() => (spaPos, target) = (null, null);
}
