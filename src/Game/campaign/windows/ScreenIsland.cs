namespace Lanternhold;

/// <summary>The land of the world as a whole. A stage leads to the window before its battle, the name of a map closer to it.</summary>
public sealed class ScreenIsland : ModalCommon
{
    /// <summary>Around the words of a name: its tag, and room for fingers.</summary>
    const float nameEdge = 74;

    const float flagRoom = 170, nameAside = 185, nameBetween = 206, hat = 165;

    [Field(Required = true)] public ScrollView scroll = null!;
    [Field(Required = true)] public Island island = null!;
    [Field(Required = true)] public Element names = null!, marks = null!;
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Button battle = null!;

    /// <summary>Where the player has last seen the hero.</summary>
    static int seen;

    List<int> stages = [];

    static ScreenIsland() => Host.AtEnd(() => seen = 0);

    static int Here => WorldMapService.StageDifficultyOriginId(WorldMapService.stagePlaying);

    protected override void OnPrepareSet()
    {
        var world = WorldMapService.WorldId(WorldMapService.stagePlaying);
        stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true, world);
        title.text = Texts.Get("world_map", $"world_{world}");
        battle.Clicked += () => UILoader.ShowModal(ModalKey.PreBattle).Forget();
        UpdateOn(EventName.Ui.PopModalHomeCheck);
        Screen.Resized += UpdateView;
        UpdateView();
        scroll.GoTo(new(0, Place(Here).Y - scroll.Inside.Height / 2));
    }

    public override void OnDestroy()
    {
        Screen.Resized -= UpdateView;
        base.OnDestroy();
    }

    Vector2 Place(int stage) => island.At(island.Content.stages.ElementAtOrDefault(stages.IndexOf(stage)));

    /// <summary>The name of the map that begins with a stage; it makes room for the flag of the hero.</summary>
    void Name(Button name, int stage)
    {
        var map = WorldMapService.MapId(stage);
        var at = island.At(island.Content.names.ElementAtOrDefault(map - 1));
        if (!Wide.IsNow && WorldMapService.MapId(Here) == map && MathF.Abs(Place(Here).X - at.X) < flagRoom) at.X += Place(Here).X > at.X ? -nameAside : nameAside;
        // the rider with his hat hides what is on his left
        if (Wide.IsNow && Place(Here) - at is { X: > 0 and < 200, Y: > -50 and < hat }) at.Y = Place(Here).Y - hat;
        var (tag, words) = (name.Object.Children[0].Get<Panel>()!, name.Object.GetAll<Text>().First());
        words.text = WorldMapService.MapName(stage);
        tag.colours = WorldMapService.GetStageStatus(stage) == StageStatus.Lock ? "main=slate" : "main=blue";
        // between two roads that run side by side there is room for two short lines
        (name.width, tag.height) = Wide.IsNow ? (nameBetween, 80) : (Fonts.Measure(FontFace.Title, words.size, words.text) + nameEdge, 48);
        (name.x, name.y) = (at.X - name.width / 2, at.Y - name.height / 2);
        name.Clicked = () => UILoader.ShowModal(ModalKey.WorldMap, new WorldMapProperty(map)).Forget();
    }

    protected override void UpdateView()
    {
        names.Fill<Button, int>("Prefabs/map_name", [.. stages.GroupBy(WorldMapService.MapId).Select(map => map.First())], Name);
        battle.text = WorldMapService.GetFullLocalize(WorldMapService.stagePlaying);
        battle.price = WorldMapService.GetPrice(WorldMapService.stagePlaying);
        marks.Fill<StageMark, int>("Prefabs/stage_mark", stages, (mark, stage) => mark.SetData(stage, Place(stage)));
        StageMark.Ride(marks.Object.GetAll<StageMark>(), ref seen);
    }
}
