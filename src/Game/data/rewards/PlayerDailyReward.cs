namespace Lanternhold;

/// <summary>Rewards that wait until the player comes home, or until the feature exists that they belong to.</summary>
[Kept(DataPlayerType.PlayerDailyReward)]
public sealed class PlayerDailyReward : PlayerRecord
{
    public List<Reward> dailyRewards = [];

    public void AddDailyRewards(IEnumerable<Reward> rewards)
    {
        dailyRewards.AddRange(rewards);
        Save();
    }

    public void Remove(Reward reward)
    {
        dailyRewards.Remove(reward);
        Save();
    }
}
