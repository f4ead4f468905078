namespace Lanternhold;

/// <summary>
/// The scene of the map editor: <c>./play --scene MapEditor</c>. It lays the edited map with what battles lay theirs with, and hands presses to the tool in hand.
/// </summary>
public sealed class MapEditorManager : Component, IPressPopHandler
{
    [Scene(SceneConstant.MapEditor, IsKept = true)] static void Open() => new SceneObject("editor").Add<MapEditorManager>();

    /// <summary>Levels at which the buildings can be shown: 0 is their plots.</summary>
    public const int MostLevels = 3;

    readonly Dictionary<MapEditorStatus, MapTool> tools = new()
    {
        [MapEditorStatus.MoveUnit] = new MoveUnitEditor(), [MapEditorStatus.Rotate] = new RotateUnitEditor(), [MapEditorStatus.MoveBuildingFromUI] = new BuildUnitEditor(),
        [MapEditorStatus.UnitLinking] = new BuildingLinkingEditor(), [MapEditorStatus.Border] = new BorderEditor(),
    };

    SceneObject? land;
    MapEditorConfig? laid;
    int? pressing;
    bool isToolsOwn, isStale;

    public static MapEditorManager? Instance { get; private set; }

    /// <summary>Where the camera was when the scene was left.</summary>
    static (string Map, Vector2 At, float Size)? seen;

    static MapEditorManager() => Host.AtEnd(() => (Instance, seen) = (null, null));

    /// <summary>What stands in the scene, by its number on the map.</summary>
    public IReadOnlyDictionary<int, Unit> Buildings { get; private set; } = new Dictionary<int, Unit>();

    /// <summary>The level at which the buildings are shown.</summary>
    public int Level { get; set { field = value; Lay(); } } = 1;

    MapTool? Tool => MapEditorService.Mode == MapEditorMode.BuildMap ? tools.GetValueOrDefault(MapEditorService.Status) : null;
    public T Get<T>(MapEditorStatus status) where T : MapTool => (T)tools[status];

    public override void OnCreate()
    {
        Instance = this;
        // a play test may have been left at any hour
        (World.Night, World.Dusk) = (0, 0);
        Object.Add<PinchZoom>();
        new SceneObject("marks", Object).Add<MapMarks>();
        Assets.Load<Template>("GamePlay/Hud/map_editor")?.Create(Object);
        WorldPointer.Pressed += Press;
        WorldPointer.Dragged += Drag;
        WorldPointer.Released += Release;
        Input.Happened += OnInput;
        MapEditorService.Status = MapEditorStatus.MoveUnit;
        Lay();
        MapEditorService.OnMapChange += LaySoon;
        MapEditorService.OnModeChange += LaySoon;
        // back from a play test one sees the same as before
        (Camera.Position, Camera.Size) = seen is var (map, at, size) && map == MapEditorService.mapEditor.name ? (at, size) : (MapEditorService.mapEditor.layout.Castle, 14);
    }

    public override void OnDestroy()
    {
        seen = (MapEditorService.mapEditor.name, Camera.Position, Camera.Size);
        MapEditorService.OnMapChange -= LaySoon;
        MapEditorService.OnModeChange -= LaySoon;
        WorldPointer.Pressed -= Press;
        WorldPointer.Dragged -= Drag;
        WorldPointer.Released -= Release;
        Input.Happened -= OnInput;
        if (Instance == this) Instance = null;
        World.Look = null;
    }

    // ---- what is seen

    /// <summary>With the next step, however often it is asked for.</summary>
    public void LaySoon() => isStale = true;

    public override void OnFrame()
    {
        // a map takes some time, and many changes can come at once
        if (isStale) Lay();
        static int Held(Key more, Key less) => (Input.IsHeld(more) ? 1 : 0) - (Input.IsHeld(less) ? 1 : 0);
        Look(new Vector2(Held(Key.Right, Key.Left), Held(Key.Up, Key.Down)) * Time.UnscaledDelta * Camera.Size);
    }

