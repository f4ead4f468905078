namespace Lanternhold;

/// <summary>
/// An area skill, a bullet, a trap, an aura, a warning on the ground: an area with its looks that tells its starter who enters and leaves it.
/// Templates say how it behaves; <see cref="BattleExtension.StartLogic"/> starts each use of it.
/// </summary>
public class BattleComponent : AutoDisable
{
    const double Never = double.PositiveInfinity;

    [Field] public SkillTargets hits = SkillTargets.All;

    /// <summary>Seconds before it shows itself, whatever the game speed, and what is seen meanwhile and not.</summary>
    [Field] public float delayBeforeShow, startLogicAfterTime;
    [Field] public List<SceneObject> gameObjectEnableBeforeShowList = [], gameObjectDisableBeforeShowList = [];

    /// <summary>Turns to its target, or mirrors itself when that is on the left.</summary>
    [Field] public bool isRotate, isFlip;

    /// <summary>Seconds after which the area is on, is off again, and reports nobody new.</summary>
    [Field] public float enableColliderAfterTime, disableColliderAfterTime, disableLogicAfterTime;

    /// <summary>What is shown later, and after how many seconds.</summary>
    [Field] public List<SceneObject> objectList = [];
    [Field] public float timeToEnableObject;

    /// <summary>The first hit ends it, or only its area, after some seconds.</summary>
    [Field] public bool disableVfxAfterCollision, disableColliderIfCollision;
    [Field] public float disableColliderAfterCollisionTime;

    /// <summary>What the first hit hides and shows.</summary>
    [Field] public List<SceneObject> gameObjectDisableCollisionList = [], gameObjectEnableCollisionList = [];

    /// <summary>How many times an area with an interval reports those inside; 0 as long as it is there.</summary>
    [Field] public int countIntervalOnOffCollider;

    /// <summary>What perks of the owner may add to it.</summary>
    [Field] public AbilityMechanicType abilityMechanics;

    /// <summary>What this use was started with.</summary>
    public BattleDelivery defaultConfig;

    /// <summary>Who is inside.</summary>
    public readonly List<UnitBattleInterface> unitStay = [];

    /// <summary>For each of them its body, which may soon be somebody else's, and the pulse in which it was last met.</summary>
    readonly List<(Collider Body, int Pulse)> met = [];
    readonly List<AbilityMechanicBase> abilityMechanicsRunning = [];

    bool isUsed;
    Vector2 ownScale;
    // on the clock of skills, but for the pulses
    double showAt = Never, areaOnAt = Never, areaOffAt = Never, deafAt = Never, objectsAt = Never, pulseAt = Never;
    int pulse, pulsesLeft;
    long mechanicAt = -1;

    /// <summary>Past its time for hits: who enters now is not reported.</summary>
    public bool isIgnoreLogic { get; private set; }

    public bool IsExist(UnitBattleInterface unit) => unitStay.Contains(unit);

    public override void OnCreate()
    {
        SkillLayers.Set();
        if (collider2D == null) return;
        collider2D.Object.Layer = (int)hits;
        collider2D.isTrigger = true;
        collider2D.Enabled = false;
        collider2D.Entered += Enter;
        collider2D.Left += Leave;
    }

    /// <summary>Begins a use.</summary>
    public void SetData(BattleDelivery delivery)
    {
        EndUse();
        isUsed = true;
        ownScale = Object.LocalScale;
        defaultConfig = delivery;
        AddAbilityMechanics();
        if (Get<MechanicBase>() != null) mechanicAt = Time.Frame + 1;
        if (delivery.castPoint != null) ShowCast(delivery.castPoint.Position, delivery.castPoint);
        var wait = Math.Max(delayBeforeShow, startLogicAfterTime);
        if (wait <= 0) { Show(); return; }
        // the warning lies where the skill will hit
        Turn();
        Switch(gameObjectEnableBeforeShowList, gameObjectDisableBeforeShowList);
        StopAutoDisable();
        showAt = SkillClock.Now + wait;
    }

    protected override bool IsHeardAtOnce => false;

    void Show()
    {
        if (showAt == Never || gameObjectEnableBeforeShowList.Count == 0) Turn();
        showAt = Never;
        PlaySound();
        if (startLogicAfterTime > 0) Switch(gameObjectDisableBeforeShowList, gameObjectEnableBeforeShowList);
        Switch(gameObjectDisableCollisionList, gameObjectEnableCollisionList);
        defaultConfig.OnStartLogic?.Invoke();
        foreach (var mechanic in abilityMechanicsRunning) mechanic.Enable();
        if (!isUsed) return;
        SetDirtyTimer(Math.Max(timer, defaultConfig.existTime));
        RunAutoDisable();
        var now = SkillClock.Now;
        if (collider2D != null)
        {
            if (defaultConfig.intervalOnOffCollider > 0) (pulseAt, pulsesLeft) = (Time.Now + Math.Max(0, enableColliderAfterTime), countIntervalOnOffCollider > 0 ? countIntervalOnOffCollider : int.MaxValue);
            else if (enableColliderAfterTime > 0) areaOnAt = now + enableColliderAfterTime;
            else collider2D.Enabled = true;
            if (disableColliderAfterTime > 0) areaOffAt = now + disableColliderAfterTime;
        }
        if (disableLogicAfterTime > 0) deafAt = now + disableLogicAfterTime;
        if (objectList.Count > 0) objectsAt = now + timeToEnableObject;
    }

