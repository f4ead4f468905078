namespace Lanternhold;

/// <summary>
/// The side of a building that is seen: its plot, looks, health bar and fall, and what it does by day and by night.
/// Its record sends the events; kinds of buildings override the hooks.
/// </summary>
public partial class BuildingBaseUnitView : Component
{
    readonly List<BuildingCollision> collisions = [];
    Listeners? battle, own;
    int shownLevel = -1;

    [Field(Required = true)] public BuildingLevelView levelView = null!;
    [Field] public HealthBar? hpBar;
    [Field] public BuildSlotContainer? buildSlot;

    /// <summary>Where it can be built on, if it can now.</summary>
    public virtual BuildSlot? Sign => buildSlot?.Shown;

    /// <summary>What a building set adds to it, if anything.</summary>
    BuildingSetBaseView? set;

    public BuildingDataContainer unitBattleInterface { get; private set; } = null!;
    public bool isNight { get; private set; }

    protected int Level => unitBattleInterface.Level;
    protected bool IsDie => unitBattleInterface.buildingData.isDie;

    public override void OnCreate()
    {
        foreach (var part in Object.Children) if (part.Get<BuildingCollision>() is { } collision) collisions.Add(collision);
        set = Get<BuildingSetBaseView>();
        // below the hero, who is seen through all that stands: it is not his
        if (hpBar != null) (hpBar.above, hpBar.Enabled, hpBar.layer) = (levelView.animator, false, View.Above - 2);
    }

    // ---- its record

    public void SetUnit(BuildingDataContainer building)
    {
        unitBattleInterface = building;
        Bind().Forget($"The view of {building}");
    }

    async Task Bind()
    {
        // the other buildings of the map are registered in the same step
        await Wait.Frames(1, WhileAlive);
        BindCollisions(unitBattleInterface);
        levelView.SetData(unitBattleInterface);
        buildSlot?.SetBuilding(unitBattleInterface);
        OpenBuildingRefer();
        shownLevel = Level;
        UpdateView();
        OnAfterInit();
        if (own == null) Hear(battle = [], own = []);
        battle!.Begin(EventGamePlayManager);
        own.Begin(unitBattleInterface.Observer);
        set?.Begin(unitBattleInterface);
        if (IsWorking) set?.OnBuild();
        unitBattleInterface.View.BindingView(UnitView.HpBarPoint, hpBar?.Object);
    }

    /// <summary>What it listens to; more lines for a kind that hears more.</summary>
    protected virtual void Hear(Listeners battle, Listeners own)
    {
        battle.Add(EventName.GamePlay.StartDay, StartDay);
        battle.Add(EventName.GamePlay.MorningTold, ShowCollision);
        battle.Add(EventName.GamePlay.FinishDay, FinishDay);
        battle.Add(EventName.GamePlay.StartNight, StartNight);
        battle.Add(EventName.GamePlay.FinishNight, FinishNight);
        own.Add(UnitEventName.UpdateViewPreviewBuilding, UpdateViewPreviewBuilding);
        own.Add(UnitEventName.FinishHoldUpgrade, PreviewBuilding);
        own.Add(UnitEventName.Die, Die);
        own.Add(UnitEventName.StandUp, Rebuild);
        own.Add(UnitEventName.HealthChange, ShowHealth);
        own.Add(UnitEventName.UpdateView, UpgradeOrPickType);
        own.Add(UnitEventName.OpenReferBuilding, OpenBuildingRefer);
        own.Add(UnitEventName.ShowCollider, ShowCollision);
    }

    /// <summary>One that the map begins with is there as soon as something has opened it.</summary>
    public override void OnEnable() { if (IsWorking) set?.OnBuild(); }

    public void RemoveUnit()
    {
        battle?.End();
        own?.End();
        OnRemoveUnit();
        set?.End();
    }

    // ---- what is seen

    void UpdateView()
    {
        if (BuildingService.BuildingDataContainerLockList.Contains(unitBattleInterface))
        {
            BuildingService.SpawnBlockedDieBuildingView(this);
            Object.SetActive(false);
            set?.End();
        }
        if (!isNight)
        {
            ShowCollision();
            levelView.UpdateView();
        }
        OnUpdateView();
    }

    /// <summary>Its ground can be found, and its build slot shows what can be done here.</summary>
    public void ShowCollision()
    {
        // what grows by night, as a gift, asks for nothing before the morning
        if (!isNight) buildSlot?.SetActive();
        foreach (var collision in collisions) collision.SetActive();
    }

