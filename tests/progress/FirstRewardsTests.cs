namespace Lanternhold.Tests;

/// <summary>Nobody new has to learn what ten things are good for: until 2-1 is won, nothing pays more than three kinds, nor what is of no use yet.</summary>
public sealed class FirstRewardsTests
{
    /// <summary>What has to be open for things that the campaign alone hands out.</summary>
    static FeatureType? Needed(MoneyType money) => money switch
    {
        MoneyType.WeaponScroll or MoneyType.ArtifactScroll or MoneyType.MountScroll or MoneyType.HeroScroll or MoneyType.RandomScrollItem or MoneyType.NormalKeyItemKey or MoneyType.GoldenItemKey => FeatureType.ItemEquipment,
        MoneyType.RandomCardCommon or MoneyType.RandomCardRare or MoneyType.GoldenCardKey or MoneyType.CardExchangePoint => FeatureType.CardEquipment,
        MoneyType.IdleTaxUpgradeToken => FeatureType.IdleReward,
        _ => null,
    };

    static bool IsOfUse(Reward reward) => reward.resType != ResourceType.MoneyType || (MoneyType)reward.resId is var money && Features.HasUse(money)
        && (Needed(money) is not { } feature || FeatureService.IsUnlockFeature(feature))
        // the first things that notes open wait for 1-4
        && (money != MoneyType.ResearchPoint || WorldMapService.IsPassed(101003));

    /// <summary>All that he can get after the win of a stage and before that of the next.</summary>
    static IEnumerable<(string From, IEnumerable<Reward> Rewards)> Sources(int won, int next)
    {
        yield return ($"{won} again", StageRewardBonusService.GetRewardVitoryPreview(won));
        foreach (var id in Assets.Load<HiddenRewardOnMapConfig>()!.dataGroups.Where(map => map.mapId == next).SelectMany(map => map.hiddenRewardIds)) yield return ($"hidden in {next}", HiddenRewardService.GetRewards(id));
        if (!FeatureService.IsUnlockFeature(FeatureType.Quest)) yield break;
        var today = Player.Get<PlayerDailyQuest>();
        today.Fill();
        foreach (var quest in today.GetListQuest()) yield return ($"errand {quest.id}", today.GetRewards(quest));
        foreach (var chest in today.Chests) yield return ($"chest {chest.id}", chest.GetRewards());
        // all errands of a day are taken at once
        yield return ("errands together", today.GetListQuest().SelectMany(today.GetRewards));
    }

    [Fact]
    public void What_a_newcomer_gets_is_of_use_and_of_three_kinds_at_most()
    {
        Host.Start();
        TimeService.Ask().Forget();
        int[] stages = [101001, 101002, 101003, 101004, 101005, 102001];
        var faults = new List<string>();
        void Check(string from, IEnumerable<Reward> rewards)
        {
            var all = rewards.ToList();
            if (all.Select(static reward => (reward.resType, reward.resId)).Distinct().Count() > 3) faults.Add($"{from} pays too many kinds: {string.Join(", ", all.Select(static reward => (MoneyType)reward.resId).Distinct())}");
            faults.AddRange(all.Where(static reward => !IsOfUse(reward)).Select(reward => $"{from} pays {(MoneyType)reward.resId}"));
        }
        for (var i = 0; i < stages.Length; i++)
        {
            var first = StageRewardBonusService.GetRewardVitoryPreview(stages[i]);
            WorldMapService.SetStagePlayingAfterWinning(stages[i]);
            FeatureService.CheckUnlockFeature2(stages[i], Condition.Win);
            Check($"The first win of {stages[i]}", first);
            if (i + 1 < stages.Length) foreach (var (from, rewards) in Sources(stages[i], stages[i + 1])) Check($"After {stages[i]}, {from}", rewards);
        }
        Assert.Empty(faults.Distinct());
    }
}
