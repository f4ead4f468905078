namespace Lanternhold;

public class PackBaseData : DataBase
{
    /// <summary>How often each pack was bought today, by the way it was paid.</summary>
    [Key("0")] public Dictionary<int, Dictionary<PurchaseType, int>> buyDict = [];
}

/// <summary>What the player bought from a shelf today.</summary>
public interface PlayerPackBase
{
    int GetPurchasePackCount(int id, PurchaseType type);
    void PurchasePack(int id, PurchaseType type);
}

public abstract class PlayerPackBaseGeneric<T> : PlayerDaily<T>, PlayerPackBase where T : PackBaseData, new()
{
    protected override void OnNewDay() => dataBase.buyDict.Clear();

    public int GetPurchasePackCount(int id, PurchaseType type) => dataBase.buyDict.GetValueOrDefault(id)?.GetValueOrDefault(type) ?? 0;

    public void PurchasePack(int id, PurchaseType type)
    {
        if (!dataBase.buyDict.TryGetValue(id, out var counts)) dataBase.buyDict[id] = counts = [];
        counts[type] = counts.GetValueOrDefault(type) + 1;
        Save();
    }
}

public sealed class PlayerGoldPack : PlayerPackBaseGeneric<PackBaseData> { public PlayerGoldPack() => type = DataPlayerType.PlayerGoldPack; }
public sealed class PlayerStaminaPack : PlayerPackBaseGeneric<PackBaseData> { public PlayerStaminaPack() => type = DataPlayerType.PlayerStaminaPack; }

public sealed class DailyDealData : PackBaseData
{
    /// <summary>Groups of deals that have been there.</summary>
    [Key("5")] public int group;

    /// <summary>Rerolls of today.</summary>
    [Key("6")] public Dictionary<PurchaseType, int> rerollDictionary = [];
}

public sealed class PlayerDailyDeal : PlayerPackBaseGeneric<DailyDealData>
{
    public PlayerDailyDeal() => type = DataPlayerType.PlayerDailyDeal;

    public int GetRollCount(PurchaseType type) => dataBase.rerollDictionary.GetValueOrDefault(type);

    protected override void OnNewDay()
    {
        dataBase.rerollDictionary.Clear();
        RollToNextPoolGroup();
    }

    /// <summary>Other deals, none of them bought yet.</summary>
    public void RollToNextPoolGroup()
    {
        dataBase.group++;
        base.OnNewDay();
        Save();
    }

    public void AddRerollPack(PurchaseType type) => dataBase.rerollDictionary[type] = GetRollCount(type) + 1;
}
