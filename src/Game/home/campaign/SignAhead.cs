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

    /// <summary>The best of what opens there, by its picture and its name; of what he has elsewhere there is more.</summary>
    static (string Look, string Words) Behind(HomeMapData map, int next, int level)
    {
        var number = WorldMapService.GetFullLocalizeWithoutDiff(next);
        if (WorldMapService.MapId(next) != WorldMapService.MapId(HomeCampaignService.GetCurrentStageIdList()[level])) return ("ahead-land", WorldMapService.MapName(next));
        if (WorldMapService.GetWorldMapConfigWithStageId(next).HasBoss) return ("ahead-boss", number);
        foreach (var (look, name, places) in ((string, string, IEnumerable<Vector2>)[])
        [
            ("ahead-fishing", "travel_fishing", map.fishingHoles), ("ahead-quest", "travel_quests", map.battleQuests.Concat(map.transportQuests).Select(static quest => quest.at)),
            ("ahead-meeting", "travel_events", map.eventPoints), ("ahead-find", "travel_finds", map.gatheringPoints),
        ])
        {
            var words = Texts.Get("home", name);
            if (places.Any(at => IsOpen(at, level + 1) && !IsOpen(at, level))) return (look, places.Any(at => IsOpen(at, level)) ? Texts.Get("home", "ahead_more", words) : words);
        }
        return ("ahead-flag", number);

        bool IsOpen(Vector2 at, int level) => RegionSplitter.IsPointInPolygon(at, map.unlockAreas[level]);
    }
}
