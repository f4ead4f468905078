namespace Lanternhold;

/// <summary>Says what a building opens as it grows: first a press on that building, then on those that it opens, and once more on what it no longer shall.</summary>
public sealed class BuildingLinkingEditor : MapTool
{
    /// <summary>By its number on the map.</summary>
    int mainUnit;

    /// <summary>The level at which it opens those that are pressed next.</summary>
    public int LinkingLevel { get; set; } = 1;

    static Unit? UnitOf(int gId) => MapEditorManager.Instance?.Buildings.GetValueOrDefault(gId);

    public override void Release(Vector2 at, bool isTap)
    {
        if (!isTap) return;
        if ((MapItem.At(at, Map) as BuildingItem)?.Building is not { } pressed || UnitOf(pressed.gId) is not { } unit) { UILoader.ShowNotification("It's not building"); return; }
        if (mainUnit == 0) { mainUnit = pressed.gId; Show(); return; }
        if (mainUnit == pressed.gId) { Drop(); return; }
        var main = UnitOf(mainUnit)!;
        bool Opens() => main.Object.Get<BuildingBaseUnitView>()!.openBuildings.Exists(group => group.buildings.Contains(unit));
        var wish = new BuildingLinkingDelivery(main, new() { level = LinkingLevel, buildings = [unit] });
        EventGamePlayManager.Emit(Opens() ? EventName.MapEditor.RemoveOpenBuilding : EventName.MapEditor.AddOpenBuilding, wish);
        MapLinks.Close(Map.layout, pressed.gId);
        if (Opens()) MapLinks.Open(Map.layout, Array.Find(Map.layout.buildings, building => building.gId == mainUnit)!, pressed.gId, LinkingLevel);
        MapEditorService.Commit();
    }

    /// <summary>Rings it, and those that it opens.</summary>
    public void Show() { if (UnitOf(mainUnit) is { } main) EventGamePlayManager.Emit(EventName.MapEditor.HighLightBuilding, main); }

    public override void Forget() => Drop();

    void Drop()
    {
        mainUnit = 0;
        EventGamePlayManager.Emit(EventName.MapEditor.LowLightBuilding);
    }

    public override void OnKey(Key key) { if (key == Key.Escape) Drop(); }
}
