namespace Lanternhold;

/// <summary>The sign of an empty plot: it also shows the plan of what will stand there.</summary>
public sealed class BuildSlotDefault : BuildSlot
{
    [Field(Required = true)] public PictureView icon = null!;

    public override void SetBuilding(BuildingDataContainer building)
    {
        base.SetBuilding(building);
        icon.picture = $"Graphics/IconPlan/set_{BuildingService.CurrentSet}_unit_{building.UnitId}";
    }

    public override bool CanShow() => CanShowUpgrade && data!.Level == 0;

    // while the player thinks about it, the building itself stands there as a preview
    protected override void OnAsk() => icon.Enabled = false;

    public override bool SetActive()
    {
        icon.Enabled = true;
        return base.SetActive();
    }
}
