namespace Lanternhold;

/// <summary>The map to begin with.</summary>
public sealed record WorldMapProperty(int map) : IModalProperty;

/// <summary>The maps of the world side by side, each from near with its stages. It opens at the map where the player is, or at the one asked for.</summary>
public sealed class ScreenWorldMap : ModalCommon
{
    [Field(Required = true)] public ArrowLogicInSnapView view = null!;
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public WorldMapInfo info = null!;

    /// <summary>A card, with what is seen of its neighbours.</summary>
    const float cardRoom = 1060;

    const float sketch = .4f;

    static int World => WorldMapService.WorldId(WorldMapService.stagePlaying);

    int map;

    internal override void TakeProperty(object? property) =>
        map = property is WorldMapProperty asked ? asked.map : WorldMapService.MapId(WorldMapService.stagePlaying);

    protected override void OnPrepareSet()
    {
        title.text = Texts.Get("world_map", $"world_{World}");
        UpdateOn(EventName.Ui.PopModalHomeCheck);
        Screen.Resized += Adapt;
        Adapt();
        UpdateView();
        view.snap.SetupSnap(map - 1, ShowInfo);
    }

    /// <summary>The cards are as large as there is room between the head of the window and its foot.</summary>
    void Adapt()
    {
        var (head, foot) = Wide.IsNow ? (130, 10) : (250, 270);
        var (list, room) = (view.snap, Ui.Size.Y - head - foot);
        var scale = Math.Min(room / list.height, Ui.Size.X / cardRoom);
        (list.Object.LocalScale, list.y) = (new(scale), head + (room - list.height * scale) / 2);
    }

    /// <summary>So that no land is waited for when it comes into view.</summary>
    protected override void OnFinishAnimation()
    {
        foreach (var land in view.snap.cards.Object.GetAll<MapLand>()) Ui.Prepare(land, sketch).Forget("Painting a land");
    }

    public override void OnDestroy()
    {
        Screen.Resized -= Adapt;
        base.OnDestroy();
    }

    protected override void UpdateView()
    {
        view.snap.cards.Fill<WorldMapContainer, int>("Prefabs/map_card", [.. WorldMapService.levelGamePlayCollection.GetMaps(World)], (card, id) => card.SetData(World, id));
        ShowInfo();
    }

    void ShowInfo() => info.SetData(World, view.snap.Count == 0 ? map : view.snap.minIndex + 1);
}

/// <summary>What waits on the map in the middle, and the way into its next battle.</summary>
public sealed class WorldMapInfo : Group
{
    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Button enterBtn = null!;

    int stage;

    public override void OnCreate()
    {
        base.OnCreate();
        enterBtn.Clicked += () => StageMark.Pick(stage);
    }

    public void SetData(int world, int map)
    {
        stage = WorldMapService.GetStageToPlay(world, map);
        words.text = Texts.Get("world_map", $"map_{map}_des");
        var isOpen = WorldMapService.GetStageStatus(stage) != StageStatus.Lock;
        enterBtn.colours = isOpen ? "main=orange" : "main=grey";
        enterBtn.text = isOpen ? $"{Texts.Get("home", "battle")} {WorldMapService.GetFullLocalizeWithoutDiff(stage)}"
            : Texts.Get("world_map", "win_first", WorldMapService.GetFullLocalizeWithoutDiff(WorldMapService.GetStageBefore(stage)));
        enterBtn.price = isOpen ? WorldMapService.GetPrice(stage) : "";
    }
}
