using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The Gloam come as birds. The places from which they come say so at once.</summary>
abstract class Birds : FavorBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.InitEnemyDataWave,
        entries => { foreach (var entry in entries) if (!IsAside && IsMeant(entry)) Change(entry); });

    protected abstract bool IsMeant(EnemyData entry);
    protected virtual void Change(EnemyData entry) => entry.enemyId = BirdOf(entry.enemyId);
    protected static int BirdOf(int guest) => Assets.Load<EnemyChickenInvasionCollection>()!.GetChickenId(guest);

    /// <summary>Whoever comes as a bird would have gone to bed anyway, but not for so little.</summary>
    const float easier = .4f;

    protected override float PartIn(in Hit hit) => Assets.Load<EnemyChickenInvasionCollection>()!.IsChicken(hit.Defender.UnitId) ? easier : 0;

    protected override void OnPick()
    {
        SoundManager.PlaySoundGamePlay("henhouse");
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
    }
}

/// <summary>Only on the road of the boss: whoever holds the others well gets the most of it.</summary>
[Favor(236, Legendary), Needs(Need.NoBirds | Need.Boss)]
sealed class Henhouse : Birds
{
    public override FavorNow? Now => FavorNow.Guests("chick", IsOnRoad);
    protected override bool IsForTonight => true;
    protected override bool IsMeant(EnemyData entry) => IsTonight && IsOnRoad(entry);

    /// <summary>Against the others soldiers would stand there as well.</summary>
    protected override RoadForecast Without() => RoadForecast.Anew(areMoved: true);

    /// <summary>All of them belong to the boss: who would have come long before him, and far above the stage, would tear down the town as a bird.</summary>
    protected override void Change(EnemyData entry)
    {
        base.Change(entry);
        var his = ModeService.GetSpawnDataByWave()!.enemies.Where(static one => IsOnRoad(one) && !RoadForecast.IsThief(one)).ToList();
        if (his.Count == 0) return;
        (entry.enemyLevel, entry.indicatorTime) = (Math.Min(entry.enemyLevel, his.Min(static one => one.enemyLevel)), Math.Max(entry.indicatorTime, his.Min(static one => one.indicatorTime)));
    }

    static bool IsOnRoad(EnemyData entry) => !U.IsBoss(entry.enemyId) && ModeService.GetSpawnDataByWave()?.enemies.FirstOrDefault(static other => U.IsBoss(other.enemyId))?.spawnLocation is { } first
        && EnemyIndicatorService.ListCluster.Any(road => road.listElement.Exists(place => place.spawnPointId == first) && road.listElement.Exists(place => place.spawnPointId == entry.spawnLocation));
}

[Favor(129, Legendary), Needs(Need.NoBirds)] sealed class BirdsFromNowOn : Birds { protected override bool IsMeant(EnemyData entry) => true; }
