namespace Lanternhold;

/// <summary>Sleepers of stone. How far one can be polished is settled when he is found, but for the last time, which takes a film.</summary>
public static partial class HalloweenMiningService
{
    /// <summary>How often one is polished without a film.</summary>
    public const int PolishSteps = 4;

    /// <summary>He who was found and not yet sent home.</summary>
    public static HalloweenStatueDataCache? GetHalloweenStatueDataCache() => Mine.halloweenStatueDataCache;

    static void FindStatue(HalloweenMiningCellData statue)
    {
        ClaimRankingPoint(GetRankingPoint([statue]));
        Remove(statue);
        Changed.listCellData.Add(new() { positionId = statue.positionId, cellType = HalloweenMiningCellType.Gate });
        var start = statue.cellType switch { HalloweenMiningCellType.StatueBig => Rarity.Epic, HalloweenMiningCellType.StatueMedium => Rarity.Rare, _ => Rarity.Common };
        var better = Math.Clamp(RandomUpgradeStatueEnd(start) - start, 0, PolishSteps);
        List<bool> steps = [.. Enumerable.Range(0, PolishSteps).Select(step => step < better)];
        Rng.Game.Shuffle(steps);
        Changed.halloweenStatueDataCache = new() { startRarity = start, listUpgradeStatus = steps };
    }

    /// <summary>How dear one becomes that begins like this.</summary>
    public static Rarity RandomUpgradeStatueEnd(Rarity start) => U.Pick(Assets.Load<HalloweenMiningUpgradeStatueCollection>()![start], static rate => rate.weightRarity)?.rarity ?? start;

    /// <summary>How likely the next time is the first that helps, after so many in vain: each of them brings it nearer.</summary>
    public static float GetChance(Rarity start, int inVain)
    {
        var rates = Assets.Load<HalloweenMiningUpgradeStatueCollection>()![start];
        return 1 - InVain(inVain + 1) / InVain(inVain);

        // of all sleepers, those whose better times all come later
        float InVain(int times) => rates.Sum(rate => Enumerable.Range(0, times)
            .Aggregate((float)rate.weightRarity, (left, time) => left * Math.Max(0, PolishSteps - Math.Max(0, rate.rarity - start) - time) / (PolishSteps - time)));
    }

    /// <summary>What he has become after all that was settled.</summary>
    public static Rarity GetStatueEnd(HalloweenStatueDataCache statue) => statue.startRarity + statue.listUpgradeStatus.Count(isBetter => isBetter);

    static IEnumerable<Reward> GetStatueRewards(HalloweenStatueDataCache statue, Rarity end) =>
        Assets.Load<HalloweenMiningUpgradeStatueCollection>()![statue.startRarity].First(rate => rate.rarity == end).rewards.Select(reward => reward.GetCopy());

    /// <summary>Sends him home and takes what he guards. After a film he may have become one step better, which the answer tells.</summary>
    public static (bool IsBetter, List<Reward> Rewards)? ClaimStatue(bool isPolishedAgain = false)
    {
        if (Mine.halloweenStatueDataCache is not { } statue) return null;
        var end = GetStatueEnd(statue);
        var isBetter = isPolishedAgain && end < Rarity.Divine && Rng.Game.Chance(Config.rateUpgradeWatchAds);
        if (isBetter) end++;
        Player.Change<PlayerHalloweenMining2>().halloweenStatueDataCache = null;
        var rewards = RewardsService.RecieveManyRewards(GetStatueRewards(statue, end), PurchaseType.Free, source, "statue", isShowPopup: false);
        RewardsService.RecieveReward(new(MoneyType.HalloweenGrowthFundPoint, Config.fundPoint), PurchaseType.Free, "halloween_growth_fund", "halloween_growth_fund", isShowReward: false);
        PublisherService.NotifyListener(SubjectType.HalloweenFoundStatue, 1, QuestLocation.All, (float)end);
        return (isBetter, rewards);
    }
}
