namespace Lanternhold;

/// <summary>What a building does as the player builds: asks how it should go on, grows, and keeps what was picked.</summary>
public class IBuildingLogic
{
    Listeners? heard;
    protected BuildingDataContainer container = null!;

    /// <summary>Houses pay at once, mills and fields when the harvest is in; others pay nothing.</summary>
    public static IBuildingLogic Of(int unitId) =>
        !unitId.Is(UnitTag.Income) ? new IBuildingLogic()
        : unitId.Is(UnitTag.House) ? new LogicIncome(0, EventName.GamePlay.Building.HouseBuildIncome, EventName.GamePlay.Building.TotalHouseBuildIncome)
        : new LogicIncome(5, EventName.GamePlay.Building.FarmBuildIncome, EventName.GamePlay.Building.TotalFarmBuildIncome);

    public void SetUnit(BuildingDataContainer container)
    {
        this.container = container;
        (heard ??= new()
        {
            { UnitEventName.Upgrade, Upgrade }, { UnitEventName.AutoPickTrait, AutoPickTrait },
            { UnitEventName.PickStraitBuilding, PickStraitBuilding }, { UnitEventName.FinishHoldUpgrade, FinishHoldUpgrade },
        }).Begin(container.Observer);
        OnStartLogic();
    }

    public void RemoveUnit()
    {
        heard?.End();
        OnRemoveLogic();
    }

    protected virtual void OnStartLogic() { }
    protected virtual void OnRemoveLogic() { }

    /// <summary>The hero stands at its build slot and waits: asks the player, if there is anything to ask.</summary>
    void FinishHoldUpgrade()
    {
        if (BuildingService.Choices(container).Count == 0 || container.IsHighest)
        {
            Release();
            return;
        }
        BattleManager.isPickingTrait = true;
        PickStraitManager.ShowStrait(container).Forget($"Asking about {container}");
    }

    /// <summary>The battle goes on, however the question ended.</summary>
    static void Release()
    {
        BattleManager.isPickingTrait = false;
        EventGamePlayManager.Emit(EventName.GamePlay.UnPaused);
    }

    /// <summary>The next level is paid, in the form that was picked.</summary>
    public void UpgradeSuccess(int pick)
    {
        Release();
        container.Observer.Emit(UnitEventName.Upgrade);
        container.Observer.Emit(UnitEventName.PickStraitBuilding, pick);
        container.Observer.Emit(UnitEventName.UpdateView);
    }

    public void UpgradeFail()
    {
        Release();
        EventGamePlayManager.Emit(EventName.GamePlay.Building.BuildOrUpgradeFail);
        container.Observer.Emit(UnitEventName.UpdateView);
    }

    /// <summary>One level more, paid or as a gift.</summary>
    void Upgrade()
    {
        var price = container.Price;
        var level = ++container.buildingData.level;
        // until something else is picked, the new level goes on in the form of the last one, if it has that form
        var pick = container.buildingData.GetStraitWithLevel(level - 1);
        var goesOn = container.At(level).Form(pick) != null;
        container.buildingData.straitDict[level] = goesOn ? pick : 0;
        container.UpdateStats();
        EventGamePlayManager.Emit(EventName.GamePlay.Building.BuildOrUpgradeSuccess, container);
        EventGamePlayManager.Emit(level == 1 ? EventName.GamePlay.Building.IsBuildSuccess : EventName.GamePlay.Building.IsUpgradeSuccess, container);
        TrackingService.Send("upgrade_battle", ("battle_id", BattleManager.GetLastBattleId), ("stage_id", ModeService.CurrentStage),
            ("item_name", $"unit_{container.UnitId}"), ("item_level", level), ("value", price));
    }

    void PickStraitBuilding(int value)
    {
        container.buildingData.straitDict[container.Level] = value;
        container.UpdateStats();
    }

    /// <summary>After a gift: the level keeps the form of the one before, and starts its trait if it brings one.</summary>
    void AutoPickTrait()
    {
        if (!container.At(container.Level).isNewTrait) return;
        if (BuildingService.GetStraitInfo(BuildingService.CurrentSet, container.UniqueId, container.UnitId, container.Level) is not { } form) return;
        TraitService.AddTrait(container.Unit, form, isNewTrait: true);
    }
}

/// <summary>Where the silver of a building bursts out; the coins only show what the purse has already.</summary>
public readonly record struct CoinFlyDelivery(int unitId, Vector2 position);

/// <summary>Pays its rent after each won night.</summary>
sealed class LogicIncome(int wait, Event<CoinFlyDelivery> coin, Event<float> total) : IBuildingLogic
{
    Listeners? battle;

    protected override void OnStartLogic() => (battle ??= new() { { EventName.GamePlay.WinWave, Execute } }).Begin(EventGamePlayManager);
    protected override void OnRemoveLogic() => battle?.End();

    void Execute() => Pay().Forget($"The rent of {container}");

    async Task Pay()
    {
        await Wait.Frames(wait, SceneLoadAsync.WhileScene);
        if (!container.IsStanding) return;
        var income = container.GetStat(RPGStatType.Income);
        EconomyInGameService.AddCoin(income);
        var shown = IncomeService.GetLastIncomeDisplay(container.Unit);
        for (var i = 0; i < shown; i++) EventGamePlayManager.Emit(coin, new CoinFlyDelivery(container.UnitId, container.UnitTransform.Position));
        EventGamePlayManager.Emit(total, income);
    }
}
