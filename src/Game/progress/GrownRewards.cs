namespace Lanternhold;

public static class GrownRewards
{
    /// <summary>Rewards as they are for this player: bonuses are paid by the power that belongs to the stages that he has won.</summary>
    public static Reward[] Grown(this RewardWithBonus[] rewards)
    {
        var power = U.GetPowerAt(Math.Max(1, WorldMapService.GetEnemyLevelMax()));
        var grown = Array.ConvertAll(rewards, reward => reward.GetReward(power));
        foreach (var reward in grown) reward.resNumber = MathF.Round(reward.resNumber);
        return grown;
    }
}
