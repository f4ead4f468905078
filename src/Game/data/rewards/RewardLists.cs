namespace Lanternhold;

/// <summary>Lists of rewards with one entry for each thing, in the order in which the things first appear; and conversions.</summary>
public static partial class RewardsService
{
    /// <summary>Leaves out what adds up to nothing.</summary>
    public static Reward[] FixDuplicateRewards(IEnumerable<Reward> rewards) => [.. Merged(rewards).Where(reward => reward.resNumber != 0)];

    public static Reward[] FixDuplicateRewardsArray(IEnumerable<Reward> rewards) => [.. Merged(rewards)];

    /// <summary>With <paramref name="isGetMaxRarity"/> an entry takes the highest rarity of those that it stands for, else that of the first.</summary>
    public static List<Reward> FixDuplicateRewardsList(IEnumerable<Reward> rewards, bool isGetMaxRarity = false) => Merged(rewards, isGetMaxRarity);

    /// <summary>Items stay as they are: each is a thing of its own.</summary>
    public static List<Reward> FixDuplicateRewardsListMail(IEnumerable<Reward> rewards) => Merged(rewards, keepItems: true);

    static List<Reward> Merged(IEnumerable<Reward> rewards, bool maxRarity = false, bool keepItems = false)
    {
        var merged = new List<Reward>();
        var known = new Dictionary<(ResourceType, int), Reward>();
        foreach (var reward in rewards)
        {
            var key = (reward.resType, reward.resId);
            if ((keepItems && reward.resType == ResourceType.Item) || !known.TryGetValue(key, out var entry))
            {
                merged.Add(known[key] = reward.GetCopy());
                continue;
            }
            entry.resNumber += reward.resNumber;
            if (maxRarity) entry.resRarity = Math.Max(entry.resRarity, reward.resRarity);
        }
        return merged;
    }

    /// <summary>Items are the same when they also have the same rarity and were upgraded as often at it.</summary>
    public static List<ItemResource> FixDuplicateItemResourceList(IEnumerable<ItemResource> items)
    {
        var merged = new Dictionary<(ResourceType, int, int, int), ItemResource>();
        foreach (var item in items)
        {
            var key = (item.type, item.id, item.rarity, item.GetUpgradeCount());
            if (merged.TryGetValue(key, out var entry)) entry.number += item.number;
            else merged[key] = item.GetCloneItemResource();
        }
        return [.. merged.Values];
    }

    public static List<Reward> ToListReward(IEnumerable<Resource> resources) => [.. resources.Select(resource => new Reward(resource))];

    /// <summary>Without rarity and level.</summary>
    public static List<Reward> GetRewardFromResource(IEnumerable<Resource> resources) =>
        [.. resources.Select(resource => new Reward(resource.type, resource.id, resource.number))];

    public static List<Resource> GetRequireCost(IEnumerable<CostRequire> costs) => [.. costs.Select(cost => cost.GetResource())];
}
