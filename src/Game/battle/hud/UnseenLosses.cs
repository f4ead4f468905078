namespace Lanternhold;

/// <summary>Half of a hall's soldiers have fallen where nobody looks: once a night one reads from where their guests come, as long as those are more than the others.</summary>
public sealed class UnseenLosses : BattleListener
{
    /// <summary>From so near guests go on to the next.</summary>
    const float near = 10;

    readonly HashSet<int> told = [];

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.TroopsDie, Fall);
        Hear(EventName.GamePlay.FinishNight, told.Clear);
    }

    void Fall(TroopsDataContainer troop)
    {
        if (!BattleManager.IsNight || Camera.Sees(troop.UnitTransform.Position) || BuildingService.GetBuilding(troop.BuildingSpawnUniqueId) is not { } hall) return;
        var place = troop.UnitTransform.Position;
        if (2 * Left() <= hall.SquadSize && IsDanger() && told.Add(hall.UniqueId)) BossWords.Cry(Texts.Get("battle", "soldiers_fall", LastNight.From(LastNight.RoadTo(place))), IsDanger);

        int Left() => BattleManager.allyList.Count(other => other != troop && other.BuildingSpawnUniqueId == hall.UniqueId);
        bool IsDanger() => Left() is > 0 and var left && BattleManager.enemyList.Count(guest => !BattleManager.IsDie(guest) && Vector2.Distance(guest.UnitTransform.Position, place) < near) > left;
    }
}
