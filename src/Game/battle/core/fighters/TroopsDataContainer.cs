namespace Lanternhold;

/// <summary>Comes before "TroopsDie": whether the building that sent the troop may send another. Whoever hears of it may say no.</summary>
public sealed class TroopsDiePrepare(bool isSpawn)
{
    public bool isSpawn = isSpawn;
}

/// <summary>A keeper from another hill, as strong as the hero begins.</summary>
public sealed class SpecialTroopsDataContainer(Unit unit, float ratePower = 1) : TroopsDataContainer(unit, ratePower)
{
    protected override void InitStats() => Stats = HeroConfigCollection.GetStats();
}

/// <summary>A troop in battle: its stats and health, and how it falls. Each day ends it; its building sends a new one.</summary>
public class TroopsDataContainer : CharacterContainer
{
    readonly Listeners own, battle;
    ProgressThread? hpRegen;
    bool isReleased;

    /// <summary>Whether its building sends another when it falls.</summary>
    public bool IsReplaced { get; private set; } = true;

    /// <summary>Factor on its health and on what it deals.</summary>
    public float RatePower { get; }

    public TroopsDataContainer(Unit unit, float ratePower = 1, int level = 1) : base(unit)
    {
        RatePower = ratePower;
        InitStats();
        ResetHealth();
        BindBody();
        BindFinders();
        state.SetUnit(this);
        StartRegen();
        // its parts hear of everything first
        own = new() { { UnitEventName.AddBuffHp, BuffHp }, { UnitEventName.Die, OnDie }, { UnitEventName.DieEnd, DespawnUnit } };
        own.Begin(Observer);
        battle = new() { { EventName.GamePlay.StartNight, () => BattleManager.AddUnitBattle(this) } };
        battle.Begin(EventGamePlayManager);
    }

    public override DamageType DamageType => Unit is Fighter fighter ? fighter.damageType : DamageType.MeleeDamage;
    public override UnitAttributeType[] UnitAttributeType => Unit is Fighter fighter ? fighter.Attributes : base.UnitAttributeType;

    // ---- stats

    protected virtual void InitStats() => Stats = TroopStatViewService.GetTroopStat(UnitId);

    public override float GetStat(RPGStatType statType) => base.GetStat(statType) *
        (statType is RPGStatType.Attack or RPGStatType.Health or RPGStatType.MeleeDamage or RPGStatType.RangeDamage ? RatePower : 1);

    /// <summary>Gives a summoned troop a stat of its own. Its attack is the damage of its kind.</summary>
    public void OverrideStatBase(RPGStatType type, float value)
    {
        if (type == RPGStatType.Attack) type = DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage;
        if (Stats?.GetStat(type) is { } stat) stat.StatBaseValue = value;
        Stats?.UpdateStatModifiers();
        if (type == RPGStatType.Health) ResetHealth();
    }

    /// <summary>Gives it the stats of another, as they are now.</summary>
    public void OverrideAllStatBase(RPGStatCollection stats)
    {
        foreach (var stat in stats.Stats) if (Stats?.GetStat(stat.StatType) is { } own) own.StatBaseValue = stat.StatValue;
        Stats?.UpdateStatModifiers();
        ResetHealth();
    }

    // ---- health

    protected override bool HealsMore => true;

    /// <summary>A troop that falls this way is gone at once: nobody mourns it, and nobody sends another.</summary>
    public override void HealthChangeWithOptionalEvent(float health, bool isShowVfx = false, object? source = null, bool isEmitEvent = false)
    {
        if (CurrentHealth <= 0) return;
        Take(health, isShowVfx);
        TellHealth();
        if (CurrentHealth > 0) return;
        LeaveBattle();
        Release();
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsDiePrepare, new TroopsDiePrepare(isSpawn: true));
    }

    /// <summary>Most have nothing that heals them when they come, and may get it at any time.</summary>
    void StartRegen() => hpRegen = ThreadService.IntervalInBattle(hpRegen, 1, "regeneration").Subscribe(Regen).AddTo(Unit).Start();

    void Regen()
    {
        if (CurrentHealth <= 0) { hpRegen?.Dispose(); return; }
        if (CurrentHealth >= MaxHealth || GetStat(RPGStatType.HealthRegen) is not (> 0 and var part)) return;
        CurrentHealth = Math.Min(CurrentHealth + MaxHealth * part, MaxHealth);
        TellHealth();
    }

    protected override void Die(object? source)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.TroopBeforeDie, this);
        Observer.Emit(UnitEventName.Die);
    }

    // ---- its end

    void OnDie()
    {
        LeaveBattle();
        if (anim == null) DespawnUnit();
    }

    void LeaveBattle()
    {
        hpRegen?.Dispose();
        if (BattleManager.IsContainUnit(UniqueId)) BattleManager.RemoveUnitBattle(this);
        BattleManager.RemoveAlly(this);
    }

    /// <summary>It has fallen: whoever sent it may send another.</summary>
    public void DespawnUnit()
    {
        if (isReleased) return;
        Release();
        var question = new TroopsDiePrepare(isSpawn: true);
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsDiePrepare, question);
        IsReplaced = question.isSpawn;
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsDie, this);
    }

    /// <summary>The end of a copy, which does not count as a troop.</summary>
    public void DespawnUnitNotTroop()
    {
        LeaveBattle();
        Release();
    }

    public override void ResetAll() => Release();

    /// <summary>Its body goes back to the pool, in the next step: it may be in the middle of its last clip.</summary>
    void Release()
    {
        if (isReleased) return;
        isReleased = true;
        hpRegen?.Dispose();
        own.End();
        battle.End();
        ReleaseParts();
        // bonuses that many share would remember it for the rest of the battle
        Stats?.ClearStatModifiers();
        PoolService.Despawn(Unit, float.Epsilon, clock: Clock.Unscaled);
    }
}
