namespace Lanternhold;

/// <summary>The sign of an empty plot: it also shows the plan of what will stand there, with the whole fence of a gate.</summary>
public sealed class BuildSlotDefault : BuildSlot
{
    [Field(Required = true)] public PictureView icon = null!;

    readonly List<PictureView> fence = [];

    public override void SetBuilding(BuildingDataContainer building)
    {
        base.SetBuilding(building);
        icon.picture = Plan(building.UnitId);
        foreach (var piece in fence) piece.Object.Destroy();
        fence.Clear();
        if (building.Is(UnitTag.Gate) && building.Unit.Object.Get<BuildingBaseUnitView>() is { } gate)
            foreach (var piece in gate.openBuildings.SelectMany(static group => group.buildings))
            {
                var plan = new SceneObject("fence", icon.Object) { Position = icon.Object.Position + piece.Object.Position - building.UnitTransform.Position }.Add<PictureView>();
                (plan.picture, plan.tint, plan.height) = (Plan(piece.unitId), icon.tint, icon.height);
                fence.Add(plan);
            }
    }

    static string Plan(int unit) => $"Graphics/IconPlan/set_{BuildingService.CurrentSet}_unit_{unit}";

    void Show(bool isPlanned)
    {
        icon.Enabled = isPlanned;
        foreach (var piece in fence) piece.Enabled = isPlanned;
    }

    public override bool CanShow() => CanShowUpgrade && data!.Level == 0;

    // while the player thinks about it, the building itself stands there as a preview
    protected override void OnAsk() => Show(isPlanned: false);

    public override bool SetActive()
    {
        Show(isPlanned: true);
        return base.SetActive();
    }
}
