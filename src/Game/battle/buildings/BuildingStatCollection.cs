namespace Lanternhold;

/// <summary>What buildings are worth in one world.</summary>
[Content("Collection/gameplay/building/building_stat_config_world_*")]
public sealed class BuildingStatCollection
{
    /// <summary>What all of them have, at any level. How fast one shoots is in its rows; AttackSpeed is by how much it is driven.</summary>
    public Dictionary<RPGStatType, float> stats = [];
    public BuildingStatContainer[] dataGroups = [];

    Dictionary<(int Set, int Building), BuildingStatSubContainer>? rows;

    /// <summary>The levels of a building in a set, which says only what differs from the plain one; asked for many times a step.</summary>
    public BuildingStatSubContainer? Of(int set, int building)
    {
        if (rows == null)
        {
            rows = [];
            foreach (var group in dataGroups) foreach (var of in group.subContainers) rows.TryAdd((group.setId, of.idBuilding), of);
        }
        return rows.GetValueOrDefault((set, building)) ?? rows.GetValueOrDefault((0, building));
    }
}

/// <summary>One set of buildings; 0 is the plain one.</summary>
public sealed class BuildingStatContainer
{
    public int setId;
    public BuildingStatSubContainer[] subContainers = [];
}

public sealed class BuildingStatSubContainer
{
    [Field(Names = typeof(Unit))] public int idBuilding;
    public string nameBuilding = "";
    public BuildingStatConfig[] configs = [];
}

/// <summary>One level of a building. Row 0 is that of its plot; each row has the price of the next level.</summary>
public sealed class BuildingStatConfig
{
    public int level;
    public bool isLockLevel, haveChooseType, isNewTrait;
    public StraitInfo[] straitInfo = [];

    /// <summary>Where there is only one, it is that one: a battle may go on with another set, in which the earlier choice does not exist.</summary>
    public StraitInfo? Form(int index)
    {
        foreach (var form in straitInfo) if (form.indexStrait == index) return form;
        return straitInfo is [var only] ? only : null;
    }
}

/// <summary>One of the forms that a level can have.</summary>
public sealed class StraitInfo
{
    public int indexStrait;
    public bool isLock;
    public EnumBase.Trait strait;
    public string iconPath = "";

    /// <summary>Whom it sends to the field, and how many.</summary>
    public int spawnId, numberSpawn;
    public BuildingStatCsv[] statList = [];

    public float GetStat(EnumBase.BuildingStatTypeInCsv type)
    {
        foreach (var row in statList) if (row.statType == type) return row.statValue;
        return 0;
    }
}

public sealed class BuildingStatCsv
{
    public EnumBase.BuildingStatTypeInCsv statType;
    public string type = "";
    public bool isLocalize;
    public float statValue;
}
