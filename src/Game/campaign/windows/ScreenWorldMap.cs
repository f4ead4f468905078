namespace Lanternhold;

/// <summary>The land of the world with its maps and stages. A stage that is open leads to the window before its battle.</summary>
public sealed class ScreenWorldMap : ModalCommon
{
    const float nameHeight = 48, flagRoom = 170, nameAside = 185;

    [Field(Required = true)] public ScrollView scroll = null!;
    [Field(Required = true)] public Island island = null!;
    [Field(Required = true)] public Element names = null!, marks = null!;
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Button battle = null!;

    /// <summary>Where the player has last seen the hero.</summary>
    static int seen;

    List<int> stages = [];

    static ScreenWorldMap() => Host.AtEnd(() => seen = 0);

    protected override void OnPrepareSet()
    {
        var world = WorldMapService.WorldId(WorldMapService.stagePlaying);
        stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true, world);
        title.text = Texts.Get("world_map", $"world_{world}");
        battle.Clicked += () => UILoader.ShowModal(ModalKey.PreBattle).Forget();
        EventManager.Listen(EventName.Ui.PopModalHomeCheck, UpdateView);
        UpdateView();
        scroll.GoTo(new(0, Place(WorldMapService.StageDifficultyOriginId(WorldMapService.stagePlaying)).Y - scroll.Inside.Height / 2));
    }

    public override void OnDestroy()
    {
        EventManager.Stop(EventName.Ui.PopModalHomeCheck, UpdateView);
        base.OnDestroy();
    }

    Vector2 Place(int stage) => island.Content.stages.ElementAtOrDefault(stages.IndexOf(stage));

    /// <summary>The name of the map that begins with a stage; it makes room for the flag of the hero.</summary>
    void Name(Panel tag, int stage)
    {
        var at = island.Content.names.ElementAtOrDefault(WorldMapService.MapId(stage) - 1);
        var here = WorldMapService.StageDifficultyOriginId(WorldMapService.stagePlaying);
        if (WorldMapService.MapId(here) == WorldMapService.MapId(stage) && MathF.Abs(Place(here).X - at.X) < flagRoom) at.X += Place(here).X > at.X ? -nameAside : nameAside;
        var words = tag.Object.Children[0].Get<Text>()!;
        words.text = WorldMapService.MapName(stage);
        tag.colours = WorldMapService.GetStageStatus(stage) == StageStatus.Lock ? "main=slate" : "main=blue";
        (tag.width, tag.height) = (Fonts.Measure(FontFace.Title, words.size, words.text) + 44, nameHeight);
        (tag.x, tag.y) = (at.X - tag.width / 2, at.Y - nameHeight / 2);
    }

    void UpdateView()
    {
        names.Fill<Panel, int>("Prefabs/map_name", [.. stages.GroupBy(WorldMapService.MapId).Select(map => map.First())], Name);
        battle.text = WorldMapService.GetFullLocalize(WorldMapService.stagePlaying);
        battle.price = $"{MoneyService.GetCampaignStamina()}";
        marks.Fill<StageMark, int>("Prefabs/stage_mark", stages, (mark, stage) =>
        {
            var at = Place(stage);
            (mark.x, mark.y) = (at.X - mark.width / 2, at.Y - 66);
            mark.Clicked = () => Pick(stage);
            mark.SetData(stage);
        });
        var all = marks.Object.GetAll<StageMark>().ToList();
        var here = WorldMapService.StageDifficultyOriginId(WorldMapService.stagePlaying);
        if (all.Find(mark => mark.Stage == seen) is { } before && seen != here) all.Find(mark => mark.Stage == here)?.Ride(before);
        seen = here;
    }

    /// <summary>The difficulty stays, where the stage can be played at it.</summary>
    static void Pick(int stage)
    {
        if (WorldMapService.GetStageStatus(stage) == StageStatus.Lock)
        {
            var before = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true).LastOrDefault(other => other < stage, WorldMapService.firstStage);
            UILoader.ShowNotificationWithIcon(string.Format(Texts.Get("world_map", "win_first_notice"), WorldMapService.GetFullLocalizeWithoutDiff(before)), "lock");
            return;
        }
        WorldMapService.PickStage(stage, WorldMapService.GetDifficulty(WorldMapService.stagePlaying));
        UILoader.ShowModal(ModalKey.PreBattle).Forget();
    }
}
