namespace Lanternhold;

/// <summary>Stands in the place of a building that this battle has locked.</summary>
public sealed class BlockedBuildingView : Component
{
    [Field(Required = true)] public SceneObject content = null!, blockedBuildSlot = null!;
    [Field(Required = true)] public Animator look = null!;

    public void SetData(BuildingBaseUnitView building, bool isRuin)
    {
        var was = building.levelView.animator;
        (look.rig, look.level, look.ruin) = isRuin ? (was.rig, was.level, true) : (BuildingLevelView.Plot, 1, false);
        blockedBuildSlot.SetActive(!isRuin);
        SetActiveView(true);
    }

    public void SetActiveView(bool status) => content.SetActive(status);
}
