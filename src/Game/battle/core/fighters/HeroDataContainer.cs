namespace Lanternhold;

/// <summary>The player's hero in battle: stronger than anybody, slower by night, and back after a while when he falls.</summary>
public class HeroDataContainer : CharacterContainer
{
    /// <summary>Below this share of his health the player should be warned.</summary>
    const float Weak = 0.3f;
    const float RestsAfter = 2, RegenEvery = 0.05f, WarnEvery = 0.2f, CriesEvery = 0.4f;

    readonly List<SceneObject> attachmentVfxList = [];
    readonly Listeners game, own;
    readonly ProgressThread dontHpRegen;
    readonly HeroLure? lure;
    ProgressThread? hpRegen, hapticHealth;
    double nextCry;

    public HeroDataContainer(Unit unit) : base(unit)
    {
        // he walks where others fight, and rides faster by day once he knows the town
        LastingBonuses.Add(this, unit => unit == this && LastingBonuses.IsNight, RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, -0.3f));
        LastingBonuses.Add(this, unit => unit == this && !LastingBonuses.IsNight && ModeService.IsTownKnown, RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, .4f));
        dontHpRegen = ThreadService.TimerInBattle(null, RestsAfter, "the hero's rest").Subscribe(Rested);
        ReInitStats();
        ResetHealth();
        BindBody();
        BindFinders();
        state.SetUnit(this);
        lure = unit.Object.GetBelow<HeroLure>(inactive: true);
        lure?.SetUnit(this);
        game = new()
        {
            { EventName.GamePlay.HeroRevive, Revive }, { EventName.GamePlay.FinishDay, () => FinishDay().Forget("The hero's evening") },
            { EventName.GamePlay.FinishNight, FinishNight },
        };
        game.Begin(Buses.EventGamePlayManager);
        own = new()
        {
            { UnitEventName.AddBuffHp, BuffHp }, { UnitEventName.TakeDamageSuccess, TakeDamageSuccess }, { UnitEventName.OnTakeDamage, new HeroLimit().Soften },
            { UnitEventName.AttachVfxToUnitTransform, OnAttachVfxToUnitTransform }, { UnitEventName.ClearAttachVfx, ClearAttachmentVfx },
        };
        own.Begin(Observer);
    }

    /// <summary>He has fallen, and goes about as a ghost until he is back.</summary>
    public bool isDie { get; private set; }

    /// <summary>A divine Zephyr carries him above the ground, so that nothing there holds him.</summary>
    public bool IsFlying => ItemService.GetEquip(ItemType.Mount) is { id: 3013, rarity: (int)Rarity.Divine };

    /// <summary>Runs while he is away, for those who show how long that takes.</summary>
    public ProgressThread? respawn { get; private set; }

    public override DamageType DamageType => DamageType.RangedDamage;

    /// <summary>Only whom he can hit from where he is: the player leads him to the others.</summary>
    public override UnitBattleInterface? GetDetectTarget() => GetTargetToAttack();
    public override List<UnitBattleInterface> GetDetectTargetList(int count = -1) => GetDetectTargetToAttackList(count);

    /// <summary>Stats of himself and what he wears, with all lasting bonuses. What was given for a moment is gone.</summary>
    public void ReInitStats()
    {
        // bonuses that outlive these stats would remember them
        Stats?.ClearStatModifiers();
        Stats = HeroConfigCollection.GetStats();
        U.Wear(Stats, ItemService.GetAllEquips());
        LastingBonuses.GiveTo(this);
        // a bonus that is not given again was never taken back, and his figure would keep its size
        BattleManager.TellStat(this, RPGStatType.ScaleUnit);
    }

    // ---- health

    protected override bool HealsMore => true;
    protected override bool LosesWithMaximum => false;

    public override void HealthChange(float health, bool isShowVfx = false, object? source = null)
    {
        if (isDie || CurrentHealth <= 0) return;
        var lacked = MaxHealth - CurrentHealth;
        Take(health, isShowVfx);
        if (health > 0 && lacked >= 1) Observer.Emit(UnitEventName.HealthChangeNonRegen, MaxHealth - CurrentHealth);
        TellHealth();
        if (CurrentHealth <= 0) Die(source);
    }

    /// <summary>Each blow puts off his rest; only then he recovers.</summary>
    void TakeDamageSuccess()
    {
        if (isDie) return;
        if (Time.Now >= nextCry)
        {
            SoundManager.PlaySoundGamePlay("hero_hit");
            nextCry = Time.Now + CriesEvery;
        }
        hpRegen?.Dispose();
        if (CurrentHealth / MaxHealth <= Weak && hapticHealth is not { IsRunning: true })
            hapticHealth = ThreadService.IntervalInBattle(hapticHealth, WarnEvery, "the hero is weak").Subscribe(HapticRegenHero).Start();
        dontHpRegen.Restart();
    }

    void Rested()
    {
        hapticHealth?.Dispose();
        if (CurrentHealth > 0) StartRegen();
    }

    void StartRegen()
    {
        var part = GetStat(RPGStatType.HealthRegen);
        if (part <= 0) return;
        hpRegen = ThreadService.IntervalInBattle(hpRegen, RegenEvery, "the hero recovers").Subscribe(() =>
        {
            if (CurrentHealth <= 0) { hpRegen?.Dispose(); return; }
            // it goes on: not all that takes health is a blow
            if (CurrentHealth >= MaxHealth) return;
            Regen(MaxHealth * part);
            if (CurrentHealth / MaxHealth <= Weak) HapticRegenHero();
        }).AddTo(Unit).Start();
    }

    void Regen(float health)
    {
        if (state.blockRegen) return;
        CurrentHealth = Math.Min(CurrentHealth + health, MaxHealth);
        TellHealth();
        Observer.Emit(UnitEventName.HealthChangeNonRegen, CurrentHealth / MaxHealth);
    }

    protected virtual void HapticRegenHero() => HapticService.PlayHeroRegenHaptic();

    // ---- fall and return

    protected override void Die(object? source)
    {
        Observer.Emit(UnitEventName.Die);
        isDie = true;
        StopTimers();
        EventGamePlayManager.Emit(EventName.GamePlay.HeroDie);
        EffectInGameService.RemoveEffectAllDebuffWithNoStopListening(this);
        ClearAttachmentVfx();
        respawn = ThreadService.TimerInBattle(respawn, GetStat(RPGStatType.RespawnCooldown), "the hero returns").Subscribe(Return).Start();
    }

    /// <summary>He gets up, also before his time.</summary>
    public void Return()
    {
        respawn?.Dispose();
        respawn = null;
        Observer.Emit(UnitEventName.Revive);
        EventGamePlayManager.Emit(EventName.GamePlay.HeroRevive);
    }

    void Revive()
    {
        isDie = false;
        ResetHealth();
        StartRegen();
    }

    async Task FinishDay()
    {
        // whoever strengthens him does so in the meantime
        await Wait.Frames(5, SceneLoadAsync.WhileScene);
        ResetHealth();
    }

    void FinishNight()
    {
        StopTimers();
        // the day brings everybody back
        if (isDie) Return();
    }

    void StopTimers()
    {
        hpRegen?.Dispose();
        hapticHealth?.Dispose();
        dontHpRegen.Reset();
    }

    // ---- what others hang on him

    void OnAttachVfxToUnitTransform(SceneObject thing)
    {
        if (!attachmentVfxList.Contains(thing)) attachmentVfxList.Add(thing);
    }

    void ClearAttachmentVfx()
    {
        foreach (var thing in attachmentVfxList) PoolService.Despawn(thing);
        attachmentVfxList.Clear();
    }

    public override void ResetAll()
    {
        LastingBonuses.Remove(this);
        StopTimers();
        dontHpRegen.Dispose();
        respawn?.Dispose();
        game.End();
        own.End();
        ReleaseParts();
        lure?.RemoveUnit();
    }
}
