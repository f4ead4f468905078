using System.Diagnostics.CodeAnalysis;

namespace Lanternhold;

public enum BattleType { CAMPAIGN }

/// <summary>The one battle that runs: who takes part in it, whether it is night, and when a wave is won.</summary>
public static partial class BattleManager
{
    static readonly UnitRegistry _battleUnits = new();
    static readonly Dictionary<int, UnitBattleInterface> wallUnitInBattleDict = [];
    static int _uniqueId;

    public const BattleType BattleType = Lanternhold.BattleType.CAMPAIGN;

    /// <summary>Living enemies of the night, and the player's side, in the order in which they came.</summary>
    public static readonly List<EnemyDataContainer> enemyList = [];
    public static readonly List<TroopsDataContainer> allyList = [];

    public static readonly List<ScareRowDataContainer> scareRowList = [];

    /// <summary>Those of the enemies who are bosses: in a crowd of hundreds everybody asks for them many times a frame.</summary>
    public static readonly List<EnemyDataContainer> bossList = [];

    /// <summary>Troops that do not follow the hero's call.</summary>
    public static readonly List<UnitBattleInterface> listTroopNotAbleToLure = [];

    /// <summary>All places where something stands or can be built, by their numbers; their own service has them.</summary>
    public static IEnumerable<UnitBattleInterface> buildings { get; internal set; } = [];

    /// <summary>The castle; set when it is registered, so that it is known from the first day on.</summary>
    public static UnitBattleInterface? mainBuilding { get; set; }
    public static HeroDataContainer? mainHero { get; set; }

    /// <summary>The build slot in which the hero stands.</summary>
    public static Component? buildSlotSeek { get; set; }

    /// <summary>Where troops are called to.</summary>
    public static SceneObject? lurePoint { get; set; }

    public static BattleManagerCustom BattleCustom { get; private set; } = new();

    /// <summary>From the end of the "StartNight" handling until the next day. By day nobody is registered, and all count as dead.</summary>
    public static bool IsNight { get; private set; }

    /// <summary>From the won wave until the next night begins.</summary>
    public static bool IsWinWave { get; set; }

    /// <summary>The first night of the first stage, played for the first time: troops and towers are stronger.</summary>
    public static bool CanBuffTutorial => ModeService.CurrentWave == 0 && ModeService.IsFirstBattle;
    public static bool isPickingTrait { get; set; }
    public static bool HeroActiveFastRun { get; set; }

    /// <summary>Game time at which the fighting began; 0 between battles.</summary>
    public static float startTime { get; set; }

    public static string BattleId { get; private set; } = "";
    public static string Mode { get; private set; } = "";
    public static float StartInit { get; private set; }
    public static string GetLastBattleId => $"{BattleId}_{StartInit}";

    static BattleManager() => Host.AtEnd(Forget);

    internal sealed class Service() : BattleService(Init, Destroy);

    public static void Init()
    {
        BattleCustom = new();
        StartInit = (float)Time.Now;
        BattleId = Guid.NewGuid().ToString();
        Mode = ModeService.ModeName();
        lurePoint = new SceneObject("lure_point");
        currentMusicPlay = MusicType.main;
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        listeners.Begin(EventGamePlayManager);
        Reset();
    }

    /// <summary>Ends the battle; nobody on its bus hears more.</summary>
    public static void Destroy()
    {
        BattleCustom.Reset();
        Reset();
        startTime = 0;
        mainHero?.ResetAll();
        listeners.End();
        EventGamePlayManager.Clear();
        SourceService.OnDestroy();
        Forget();
    }

    static void Forget()
    {
        _battleUnits.Clear();
        wallUnitInBattleDict.Clear();
        enemyList.Clear();
        bossList.Clear();
        allyList.Clear();
        scareRowList.Clear();
        listTroopNotAbleToLure.Clear();
        (mainBuilding, mainHero, buildSlotSeek, lurePoint) = (null, null, null, null);
        IsNight = IsWinWave = isSpawnEnemySuccess = isPickingTrait = HeroActiveFastRun = isWinWave = isCleared = false;
        (_uniqueId, startTime) = (0, 0);
    }

    /// <summary>Clears the field: enemies, troops and scarecrows are gone, nobody is registered.</summary>
    public static void Reset()
    {
        _battleUnits.Clear();
        ResetAll(enemyList);
        bossList.Clear();
        ResetAll(allyList);
        ResetAll(scareRowList);
        wallUnitInBattleDict.Clear();
        IsSpawnEnemySuccess = false;
        listTroopNotAbleToLure.Clear();
    }

