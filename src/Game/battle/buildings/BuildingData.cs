namespace Lanternhold;

/// <summary>How far a building has come in this battle; saved with it.</summary>
public sealed class BuildingData
{
    /// <summary>0: placed, but not built.</summary>
    public int level;
    public bool isDie, isMain;

    /// <summary>Silver off the price of its next level.</summary>
    public int discount;

    /// <summary>Only hedge mills have one. The save keeps it by itself.</summary>
    [NotStored] public Garden garden = new();

    /// <summary>The trait picked at each level, by its place among the choices.</summary>
    public Dictionary<int, int> straitDict = [];

    public int GetStraitWithLevel(int level) => straitDict.GetValueOrDefault(level);

    public void SetCopy(BuildingData data) => (level, isDie, isMain, straitDict) = (data.level, data.isDie, data.isMain, new(data.straitDict));
}

/// <summary>What a mill has grown in this battle.</summary>
public sealed class Garden
{
    /// <summary>Places for them, and how much of the next one there is.</summary>
    public int helpers, growth;
}
