namespace Lanternhold;

// What happens often in a battle is counted, and reported in one go after each night that is won and at the end.
// A battle that was broken off goes on with the morning before, so nothing counts twice.
public static partial class QuestService
{
    sealed class BattleDeeds() : BattleService(Begin, static () => { if (!Host.IsQuitting) NotifyQuestCache(); });

    /// <summary>What was done, with its condition if there is one.</summary>
    static readonly Dictionary<(SubjectType Subject, int? Condition), int> cache = [];

    static void Begin()
    {
        cache.Clear();
        EventGamePlayManager.Listen(EventName.GamePlay.EnemyDie, static enemy =>
        {
            AddQuestCache(SubjectType.KillEnemyTotal);
            AddQuestCache((SubjectType)enemy.UnitId, 1, enemy.UnitId);
        });
        EventGamePlayManager.Listen(EventName.GamePlay.TroopsSpawn, static () => AddQuestCache(SubjectType.SpawnTroopInBattle));
        EventGamePlayManager.Listen(EventName.GamePlay.Building.IsUpgradeSuccess, static building =>
        {
            AddQuestCache(SubjectType.UpgradeBuilding);
            AddQuestCache(SubjectType.UpgradeBuildingReachLevel, 1, building.Level);
        });
        // before the battle shows what it has brought
        EventGamePlayManager.Listen(EventName.GamePlay.WinWave, NotifyQuestCache);
        EventGamePlayManager.Listen(EventName.GamePlay.LoseInNight, NotifyQuestCache);
    }

    /// <summary>Something was done in this battle.</summary>
    static void AddQuestCache(SubjectType subject, int count = 1, int? condition = null)
    {
        var key = (subject, condition);
        cache[key] = cache.GetValueOrDefault(key) + count;
    }

    static void NotifyQuestCache()
    {
        foreach (var ((subject, condition), count) in cache)
            if (condition is { } value) PublisherService.NotifyListener(subject, count, QuestLocation.All, value);
            else PublisherService.NotifyListener(subject, count);
        cache.Clear();
    }
}
