namespace Lanternhold;

public sealed class PlayerDailyRewardData
{
    public List<Reward> dailyRewards = [];
}

/// <summary>Rewards that wait until the player comes home, or until the feature exists that they belong to.</summary>
public sealed class PlayerDailyReward : DataPlayerBaseGeneric<PlayerDailyRewardData>
{
    public PlayerDailyReward() => type = DataPlayerType.PlayerDailyReward;

    protected override void Validate() => dataBase.dailyRewards ??= [];

    public IReadOnlyList<Reward> GetDailyRewards() => dataBase.dailyRewards;

    public void AddDailyRewards(IEnumerable<Reward> rewards)
    {
        dataBase.dailyRewards.AddRange(rewards);
        Save();
    }

    public void Remove(Reward reward)
    {
        dataBase.dailyRewards.Remove(reward);
        Save();
    }
}
