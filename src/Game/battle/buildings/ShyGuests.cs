using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>
/// The people of each boss keep away from one kind of building: each that is built or raised on his day lets some of them stay in bed. Its sign says how many, the marks of the attack
/// count them at once, and at nightfall one hears of them. So the last morning is a decision of its own.
/// </summary>
static class ShyGuests
{
    /// <summary>Part of them for each level, and at most.</summary>
    const float each = .12f, most = .48f;

    /// <summary>By boss: what they shy from, and the one that is drawn for it.</summary>
    static readonly Dictionary<int, (Func<BuildingDataContainer, bool> Is, int Picture)> shy = new()
    {
        [100007] = (IsHall, 32001), [100002] = (static one => one.Is(UnitTag.Windmill) || one.Is(UnitTag.Farm), 33002), [100008] = (IsTower, 34001),
        [100003] = (static one => one.Is(UnitTag.House), 33001), [100001] = (IsHall, 32001), [100004] = (IsTower, 34001),
    };

    static readonly Listeners battle = new() { { EventName.GamePlay.Building.BuildOrUpgradeSuccess, Count }, { EventName.GamePlay.StartNight, Tell } };
    static float asleep;

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, battle.End, Beginning.Ready);

    static void Begin()
    {
        asleep = 0;
        battle.Begin(EventGamePlayManager);
    }

    static void Count(BuildingDataContainer raised)
    {
        if (!IsAvoided(raised)) return;
        asleep += each;
        CharacterService.PercentReduceEnemySpawn += each;
    }

    static bool IsAvoided(BuildingDataContainer building) =>
        !BattleManager.IsNight && asleep < most && ModeService.GetSpawnDataByWave()?.enemies.Any(entry => shy.TryGetValue(entry.enemyId, out var from) && from.Is(building)) == true;

    /// <summary>How many stay in bed tonight if that is built, or raised.</summary>
    public static int Lulled(BuildingDataContainer building) => IsAvoided(building) ? Between(CharacterService.PercentReduceEnemySpawn, CharacterService.PercentReduceEnemySpawn + each) : 0;

    static int Between(float before, float after) => ModeService.GetSpawnDataByWave()?.enemies.Sum(entry => entry.NumberAt(before) - entry.NumberAt(after)) ?? 0;

    static void Tell()
    {
        if (asleep > 0) BossWords.Tell(Texts.Get("battle", "in_bed", Between(CharacterService.PercentReduceEnemySpawn - asleep, CharacterService.PercentReduceEnemySpawn)), BossTrick.saved);
    }

    /// <summary>The picture of what they shy from, and what is said about it; none for a boss whose people don't.</summary>
    public static string? Picture(int boss) => shy.TryGetValue(boss, out var from) ? $"{BuildingService.GetIconBuildingPath()}{from.Picture}_0" : null;
    public static string? Words(int boss) => Texts.Find("unit", $"unit_{boss}_shy");
}
