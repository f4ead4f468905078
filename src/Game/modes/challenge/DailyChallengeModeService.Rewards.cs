namespace Lanternhold;

/// <summary>What places are paid each day and at the end of a week. The backend pays; here it is only shown.</summary>
public static partial class DailyChallengeModeService
{
    /// <summary>Where the player stood when he last looked.</summary>
    static (int Rank, int Top) place;

    public static int cachedPlayerRewardRank => place.Rank;

    /// <summary>0 before his first win.</summary>
    public static int cachedPlayerRewardTop => place.Top;

    static DailyChallengeRankingPromoteConfig[] Tiers => Assets.Load<DailyChallengeRankingPromoteCollection>()?.dataGroups ?? [];
    static DailyChallengeRankingRewardData[] Weekly => Assets.Load<DailyChallengeRankingRewardCollection>()?.dataGroups ?? [];

    /// <summary>Nothing for a place that is not paid.</summary>
    public static Reward[] GetRankingDailyReward(int rank, int top) =>
        Array.Find(Assets.Load<DailyChallengeDailyRewardCollection>()?.dataGroups ?? [], band => band.rank == rank && band.from <= top && top <= band.to)?.Rewards ?? [];

    /// <summary>The tiers that are paid at the end of a week.</summary>
    public static List<int> GetListSeasonRank() => [.. Weekly.Select(static band => band.rank).Distinct()];

    public static List<DailyChallengeRankingRewardData> GetListSeasonRankingRewardData(int rank) => [.. Weekly.Where(band => band.rank == Math.Max(0, rank)).OrderBy(static band => band.from)];

    /// <summary>The player's band in his tier; where whoever has no place yet would begin: in the last one.</summary>
    public static int GetPlayerSeasonRewardIndex()
    {
        var bands = GetListSeasonRankingRewardData(place.Rank);
        return Math.Max(0, place.Top == 0 ? bands.Count - 1 : bands.FindIndex(static band => band.from <= place.Top && place.Top <= band.to));
    }

    /// <summary>The share of a tier that moves up; 0 in the highest.</summary>
    public static float GetPromotePercent(int rank) => IsMaxRank(rank) ? 0 : Array.Find(Tiers, tier => tier.rank == Math.Max(0, rank))?.promote_percent ?? 0;

    public static bool IsMaxRank(int rank) => rank >= Tiers.Length - 1;
}

[Content("Collection/daily_challenge/daily_challenge_ranking_config")]
public sealed class DailyChallengeRankingPromoteCollection { public DailyChallengeRankingPromoteConfig[] dataGroups = []; }

public sealed class DailyChallengeRankingPromoteConfig { public int rank; public float promote_percent; }

[Content("Collection/daily_challenge/daily_challenge_ranking_daily_reward")]
public sealed class DailyChallengeDailyRewardCollection { public DailyChallengeRankingRewardData[] dataGroups = []; }

[Content("Collection/daily_challenge/daily_challenge_ranking_reward")]
public sealed class DailyChallengeRankingRewardCollection { public DailyChallengeRankingRewardData[] dataGroups = []; }

/// <summary>What a tier's places from one to another are paid.</summary>
public sealed class DailyChallengeRankingRewardData
{
    public int id, rank, from, to;
    public string reward_code = "";

    [NotStored] public Reward[] Rewards => [.. ResourceDecodeHelper.DecodesToReward(reward_code)];
}
