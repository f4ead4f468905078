/*
 * Ties the buttons, tabs and steppers around the map to MapEditorService and to the tools that
 * MapEditorManager holds. OnCreate sets the handlers once; OnFrame then reads the state back, so
 * names, opacity and rings follow changes that came by other ways, such as keys. Turning, resizing
 * and removing go to what is in hand while the status is MoveBuildingFromUI, and otherwise to what
 * is chosen on the map.
 */
namespace Lanternhold;

/// <summary>The buttons around the edited map. Their words are those of the people who build the game.</summary>
public sealed class MapEditorHud : Component
{
    /// <summary>
    /// The tab's index picks the tool, so this order must match the drawings given to statuses: tab
    /// 2 is the key and UnitLinking. None has no tool, so a drag there moves the camera.
    /// MoveBuildingFromUI has no tab, as the palette sets it.
    /// </summary>
    static readonly MapEditorStatus[] tools = [MapEditorStatus.MoveUnit, MapEditorStatus.Border, MapEditorStatus.UnitLinking, MapEditorStatus.Rotate, MapEditorStatus.None];

    [Field(Required = true)] public Button back = null!, undo = null!, redo = null!, play = null!;
    [Field(Required = true)] public Text mapName = null!, chosen = null!, drawing = null!;
    [Field(Required = true)] public TabHelper modes = null!, statuses = null!;
    [Field(Required = true)] public Button turn = null!, smaller = null!, larger = null!, remove = null!, removePoint = null!, night = null!;
    [Field(Required = true)] public List<Button> kinds = [];
    [Field(Required = true)] public Stepper width = null!, linkingLevel = null!, level = null!;

    static MapEditorManager Manager => MapEditorManager.Instance!;
    static MoveUnitEditor Moving => Manager.Get<MoveUnitEditor>(MapEditorStatus.MoveUnit);
    static BuildUnitEditor Hand => Manager.Get<BuildUnitEditor>(MapEditorStatus.MoveBuildingFromUI);
    static bool IsBuilding => MapEditorService.Status == MapEditorStatus.MoveBuildingFromUI;
    static BorderEditor Lines => Manager.Get<BorderEditor>(MapEditorStatus.Border);
    static BuildingLinkingEditor Links => Manager.Get<BuildingLinkingEditor>(MapEditorStatus.UnitLinking);

    public override void OnCreate()
    {
        back.Clicked = static () => SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget("Leaving the map editor");
        (undo.Clicked, redo.Clicked) = (MapEditorService.OnUndo, MapEditorService.OnRedo);
        play.Clicked = static () => PlayTestInterface.Begin().Forget("The play test");
        // The index is cast straight to MapEditorMode, so the drawings must keep the order of that
        // enum.
        modes.Load(["", "", "", "", ""], static mode => MapEditorService.Mode = (MapEditorMode)mode, PlayTestInterface.IsTrial ? (int)MapEditorMode.Nights : 0, drawings: ["blueprint", "map", "check", "far-glass", "moon"]);
        statuses.Load(["", "", "", "", ""], static tool => MapEditorService.Status = tools[tool], drawings: ["hammer", "golden-road", "key", "again", "globe"]);

        // what is in hand goes before what stands there
        turn.Clicked = static () => { if (IsBuilding) Hand.Turn(); else Moving.Turn(); };
        (smaller.Clicked, larger.Clicked) = (static () => Resize(-.1f), static () => Resize(.1f));
        // What is in hand is not on the map yet, so going back to MoveUnit is enough to drop it.
        remove.Clicked = static () => { if (IsBuilding) MapEditorService.Status = MapEditorStatus.MoveUnit; else Moving.Remove(); };
        for (var i = 0; i < kinds.Count; i++)
        {
            // Declared inside the loop so that each button keeps its own kind; a handler that
            // captured i would see its last value. The buttons must stand in the order of
            // MapLineKind.
            var kind = (MapLineKind)i;
            kinds[i].Clicked = () => Lines.Draw(kind);
        }
        removePoint.Clicked = Lines.Remove;
        width.SetData(static () => Lines.Breadth is { } wide ? $"Width {wide:0.##}" : "Width", static by => Lines.Widen(by * .1f));
        linkingLevel.SetData(static () => $"At level {Links.LinkingLevel}", static by => Links.LinkingLevel = Math.Clamp(Links.LinkingLevel + by, 1, 5));

        night.Clicked = static () => World.Night = 1 - World.Night;
        // Setting the level lays the whole map anew, even where the clamp leaves the number as it
        // was.
        level.SetData(static () => Manager.Level == 0 ? "Plots" : $"Built {Manager.Level}", static by => Manager.Level = Math.Clamp(Manager.Level + by, 0, MapEditorManager.MostLevels));
    }

    static void Resize(float by) { if (IsBuilding) Hand.Resize(by); else Moving.Resize(by); }

    /// <summary>Does something with files, or tells why it can't.</summary>
    public static bool Do(Action work, string done = "")
    {
        // Other exceptions pass through to the caller, and the word of success is shown only if
        // nothing was thrown.
        try { work(); }
        catch (Exception cause) when (cause is FormatException or IOException)
        {
            UILoader.ShowNotification(cause.Message);
            return false;
        }
        if (done != "") UILoader.ShowNotification(done);
        return true;
    }

    /// <summary>Goes to one of the tabs.</summary>
    public static void Show(MapEditorMode mode) => Scenes.Find<MapEditorHud>()?.modes.UpdateView((int)mode);

    public override void OnFrame()
    {
        mapName.text = MapEditorService.mapEditor.name + (MapEditorService.IsSaved ? "" : " *");
        (undo.opacity, redo.opacity) = (MapEditorService.CanUndo ? 1 : .4f, MapEditorService.CanRedo ? 1 : .4f);
        // Delivery must be set before the status becomes MoveBuildingFromUI, or this finds null.
        // Turning makes Size negative, so -1.2 is shown as 1.2.
        chosen.text = IsBuilding ? $"{UnitEditorView.NameOf(Hand.Delivery!)}, size {MathF.Abs(Hand.Size):0.#}. Press where it goes; Escape puts it back."
            : Moving.Chosen?.Title ?? "Press something, or take it from below. Shift frames what shall move, Ctrl what shall go.";
        drawing.text = Lines.Drawn is { } kind ? $"Press where the {kind.ToString().ToLowerInvariant()} goes on; its button ends it" : "Pull at a point, or press a line for a new one";
        // While nothing is drawn, Drawn is null and equals no kind, so no button is ringed.
        for (var i = 0; i < kinds.Count; i++) kinds[i].IsRinged = Lines.Drawn == (MapLineKind)i;
    }
}
