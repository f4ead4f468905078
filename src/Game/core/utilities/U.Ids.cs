namespace Lanternhold;

public static partial class U
{
    const int MapsOfMode = 12;

    // a stage: mode, two digits of map, three of number

    public static int GetMode(int stageId) => stageId / GameConstant.MODE_CONVERT;
    public static int GetMap(int stageId) => stageId % GameConstant.MODE_CONVERT / GameConstant.MAP_CONVERT;
    public static int GetStageId(int stageId) => stageId % GameConstant.MAP_CONVERT;
    public static int CombineToStageId(int mode, int map, int number) => mode * GameConstant.MODE_CONVERT + map * GameConstant.MAP_CONVERT + number;

    /// <summary>Maps passed when this is the highest stage reached.</summary>
    public static int GetMapPassed(int stageId)
    {
        var passed = GetMode(stageId) * MapsOfMode + GetMap(stageId) - MapsOfMode;
        return passed == 0 ? 1 : passed;
    }

    public static int GetBattleId(int world, int map, int stage, int wave) => world * 1000000 + map * 10000 + stage * 100 + wave;

    // a unit: type, faction, three digits of number; from 100001 up they are bosses

    public static UnitType GetUnitType(int unitId) => (UnitType)(unitId / GameConstant.UNIT_TYPE_CONVERT);
    public static int GetUnitFaction(int unitId) => unitId % GameConstant.UNIT_TYPE_CONVERT / GameConstant.UNIT_FACTION_CONVERT;
    public static int GetUnitRealId(int unitId) => unitId % GameConstant.UNIT_FACTION_CONVERT;

    public static bool IsUnitType(int unitId, UnitType type) => GetUnitType(unitId) == type;
    public static bool IsUnitFaction(int unitId, int faction) => GetUnitFaction(unitId) == faction;
    public static bool IsMainBuilding(int unitId) => IsUnitFaction(unitId, GameConstant.Faction.Building.Castle);
    public static bool IsMeleeTroop(int unitId) => unitId.Is(UnitTag.Melee);
    public static bool IsRangeTroop(int unitId) => unitId.Is(UnitTag.Range);
    public static bool IsBoss(int unitId) => unitId > 100000;
    public static bool IsGuildBoss(int unitId) => unitId.Is(UnitTag.GuildBoss);

    /// <summary>The highest <see cref="Rarity"/>.</summary>
    public static int GetRarityMax() => (int)Rarity.Divine;

    /// <summary>The stat behind a column of the building tables; None for those that are modifiers.</summary>
    public static RPGStatType ConvertBuildingStatCsvTo(BuildingStatTypeInCsv column) => column switch
    {
        BuildingStatTypeInCsv.Attack => RPGStatType.RangeDamage,
        BuildingStatTypeInCsv.Hp => RPGStatType.Health,
        BuildingStatTypeInCsv.AttackRange => RPGStatType.AttackRange,
        BuildingStatTypeInCsv.Defense => RPGStatType.Defense,
        BuildingStatTypeInCsv.AttackSpeed => RPGStatType.AttackSpeed,
        BuildingStatTypeInCsv.Income => RPGStatType.Income,
        BuildingStatTypeInCsv.BuildingCost => RPGStatType.BuildingCost,
        BuildingStatTypeInCsv.SpawnTime => RPGStatType.SpawnTime,
        _ => RPGStatType.None,
    };
}
