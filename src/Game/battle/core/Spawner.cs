namespace Lanternhold;

/// <summary>Takes the bodies of units from their pools.</summary>
public static class Spawner
{
    /// <summary>A body of that unit, or none when it has no template; the log then names it.</summary>
    public static T? SpawnUnit<T>(int unitId, Vector2 position = default) where T : Unit =>
        PoolService.Spawn<T>($"GamePlay/Unit/unit_{unitId}", position);
}
