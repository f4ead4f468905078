namespace Lanternhold;

/// <summary>Half of a hall's soldiers have fallen where nobody looks: once a night one reads from where their guests come, while the others can still be helped.</summary>
public sealed class UnseenLosses : BattleListener
{
    readonly HashSet<int> told = [];

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.TroopsDie, Fall);
        Hear(EventName.GamePlay.FinishNight, told.Clear);
    }

    void Fall(TroopsDataContainer troop)
    {
        if (!BattleManager.IsNight || Camera.Sees(troop.UnitTransform.Position) || BuildingService.GetBuilding(troop.BuildingSpawnUniqueId) is not { } hall) return;
        var left = BattleManager.allyList.Count(other => other != troop && other.BuildingSpawnUniqueId == hall.UniqueId);
        if (left > 0 && 2 * left <= hall.SquadSize && told.Add(hall.UniqueId))
            BossWords.Cry(Texts.Get("battle", "soldiers_fall", LastNight.From(LastNight.RoadTo(troop.UnitTransform.Position))), () => BattleManager.allyList.Exists(other => other.BuildingSpawnUniqueId == hall.UniqueId));
    }
}
