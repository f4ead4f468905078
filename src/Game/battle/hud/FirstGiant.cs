namespace Lanternhold;

/// <summary>The first large guest of a battle is somebody: he is called by his name as he comes up to the hero, and the ground shakes when he falls.</summary>
public sealed class FirstGiant : BattleListener
{
    /// <summary>World units from the hero, where any window shows him; and how far above his feet his name is.</summary>
    const float near = 6, head = 2;

    static readonly ShakeCamConfig fall = new() { duration = .4f, strength = .14f, vibration = 8, randomness = 60 };

    EnemyDataContainer? him;
    bool isCalled;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.EnemySpawn, guest => { if (guest.UnitId.Is(UnitTag.Tanker)) him ??= guest; });
        Hear(EventName.GamePlay.EnemyDie, Fall);
    }

    public override void OnFrame()
    {
        if (isCalled || BattleManager.IsDie(him) || BattleManager.mainHero is not { } hero || Vector2.Distance(him.UnitTransform.Position, hero.UnitTransform.Position) > near) return;
        isCalled = true;
        BossTrick.Say(Texts.Get("unit", $"unit_{him.UnitId}"), him.UnitTransform.Position + new Vector2(0, head), Tint.White, isAlone: false);
        SoundManager.PlaySoundWeaponImpact("hit_heavy");
    }

    void Fall(EnemyDataContainer guest)
    {
        if (guest != him) return;
        isCalled = true;
        PoolService.Spawn("GamePlay/Misc/many_fallen", guest.UnitTransform.Position);
        SoundManager.PlaySoundWeaponImpact("hit_heavy");
        DoShakeCam.Instance?.DoShake(fall);
    }
}
