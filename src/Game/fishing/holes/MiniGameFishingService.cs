namespace Lanternhold;

/// <summary>The rules of a fishing hole: what bites, what it counts, what helps, and what the points win.</summary>
public static class MiniGameFishingService
{
    /// <summary>What can be bought for an outing.</summary>
    public const int net = 0, smell = 1, scales = 2;

    const string source = "mini_game_fishing";

    static PlayerMiniGameFishing Record => Player.Get<PlayerMiniGameFishing>();

    public static MiniGameFishingCommonConfig Common => Assets.Load<MiniGameFishingCommonCollection>()?.dataGroups ?? new();
    public static MiniGameFishingRewardConfig[] Steps => Assets.Load<MiniGameFishingRewardCollection>()?.dataGroups ?? [];
    public static MiniGameFishingPointRankingConfig[] Rivals => Assets.Load<MiniGameFishingPointRankingCollection>()?.dataGroups ?? [];

    /// <summary>The hole has one kind of water.</summary>
    public static MiniGameFishingRateSubConfig[] Fish => Assets.Load<MiniGameFishingRateCollection>()?.dataGroups.LastOrDefault(static water => water.environmentId == 0)?.miniGameFishingRateSubConfigs ?? [];

    // ---- what helps

    public static int CheckActiveBuff(int buff) => Record.dicIdBuff.GetValueOrDefault(buff);

    public static void AddBuff(int buff, int level) => Player.Change<PlayerMiniGameFishing>().dicIdBuff[buff] = level;

    /// <summary>How much of its track the net covers.</summary>
    public static float GetBuffScaleCatchFish(int level) => (Array.Find(Common.buffScaleCatchFish, row => row.levelBuffScaleCatchFish == level) ?? Common.buffScaleCatchFish[0]).valueBuffScaleCatchFish;

    /// <summary>How much more each fish counts.</summary>
    public static float GetBuffPointPercent(int level) => (Array.Find(Common.buffFishPointPercent, row => row.levelBuffFishPointPercent == level) ?? Common.buffFishPointPercent[0]).valueBuffFishPointPercent;

    // ---- a cast

    /// <summary>What bites; nothing when the hole is empty.</summary>
    public static InfoFishMiniGameSuccess? GetRandomFish()
    {
        if (U.Pick(Fish, static row => row.GetWeighRarityFish()) is not { infoFish: [var fish, ..] } row) return null;
        var more = CheckActiveBuff(scales) is > 0 and var level ? GetBuffPointPercent(level) : 0;
        return new() { idFish = fish.idFish, fishRarity = row.fishRarity, point = fish.point * (1 + more) };
    }

    public static Hooked GetHooked(InfoFishMiniGameSuccess fish)
    {
        var (seconds, distance) = FishStartCollection.GetPull("Collection/mini_game_fishing/mini_game_fish_start_config", fish.fishRarity, isFirst: Record.listInfoFishSuccess.Count == 0);
        return new(fish.idFish, fish.fishRarity, seconds, distance, GetBuffScaleCatchFish(CheckActiveBuff(net)));
    }

    /// <summary>It is out of the water, and counts.</summary>
    public static void AddInfoFishSuccess(InfoFishMiniGameSuccess fish)
    {
        var record = Player.Change<PlayerMiniGameFishing>();
        record.listInfoFishSuccess.Add(fish);
        record.totalPointFish += fish.point;
    }

    // ---- rivals

    public static float GetTotalFishPoint() => Record.totalPointFish;

    /// <summary>How many of them are beaten.</summary>
    public static int GetCurrentPointRanking() => Rivals.Count(static rival => Record.totalPointFish >= rival.pointUnlock);

    // ---- what the points win

    /// <summary>What is still to be won at a place.</summary>
    public static List<Reward> GetRewardMiniGame(int place) =>
        [.. Steps.Where((_, step) => !MiniGameCampainService.CheckMiniGameCampainRewardClaim(place, step)).Select(static step => step.reward.GetCopy())];

    /// <summary>Pays each step of a place that the points reach, and that it has not paid before. What the player got is returned.</summary>
    public static List<Reward> ClaimReward(int place)
    {
        List<Reward> won = [];
        for (var step = 0; step < Steps.Length; step++)
        {
            if (Record.totalPointFish < Steps[step].pointUnlock || MiniGameCampainService.CheckMiniGameCampainRewardClaim(place, step)) continue;
            MiniGameCampainService.AddRewardClaimMiniGameCampain(place, step, Steps.Length);
            won.AddRange(Grant(Steps[step].reward.GetCopy()));
        }
        return won;
    }

    /// <summary>Pays what a film adds to rewards, and returns it.</summary>
    public static List<Reward> ClaimBonus(IEnumerable<Reward> won) => [.. GetBonus(won).SelectMany(Grant)];

    /// <summary>What a film would add. Nobody gets half a key.</summary>
    public static List<Reward> GetBonus(IEnumerable<Reward> won) => [.. won.Select(static reward =>
    {
        var more = reward.GetCopy();
        more.resNumber = MathF.Ceiling(more.resNumber * Common.bonusReward);
        return more;
    })];

    // the purse must not tell before it is seen
    static List<Reward> Grant(Reward reward) => RewardsService.RecievedAReward(reward, PurchaseType.Currency, source, source, isEmitEvent: false);

    // ---- the gift of the day

    public static List<Reward> GetRewardDaily() => [.. (Assets.Load<MiniGameFishingRewardDailyCollection>()?.dataGroups.FirstOrDefault()?.rewards ?? []).Select(static reward => reward.GetCopy())];

    public static bool CheckClaimRewardDaily() => Record.claimRewardDaily;

    public static bool CheckCanClaimRewardDaily() => Record is { canClaimRewardDaily: true, claimRewardDaily: false };

    /// <summary>Hands it over to who was out today, once. Says whether it did.</summary>
    public static bool OnClickClaimRewardDaily()
    {
        if (!CheckCanClaimRewardDaily()) return false;
        Player.Change<PlayerMiniGameFishing>().claimRewardDaily = true;
        RewardsService.RecieveManyRewards(GetRewardDaily(), PurchaseType.Currency, source, source);
        return true;
    }
}
