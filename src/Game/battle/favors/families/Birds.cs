using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The Gloam come as birds. The places from which they come say so at once.</summary>
abstract class Birds : FavorBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.InitEnemyDataWave,
        entries => { foreach (var entry in entries) if (IsMeant(entry)) (entry.enemyId, entry.enemyLevel) = (Assets.Load<EnemyChickenInvasionCollection>()!.GetChickenId(entry.enemyId), LevelOf(entry)); });

    protected abstract bool IsMeant(EnemyData entry);
    protected virtual int LevelOf(EnemyData entry) => entry.enemyLevel;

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

    /// <summary>Few come for the light, each far above the stage. As birds they would tear down the town.</summary>
    protected override int LevelOf(EnemyData entry) => ModeService.GetSpawnDataByWave()!.enemies.Where(IsOnRoad).Min(static one => one.enemyLevel);

    static bool IsOnRoad(EnemyData entry) => !U.IsBoss(entry.enemyId) && ModeService.GetSpawnDataByWave()?.enemies.FirstOrDefault(static other => U.IsBoss(other.enemyId))?.spawnLocation is { } first
        && EnemyIndicatorService.ListCluster.Any(road => road.listElement.Exists(place => place.spawnPointId == first) && road.listElement.Exists(place => place.spawnPointId == entry.spawnLocation));
}

[Favor(129, Legendary), Needs(Need.NoBirds)] sealed class BirdsFromNowOn : Birds { protected override bool IsMeant(EnemyData entry) => true; }
