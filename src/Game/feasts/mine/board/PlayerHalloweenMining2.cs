namespace Lanternhold;

/// <summary>Something in the mine, and its first place.</summary>
public sealed class HalloweenMiningCellData
{
    [Key("0"), Range(0, 1000)] public int positionId;
    [Key("1")] public HalloweenMiningCellType cellType;
}

/// <summary>A sleeper who was found and not yet sent home: how dear he began, and how each time that he is polished will go.</summary>
public sealed class HalloweenStatueDataCache
{
    public Rarity startRarity;
    public List<bool> listUpgradeStatus = [];
}

/// <summary>The mine of this feast, as the player has left it.</summary>
[Kept(DataPlayerType.PlayerHalloweenMining2)]
public sealed class PlayerHalloweenMining2 : PlayerRecord
{
    [Key("0")] public List<HalloweenMiningCellData> listCellData = [];

    /// <summary>The floor, from 1; 0 before the player has come to this feast.</summary>
    [Key("1"), Range(0, 1_000_000)] public int level;

    /// <summary>Where the Sniffer was.</summary>
    [Key("2")] public HashSet<int> setRadarTargetPositionId = [];

    /// <summary>How often the odd pot of this floor was cracked.</summary>
    [Key("3")] public int currentOpenMysteryPot;

    /// <summary>In GMT.</summary>
    [Key("5"), Range(0, 1e11)] public long goldRushStartTime;

    /// <summary>Another wall before the wall; empty when there is no gold rush.</summary>
    [Key("6")] public List<HalloweenMiningCellData> listGoldRushCellData = [];
    [Key("7")] public HashSet<int> setGoldRushRadarTargetPositionId = [];

    /// <summary>How many fields of this floor could have brought a gold rush.</summary>
    [Key("8")] public int goldRushNumberCheck;

    /// <summary>Fields on the way to double rewards, and how much of that time is left, from 1 down to 0.</summary>
    [Key("9")] public int x2RewardNumberBreak;
    [Key("10"), Range(0, 1)] public float x2RewardRemainValue;

    /// <summary>Where what was uncovered counts twice.</summary>
    [Key("11")] public HashSet<int> setX2RewardTargetPositionId = [];
    [Key("12")] public HalloweenStatueDataCache? halloweenStatueDataCache;

    /// <summary>In GMT, until when pickaxes have grown.</summary>
    [Key("13"), Range(0, 1e11)] public long lastTimeClaimPickaxe;

    /// <summary>The film of this floor lies there, or did.</summary>
    [Key("14")] public bool isShowDailyIAACurrentLevel;

    /// <summary>What the player has earned on the ranking, and how much of it the backend has heard of.</summary>
    [Key("15"), Range(0, 1e9)] public int points;
    [Key("16"), Range(0, 1e9)] public int toldPoints;

    /// <summary>The feast in which they were earned.</summary>
    [Key("17")] public int run;

    public override void OnBegin()
    {
        EventManager.Listen(EventName.Feasts.Reset(GameEvent.EventType.Halloween), End);
        EventManager.Listen(EventName.Feasts.Changed, () => { if (level > 0 && EventService.IsExchangeRewardTime(GameEvent.EventType.Halloween)) Close(); });
        EventManager.Listen(EventName.Ui.PopModalHomeCheck, HalloweenService.TellBackend);
        // who closed the game in the mine, or slept there: before his place is paid
        foreach (var moment in (Event[])[EventName.Time.ConnectTimeSuccess, EventName.Time.ResetDailyFeatureGMT]) EventManager.Listen(moment, HalloweenService.TellPoints);
    }

    /// <summary>The mine is closed. What lay open, and whom the player has found, waits for him at home, while the stalls still trade.</summary>
    void Close()
    {
        MoneyService.AddDailyReward(HalloweenMiningService.TakeLeft());
        listCellData.Clear();
        listGoldRushCellData.Clear();
        foreach (var marked in new[] { setRadarTargetPositionId, setGoldRushRadarTargetPositionId, setX2RewardTargetPositionId }) marked.Clear();
        (level, currentOpenMysteryPot, goldRushStartTime, goldRushNumberCheck, x2RewardNumberBreak, x2RewardRemainValue, lastTimeClaimPickaxe) = (0, 0, 0, 0, 0, 0, 0);
        (halloweenStatueDataCache, isShowDailyIAACurrentLevel) = (null, false);
        foreach (var benefit in HalloweenService.Benefits) MoneyService.SetOne(benefit, 0);
        Save();
    }

    void End()
    {
        HalloweenService.TellPoints();
        Close();
        (points, toldPoints) = (0, 0);
    }
}
