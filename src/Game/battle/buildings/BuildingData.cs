namespace Lanternhold;

/// <summary>How far a building has come in this battle; saved with it.</summary>
public sealed class BuildingData
{
    /// <summary>0: placed, but not built.</summary>
    public int level;
    public bool isDie, isMain;

    /// <summary>Silver off the price of its next level.</summary>
    public int discount;

    /// <summary>The trait picked at each level, by its place among the choices.</summary>
    public Dictionary<int, int> straitDict = [];

    public int GetStraitWithLevel(int level) => straitDict.GetValueOrDefault(level);

    public void SetCopy(BuildingData data) => (level, isDie, isMain, straitDict) = (data.level, data.isDie, data.isMain, new(data.straitDict));
}