    /// <summary>Lays the whole map anew.</summary>
    public void Lay()
    {
        var map = MapEditorService.mapEditor;
        isStale = false;
        // what is not in hand may mean something else now
        foreach (var tool in tools.Values) if (map != laid || tool != Tool) tool.Forget();
        laid = map;
        land?.Destroy();
        land = new("map", Object);
        PathGrid.Current = new(MapEdge.Land = MapEdge.Field);
        StageMap.LayLand(land, map.map, map.layout);
        map.Decor()?.Create(land);
        var buildings = new Dictionary<int, Unit>();
        foreach (var data in map.layout.buildings)
        {
            if (Assets.Load<Template>(BuildingSetService.GetCurrentBuildingPath(data.unitId))?.Create(land).Get<Unit>() is not { } unit) continue;
            unit.Object.Position = data.pos;
            (unit.unitId, unit.gId) = (data.unitId, data.gId);
            var view = unit.Object.Get<BuildingBaseUnitView>()!;
            view.levelView.Show(data.unitId, Level);
            // what is not built is in nobody's way
            view.HideCollision();
            buildings[data.gId] = unit;
        }
        BuildingContainer.Link(map.layout.buildings, buildings);
        if (MapEditorService.Mode is MapEditorMode.BuildMap or MapEditorMode.Nights) for (var i = 0; i < map.layout.spawnPoints.Length; i++) Sign(i + 1, map.layout.spawnPoints[i]);
        Buildings = buildings;
        Get<BuildingLinkingEditor>(MapEditorStatus.UnitLinking).Show();
    }

    /// <summary>Where a road begins: nothing is to be seen there in a battle.</summary>
    void Sign(int road, Vector2 at)
    {
        var sign = new SceneObject("road", land) { Position = at };
        sign.Add<RangeView>().tint = Tint.Parse("#FF8A7A");
        (sign.Add<WordsView>().text, sign.Get<WordsView>()!.size) = ($"{road}", .9f);
    }

    /// <summary>What stands at a place goes to another one.</summary>
    public void Carry(Vector2 from, Vector2 to)
    {
        foreach (var thing in Things()) if (Vector2.Distance(thing.Position, from) < .001f) thing.Position = to;
        // a gate does not go alone
        foreach (var data in MapEditorService.mapEditor.layout.buildings) if (Buildings.TryGetValue(data.gId, out var building)) building.Object.Position = data.pos;
    }

    IEnumerable<SceneObject> Things() => [.. land?.Children ?? [], .. (land?.Children ?? []).SelectMany(static part => part.Children)];

    /// <summary>The tool's marks, over all that stands.</summary>
    sealed class MapMarks : View
    {
        public MapMarks() => layer = Over;
        protected override float Reach => float.PositiveInfinity;
        protected override void Draw(DrawList list, in Matrix3x2 place) => Instance?.Tool?.Draw(list);
    }

    static void Look(Vector2 way) => Camera.Position = MapEdge.Inside(Camera.Position + way, 0);

    // ---- what is pressed

    void Press(WorldPress press)
    {
        // a second finger zooms
        if (pressing != null) return;
        pressing = press.Pointer;
        isToolsOwn = Tool?.Press(Camera.ToWorld(press.Position)) == true;
    }

    void Drag(WorldPress press)
    {
        if (pressing != press.Pointer || press.IsTap) return;
        if (isToolsOwn) Tool?.Drag(Camera.ToWorld(press.Position));
        else Look(-press.Delta / new Vector2(Camera.PixelsPerUnit, -Camera.PixelsPerUnit));
    }

    void Release(WorldPress press)
    {
        if (pressing != press.Pointer) return;
        pressing = null;
        if (isToolsOwn || press.IsTap) Tool?.Release(Camera.ToWorld(press.Position), press.IsTap);
    }

    /// <summary>Escape puts back what is in hand.</summary>
    public Task OnPressPop()
    {
        Tool?.OnKey(Key.Escape);
        return Task.CompletedTask;
    }

    void OnInput(InputEvent e)
    {
        if (e.Kind != InputKind.KeyDown) return;
        if (e.Key == Key.Escape) OnPressPop().Forget("The back key");
        else if (!Input.IsHeld(Key.Control)) Tool?.OnKey(e.Key);
        else if (e.Key == Key.Z && Input.IsHeld(Key.Shift)) MapEditorService.OnRedo();
        else if (e.Key is Key.Q or Key.Z) MapEditorService.OnUndo();
    }
}
