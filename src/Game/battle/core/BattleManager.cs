namespace Lanternhold;

/// <summary>The one battle that runs: who takes part in it, whether it is night, and when a wave is won.</summary>
public static partial class BattleManager
{
    static readonly Dictionary<int, UnitBattleInterface> _battleUnits = [];
    static int _uniqueId;

    /// <summary>From the end of the "StartNight" handling until the next day.</summary>
    public static bool IsNight { get; private set; }

    /// <summary>The castle.</summary>
    public static UnitBattleInterface? mainBuilding { get; set; }

    /// <summary>The number given last.</summary>
    public static int LastUniqueId => _uniqueId;

    /// <summary>Takes a unit into the battle under a number of its own.</summary>
    public static void AddUnitBattle(UnitBattleInterface unit)
    {
        unit.Unit.uniqueId = ++_uniqueId;
        _battleUnits.TryAdd(_uniqueId, unit);
        Buses.EventGamePlayManager.Emit(EventName.GamePlay.AddUnit, unit);
    }

    public static void RemoveUnitBattle(UnitBattleInterface unit)
    {
        Buses.EventGamePlayManager.Emit(EventName.GamePlay.RemoveUnit, unit);
        _battleUnits.Remove(unit.UniqueId);
    }

    public static void RemoveUnitBattle(int uniqueId)
    {
        if (_battleUnits.TryGetValue(uniqueId, out var unit)) RemoveUnitBattle(unit);
    }

    public static UnitBattleInterface? GetUnitBattle(int uniqueId) => _battleUnits.GetValueOrDefault(uniqueId);
    public static bool IsContainUnit(int uniqueId) => _battleUnits.ContainsKey(uniqueId);

    /// <summary>Whoever is not registered counts as dead, so by day everybody does.</summary>
    public static bool IsDie(UnitBattleInterface? unit) => unit == null || unit.CurrentHealth <= 0 || !_battleUnits.ContainsKey(unit.UniqueId);
}
