namespace Lanternhold;

/// <summary>A building in battle.</summary>
public class BuildingDataContainer : UnitContainer
{
    readonly Listeners heard;
    readonly BuildingBaseUnitView? view;
    public readonly IBuildingLogic logic;
    public BuildingData buildingData;

    /// <summary>A piece of a wall: it grows with the main piece, and not by itself.</summary>
    public bool isDependency;

    /// <summary>What a mill was worth when it came to each of its levels.</summary>
    public readonly Dictionary<int, (float Health, float Income)> Reached = [];

    public BuildingDataContainer(Unit unit, BuildingBaseUnitView? view, BuildingData data) : base(unit)
    {
        (this.view, buildingData) = (view, data);
        if (data.isMain) BattleManager.mainBuilding = this;
        Stats = BuildingStatViewService.GetBuildingStat(UnitId, Level, data.GetStraitWithLevel(Level));
        logic = IBuildingLogic.Of(unit.unitId);
        logic.SetUnit(this);
        heard = new() { { UnitEventName.UpdateStat, UpdateStats }, { UnitEventName.AddBuffHp, BuffHp }, { UnitEventName.TakeDamageSuccess, static hit => EventGamePlayManager.Emit(EventName.GamePlay.BuildingHurt, hit) } };
        if (data.isMain || this.IsHouse()) heard.Add(UnitEventName.OnTakeDamage, (data.isMain ? (CrowdLimit)new KeepLimit() : new HouseLimit(() => IsHelpless || Raid.IsAtStake || Raid.IsDear(this), () => Raid.Waits(this))).Soften);
        heard.Begin(Observer);
        UpdateStats();
        ResetHealth();
        view?.SetUnit(this);
    }

    public void RemoveUnit()
    {
        heard.End();
        logic.RemoveUnit();
        view?.RemoveUnit();
    }

    public override int Level => buildingData.level;
    public override bool IsBuilding => true;
    public override bool IsMadeFor(int guest) => this.Strait is { } form && MadeFor.Is(form.strait, guest);
    public override DamageType DamageType => DamageType.RangedDamage;

    public override bool IsStanding => IsBuilt && !buildingData.isDie;

    /// <summary>A house, a mill, a field or a hall: it does not defend itself.</summary>
    public bool IsHelpless => !UnitId.Is(UnitTag.Castle) && !UnitId.Is(UnitTag.Tower) && !UnitId.Is(UnitTag.Wall);

    /// <summary>Of its next level, in silver.</summary>
    public int Price => BuildingService.GetUpgradeCost(BuildingService.CurrentSet, UniqueId, BuildingStatTypeInCsv.BuildingCost);

    /// <summary>Nothing is above its level, or nothing that research has opened.</summary>
    public bool IsHighest => BuildingService.BuildingIsUpgradeMax(BuildingService.CurrentSet, UniqueId, UnitId);

    /// <summary>Its next level can be had for silver. All others wait for the keep.</summary>
    public bool MayGrow => BuildingService.CanShowUpgradeBuilding(BuildingService.CurrentSet, UniqueId, UnitId, Level);

    /// <summary>The row of one of its levels.</summary>
    public BuildingStatConfig At(int level) => BuildingService.GetBuildingStatConfig(BuildingService.CurrentSet, UnitId, level);

    /// <summary>Takes its values from the row of its level and form.</summary>
    public void UpdateStats()
    {
        BuildingStatViewService.TakeRow(Stats!, UnitId, Level, buildingData.GetStraitWithLevel(Level));
        LastingBonuses.GiveTo(this);
        if (Level > 0 && UnitId.Is(UnitTag.Windmill)) Reached.TryAdd(Level, (GetStat(RPGStatType.Health), GetStat(RPGStatType.Income)));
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
        Observer.Emit(UnitEventName.Die);
    }
}
