namespace Lanternhold;

/// <summary>Rewards as they are for this player: their bonus comes once for each map that he has reached.</summary>
public static class GrownRewards
{
    public static Reward[] Grown(this RewardWithBonus[] rewards) => Array.ConvertAll(rewards, Grown);

    public static Reward Grown(this RewardWithBonus reward)
    {
        var grown = reward.GetReward(WorldMapService.MapsPassed);
        grown.resNumber = MathF.Round(grown.resNumber);
        return grown;
    }
}