    // units take themselves off their list while they are reset
    static void ResetAll<T>(List<T> units) where T : CharacterContainer
    {
        foreach (var unit in units.ToArray()) unit.ResetAll();
        units.Clear();
    }

    // ---- registry

    /// <summary>Takes a unit into the battle under a number of its own.</summary>
    public static void AddUnitBattle(UnitBattleInterface unit)
    {
        unit.Unit.uniqueId = ++_uniqueId;
        _battleUnits.Add(_uniqueId, unit);
        EventGamePlayManager.Emit(EventName.GamePlay.AddUnit, unit);
    }

    /// <summary>A number for a unit that is not registered: a building, or a pet by day.</summary>
    public static int NextUniqueId() => ++_uniqueId;

    public static void RemoveUnitBattle(UnitBattleInterface unit)
    {
        // whoever hears of it counts those who are left
        if (unit is EnemyDataContainer enemy) RemoveEnemy(enemy);
        else if (unit is TroopsDataContainer troop) RemoveAlly(troop);
        EventGamePlayManager.Emit(EventName.GamePlay.RemoveUnit, unit);
        if (TakesPart(unit)) _battleUnits.Remove(unit.UniqueId);
    }

    public static void RemoveUnitBattle(int uniqueId)
    {
        if (_battleUnits[uniqueId] is { } unit) RemoveUnitBattle(unit);
    }

    public static UnitBattleInterface? GetUnitBattle(int uniqueId) => _battleUnits[uniqueId];
    public static bool IsContainUnit(int uniqueId) => _battleUnits[uniqueId] != null;

    /// <summary>Whoever is not registered counts as dead, so by day everybody does.</summary>
    public static bool IsDie([NotNullWhen(false)] UnitBattleInterface? unit) => unit == null || unit.CurrentHealth <= 0 || !TakesPart(unit);

    /// <summary>The player sees his own bar in red.</summary>
    public static bool IsInDanger(UnitBattleInterface hero) => hero.CurrentHealth <= HealthBar.Danger * hero.MaxHealth;

    /// <summary>Bodies are used again, and their numbers with them: who had this one before is not meant.</summary>
    static bool TakesPart(UnitBattleInterface unit) => _battleUnits[unit.UniqueId] == unit;

    // ---- lists

    public static void AddEnemy(EnemyDataContainer enemy)
    {
        AddOnce(enemyList, enemy);
        if (IsBoss(enemy)) AddOnce(bossList, enemy);
    }

    /// <summary>Copies do not count as the army, and get none of its bonuses.</summary>
    public static void AddAlly(TroopsDataContainer ally)
    {
        AddOnce(allyList, ally);
        LastingBonuses.GiveTo(ally);
    }

    public static void AddScareRow(ScareRowDataContainer scarecrow)
    {
        AddOnce(scareRowList, scarecrow);
        LastingBonuses.GiveTo(scarecrow);
    }

    public static void AddAllyNotLure(UnitBattleInterface troop) => AddOnce(listTroopNotAbleToLure, troop);

    static void AddOnce<T>(List<T> list, T unit) { if (!list.Contains(unit)) list.Add(unit); }

    public static void RemoveEnemy(EnemyDataContainer enemy)
    {
        bossList.Remove(enemy);
        if (enemyList.Remove(enemy)) LookForWin();
    }

    public static void RemoveAlly(TroopsDataContainer ally) => allyList.Remove(ally);
    public static void RemoveScareRow(ScareRowDataContainer scarecrow) => scareRowList.Remove(scarecrow);
    public static void RemoveAllyNotLure(UnitBattleInterface troop) => listTroopNotAbleToLure.Remove(troop);

    /// <summary>The piece of a wall that stands for it by night, by the number of the wall's building.</summary>
    public static void AddWallInBattle(int parentUniqueId, UnitBattleInterface wallUnit) => wallUnitInBattleDict.TryAdd(parentUniqueId, wallUnit);
    public static void RemoveWallInBattle(int parentUniqueId) => wallUnitInBattleDict.Remove(parentUniqueId);
    public static IReadOnlyCollection<UnitBattleInterface> Walls => wallUnitInBattleDict.Values;
    public static UnitBattleInterface? GetWallInBattle(int parentUniqueId) => wallUnitInBattleDict.GetValueOrDefault(parentUniqueId);
}
