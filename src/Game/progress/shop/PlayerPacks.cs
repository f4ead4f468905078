namespace Lanternhold;

/// <summary>What the player bought from a shelf today. Each shelf has a class of its own, one line, for its key in the save.</summary>
public abstract class PlayerPackBase : PlayerRecord
{
    /// <summary>How often each pack was bought today, by the way it was paid.</summary>
    [Key("0")] public Dictionary<int, Dictionary<PurchaseType, int>> buyDict = [];

    public override void OnNewDay() => buyDict.Clear();

    public int GetPurchasePackCount(int id, PurchaseType type) => buyDict.GetValueOrDefault(id)?.GetValueOrDefault(type) ?? 0;

    public void PurchasePack(int id, PurchaseType type)
    {
        if (!buyDict.TryGetValue(id, out var counts)) buyDict[id] = counts = [];
        counts[type] = counts.GetValueOrDefault(type) + 1;
        Save();
    }
}

[Kept(DataPlayerType.PlayerGoldPack)] public sealed class PlayerGoldPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerStaminaPack)] public sealed class PlayerStaminaPack : PlayerPackBase;

[Kept(DataPlayerType.PlayerDailyDeal)]
public sealed class PlayerDailyDeal : PlayerPackBase
{
    /// <summary>Groups of deals that have been there.</summary>
    [Key("5"), Range(0, 1e6)] public int group;

    /// <summary>Rerolls of today.</summary>
    [Key("6")] public Dictionary<PurchaseType, int> rerollDictionary = [];

    public int GetRollCount(PurchaseType type) => rerollDictionary.GetValueOrDefault(type);

    public override void OnNewDay()
    {
        rerollDictionary.Clear();
        RollToNextPoolGroup();
    }

    /// <summary>Other deals, none of them bought yet.</summary>
    public void RollToNextPoolGroup()
    {
        group++;
        base.OnNewDay();
        Save();
    }

    public void AddRerollPack(PurchaseType type) => rerollDictionary[type] = GetRollCount(type) + 1;
}
