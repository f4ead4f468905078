namespace Lanternhold;

/// <summary>
/// What a press on the map means: the sign that is nearest, what a building pays, or the building itself. That stands for its sign;
/// one that has none now tells its name, and why it cannot grow.
/// </summary>
public sealed class BuildingPresses : Component
{
    const float halfWidth = .65f, seconds = 3;

    public override void OnEnable() => WorldPointer.Released += Pressed;
    public override void OnDisable() => WorldPointer.Released -= Pressed;

    static IEnumerable<BuildingBaseUnitView> Shown => BuildingService.buildingDict.Values
        .Where(static building => building.Unit is { Object.ActiveInHierarchy: true }).Select(static building => building.Unit.Object.Get<BuildingBaseUnitView>()).OfType<BuildingBaseUnitView>();

    static void Pressed(WorldPress press)
    {
        if (!press.IsTap) return;
        var at = Camera.ToWorld(press.Position);
        if (Shown.Select(static view => view.buildSlot?.Shown).Where(sign => sign?.DistanceTo(at) <= 1).MinBy(sign => sign!.DistanceTo(at)) is { } sign) sign.Press();
        else if (Shown.Select(static view => (view as BuildingIncomeView)?.incomeView).FirstOrDefault(label => label?.IsAt(at) == true) is { } label) label.OnClick();
        // of two that overlap the one in front was meant
        else if (!BattleManager.IsNight && Shown.Where(view => IsOn(view, at)).MinBy(static view => view.Object.Position.Y) is { } building)
        {
            if (building.buildSlot?.Shown is { } own) own.Press();
            else Tell(building);
        }
    }

    static bool IsOn(BuildingBaseUnitView view, Vector2 at)
    {
        var from = at - view.Object.Position;
        return view.unitBattleInterface is { Level: > 0 } && MathF.Abs(from.X) < halfWidth * view.levelView.size && from.Y > -.2f && from.Y < view.levelView.animator.Top;
    }

    static void Tell(BuildingBaseUnitView view)
    {
        var building = view.unitBattleInterface;
        var isAsHighAsItGets = BuildingService.BuildingIsUpgradeMax(BuildingService.CurrentSet, building.UniqueId, building.UnitId);
        TooltipView.Show(view.Object.Position + new Vector2(0, view.levelView.animator.Top / 2), Texts.Get("building", $"building_name_{building.UnitId}"),
            Texts.Get("gameplay", isAsHighAsItGets ? "build_highest" : "build_after_castle"), seconds);
    }
}
