namespace Lanternhold;

/// <summary>All pieces of a fence fall at once: before that it is heard and read where somebody beats it, or at the edge of the picture on that side, once a night for each.</summary>
public sealed class WeakFence : BattleListener
{
    /// <summary>The part of it that is left then, and where it is read above the ground, and inside of the picture.</summary>
    const float weak = .35f, above = 1.6f, inset = 3;

    readonly HashSet<UnitBattleInterface> told = [];

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, told.Clear);
        Hear(EventName.GamePlay.Struck, Warn);
    }

    void Warn(TakeDamageBaseDelivery hit)
    {
        if (hit.defender is not BuildingWallRenderInBattle { CurrentHealth: > 0 } piece || piece.CurrentHealth > weak * piece.MaxHealth || !told.Add(piece.Main)) return;
        var (at, room) = (piece.UnitTransform.Position + new Vector2(0, above), new Vector2(inset));
        PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", Vector2.Clamp(at, Camera.Min + room, Camera.Max - room))?.InitData(Texts.Get("battle", "fence_weak"), BossTrick.lost);
        SoundManager.PlaySoundGamePlay("houses_attacked");
    }
}
