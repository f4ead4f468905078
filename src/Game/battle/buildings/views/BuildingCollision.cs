namespace Lanternhold;

/// <summary>The ground on which a building stands. Whoever looks for the building, or runs into it, meets this.</summary>
public sealed class BuildingCollision : Component, IUnitBody
{
    BuildingDataContainer? building;

    /// <summary>The lowest level of the building at which this part of it stands.</summary>
    [Field] public int level = 1;

    public UnitBattleInterface? UnitOfBody { get; private set; }

    /// <summary>Whom it stands for: by night a wall is fought piece by piece.</summary>
    public void SetBuilding(BuildingDataContainer building, UnitBattleInterface unit) => (this.building, UnitOfBody) = (building, unit);

    /// <summary>It stands as soon as the building has come so far.</summary>
    public bool SetActive()
    {
        var stands = building?.Level >= level;
        Object.SetActive(stands);
        return stands;
    }

    public void SetDeActive() => Object.SetActive(false);
}
