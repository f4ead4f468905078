using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>A building in battle.</summary>
public class BuildingDataContainer : UnitContainer
{
    readonly Listeners heard;
    readonly IBuildingView? view;
    public BuildingData buildingData;

    public BuildingDataContainer(Unit unit, IBuildingView? view, BuildingData data) : base(unit)
    {
        (this.view, buildingData) = (view, data);
        if (data.isMain) BattleManager.mainBuilding = this;
        Stats = StatManager.InitNewStatCollection(Enum.GetValues<RPGStatType>().Where(t => t != RPGStatType.None).ToDictionary(t => t, _ => 0f));
        heard = new() { { UnitEventName.Upgrade, Upgrade }, { UnitEventName.UpdateStat, UpdateStats }, { UnitEventName.AddBuffHp, BuffHp },
            { UnitEventName.FinishHoldUpgrade, FinishHoldUpgrade } };
        heard.Begin(Observer);
        UpdateStats();
        ResetHealth();
        view?.SetUnit(this);
    }

    public void RemoveUnit()
    {
        heard.End();
        view?.RemoveUnit();
    }

    public override int Level => buildingData.level;
    public override DamageType DamageType => DamageType.RangedDamage;

    /// <summary>The player wants the next level.</summary>
    void FinishHoldUpgrade()
    {
        var price = BuildingService.GetUpgradeCost(BuildingService.CurrentSet, UniqueId, BuildingStatTypeInCsv.BuildingCost);
        if (EconomyInGameService.coinInGamePlay >= price && BuildingService.CanShowUpgradeBuilding(BuildingService.CurrentSet, UniqueId, UnitId, Level))
        {
            EconomyInGameService.SubCoin(price);
            Observer.EmitEvent(UnitEventName.Upgrade);
            buildingData.straitDict[Level] = buildingData.GetStraitWithLevel(Level - 1);
            Observer.EmitEvent(UnitEventName.UpdateView);
        }
        EventGamePlayManager.Emit(EventName.GamePlay.UnPaused);
    }

    void Upgrade()
    {
        buildingData.level++;
        EventGamePlayManager.Emit(EventName.GamePlay.Building.BuildOrUpgradeSuccess, this);
        EventGamePlayManager.Emit(Level == 1 ? EventName.GamePlay.Building.IsBuildSuccess : EventName.GamePlay.Building.IsUpgradeSuccess, this);
        UpdateStats();
    }

    void UpdateStats()
    {
        foreach (var column in Enum.GetValues<BuildingStatTypeInCsv>())
            if (U.ConvertBuildingStatCsvTo(column) is var type and not RPGStatType.None && Stats!.GetStat(type) is { } stat)
                stat.StatBaseValue = BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, UnitId, Level, buildingData.GetStraitWithLevel(Level), column);
        Stats!.UpdateStatModifiers();
    }

    public override void ResetHealth()
    {
        buildingData.isDie = false;
        base.ResetHealth();
    }

    protected override void Die(object? source)
    {
        buildingData.isDie = true;
        EventGamePlayManager.Emit(EventName.GamePlay.BuildingDie, this);
        if (buildingData.isMain)
        {
            EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
            EventGamePlayManager.Emit(EventName.GamePlay.LoseInNight);
        }
        Observer.EmitEvent(UnitEventName.Die);
    }
}
