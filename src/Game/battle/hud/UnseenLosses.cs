namespace Lanternhold;

/// <summary>Half of a hall's soldiers have fallen where nobody looks: one reads on which side, while the others can still be helped.</summary>
public sealed class UnseenLosses : BattleListener
{
    /// <summary>One alone is no news.</summary>
    const int least = 2;

    /// <summary>By hall, in this night.</summary>
    readonly Dictionary<int, int> fallen = [];

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.TroopsDie, Fall);
        Hear(EventName.GamePlay.FinishNight, fallen.Clear);
    }

    void Fall(TroopsDataContainer troop)
    {
        var place = troop.UnitTransform.Position;
        if (!BattleManager.IsNight || Camera.Sees(place) || BuildingService.GetBuilding(troop.BuildingSpawnUniqueId) is not { } hall) return;
        fallen[hall.UniqueId] = fallen.GetValueOrDefault(hall.UniqueId) + 1;
        if (fallen[hall.UniqueId] != Math.Max(least, (hall.SquadSize + 1) / 2) || !BattleManager.allyList.Exists(other => other != troop && other.BuildingSpawnUniqueId == hall.UniqueId)) return;
        BossWords.Tell(Texts.Get("battle", "soldiers_fall", LastNight.From(place - ModeService.CenterPoint)), BossTrick.lost);
    }
}
