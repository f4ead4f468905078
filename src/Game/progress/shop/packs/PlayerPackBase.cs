namespace Lanternhold;

/// <summary>When what was bought of a family can be had again.</summary>
public enum Renews { Never, Daily, Weekly, Monthly }

static class RenewsTime
{
    /// <summary>Seconds until that happens next; 0 for never.</summary>
    public static long TimeLeft(this Renews renews) => renews switch
    {
        Renews.Daily => TimeService.TimeToTomorrow(),
        Renews.Weekly => Player.Get<PlayerTime>().GetWeeklyResetTime() + 1 - TimeService.GetCurrentTime(),
        Renews.Monthly => Player.Get<PlayerTime>().GetMonthlyResetTime() + 1 - TimeService.GetCurrentTime(),
        _ => 0,
    };
}

/// <summary>What the player took of a family of packs. Each family has a class of its own, one line, for its key in the save.</summary>
public abstract class PlayerPackBase(Renews renews = Renews.Never) : PlayerRecord
{
    /// <summary>How often he took each pack, by the way he had it.</summary>
    [Key("0")] public Dictionary<int, Purchases> buyDict = [];

    /// <summary>Gifts for handshakes that he has, by how many they took.</summary>
    [Key("1")] public Dictionary<int, bool> claimRewards = [];

    public Renews GetRenews() => renews;

    public int GetPurchasePackCount(int id, PurchaseType type) => buyDict.GetValueOrDefault(id)?.GetValueOrDefault(type) ?? 0;

    /// <summary>How many packs of the family he had in one way.</summary>
    public int GetPurchaseCount(PurchaseType type) => buyDict.Values.Sum(pack => pack.GetValueOrDefault(type));

    public void PurchasePack(int id, PurchaseType type)
    {
        if (!buyDict.TryGetValue(id, out var counts)) buyDict[id] = counts = [];
        counts.Add(type);
        Save();
    }

    public bool GetClaimedReward(int mileStone) => claimRewards.GetValueOrDefault(mileStone);

    public void SetClaimedReward(int mileStone)
    {
        claimRewards[mileStone] = true;
        Save();
    }

    public override void OnNewDay() { if (renews == Renews.Daily) Reset(); }
    public override void OnNewWeek() { if (renews == Renews.Weekly) Reset(); }
    public override void OnNewMonth() { if (renews == Renews.Monthly) Reset(); }

    /// <summary>All of it can be had again.</summary>
    public virtual void Reset()
    {
        claimRewards.Clear();
        buyDict.Clear();
        Save();
    }
}
