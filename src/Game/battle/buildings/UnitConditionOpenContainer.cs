namespace Lanternhold;

/// <summary>Buildings that open when another one reaches a level.</summary>
public sealed class UnitConditionOpenContainer
{
    public int level;
    public List<Unit> buildings = [];
}
