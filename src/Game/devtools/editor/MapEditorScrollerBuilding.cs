/*
 * Gathers the palette once, on creation, and shows the entries whose names match the search.
 * Pressing a row hands its delivery to BuildUnitEditor and switches the status, which decides
 * whether that tool gets the presses on the map. A change of status reloads the list, so that the
 * rows can show anew which one is held.
 */
namespace Lanternhold;

/// <summary>All that can be set down on the map: roads from which the Gloam comes, buildings, and what stands about on the maps of the game.</summary>
public sealed class MapEditorScrollerBuilding : Component
{
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public InputField search = null!;

    List<BuildingEditorDelivery> all = [], shown = [];

    public override void OnCreate()
    {
        all = [.. All()];
        search.Changed = _ => UpdateView();
        MapEditorService.OnStatusChange += list_Reload;
        UpdateView();
    }

    public override void OnDestroy() => MapEditorService.OnStatusChange -= list_Reload;

    void list_Reload() => list.Reload();

    /// <summary>What this land has comes first.</summary>
    static IEnumerable<BuildingEditorDelivery> All()
    {
        yield return new(MapEditorType.SpawnPoint);
        // The id is what follows the last underscore, so a path that ends in _31001 gives 31001.
        // Paths without a number there are skipped, and so are castles.
        foreach (var path in Assets.Below("GamePlay/Building/Sets/Set0"))
            if (int.TryParse(path[(path.LastIndexOf('_') + 1)..], out var id) && !id.Is(UnitTag.Castle)) yield return new(MapEditorType.Building, id);
        var lines = Assets.Below(StageMapData.DecorFolder).SelectMany(static path => File.ReadLines(Assets.File(path)!)).Where(DecorLine.IsPiece).Select(static line => new DecorLine(line));
        // The first line with a look stands for all others with it, and lends its element as the
        // view. A view that is not empty makes BuildUnitEditor set down one DecorItem on release.
        foreach (var line in lines.DistinctBy(static line => line.Look)) yield return new(MapEditorType.Decor, look: line.Look, view: line.View);
        var own = MapEditorService.mapEditor.map.things.Select(static thing => thing.look);
        // The open map's looks are put first, and Distinct drops their repeats from the other
        // maps. The view stays empty, which is how BuildUnitEditor knows that these can be sown by
        // dragging.
        foreach (var look in own.Concat(Assets.LoadAll<StageMapData>(StageMapData.Folder).SelectMany(static map => map.things).Select(static thing => thing.look)).Distinct()) yield return new(MapEditorType.Decor, look: look);
    }

    void UpdateView()
    {
        // An empty search is contained in every name, so it shows the whole palette.
        shown = all.FindAll(one => UnitEditorView.NameOf(one).Contains(search.text.Trim(), StringComparison.OrdinalIgnoreCase));
        list.Load<UnitEditorView, BuildingEditorDelivery>("Prefabs/unit_editor_view", shown, static (row, one, _) => row.SetData(one));
    }
}

/// <summary>One of them. A press takes it in hand, a second one puts it back.</summary>
public sealed class UnitEditorView : Button
{
    [Field(Required = true)] public Image buildingImg = null!;
    [Field(Required = true)] public Text nameTxt = null!;

    public static string NameOf(BuildingEditorDelivery delivery) => delivery.editorType switch
    {
        MapEditorType.SpawnPoint => "Road",
        MapEditorType.Building => Texts.Get("building", $"building_name_{delivery.id}"),
        _ => delivery.look,
    };

    public static string PictureOf(BuildingEditorDelivery delivery) => delivery.editorType switch
    {
        MapEditorType.SpawnPoint => "signpost",
        MapEditorType.Building => $"{BuildingService.GetIconBuildingPath()}{delivery.id}_0",
        _ => delivery.look,
    };

    public void SetData(BuildingEditorDelivery delivery)
    {
        var tool = MapEditorManager.Instance!.Get<BuildUnitEditor>(MapEditorStatus.MoveBuildingFromUI);
        // Deliveries are records and compare by their values, so an equal one counts as held even
        // if it is another instance. The press below uses the answer found here, so a row needs
        // SetData again after a change.
        var isHeld = MapEditorService.Status == MapEditorStatus.MoveBuildingFromUI && tool.Delivery == delivery;
        (buildingImg.picture, nameTxt.text, IsRinged) = (PictureOf(delivery), NameOf(delivery), isHeld);
        Clicked = () =>
        {
            // The delivery goes first, because whoever reacts to the new status reads it from the
            // tool.
            tool.Delivery = delivery;
            MapEditorService.Status = isHeld ? MapEditorStatus.MoveUnit : MapEditorStatus.MoveBuildingFromUI;
        };
    }
}
