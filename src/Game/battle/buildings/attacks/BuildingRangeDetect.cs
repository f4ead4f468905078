namespace Lanternhold;

/// <summary>
/// What all attacking buildings do at night: look around from time to time, keep a short list of whom they have found, and act at each turn of
/// their cooldown, on the mark of the building's attack clip. One that is switched off does nothing.
/// </summary>
public abstract class BuildingRangeDetect : Component
{
    const float shortestCycle = .2f, betweenVolleys = .15f;

    static readonly List<Collider> touched = [];
    readonly List<UnitBattleInterface> targets = [], asked = [];
    ProgressThread? thread;
    Listeners? heard;
    float pause, time;

    /// <summary>The trait with which a tower attacks like this.</summary>
    [Field] public EnumBase.Trait trait;

    /// <summary>The slot of the building's rig from where it shoots.</summary>
    [Field(Names = typeof(RigSlot))] public string attackPoint = "";

    public BuildingDataContainer? unit { get; private set; }
    protected Animator animator { get; private set; } = null!;

    /// <summary>On which collision layers its targets are.</summary>
    protected virtual int Layers => GameConstant.Faction.Gloam;

    protected float Stat(RPGStatType type) => unit?.GetStat(type) ?? 0;
    protected float BaseStat(EnumBase.BuildingStatTypeInCsv type) =>
        unit == null ? 0 : BuildingService.GetBaseStatWithType(BuildingSetService.CurrentSet(), unit.UniqueId, type);

    /// <summary>Targets of a volley without bonuses: one.</summary>
    protected virtual int TargetCount => (int)Stat(RPGStatType.BuildingTargetCount) + 1;

    /// <summary>Seconds from turn to turn, before bonuses make it faster.</summary>
    protected virtual float Cooldown => BaseStat(EnumBase.BuildingStatTypeInCsv.AttackCoolDown);

    /// <summary>It never keeps more than these in mind; who came first stays until he falls or leaves.</summary>
    protected virtual int Max => (int)Stat(RPGStatType.BuildingTargetCount) + 2;

    public Vector2 GetAttackPoint() => animator.Point(attackPoint) + new Vector2(Rng.Game.Range(-.1f, .1f));

    public void SetUnit(BuildingDataContainer building, Animator animator) => (unit, this.animator) = (building, animator);

    public override void OnCreate() => pause = Rng.Game.Range(.2f, .5f);

    public override void OnEnable()
    {
        if (unit == null) return;
        (heard ??= new() { { UnitEventName.Perk3006RareActive, () => thread?.ChangeMaxCooldown(Cycle) } }).Begin(unit.Observer);
        animator.Marked += OnMark;
    }

    public override void OnDisable()
    {
        heard?.End();
        animator?.Marked -= OnMark;
        Rest();
    }

    // ---- its turns

    /// <summary>Seconds from turn to turn, as it is now.</summary>
    float Cycle => Math.Max(shortestCycle, Cooldown * (1 - Stat(RPGStatType.ReductionAttackCooldown)) / Math.Max(.1f, Stat(RPGStatType.AttackSpeed)));

    /// <summary>Begins its turns anew.</summary>
    public virtual void SetBattle() => thread = ThreadService.IntervalInBattle(thread, Cycle, nameof(BuildingRangeDetect)).Subscribe(Attack).AddTo(this).Start();

    /// <summary>Until the next <see cref="SetBattle"/>.</summary>
    public virtual void Rest()
    {
        thread?.Dispose();
        thread = null;
        targets.Clear();
    }

    /// <summary>One turn: lifts the weapon, if there is anybody to use it on.</summary>
    protected virtual void Attack()
    {
        if (unit is { CurrentHealth: > 0 } && GetTarget() != null) PlayAttack();
    }

    protected void PlayAttack()
    {
        // who has a face turns it
        var clip = targets.Count > 0 && targets[0].UnitTransform.Position.X > Object.Position.X && animator.Length("AttackRight") > 0 ? "AttackRight" : "Attack";
        var length = animator.Length(clip);
        if (length <= 0) { Release(); return; }
        // fast towers have fast hands: the blow lands before the next turn
        animator.Speed = Math.Max(1, length / thread!.CooldownMax);
        animator.Restart(clip);
    }

    void OnMark(string mark)
    {
        if (mark == "DoAttack" && thread != null) Release();
    }

    void Release()
    {
        Shoot();
        if (Stat(RPGStatType.MultiShoot) is > 0 and var more) ShootAgain(more).Forget($"More volleys of {unit}");
    }

    async Task ShootAgain(float more)
    {
        for (var i = 0; more > i; i++)
        {
            await Wait.Seconds(betweenVolleys, Clock.Unscaled, WhileActive);
            Shoot();
        }
    }

    /// <summary>One volley.</summary>
    protected abstract void Shoot();

    protected static void SoundBaseTowerAttack() => SoundManager.PlayTowerAttack("tower_arrow_atk_sfx");

    // ---- whom it sees

    public override void OnFrame()
    {
        if (!BattleManager.IsNight) { targets.Clear(); return; }
        time += Time.Delta;
        if (time > pause) Look();
    }

    void Look()
    {
        time = 0;
        if (unit == null) return;
        Prune();
        if (targets.Count >= Max) return;
        // those it knows are mostly among the nearest
        Physics.OverlapCircle(Object.Position, Stat(RPGStatType.AttackRange), Layers, touched, Max + targets.Count);
        foreach (var collider in touched)
        {
            if (targets.Count >= Max) return;
            if (collider.Unit() is not { } found || targets.Contains(found) || !IsReachable(found)) continue;
            var at = targets.Count;
            while (at > 0 && Rank(found).CompareTo(Rank(targets[at - 1])) < 0) at--;
            targets.Insert(at, found);
        }
    }

    void Prune()
    {
        var range = Stat(RPGStatType.AttackRange);
        for (var i = targets.Count - 1; i >= 0; i--)
            if (BattleManager.IsDie(targets[i]) || !IsReachable(targets[i]) || Distance(targets[i]) > range * range) targets.RemoveAt(i);
    }

    /// <summary>Squared.</summary>
    protected float Distance(UnitBattleInterface other) => Vector2.DistanceSquared(Object.Position, other.UnitTransform.Position);

    /// <summary>The lowest comes first.</summary>
    protected virtual (int, float) Rank(UnitBattleInterface other) => (0, Distance(other));

    /// <summary>Whoever digs himself in is forgotten: he would keep the place of one who can be hit.</summary>
    static bool IsReachable(UnitBattleInterface other) => other.State?.isUnderGround != true;

    /// <summary>The first whom it can reach. Without one it looks around at once, for the next who asks.</summary>
    public virtual UnitBattleInterface? GetTarget()
    {
        if (unit == null) return null;
        Prune();
        if (targets.Count > 0) return targets[0];
        Look();
        return null;
    }

    /// <summary>The first of those whom it can reach. The list is good until the next question.</summary>
    public List<UnitBattleInterface> GetTargetList(int count)
    {
        asked.Clear();
        if (unit == null) return asked;
        Prune();
        for (var i = 0; i < targets.Count && i < count; i++) asked.Add(targets[i]);
        return asked;
    }
}
