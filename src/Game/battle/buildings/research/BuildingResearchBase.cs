/*
 * Turns researched nodes into stat bonuses that buildings or troops carry through a night. Init
 * sums the nodes' stats into modifiers, lets the subclass register its handlers through Hear, and
 * then starts listening; Remove stops that. The handlers pick who qualifies and call Give as the
 * night comes or a troop spawns, and Take when it finishes. Both read the same bonuses array, so
 * what is taken matches what was given.
 */
namespace Lanternhold;

public sealed class BuildingResearchFactory : FactoryGeneric<BuildingResearchNodeType, BuildingResearchBase>;

/// <summary>A bonus that research gives by night.</summary>
public abstract class BuildingResearchBase : DataWithOption<BuildingResearchNodeType>
{
    Listeners? battle;
    (RPGStatType Stat, RPGStatModifier Bonus)[] bonuses = [];

    /// <summary>The buildings that it is about.</summary>
    protected int[] units { get; private set; } = [];

    /// <summary>
    /// Needs at least one node: the units come from the first alone, while the stats come from all
    /// of them.
    /// </summary>
    public void Init(IReadOnlyList<BuildingResearchConfig> nodes, RPGStatModType kind)
    {
        units = [.. nodes[0].unitCondition.Select(unit => unit.unitId)];
        // One modifier for each stat, whatever number of nodes raise it: rows of 5 and 10 for the
        // same stat become a single 15.
        bonuses =
        [
            .. nodes.SelectMany(node => node.Stats?.nodeStatConfig ?? []).GroupBy(row => row.statType)
                .Select(rows => (rows.Key, U.GetRpgStatModifier(kind, rows.Sum(row => row.value), this))),
        ];
        battle = [];
        Hear(battle);
        battle.Begin(EventGamePlayManager);
    }

    public void Remove() => battle?.End();

    protected abstract void Hear(Listeners battle);

    /// <summary>What a unit has already is not given twice.</summary>
    protected void Give(UnitBattleInterface unit) { foreach (var (stat, bonus) in bonuses) BattleManager.BonusStats(unit, stat, bonus); }
    protected void Take(UnitBattleInterface unit) { foreach (var (stat, bonus) in bonuses) BattleManager.RemoveStat(unit, stat, bonus); }
}

/// <summary>Buildings of some kinds. What belongs to the castle and the mill is as strong as they are.</summary>
public sealed class BuffBuildingResearch : BuildingResearchBase
{
    const int castle = 31001, house = 33001, mill = 33002, field = 33003;

    public BuffBuildingResearch() => type = BuildingResearchNodeType.BuffBuilding;

    // at dusk: when the night begins, fences take their health from it
    protected override void Hear(Listeners battle)
    {
        battle.Add(EventName.GamePlay.FinishDay, () => { foreach (var building in Buildings) Give(building); });
        battle.Add(EventName.GamePlay.FinishNight, () => { foreach (var building in Buildings) Take(building); });
    }

    /// <summary>
    /// Looked up afresh at each event, so what was built during the day counts at dusk. The pairs
    /// work one way: research that lists 31001 also reaches 33001, but listing 33001 does not reach
    /// 31001.
    /// </summary>
    IEnumerable<BuildingDataContainer> Buildings => BuildingService.buildingDict.Values.Where(building => Array.Exists(units, unit =>
        unit == building.UnitId || (unit, building.UnitId) is (castle, house) or (mill, field)));
}

/// <summary>Troops that buildings sent, and some that perks call.</summary>
public abstract class BuffTroopResearch(params int[] troops) : BuildingResearchBase
{
    static readonly int[] called = [21022, 21023];

    protected override void Hear(Listeners battle)
    {
        // Reaches the troops that are there already; those that come later are caught by their
        // spawn event.
        battle.Add(EventName.GamePlay.StartNight, () => { foreach (var troop in BattleManager.allyList) GiveTroop(troop); });
        battle.Add(EventName.GamePlay.TroopsSpawn, () => { if (EventGamePlayManager.Read<TroopsDataContainer>(EventName.GamePlay.TroopsSpawn) is { } troop) GiveTroop(troop); });
        battle.Add(EventName.GamePlay.FinishNight, () => { foreach (var troop in BattleManager.allyList) Take(troop); });
    }

    void GiveTroop(TroopsDataContainer troop)
    {
        // The called ones pass without a building, whichever subclass listens. Others must be in
        // its list and their building must still be found: 21001 passes only for melee, 21022 for
        // both.
        if (called.Contains(troop.UnitId) || troops.Contains(troop.UnitId) && BuildingService.GetBuilding(troop.BuildingSpawnUniqueId) != null) Give(troop);
    }
}

public sealed class BuffTroopMeleeResearch : BuffTroopResearch
{
    public BuffTroopMeleeResearch() : base(21001, 21002, 21003, 21004, 21005, 21013, 21014, 21015, 21016, 21017) => type = BuildingResearchNodeType.BuffTroopMelee;
}

public sealed class BuffTroopRangeResearch : BuffTroopResearch
{
    public BuffTroopRangeResearch() : base(22001, 22002, 22003, 22004, 22005, 22008, 22009, 22010) => type = BuildingResearchNodeType.BuffTroopRange;
}
