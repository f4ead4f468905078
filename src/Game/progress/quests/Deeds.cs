namespace Lanternhold;

/// <summary>What errands can ask for.</summary>
public enum SubjectType
{
    CampaignWin, WinNight, KillEnemyTotal, KillBoss, SpawnTroopInBattle, UpgradeBuilding, Research, UpgradeEquipment, GachaEquipmentCount, ReceiveIdleReward,
    SpendGold, EarnGold, CompleteDailyQuest, Login, GachaCardCount, CollectCard,
}

/// <summary>
/// How much of everything the player has ever done. Who counts something already is asked for it; only the rest is counted here.
/// Errands compare these totals with what they were when the errand came: nothing is counted twice, and nothing has to be told to anybody.
/// </summary>
[Kept(DataPlayerType.PlayerDeeds)]
public sealed class PlayerDeeds : PlayerRecord
{
    [Key("0")] public Dictionary<SubjectType, long> counts = [];

    /// <summary>Enemies sent to bed, by their kinds.</summary>
    [Key("1")] public Dictionary<int, long> kills = [];

    public override void OnBegin() => EventManager.Listen(EventName.Menu.ClaimIdleReward, () => Count(SubjectType.ReceiveIdleReward));

    /// <summary>Saved with whatever comes of it: the rewards, the night that was won.</summary>
    public void Count(SubjectType subject)
    {
        counts[subject] = counts.GetValueOrDefault(subject) + 1;
        SaveWithOthers();
    }

    void CountEnemy(int kind)
    {
        kills[kind] = kills.GetValueOrDefault(kind) + 1;
        SaveWithOthers();
    }

    /// <param name="unit">Of enemies: only this kind; 0 for all.</param>
    public long GetTotal(SubjectType subject, int unit = 0) => subject switch
    {
        SubjectType.KillEnemyTotal => unit > 0 ? kills.GetValueOrDefault(unit) : kills.Values.Sum(),
        SubjectType.KillBoss => kills.Sum(kind => U.IsBoss(kind.Key) ? kind.Value : 0),
        _ => Features.TotalOf(subject) ?? counts.GetValueOrDefault(subject),
    };

    // ---- battles

    sealed class Service() : BattleService(BeginBattle, EndBattle);

    /// <summary>Counts what happens in a battle. It is saved with each night that is won, and at the end.</summary>
    public static void BeginBattle()
    {
        var deeds = Player.Get<PlayerDeeds>();
        EventGamePlayManager.Listen(EventName.GamePlay.EnemyDie, () =>
        {
            if (EventGamePlayManager.Read<EnemyDataContainer>(EventName.GamePlay.EnemyDie) is { UnitId: var unit }) deeds.CountEnemy(unit);
        });
        EventGamePlayManager.Listen(EventName.GamePlay.TroopsSpawn, () => deeds.Count(SubjectType.SpawnTroopInBattle));
        EventGamePlayManager.Listen(EventName.GamePlay.Building.IsUpgradeSuccess, () => deeds.Count(SubjectType.UpgradeBuilding));
        EventGamePlayManager.Listen(EventName.GamePlay.WinWave, () => deeds.Count(SubjectType.WinNight));
    }

    public static void EndBattle() => Player.Get<PlayerDeeds>().Save();
}
