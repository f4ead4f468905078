namespace Lanternhold;

/// <summary>
/// What all fighters share: their body, stats, and the way their health changes. Each kind says how it dies and where its targets come from.
/// </summary>
public abstract class UnitContainer(Unit unit) : UnitBattleInterface
{
    static readonly UnitAttributeType[] normal = [Lanternhold.UnitAttributeType.Normal];
    static readonly List<UnitBattleInterface> nobody = [];

    float maxHp = -1;
    RPGStatCollection? stats;
    Use mending;

    public Unit Unit { get; } = unit;

    public RPGStatCollection? Stats
    {
        get => stats;
        set
        {
            stats = value;
            if (value != null) value.ModifierChanged = type => BattleManager.TellStat(this, type);
        }
    }

    public UnitBindingView View => Unit.View;
    public UnitObserver Observer => Unit.Observer;
    public int BuildingSpawnUniqueId => Unit.uniqueBuildingSpawnId;
    public int UniqueId => Unit.uniqueId;
    public int UnitId => Unit.unitId;
    public virtual int Level => 1;

    /// <summary>One of the battle's buildings. The pieces in which a wall fights are none.</summary>
    public virtual bool IsBuilding => false;

    /// <summary>A building with a level that the map shows: farms have theirs before that.</summary>
    public bool IsBuilt => IsBuilding && Level > 0 && Unit.Object.ActiveInHierarchy;

    /// <summary>By its form, against guests of that kind.</summary>
    public virtual bool IsMadeFor(int guest) => false;

    /// <summary>It was built, and has not fallen.</summary>
    public virtual bool IsStanding => IsBuilt;

    public SceneObject UnitTransform => Unit.Exists() ? Unit.Object : ObjectNotNull.Instance;

    public virtual float GetStat(RPGStatType statType) => Stats?.GetValue(statType) ?? 0;

    public virtual float CurrentHealth { get; set; }

    /// <summary>The maximum before its last change, for those who keep the share when it grows.</summary>
    public float OldMaxHealth { get; private set; } = -1;

    public virtual float MaxHealth
    {
        get
        {
            var now = GetStat(RPGStatType.Health);
            if (maxHp == -1) (OldMaxHealth, maxHp) = (now, now);
            else if (now != maxHp) (OldMaxHealth, maxHp) = (maxHp, now);
            return Math.Max(1, maxHp);
        }
        set => maxHp = value;
    }

    /// <summary>Whether healing grows by the unit's own share of it.</summary>
    protected virtual bool HealsMore => false;

    /// <summary>Health came to nothing: the unit announces its death.</summary>
    protected abstract void Die(object? source);

    public virtual void HealthChange(float health, bool isShowVfx = false, object? source = null)
    {
        if (CurrentHealth <= 0) return;
        Take(health, isShowVfx);
        if (CurrentHealth <= 0) Die(source);
        TellHealth();
    }

    /// <summary>Changes the health, and tells nobody.</summary>
    protected void Take(float health, bool isShowVfx)
    {
        // several at once would only glare
        if (isShowVfx && !mending.Lasts && View.Place(UnitView.EffectLeg) is var feet) mending = new(PoolService.Spawn("GamePlay/Effect/effect_hp", feet.Position, parent: feet));
        var healed = health > 0 && HealsMore ? (CurrentHealth + health) * (1 + GetStat(RPGStatType.HpHealAllSource)) : CurrentHealth + health;
        CurrentHealth = Math.Clamp(healed, 0, MaxHealth);
    }

    public virtual void HealthChangeWithOptionalEvent(float health, bool isShowVfx = false, object? source = null, bool isEmitEvent = false) =>
        HealthChange(health, isShowVfx, source);

    protected void TellHealth() => Observer.Emit(UnitEventName.HealthChange, CurrentHealth / MaxHealth);

    public virtual void ResetHealth()
    {
        CurrentHealth = MaxHealth;
        TellHealth();
    }

    /// <summary>Whether a lower maximum takes health away that is still below it.</summary>
    protected virtual bool LosesWithMaximum => true;

    /// <summary>
    /// The maximum changed: a living unit keeps what it lacks, and at least 1; one without health keeps none.
    /// </summary>
    public virtual void BuffHp()
    {
        var before = maxHp == -1 ? MaxHealth : maxHp;
        var now = MaxHealth;
        if (now == before || CurrentHealth <= 0) return;
        CurrentHealth = Math.Clamp(CurrentHealth + (now > before || LosesWithMaximum ? now - before : 0), 1, now);
        TellHealth();
    }

    public virtual UnitEventName.UnitStatus Status => UnitEventName.UnitStatus.Idle;
    public virtual UnitState? State => null;
    public virtual UnitBattleInterface? GetDetectTarget() => null;
    public virtual List<UnitBattleInterface> GetDetectTargetList(int count = 1) => nobody;
    public virtual UnitBattleInterface? GetTargetToAttack() => null;
    public virtual List<UnitBattleInterface> GetDetectTargetToAttackList(int count) => nobody;
    public virtual int Rank(UnitBattleInterface one) => 0;
    public virtual DamageType DamageType => DamageType.MeleeDamage;
    public virtual UnitAttributeType[] UnitAttributeType => normal;

    public override string ToString() => $"{GetType().Name} {UnitId} #{UniqueId}";
}

/// <summary>Stands in for the place of a unit whose body is gone.</summary>
public static class ObjectNotNull
{
    static SceneObject? instance;

    public static SceneObject Instance
    {
        get
        {
            if (instance.Exists()) return instance;
            instance = new SceneObject(nameof(ObjectNotNull));
            Scenes.Keep(instance);
            return instance;
        }
    }
}
