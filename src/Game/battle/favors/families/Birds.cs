using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The Gloam come as birds. The places from which they come say so at once.</summary>
abstract class Birds : FavorBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.InitEnemyDataWave,
        entries => { foreach (var entry in entries) if (IsMeant(entry)) entry.enemyId = Assets.Load<EnemyChickenInvasionCollection>()!.GetChickenId(entry.enemyId); });

    protected abstract bool IsMeant(EnemyData entry);

    protected override float PartIn(in Hit last) => Assets.Load<EnemyChickenInvasionCollection>()!.IsChicken(last.Defender.UnitId) ? 1 : 0;

    protected override void OnPick()
    {
        SoundManager.PlaySoundGamePlay("henhouse");
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
    }
}

/// <summary>Whoever wants the keep's light comes as himself, so that the hero has something to do.</summary>
[Favor(236, Legendary), Needs(Need.NoBirds)] sealed class Henhouse : Birds
{
    protected override bool IsForTonight => true;
    protected override bool IsMeant(EnemyData entry) => IsTonight && !U.IsBoss(entry.enemyId) && !entry.IsStraight;
}

[Favor(129, Legendary), Needs(Need.NoBirds)] sealed class BirdsFromNowOn : Birds { protected override bool IsMeant(EnemyData entry) => true; }
