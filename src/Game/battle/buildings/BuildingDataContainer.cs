using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>A building in battle.</summary>
public class BuildingDataContainer : UnitContainer
{
    readonly Listeners heard;
    readonly IBuildingView? view;
    public readonly IBuildingLogic logic;
    public BuildingData buildingData;

    /// <summary>A piece of a wall: it grows with the main piece, and not by itself.</summary>
    public bool isDependency;

    /// <summary>What a mill was worth when it came to each of its levels.</summary>
    public readonly Dictionary<int, (float Health, float Income)> Reached = [];

    public BuildingDataContainer(Unit unit, IBuildingView? view, BuildingData data) : base(unit)
    {
        (this.view, buildingData) = (view, data);
        if (data.isMain) BattleManager.mainBuilding = this;
        Stats = StatManager.InitNewStatCollection(Enum.GetValues<RPGStatType>().Where(t => t != RPGStatType.None).ToDictionary(t => t, _ => 0f));
        logic = IBuildingLogic.Of(unit.unitId);
        logic.SetUnit(this);
        heard = new() { { UnitEventName.UpdateStat, UpdateStats }, { UnitEventName.AddBuffHp, BuffHp } };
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
    public override DamageType DamageType => DamageType.RangedDamage;

    /// <summary>Takes its values from the row of its level and form.</summary>
    public void UpdateStats()
    {
        foreach (var column in EnumService.Values<BuildingStatTypeInCsv>())
            if (U.ConvertBuildingStatCsvTo(column) is var type and not RPGStatType.None && Stats!.GetStat(type) is { } stat)
                stat.StatBaseValue = BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, UnitId, Level, buildingData.GetStraitWithLevel(Level), column);
        // how fast it shoots is in its rows; this is by how much it is driven
        Stats!.GetStat(RPGStatType.AttackSpeed)!.StatBaseValue = 1;
        Stats.UpdateStatModifiers();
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
