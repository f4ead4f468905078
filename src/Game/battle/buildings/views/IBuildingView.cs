namespace Lanternhold;

/// <summary>What a building's record knows of its view.</summary>
public interface IBuildingView
{
    void SetUnit(BuildingDataContainer building);
    void RemoveUnit();
}