    void Turn()
    {
        var (target, cast) = (defaultConfig.target, defaultConfig.castPoint);
        var size = defaultConfig.radius > 0 ? new Vector2(defaultConfig.radius) : ownScale;
        if (target != null && cast != null)
        {
            var way = target.Position - cast.Position;
            if (isRotate) Object.Rotation = way.Angle();
            if (isFlip && way.X < 0) size.X = -size.X;
        }
        Object.LocalScale = size;
    }

    static void Switch(List<SceneObject> on, List<SceneObject> off)
    {
        foreach (var thing in on) thing.SetActive(true);
        foreach (var thing in off) thing.SetActive(false);
    }

    // ---- its time

    public override void OnFrame()
    {
        var now = SkillClock.Now + 1e-5;
        if (now >= showAt) Show();
        if (mechanicAt >= 0 && Time.Frame >= mechanicAt)
        {
            mechanicAt = -1;
            Get<MechanicBase>()!.Execute(this);
        }
        if (now >= areaOnAt) (areaOnAt, collider2D!.Enabled) = (Never, true);
        if (now >= areaOffAt) CloseArea();
        if (now >= deafAt) (deafAt, isIgnoreLogic) = (Never, true);
        if (now >= objectsAt)
        {
            objectsAt = Never;
            foreach (var thing in objectList) thing.SetActive(true);
        }
        base.OnFrame();
    }

    protected override bool IsOwn => hits == SkillTargets.Enemies || IsFriend(defaultConfig.unit);

    /// <summary>A pulse is on for one step of contacts, which reports everybody inside anew.</summary>
    public override void OnFixedStep()
    {
        if (pulseAt == Never) return;
        if (collider2D!.Enabled)
        {
            collider2D.Enabled = false;
            for (var i = unitStay.Count - 1; i >= 0; i--)
                if (i < unitStay.Count && met[i].Pulse != pulse) LetGo(i);
            if (pulsesLeft == 0) CloseArea();
        }
        else if (Time.Now >= pulseAt - 1e-5)
        {
            collider2D.Enabled = true;
            pulse++;
            pulsesLeft--;
            var interval = defaultConfig.intervalOnOffCollider;
            pulseAt += interval > .1f ? interval : .2f;
        }
    }

    void CloseArea()
    {
        (areaOnAt, areaOffAt, pulseAt) = (Never, Never, Never);
        if (collider2D != null) collider2D.Enabled = false;
    }

    // ---- its area

    void Enter(Collider other)
    {
        var tag = other.Tag;
        if (!isUsed || isIgnoreLogic || !collider2D!.Enabled || PhysicExtensions.IsContainTag(defaultConfig.tagIgnoreCollisionSet, tag)
            || defaultConfig.tagCollisionList is { Count: > 0 } tags && !tags.Contains(tag)) return;
        if (other.Unit() is not { } unit || BattleManager.IsDie(unit)) return;

        var known = unitStay.IndexOf(unit);
        if (known >= 0) met[known] = (other, pulse);
        else
        {
            unitStay.Add(unit);
            met.Add((other, pulse));
        }
        if (defaultConfig.isShowImpact) ShowImpact(unit);
        OnHit(unit);
        if (!isUsed) return;
        if (disableVfxAfterCollision || disableColliderIfCollision) Switch(gameObjectEnableCollisionList, gameObjectDisableCollisionList);
        if (disableColliderIfCollision)
        {
            if (disableColliderAfterCollisionTime <= 0) CloseArea();
            else areaOffAt = Math.Min(areaOffAt, SkillClock.Now + disableColliderAfterCollisionTime);
        }
        if (disableVfxAfterCollision) Object.SetActive(false);
    }

    /// <summary>A living unit is in its area.</summary>
    protected virtual void OnHit(UnitBattleInterface unit) => defaultConfig.OnTriggerAction?.Invoke(unit);

    void Leave(Collider other)
    {
        // between two pulses nobody leaves: the next one tells who has gone
        if (pulseAt < Never && !collider2D!.Enabled) return;
        for (var i = 0; i < met.Count; i++)
            if (met[i].Body == other) { LetGo(i); return; }
    }

    void LetGo(int at)
    {
        var unit = unitStay[at];
        unitStay.RemoveAt(at);
        met.RemoveAt(at);
        defaultConfig.OnEndTriggerAction?.Invoke(unit);
    }

    // ---- its end

    protected override void OnDisableLogic() => EndUse();

    /// <summary>However it comes about, a use ends once, and nothing of it happens later.</summary>
    void EndUse()
    {
        if (!isUsed) return;
        isUsed = isIgnoreLogic = false;
        (showAt, deafAt, objectsAt, mechanicAt) = (Never, Never, Never, -1);
        CloseArea();
        defaultConfig.OnDisableLogic?.Invoke();
        foreach (var mechanic in abilityMechanicsRunning) mechanic.Disable();
        abilityMechanicsRunning.Clear();
        while (unitStay.Count > 0) LetGo(unitStay.Count - 1);
        foreach (var thing in objectList) thing.SetActive(false);
        Object.LocalScale = ownScale;
        defaultConfig = default;
    }

    void AddAbilityMechanics()
    {
        if (abilityMechanics == AbilityMechanicType.None) return;
        foreach (var kind in Enum.GetValues<AbilityMechanicType>())
            if (kind != AbilityMechanicType.None && abilityMechanics.HasFlag(kind) && AbilityMechanicFactory.Get(kind) is { } mechanic)
            {
                abilityMechanicsRunning.Add(mechanic);
                mechanic.Init(this);
            }
    }
}
