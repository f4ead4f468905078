namespace Lanternhold;

/// <summary>Currencies that stand for a surprise, and rewards that wait for the player.</summary>
public static partial class MoneyService
{
    static readonly MoneyType[] scrolls = [MoneyType.ArtifactScroll, MoneyType.MountScroll, MoneyType.WeaponScroll, MoneyType.HeroScroll];

    static PlayerDailyReward playerDailyReward => Player.Get<PlayerDailyReward>();

    /// <summary>Opens boxes of a kind, grants what was in them and returns it. Until somebody can, boxes stay in the player's balance.</summary>
    public static Func<MoneyType, int, List<Reward>>? OpenBoxes { get; set; }

    /// <summary>Rolls an amount of the surprise currency <paramref name="count"/> times and grants it.</summary>
    public static List<Reward> RandomCurrency(int count, bool isEmitEvent = true)
    {
        var config = Assets.Load<RandomCurrencyCollection>()?.dataGroups ?? new();
        var weights = config.rates.Select(rate => rate.rate).ToArray();
        var rolled = new List<Reward>();
        for (; count > 0; count--)
            if (U.GachaIndex(weights) is (var index, Roll.Picked)) rolled.Add(new Reward(config.moneyType, config.rates[index].amount));
        return Granted(rolled, isEmitEvent);
    }

    /// <summary>Grants one of the four scrolls <paramref name="count"/> times.</summary>
    public static List<Reward> RandomScrollItem(int count, bool isEmitEvent = true)
    {
        var picked = new List<Reward>();
        for (; count > 0; count--) picked.Add(new Reward(Rng.Game.Pick(scrolls), 1));
        return Granted(picked, isEmitEvent);
    }

    static List<Reward> Granted(List<Reward> rewards, bool isEmitEvent)
    {
        var merged = RewardsService.FixDuplicateRewards(rewards);
        foreach (var reward in merged) AddOne((MoneyType)reward.resId, reward.resNumber, isEmitEvent);
        return [.. merged];
    }

    /// <summary>Puts rewards aside until the player comes home.</summary>
    public static void AddDailyReward(params IEnumerable<Reward> rewards) => playerDailyReward.AddDailyRewards(rewards);

    public static void AddDailyReward(MoneyType id, float number)
    {
        if (number > 0) AddDailyReward(new Reward(id, number));
    }

    /// <summary>Takes all of a currency back out of what was put aside, and tells how much that was.</summary>
    public static float TakeDailyReward(MoneyType id)
    {
        var waiting = playerDailyReward.dailyRewards.FindAll(reward => reward.resType == ResourceType.MoneyType && reward.resId == (int)id);
        waiting.ForEach(playerDailyReward.Remove);
        return waiting.Sum(reward => reward.resNumber);
    }

    /// <summary>Puts aside what each daily benefit brings.</summary>
    public static void PayDailyBenefits()
    {
        foreach (var benefit in DailyResourceList.Except(FeatureMoney.All.Where(static one => one.PaysWhile?.Invoke() == false).SelectMany(static one => one.Daily.Keys)))
            if (GetDailyResource(benefit) is not MoneyType.None and var paid) AddDailyReward(paid, GetMoney(benefit).number);
    }

    /// <summary>Something was put aside, and can be had.</summary>
    public static bool HasDailyReward => playerDailyReward.dailyRewards.Exists(static reward => RewardsService.CanGrant(reward));

    /// <summary>
    /// Grants what was put aside and shows it together; true when there was something.
    /// Each reward leaves the queue before it is granted, so that none is ever paid twice. One whose feature does not exist yet goes on waiting.
    /// </summary>
    /// <param name="why">Where some of it comes from.</param>
    public static bool ClaimDailyReward(string why = "")
    {
        var granted = new List<Reward>();
        foreach (var reward in playerDailyReward.dailyRewards.ToArray())
        {
            if (!RewardsService.CanGrant(reward)) continue;
            playerDailyReward.Remove(reward);
            try { granted.AddRange(RewardsService.RecieveReward(reward, isShowReward: false)); }
            catch (Exception cause) { Log.Error($"A waiting reward was dropped: {Json.Write(reward)}", cause); }
        }
        if (granted.Count > 0) RewardsService.ShowToast(RewardsService.FixDuplicateRewardsListMail(granted), why: why);
        return granted.Count > 0;
    }
}
