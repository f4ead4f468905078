using static Lanternhold.WorldMapService;

namespace Lanternhold.Tests;

public sealed class ProgressTests : IDisposable
{
    public void Dispose() => Host.End();

    static (StageStatus, int, int) Now(int stage) => (GetStageStatus(stage), stagePlaying, GetStageMaxReached());

    /// <summary>Begins a run with a save in which these stages are won.</summary>
    static void Saved(params int[] won)
    {
        Host.Start();
        var data = new PlayerWorldMap { nextStageMax = won[^1], stageMax = won[^1] };
        foreach (var stage in won) data.stageInfoDataDict[stage] = new() { stageStatus = StageStatus.Passed, passedCount = 1 };
        Preferences.Set("PlayerWorldMap", Json.Write(data));
    }

    [Theory]
    [InlineData(101003, 101003, Difficulty.Easy, "1-3", 101004)]
    [InlineData(1010031, 101003, Difficulty.Hard, "1-3", 1010041)]
    [InlineData(1020052, 102005, Difficulty.Nightmare, "2-5", 1030012)]
    [InlineData(106005, 106005, Difficulty.Easy, "6-5", none)]
    public void A_stage_is_one_place_in_three_difficulties(int stage, int origin, Difficulty difficulty, string name, int next)
    {
        Host.Start();
        Assert.Equal((origin, difficulty, name, next), (StageDifficultyOriginId(stage), GetDifficulty(stage), GetFullLocalizeWithoutDiff(stage), GetNextStage(stage)));
        Assert.Equal(stage, StageDifficultyId(origin, difficulty));
    }

    [Fact]
    public void A_new_player_begins_at_the_first_stage_and_each_win_opens_the_next()
    {
        Host.Start();
        Assert.Equal((StageStatus.Open, 101001, 101000), Now(101001));
        Assert.Equal(StageStatus.Lock, GetStageStatus(101002));
        Assert.False(SetStagePlaying(101002));
        SetStagePlayingAfterLost(101001);
        Assert.Equal((StageStatus.Open, 101001, 101000), Now(101001));
        SetStagePlayingAfterWinning(101001);
        Assert.Equal((StageStatus.Open, 101002, 101001), Now(101002));
    }

    [Fact]
    public void The_first_win_of_a_map_is_announced_once()
    {
        Host.Start();
        var maps = new List<int>();
        EventManager.Listen(EventName.WorldMap.PassedMap, map => maps.Add(map));
        SetStagePlayingAfterWinning(102004);
        SetStagePlayingAfterWinning(102005);
        SetStagePlayingAfterLost(102005);
        SetStagePlayingAfterWinning(102005);
        Assert.Equal([2], maps);
    }

    [Fact]
    public void Who_has_finished_a_world_finds_the_next_one_open()
    {
        Saved(101001, 112005);
        Assert.Equal(201001, GetNextStageMaxReached());
        Assert.Equal(StageStatus.Open, playerWorldMap.GetStageStatus(201001));
        // beyond the end of this version
        Assert.Equal(StageStatus.Lock, GetStageStatus(106006));
        Assert.True(IsMapOpen(1, 6) && IsMapOpen(2, 1));
        Assert.False(IsMapOpen(2, 2));
        Assert.Equal(StageStatus.Open, GetStageStatus(101002));
    }

    [Fact]
    public void Midnight_comes_to_the_whole_world_and_then_stage_by_stage()
    {
        Saved(101001, 101002, 101004);
        Assert.Equal(101005, GetRequiredStage(101001, Difficulty.Hard));
        SetStagePlayingAfterWinning(101005);
        Assert.Equal(0, GetRequiredStage(101001, Difficulty.Hard));
        Assert.Equal(101003, GetRequiredStage(101003, Difficulty.Hard));
        Assert.Equal(106005, GetRequiredStage(101001, Difficulty.Nightmare));
        PickStage(101002, Difficulty.Hard);
        Assert.Equal(1010021, stagePlaying);
        PickStage(101005, Difficulty.Nightmare);
        Assert.Equal(101005, stagePlaying);
    }

    [Fact]
    public void The_first_win_pays_most_and_a_defeat_a_little()
    {
        Host.Start();
        static float Gold(Reward[] rewards) => rewards.Single(reward => reward.resId == (int)MoneyType.Gold).resNumber;
        var first = Gold(StageRewardBonusService.GetRewardVitoryPreview(101001));
        SetStagePlayingAfterWinning(101001);
        Assert.Equal(first, Gold(StageRewardBonusService.GetRewardVitory(101001, 1)));
        Assert.Equal(1, StageRewardBonusService.GetMileStone(101001));
        var again = Gold(StageRewardBonusService.GetRewardVitoryPreview(101001));
        // each night that was held pays, and none of them twice
        float[] lost = [.. Enumerable.Range(0, 5).Select(held => Gold(StageRewardBonusService.GetRewardLose(101001, held, 1)))];
        Assert.Equal([6, 18, 30, 42, 54], lost);
        Assert.True(first > again && again > lost[^1]);
        Assert.Equal((0, 24), (StageRewardBonusService.GetRewardLose(101001, 2, 1, paid: 3).Length, Gold(StageRewardBonusService.GetRewardLose(101001, 4, 1, paid: 3))));
        // three at once: the first win and two more
        Assert.Equal(first + 2 * again, StageRewardBonusService.GetRewardVitory(101001, 3).Where(reward => reward.resId == 0).Sum(reward => reward.resNumber));
    }

    [Fact]
    public void What_a_battle_opens_opens_when_it_has_ended_and_what_was_won_before_at_once()
    {
        Host.Start();
        static (bool, bool) Open() => (FeatureService.IsUnlockFeature(FeatureType.BuildingResearch), FeatureService.IsUnlockFeature(FeatureType.CardEquipment));
        var saved = Player.Get<PlayerResumeCampaign>();
        Player.Change<PlayerResumeCampaign>().currentStage = 101001;
        SetStagePlayingAfterLost(101001);
        Assert.Equal((false, false), Open());
        SetStagePlayingAfterWinning(101003);
        Assert.Equal((false, true), Open());
        saved.currentStage = 0;
        SetStagePlayingAfterLost(101001);
        Assert.Equal((true, true), Open());
    }
}
