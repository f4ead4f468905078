namespace Lanternhold;

/// <summary>Which stages the country shows, and at which hour: that of the stage that is played next.</summary>
public static class HomeCampaignService
{
    public static Difficulty currentDifficulty => WorldMapService.GetDifficulty(WorldMapService.stagePlaying);
    public static int currentWorldId => WorldMapService.WorldId(WorldMapService.stagePlaying);

    /// <summary>The stages whose flags stand there, without difficulty.</summary>
    public static List<int> GetCurrentStageIdList() => WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true, currentWorldId);

    /// <summary>The place of a stage among those of its world, from 0; 0 as well for one that is not there.</summary>
    public static int GetStageIndex(int stage)
    {
        var origin = WorldMapService.StageDifficultyOriginId(stage);
        return Math.Max(0, WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true, WorldMapService.WorldId(origin)).IndexOf(origin));
    }

    /// <summary>How far the country is open: the place of the furthest stage that can be played.</summary>
    public static int GetUnlockLevel() => Math.Max(0, GetCurrentStageIdList().FindLastIndex(static stage => WorldMapService.GetStageStatus(stage) != StageStatus.Lock));

    /// <summary>Where no clouds lie any more.</summary>
    public static Func<Vector2, bool> OpenLand()
    {
        var areas = Assets.Load<HomeMapData>()!.unlockAreas;
        var open = areas[Math.Min(GetUnlockLevel(), areas.Length - 1)];
        return place => RegionSplitter.IsPointInPolygon(place, open);
    }

    /// <summary>What can be done with a stage at the hour that it is.</summary>
    public static StageStatus GetStatus(int origin, Difficulty difficulty) =>
        WorldMapService.IsPassed(WorldMapService.StageDifficultyId(origin, difficulty)) ? StageStatus.Passed
        : WorldMapService.GetStageStatus(origin) != StageStatus.Lock && WorldMapService.GetRequiredStage(origin, difficulty) == 0 ? StageStatus.Open : StageStatus.Lock;

    /// <summary>Another hour: the furthest stage that can be played then comes next.</summary>
    public static void SetDifficulty(Difficulty difficulty)
    {
        var stages = GetCurrentStageIdList();
        WorldMapService.PickStage(stages.FindLast(stage => GetStatus(stage, difficulty) != StageStatus.Lock) is > 0 and var last ? last : stages[0], difficulty);
    }
}
