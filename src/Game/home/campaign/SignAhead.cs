namespace Lanternhold;

/// <summary>Where clouds lie on the road a board shows what comes behind them, and which stage has to be won for that.</summary>
sealed class SignAhead : HomeMapUnits
{
    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        var (map, stages, level) = (Assets.Load<HomeMapData>()!, HomeCampaignService.GetCurrentStageIdList(), HomeCampaignService.GetUnlockLevel());
        if (level >= map.signsAhead.Length || level + 1 >= stages.Count) yield break;
        var (look, words) = Behind(map, stages[level + 1], level);
        yield return new(look, map.signsAhead[level], Tell) { Clip = "idle", Title = Texts.Get("home", "ahead", WorldMapService.GetFullLocalizeWithoutDiff(stages[level]), words), IsMetFromAfar = true, Reach = 0 };
    }

    /// <summary>Says when the clouds go.</summary>
    public static void Tell()
    {
        var furthest = HomeCampaignService.GetCurrentStageIdList()[HomeCampaignService.GetUnlockLevel()];
        UILoader.ShowNotificationWithIcon(Texts.Get("home", "place_closed", WorldMapService.GetFullLocalizeWithoutDiff(furthest)), "lock");
    }

    /// <summary>The best of what opens there, by its picture and its name.</summary>
    static (string Look, string Words) Behind(HomeMapData map, int next, int level)
    {
        bool IsNew(Vector2 at) => RegionSplitter.IsPointInPolygon(at, map.unlockAreas[level + 1]) && !RegionSplitter.IsPointInPolygon(at, map.unlockAreas[level]);
        var number = WorldMapService.GetFullLocalizeWithoutDiff(next);
        return WorldMapService.MapId(next) != WorldMapService.MapId(HomeCampaignService.GetCurrentStageIdList()[level]) ? ("ahead-land", WorldMapService.MapName(next))
            : WorldMapService.GetWorldMapConfigWithStageId(next).HasBoss ? ("ahead-boss", number)
            : map.fishingHoles.Any(IsNew) ? ("ahead-fishing", Texts.Get("home", "travel_fishing"))
            : map.battleQuests.Concat(map.transportQuests).Any(quest => IsNew(quest.at)) ? ("ahead-quest", Texts.Get("home", "travel_quests"))
            : map.eventPoints.Any(IsNew) ? ("ahead-meeting", Texts.Get("home", "travel_events"))
            : map.gatheringPoints.Any(IsNew) ? ("ahead-find", Texts.Get("home", "travel_finds")) : ("ahead-flag", number);
    }
}
