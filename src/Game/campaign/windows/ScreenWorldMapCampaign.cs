namespace Lanternhold;

/// <summary>All worlds of the campaign; one that the player has reached shows its land.</summary>
public sealed class ScreenWorldMapCampaign : ModalCommon
{
    /// <summary>Worlds that have a name; not all of them have stages yet.</summary>
    static readonly int[] named = [1, 2, 3];

    [Field(Required = true)] public Element worlds = null!;

    protected override void OnPrepareSet() => worlds.Fill<WorldRow, int>("Prefabs/world_row", named, (row, world) =>
    {
        row.SetData(world);
        row.Clicked = () => Pick(world).Forget("Choosing a world");
    });

    async Task Pick(int world)
    {
        if (!WorldMapService.GetWorldMapCampaignList().Contains(world)) UILoader.ShowNotification("common", "coming_soon");
        else if (!WorldMapService.IsOpen(world)) UILoader.ShowNotificationWithIcon(Texts.Get("world_map", "world_locked", Texts.Get("world_map", $"world_{world - 1}")), "lock");
        else
        {
            if (WorldMapService.WorldId(WorldMapService.stagePlaying) != world) WorldMapService.SetStagePlaying(WorldMapService.levelGamePlayCollection.GetFirstStage(world, 1));
            await OnPressPop();
        }
    }
}

public sealed class WorldRow : Button
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text name = null!, percentPassTxt = null!;
    [Field(Required = true)] public Element lockObj = null!, highlight = null!;

    public void SetData(int world)
    {
        var (passed, all) = WorldMapService.GetWorldPassed(world);
        var isOpen = all > 0 && WorldMapService.IsOpen(world);
        name.text = Texts.Get("world_map", $"world_{world}");
        percentPassTxt.text = all == 0 ? Texts.Get("common", "coming_soon") : Texts.Get("world_map", "lit_all", passed, all);
        drawing.picture = $"Graphics/IconMaps/island_world_{world}_map_{(isOpen ? WorldMapService.MapId(WorldMapService.stagePlaying) : world)}";
        drawing.faded = !isOpen;
        lockObj.Object.SetActive(!isOpen);
        highlight.Object.SetActive(WorldMapService.WorldId(WorldMapService.stagePlaying) == world);
    }
}
