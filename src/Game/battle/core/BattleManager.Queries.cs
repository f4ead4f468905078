namespace Lanternhold;

// Who of those that fight is the one that a tower, a skill or the weather looks for.
public static partial class BattleManager
{
    /// <summary>A gate stands so near; each wall has one in its middle.</summary>
    public static bool IsGateNear(Vector2 place, float range)
    {
        foreach (var gate in wallUnitInBattleDict.Values) if (Vector2.DistanceSquared(gate.UnitTransform.Position, place) < range * range && !IsDie(gate)) return true;
        return false;
    }

    public static Unit? GetEnemy(EnemyTarget target) => target switch
    {
        EnemyTarget.HighestHp => enemyList.MaxBy(e => e.CurrentHealth)?.Unit,
        EnemyTarget.FirstSeek => enemyList.FirstOrDefault()?.Unit,
        EnemyTarget.Closest when mainHero != null => enemyList.MinBy(e => Vector2.DistanceSquared(e.UnitTransform.Position, mainHero.UnitTransform.Position))?.Unit,
        _ => null,
    };

    public static UnitBattleInterface? GetRandomEnemy() => U.GetRandom(enemyList);

    /// <summary>Anybody who fights, on either side.</summary>
    public static UnitBattleInterface? GetRandomUnit() => _battleUnits.Count == 0 ? null : _battleUnits.All.ElementAt(Rng.Game.Range(0, _battleUnits.Count));

    public static List<UnitBattleInterface> GetAllAllyInDistance(Vector2 originPos, float distance) =>
        [.. allyList.Where(a => Vector2.DistanceSquared(a.UnitTransform.Position, originPos) < distance * distance)];

    public static List<UnitBattleInterface> GetAllEnemyInDistance(Vector2 originPos, float distance) =>
        [.. enemyList.Where(e => Vector2.DistanceSquared(e.UnitTransform.Position, originPos) < distance * distance)];
}
