namespace Lanternhold;

/// <summary>How late shall it be? The same country at another hour, with other guests. The sun goes down, or up, before the player's eyes.</summary>
public sealed class ScreenHomeSelectDifficulty : ModalCommon
{
    [Field(Required = true)] public Row hours = null!;
    [Field(Required = true)] public Button buttonGo = null!;

    Difficulty picked = HomeCampaignService.currentDifficulty;

    protected override void OnPrepareSet()
    {
        buttonGo.Clicked = () => Go().Forget("Another hour");
        UpdateView();
    }

    protected override void UpdateView() =>
        hours.Fill<HomeHour, Difficulty>("Prefabs/home_difficulty", EnumService.Values<Difficulty>(), (view, hour) => view.SetData(hour, hour == picked, () => Pick(hour)));

    void Pick(Difficulty hour)
    {
        if (!WorldMapService.IsUnlockDifficulty(HomeCampaignService.currentWorldId, hour))
        {
            var required = WorldMapService.GetUnlockDifficultyRequireStageId(HomeCampaignService.currentWorldId, hour);
            UILoader.ShowNotificationWithIcon(Texts.Get("world_map", "win_first_notice", WorldMapService.GetFullLocalizeWithoutDiff(required)), "lock");
            return;
        }
        picked = hour;
        UpdateView();
    }

    async Task Go()
    {
        if (Leaves) return;
        if (picked != HomeCampaignService.currentDifficulty)
        {
            HomeCampaignService.SetDifficulty(picked);
            EventManager.Emit(EventName.HomeMap.TeleToStageId, WorldMapService.stagePlaying);
            EventManager.Emit(EventName.HomeMap.UpdateUnits);
        }
        await OnPressPop();
    }
}

/// <summary>One hour of three.</summary>
public sealed class HomeHour : Button
{
    static readonly string[] drawings = ["sun", "moon", "witching"];

    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text txt = null!;
    [Field(Required = true)] public Element containerLock = null!;

    public void SetData(Difficulty hour, bool isPicked, Action pick)
    {
        (drawing.picture, txt.text, colours, Clicked) = (drawings[(int)hour], WorldMapService.DifficultyName(hour), isPicked ? "main=orange" : "main=brown", pick);
        containerLock.Object.SetActive(!WorldMapService.IsUnlockDifficulty(HomeCampaignService.currentWorldId, hour));
    }
}

/// <summary>Its door is there once there is another hour than the first.</summary>
sealed class HomeHourFeature : Feature
{
    public HomeHourFeature()
    {
        Window = ModalKey.ScreenHomeSelectDifficulty;
        Door = new(HomeSide.Home, "dusk", "feature", "worlddifficulty") { IsThere = static () => WorldMapService.IsUnlockDifficulty(HomeCampaignService.currentWorldId, Difficulty.Hard) };
    }
}
