namespace Lanternhold;

public static class GrownRewards
{
    /// <summary>Rewards as they are for this player: bonuses are paid by the power that belongs to the stages that he has won.</summary>
    public static Reward[] Grown(this RewardWithBonus[] rewards)
    {
        var power = Power;
        return Array.ConvertAll(rewards, reward => reward.Grown(power));
    }

    public static Reward Grown(this RewardWithBonus reward) => reward.Grown(Power);

    static float Power => U.GetPowerAt(Math.Max(1, WorldMapService.GetEnemyLevelMax()));

    static Reward Grown(this RewardWithBonus reward, float power)
    {
        var grown = reward.GetReward(power);
        grown.resNumber = MathF.Round(grown.resNumber);
        return grown;
    }
}
