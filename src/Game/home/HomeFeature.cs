namespace Lanternhold;

/// <summary>The country around the keep, with all that is found, met and asked for there. Who does not want to ride finds it in a list.</summary>
[After(typeof(WheelFeature))]
sealed class HomeFeature : Feature
{
    public HomeFeature()
    {
        (Window, News) = (ModalKey.QuickTravel, static () => HomeGatheringSpotService.CountNews() + CountStories() + Country.Sum(Features.CountNews));
        Rest = static () => CountStories() + Country.Sum(Features.CountRest);
        (Pays, Collect) = (static () => HomeGatheringSpotService.CountNews() > 0, static () =>
        {
            HomeGatheringSpotService.ClaimProgressAuto();
            HomeGatheringSpotService.SendTeams();
        });
        Idle = static () => HomeHiddenRewardQuestService.Calling is { } quest ? new($"Graphics/IconQuest/{quest.Picture}", "", "", quest.Name, () => HomeHiddenRewardQuestService.Show(quest.questId)) : null;
        // whoever is new rides there first
        Door = new(HomeSide.Home, "far-glass", "home", "travel") { IsThere = static () => HomeGatheringSpotService.GetMaxNumberGatheringSpot() > 0 && FeatureService.IsUnlockFeature(FeatureType.GachaMount) };
        Reports = [SubjectType.GatheringSpotCount, SubjectType.HomeEventCount];
        Preview(() => new ScreenGatheringSpotRewardProperty(Sample()));
        Preview(() => new ScreenGatheringSpotRewardAutoProperty([new(MoneyType.Gold, 240), new(MoneyType.Stamina, 2)]));
        Preview(() => new ScreenHomeEventDialogProperty(Assets.Load<HomeEventCollection>()!.dataGroups[0], 0));
        Preview(() => new ScreenHomeHiddenRewardQuestProperty(HomeHiddenRewardQuestService.GetQuestConfigArr()[0]));
        Preview(() => new ScreenHomeHiddenRewardQuestResultProperty(Texts.Get("home", "story_1_result_1_des"), Texts.Get("home", "story_1_result_1_des_detail"), [new(MoneyType.Stamina, 1)], [new(MoneyType.Gem, 4)], true));
        Preview(() => new ScreenHomeQuestBattleConfirmProperty(Assets.Load<HomeQuestBattleCollection>()!.dataGroups[0]));
        Preview(() => new ScreenHomeQuestTransportProperty(Assets.Load<HomeQuestTransportCollection>()!.dataGroups[0], "home-baker"));
    }

    public override string Name => Texts.Get("home", "teams");

    /// <summary>All that nobody has told him yet.</summary>
    internal static int CountStories() => HomeEventService.GetHomeEventLocationPlayerDataList().Count + HomeHiddenRewardQuestService.Waiting.Count();

    /// <summary>The windows of all else that stands there.</summary>
    static IEnumerable<string> Country => Features.All.Where(static feature => feature.IsInCountry).Select(static feature => feature.Window);

    /// <summary>Something lies there, so that there is something to show.</summary>
    static int Sample()
    {
        var spots = Player.Change<PlayerHomeGatheringSpot>().currentProgressList;
        if (spots.Count == 0) spots.Add(new() { gatheringSpotId = 1 });
        return spots[0].spawnPointId;
    }

    public override void AtHome(SceneObject home) => new SceneObject("country", home).Add<HomeMapLoader>();

    /// <summary>Teams that have come home while he was away; a little lies where it was found until he rides past. Where more waits, home has one button for all of it, and whoever only wants to fight presses nothing else.</summary>
    public override Task<bool> Ask() => Task.FromResult(!NotificationService.IsHeap && !HomeGatheringSpotService.IsLittleReady && HomeGatheringSpotService.CheckGatheringSpotRewardAuto());
}
