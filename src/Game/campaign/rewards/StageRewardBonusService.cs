namespace Lanternhold;

/// <summary>What the stages of the campaign pay: more for the first win, a consolation for a defeat.</summary>
public static class StageRewardBonusService
{
    /// <summary>Milestones of all stages; without this table no win pays anything.</summary>
    static StageRewardBonusCollection? Milestones => Assets.Load<StageRewardBonusCollection>("Collection/gameplay/world_map/stage_reward_bonus");

    static StageRewardBonusCollection? Won(int stage) => Assets.Load<StageRewardBonusCollection>(WorldMapService.GetDifficulty(stage) switch
    {
        Difficulty.Hard => "Collection/gameplay/world_map/stage_reward_hard",
        Difficulty.Nightmare => "Collection/gameplay/world_map/stage_reward_nightmare",
        _ => "Collection/gameplay/world_map/stage_reward_easy",
    });

    static LoseRewardCollection? Lost(int stage) => Assets.Load<LoseRewardCollection>(WorldMapService.GetDifficulty(stage) switch
    {
        Difficulty.Hard => "Collection/gameplay/world_map/lose_reward_hard",
        Difficulty.Nightmare => "Collection/gameplay/world_map/lose_reward_nightmare",
        _ => "Collection/gameplay/world_map/lose_reward_easy",
    });

    static int Wins(int stage) => WorldMapService.playerWorldMap.GetPassedCount(stage);

    /// <summary>The milestone that the wins of a stage have reached: 1 is the first win. 0 for none yet.</summary>
    public static int GetMileStone(int stage) =>
        Milestones?.GetById(stage) is { } row ? row.At(Wins(stage))?.milestone ?? 0 : GameConstant.NULL_NUMBER;

    /// <summary>What the win pays that was just counted; with a higher rate, also the ones after it.</summary>
    public static Reward[] GetRewardVitory(int stage, int playTime) => Rewards(stage, Wins(stage), playTime);

    /// <summary>What the next wins will pay, each thing once.</summary>
    public static Reward[] GetRewardVitoryPreview(int stage, int playTime = 1) =>
        RewardsService.FixDuplicateRewardsArray(Rewards(stage, Wins(stage) + 1, playTime));

    static Reward[] Rewards(int stage, int wins, int playTime) =>
        Milestones == null || Won(stage)?.GetById(stage) is not { } row ? []
            : [.. Enumerable.Range(wins, playTime).SelectMany(win => row.At(win)?.rewards ?? []).Select(reward => reward.GetCopy())];

    public static bool PaysLoser(int stage) => Lost(stage)?.GetById(stage)?.Length > 0;

    /// <summary>What a defeat pays: as much for each night that was held, and half of that for the one that was lost. The table has what one in the middle of the battle brings.</summary>
    /// <param name="paid">So many nights an earlier defeat in this battle has paid for, that which was lost included.</param>
    /// <param name="isLost">A night was lost: who leaves is paid for those that he has held.</param>
    public static Reward[] GetRewardLose(int stage, int held, int playTime, int paid = 0, bool isLost = true)
    {
        var nights = WorldMapService.GetWorldMapConfigWithStageId(stage).dataRounds.Length;
        var part = (2 * held + (isLost ? 1 : 0) - Math.Max(0, 2f * paid - 1)) / nights;
        return part <= 0 ? [] : [.. Enumerable.Repeat(Lost(stage)?.GetById(stage) ?? [], playTime).SelectMany(rewards => rewards).Select(reward =>
        {
            reward = reward.GetCopy();
            reward.resNumber = MathF.Ceiling(reward.resNumber * part);
            return reward;
        })];
    }
}

[Content("Collection/gameplay/world_map/stage_reward_bonus"), Content("Collection/gameplay/world_map/stage_reward_easy"),
    Content("Collection/gameplay/world_map/stage_reward_hard"), Content("Collection/gameplay/world_map/stage_reward_nightmare")]
public sealed class StageRewardBonusCollection
{
    public StageRewardConfig[] dataGroups = [];
    public StageRewardConfig? GetById(int stage) => Array.Find(dataGroups, row => row.stage == stage);
}

public sealed class StageRewardConfig
{
    public int stage;
    public StageRewardResultModel[] results = [];

    /// <summary>What applies to a number of wins: the highest milestone that it reaches.</summary>
    public StageRewardMilestoneModel? At(int wins) =>
        Array.Find(results, result => result.stageResult)?.milestones.LastOrDefault(row => row.milestone <= wins);
}

public sealed class StageRewardResultModel
{
    /// <summary>Won.</summary>
    public bool stageResult;
    public StageRewardMilestoneModel[] milestones = [];
}

public sealed class StageRewardMilestoneModel
{
    /// <summary>Wins from which on these rewards are paid.</summary>
    public int milestone;
    public Reward[] rewards = [];
}

[Content("Collection/gameplay/world_map/lose_reward_easy"), Content("Collection/gameplay/world_map/lose_reward_hard"), Content("Collection/gameplay/world_map/lose_reward_nightmare")]
public sealed class LoseRewardCollection
{
    public LoseRewardConfig[] dataGroups = [];
    public Reward[]? GetById(int stage) => Array.Find(dataGroups, row => row.stage == stage)?.rewards;
}

public sealed class LoseRewardConfig
{
    public int stage;
    public Reward[] rewards = [];
}
