/*
 * Ties a scarecrow to three event sources: its own observer, its windmill's and the battle's.
 * Nightfall enters it among the fighters, the windmill's death becomes damage to it, and its own
 * death takes it off the lists. Its body leaves later, at DieEnd or on a reset.
 */
namespace Lanternhold;

/// <summary>A scarecrow in battle: it stands beside its windmill, shoots a little, and falls with it.</summary>
public class ScareRowDataContainer : CharacterContainer
{
    readonly Listeners own, mill, battle;
    bool isReleased;

    public ScareRowDataContainer(Unit unit) : base(unit)
    {
        Stats = TroopStatViewService.GetTroopStat(UnitId);
        ResetHealth();
        BindBody();
        BindFinders();
        own = new() { { UnitEventName.Die, OnDie }, { UnitEventName.DieEnd, DespawnUnit } };
        own.Begin(Observer);
        mill = new() { { UnitEventName.Die, BuildingSpawnDie } };
        if (BattleManager.buildings.FirstOrDefault(one => one.UniqueId == BuildingSpawnUniqueId) is { } building) mill.Begin(building.Observer);
        battle = new() { { EventName.GamePlay.StartNight, () => BattleManager.AddUnitBattle(this) } };
        battle.Begin(EventGamePlayManager);
    }

    /// <summary>Nothing frightens a scarecrow.</summary>
    public override UnitState? State => null;

    /// <summary>
    /// The most negative float, about -3.4e38, not the smallest positive one: a loss beyond any
    /// health.
    /// </summary>
    void BuildingSpawnDie() => HealthChange(float.MinValue);

    protected override void Die(object? source) => Observer.Emit(UnitEventName.Die);

    void OnDie()
    {
        // Before its first StartNight it may not be among the fighters yet.
        if (BattleManager.IsContainUnit(UniqueId)) BattleManager.RemoveUnitBattle(this);
        BattleManager.RemoveScareRow(this);
    }

    void DespawnUnit()
    {
        // DieEnd and ResetAll both lead here; a second pass would despawn the same body again.
        if (isReleased) return;
        isReleased = true;
        own.End();
        mill.End();
        battle.End();
        ReleaseParts();
        Stats?.ClearStatModifiers();
        PoolService.Despawn(Unit, float.Epsilon, clock: Clock.Unscaled);
    }

    public override void ResetAll() => DespawnUnit();
}
