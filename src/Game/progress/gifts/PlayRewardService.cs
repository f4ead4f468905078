namespace Lanternhold;

[Content("Collection/online_reward/play_reward_config")]
public sealed class PlayRewardCollection { public PlayRewardConfig[] dataGroups = []; }

public sealed class PlayRewardConfig { public RowBaseRewardConfig config = new(); }

/// <summary>A gift for time played today, or for a film.</summary>
public sealed class RowBaseRewardConfig
{
    public int id;

    /// <summary>Minutes of play that it takes.</summary>
    public int mileStone;
    public Reward[] rewards = [];

    /// <summary>How often it can be had in a day.</summary>
    public PackData packData = new();
}

[Kept(DataPlayerType.PlayerPlayReward)]
public sealed class PlayerPlayReward : PlayerRecord
{
    /// <summary>How often each gift was taken today.</summary>
    [Key("1")] public Dictionary<int, Purchases> claimDict = [];

    public override void OnNewDay() => claimDict.Clear();
}

/// <summary>Gifts for the time that somebody plays: the longer a day, the more of them. Each day begins anew.</summary>
public static class PlayRewardService
{
    const string source = "play_reward", product = "lanternhold.play_reward.1";

    /// <summary>The gifts of a day in the order in which they come.</summary>
    public static RowBaseRewardConfig[] Rows => [.. (Assets.Load<PlayRewardCollection>()?.dataGroups ?? []).Select(row => row.config).Where(IsOffered).OrderBy(row => row.mileStone)];

    /// <summary>Whole minutes of play today.</summary>
    public static int Minutes => (int)(Player.Get<PlayerTime>().GetTimeOnlineADay() / TimeUtils.Minute);

    static bool IsOffered(RowBaseRewardConfig row) => WaysToPay.Has(row.packData.purchaseType);

    public static bool IsFilm(RowBaseRewardConfig row) => row.packData.purchaseType == PurchaseType.Ads;

    public static bool IsDone(RowBaseRewardConfig row) =>
        (Player.Get<PlayerPlayReward>().claimDict.GetValueOrDefault(row.id)?.GetValueOrDefault(row.packData.purchaseType) ?? 0) >= row.packData.purchaseCount;

    /// <summary>It can be had now, perhaps for a film.</summary>
    public static bool IsReady(RowBaseRewardConfig row) => !IsDone(row) && (IsFilm(row) || Minutes >= row.mileStone);

    static bool IsGift(RowBaseRewardConfig row) => IsReady(row) && AdsService.IsFree(row.packData.purchaseType);

    /// <summary>Gifts that only have to be taken.</summary>
    public static int CountNews() => Rows.Count(IsGift);

    public static Reward[] GetRewards(RowBaseRewardConfig row) => Array.ConvertAll(row.rewards, reward =>
    {
        var grown = reward.GetCopy();
        grown.resNumber *= Math.Max(1, MoneyService.GetMoney(MoneyType.XPlayReward).number);
        return grown;
    });

    /// <summary>Takes all that the player has played long enough for, and what nobody has to watch a film for.</summary>
    public static bool ClaimAll()
    {
        RowBaseRewardConfig[] ready = [.. Rows.Where(IsGift)];
        Claim(ready, PurchaseType.Free);
        return ready.Length > 0;
    }

    public static void Watch(RowBaseRewardConfig row) => AdsService.ShowRewardedVideo(source, () => Claim(IsDone(row) ? [] : [row], PurchaseType.Ads));

    /// <summary>The day still has something for time played.</summary>
    public static bool HasRest() => Rows.Any(row => !IsFilm(row) && !IsDone(row));

    /// <summary>All that the day still has, for a handshake instead of time and films.</summary>
    public static void ClaimInstantly() => ShopPurchase.Buy(product, () => Claim([.. Rows.Where(row => !IsDone(row))], PurchaseType.IAP));

    static void Claim(RowBaseRewardConfig[] rows, PurchaseType way)
    {
        if (rows.Length == 0) return;
        var claims = Player.Change<PlayerPlayReward>().claimDict;
        foreach (var row in rows)
        {
            if (!claims.TryGetValue(row.id, out var made)) claims[row.id] = made = [];
            made.Add(row.packData.purchaseType);
        }
        RewardsService.RecieveManyRewards(RewardsService.FixDuplicateRewardsListMail(rows.SelectMany(GetRewards)), way, source, source);
        EventManager.Emit(EventName.FreeRewards.PlayRewardAdsSuccess);
    }
}
