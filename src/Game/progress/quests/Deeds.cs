namespace Lanternhold;

/// <summary>What errands can ask for.</summary>
public enum SubjectType
{
    CampaignWin, WinNight, KillEnemyTotal, KillBoss, SpawnTroopInBattle, UpgradeBuilding, Research, UpgradeEquipment, GachaEquipmentCount, ReceiveIdleReward,
    SpendGold, EarnGold, CompleteDailyQuest, Login, GachaCardCount, CollectCard,
}

public sealed class PlayerDeedsData : DataBase
{
    [Key("0")] public Dictionary<SubjectType, long> counts = [];

    /// <summary>Enemies sent to bed, by their kinds.</summary>
    [Key("1")] public Dictionary<int, long> kills = [];
}

/// <summary>
/// How much of everything the player has ever done. Who counts something already is asked for it; only the rest is counted here.
/// Errands compare these totals with what they were when the errand came: nothing is counted twice, and nothing has to be told to anybody.
/// </summary>
public sealed class PlayerDeeds : DataPlayerBaseGeneric<PlayerDeedsData>
{
    public PlayerDeeds() => type = DataPlayerType.PlayerDeeds;

    public override void StartListening() => EventManager.Listen(EventName.Menu.ClaimIdleReward, CollectRent, replace: true);
    public override void StopListening() => EventManager.Stop(EventName.Menu.ClaimIdleReward, CollectRent);

    void CollectRent() => Count(SubjectType.ReceiveIdleReward);

    public void Count(SubjectType subject)
    {
        Add(subject);
        Save();
    }

    void Add(SubjectType subject) => dataBase.counts[subject] = dataBase.counts.GetValueOrDefault(subject) + 1;

    /// <param name="unit">Of enemies: only this kind; 0 for all.</param>
    public long GetTotal(SubjectType subject, int unit = 0) => subject switch
    {
        SubjectType.CampaignWin => WorldMapService.playerWorldMap.dataBase.stageInfoDataDict.Values.Sum(stage => stage.passedCount),
        SubjectType.KillEnemyTotal => unit > 0 ? dataBase.kills.GetValueOrDefault(unit) : dataBase.kills.Values.Sum(),
        SubjectType.KillBoss => dataBase.kills.Sum(kind => U.IsBoss(kind.Key) ? kind.Value : 0),
        SubjectType.Research => BuildingResearchTreeService.CountFinished(),
        SubjectType.UpgradeEquipment => DataPlayer.GetModule<PlayerItemLevel>().dataBase.levelSlot?.Values.Sum() ?? 0,
        SubjectType.GachaEquipmentCount => DataPlayer.GetModule<PlayerGacha>().AllCount,
        SubjectType.GachaCardCount => DataPlayer.GetModule<PlayerGachaCard>().AllCount,
        SubjectType.CollectCard => CardService.GetAllItem().Count,
        SubjectType.SpendGold => (long)MoneyService.playerMoney.dataBase.SpentDict.GetValueOrDefault((int)MoneyType.Gold),
        SubjectType.EarnGold => (long)MoneyService.playerMoney.dataBase.EarnDict.GetValueOrDefault((int)MoneyType.Gold),
        SubjectType.Login => DataPlayer.GetModule<PlayerTime>().GetDayLogin(),
        _ => dataBase.counts.GetValueOrDefault(subject),
    };

    // ---- battles

    /// <summary>Counts what happens in a battle. It is saved with each night that is won, and at the end.</summary>
    public static void BeginBattle()
    {
        var deeds = DataPlayer.GetModule<PlayerDeeds>();
        EventGamePlayManager.Listen(EventName.GamePlay.EnemyDie, () =>
        {
            if (EventGamePlayManager.Read<EnemyDataContainer>(EventName.GamePlay.EnemyDie) is { UnitId: var unit }) deeds.dataBase.kills[unit] = deeds.dataBase.kills.GetValueOrDefault(unit) + 1;
        });
        EventGamePlayManager.Listen(EventName.GamePlay.TroopsSpawn, () => deeds.Add(SubjectType.SpawnTroopInBattle));
        EventGamePlayManager.Listen(EventName.GamePlay.Building.IsUpgradeSuccess, () => deeds.Add(SubjectType.UpgradeBuilding));
        EventGamePlayManager.Listen(EventName.GamePlay.WinWave, () => deeds.Count(SubjectType.WinNight));
    }

    public static void EndBattle() => DataPlayer.GetModule<PlayerDeeds>().Save();
}
