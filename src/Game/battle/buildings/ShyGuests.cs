using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>
/// One kind of building makes each boss and his people sleepy: each that is built or raised on his day lets some of them stay in bed, and he comes yawning, with less of his health. Its sign shows
/// his face and how much that is, and the marks of the attack count his people at once. So the last morning is a decision of its own.
/// </summary>
static class ShyGuests
{
    /// <summary>Part of them, and of his health, for each level; so many levels count.</summary>
    const float each = .16f, yawn = .1f;
    const int most = 3;

    /// <summary>Seconds for which he yawns when he comes.</summary>
    const float yawns = 3.5f;

    /// <summary>By boss: what makes them sleepy, and the one that is drawn for it.</summary>
    static readonly Dictionary<int, (Func<BuildingDataContainer, bool> Is, int Picture)> shy = new()
    {
        [100007] = (IsHall, 32001), [100002] = (static one => one.Is(UnitTag.Windmill) || one.Is(UnitTag.Farm), 33002), [100008] = (IsTower, 34001),
        [100003] = (static one => one.Is(UnitTag.House), 33001), [100001] = (IsHall, 32001), [100004] = (IsTower, 34001),
    };

    static readonly Listeners battle = new() { { EventName.GamePlay.Building.BuildOrUpgradeSuccess, Count }, { EventName.GamePlay.StartNight, Tell }, { EventName.GamePlay.BossEnters, Yawn } };

    /// <summary>So many count already.</summary>
    public static int Levels { get; private set; }

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, battle.End, Beginning.Ready);

    static void Begin()
    {
        Levels = 0;
        battle.Begin(EventGamePlayManager);
    }

    static void Count(BuildingDataContainer raised)
    {
        if (Sleepy(raised) == null) return;
        Levels++;
        CharacterService.PercentReduceEnemySpawn += each;
    }

    /// <summary>The boss of tonight whom that makes sleepy if it is built, or raised.</summary>
    public static int? Sleepy(BuildingDataContainer building) =>
        BattleManager.IsNight || Levels == most ? null : ModeService.GetSpawnDataByWave()?.enemies.FirstOrDefault(entry => shy.TryGetValue(entry.enemyId, out var from) && from.Is(building))?.enemyId;

    public static string Face(int boss) => $"Graphics/IconEnemy/unit_{boss}";

    /// <summary>What each level takes from him, as it is written.</summary>
    public static string Part { get; } = Percent(1);
    static string Percent(int levels) => $"−{levels * yawn * 100:0} %";

    static int Between(float before, float after) => ModeService.GetSpawnDataByWave()?.enemies.Sum(entry => entry.NumberAt(before) - entry.NumberAt(after)) ?? 0;

    static void Tell()
    {
        if (Levels > 0) BossWords.Tell(Texts.Get("battle", "in_bed", Between(CharacterService.PercentReduceEnemySpawn - Levels * each, CharacterService.PercentReduceEnemySpawn)), BossTrick.saved);
    }

    static void Yawn(UnitBattleInterface boss)
    {
        if (Levels == 0 || !shy.ContainsKey(boss.UnitId) || boss.Unit.Get<BossTrick>() is not { } trick) return;
        boss.HealthChange(Math.Min(0, boss.MaxHealth * (1 - Levels * yawn) - boss.CurrentHealth));
        PoolService.Despawn(trick.Above("yawn"), yawns);
        trick.Cry(Percent(Levels));
        BossWords.Tell($"{Words(boss.UnitId)}: {Percent(Levels)}", BossTrick.saved);
    }

    /// <summary>The picture of what makes them sleepy, and what is said about it; none for a boss whom nothing does.</summary>
    public static string? Picture(int boss) => shy.TryGetValue(boss, out var from) ? $"{BuildingService.GetIconBuildingPath()}{from.Picture}_0" : null;
    public static string? Words(int boss) => Texts.Find("unit", $"unit_{boss}_shy");
}