    /// <summary>Its name, and why it cannot grow now. If it waits for the keep, the price of that beckons.</summary>
    public void Tell()
    {
        const float reading = 3;
        var why = Sign is { } sign ? PickStraitManager.MissingSilver(sign.Missing) : unitBattleInterface.IsHighest ? Texts.Get("gameplay", "build_highest") : BuildingService.WhyKeepFirst;
        TooltipView.Show(Object.Position + new Vector2(0, levelView.animator.Top / 2), Texts.Get("building", $"building_name_{unitBattleInterface.UnitId}"), why, reading);
        if (BuildingService.WaitsForKeep(unitBattleInterface)) BuildingService.KeepToRaise?.Unit.Object.Get<BuildingBaseUnitView>()?.Sign?.price.Beckon(1.5f, .8f);
    }

    public void HideCollision()
    {
        buildSlot?.SetDeActive();
        foreach (var collision in collisions) collision.SetDeActive();
    }

    /// <summary>Whoever meets its ground meets that unit.</summary>
    protected void BindCollisions(UnitBattleInterface unit)
    {
        foreach (var collision in collisions) collision.SetBuilding(unitBattleInterface, unit);
    }

    /// <summary>Its level or trait may have changed; after a pick that was cancelled nothing has.</summary>
    void UpgradeOrPickType()
    {
        if (shownLevel == 0 && Level > 0) buildSlot?.StepAside();
        if (Level > shownLevel) levelView.Grow(Level).Forget($"The work on {unitBattleInterface}");
        shownLevel = Level;
        OnUpgrade();
        OpenBuildingRefer();
        ShowCollision();
        levelView.UpdateView();
        OnUpdateView();
        set?.OnBuild();
    }

    protected void ShowHealth(float part)
    {
        if (hpBar == null) return;
        if (part > 0 && part < hpBar.value) levelView.animator.Flash();
        hpBar.value = part;
        hpBar.Enabled = part > 0 && !NightAndDayManager.IsPeace && SettingService.GetEnableHpBar();
    }

    void HideHealth() { if (hpBar != null) hpBar.Enabled = false; }

    void Die()
    {
        DoShakeCam.Instance?.DoShakeFollow(new() { duration = 1, strength = .1f, vibration = 15, randomness = 50 });
        // a wall falls in many pieces at once
        if (!unitBattleInterface.Is(UnitTag.SmallWall))
        {
            HapticService.PlayHeavy();
            SoundManager.PlaySoundBuildingDie("building_destroyed");
        }
        HideCollision();
        HideHealth();
        levelView.Fall().Forget($"The fall of {unitBattleInterface}");
        OnDie();
        set?.OnDie();
    }

    /// <summary>It stands again, in the middle of the night.</summary>
    public virtual void Revive()
    {
        foreach (var collision in collisions) collision.SetActive();
        Repair();
    }

    /// <summary>The same for what works by itself: it goes on with that.</summary>
    public void Rebuild()
    {
        if (!isNight || !IsDie) return;
        unitBattleInterface.ResetHealth();
        Revive();
        OnUpdateView();
        StartNight();
        OnRebuild();
        EventGamePlayManager.Emit(EventName.GamePlay.BuildingRevive, unitBattleInterface);
    }

    void Repair()
    {
        levelView.UpdateView();
        levelView.Play("repaired");
        SoundManager.PlaySoundGamePlay("building_repaired");
        levelView.animator.Restart("Respawn");
    }

    // ---- day and night

    bool IsWorking => own != null && unitBattleInterface.IsBuilt;

    void StartDay()
    {
        HideHealth();
        var fell = levelView.IsRuin;
        UpdateView();
        if (fell) Repair();
        BuildingService.TrySetActiveBlockedBuildingView(this, true);
        OnStartDay();
        if (IsWorking) set?.OnStartDay();
    }

    void FinishDay()
    {
        if (Level == 0)
        {
            levelView.Hide();
            HideCollision();
        }
        buildSlot?.SetDeActive();
        BuildingService.TrySetActiveBlockedBuildingView(this, false);
        OnFinishDay();
        if (IsWorking) set?.OnFinishDay();
    }

    void StartNight()
    {
        isNight = true;
        OnStartNight();
        if (IsWorking) set?.OnStartNight();
    }

    void FinishNight()
    {
        isNight = false;
        ShowCollision();
        OnFinishNight();
        if (IsWorking) set?.OnFinishNight();
        HideHealth();
    }

    // ---- what a kind of building adds

    /// <summary>The record is bound and the building is seen for the first time.</summary>
    protected virtual void OnAfterInit() { }
    /// <summary>Something that it shows may have changed.</summary>
    protected virtual void OnUpdateView() { }
    protected virtual void OnStartDay() { }
    protected virtual void OnFinishDay() { }
    protected virtual void OnStartNight() { }
    protected virtual void OnFinishNight() { }
    /// <summary>Built, upgraded or given a trait; it still looks as before.</summary>
    protected virtual void OnUpgrade() { }
    protected virtual void OnDie() { }
    /// <summary>It stands again, and the night goes on.</summary>
    protected virtual void OnRebuild() { }
    protected virtual void OnRemoveUnit() { }
}
