namespace Lanternhold;

/// <summary>
/// The first large guest of a battle who comes up to the hero is somebody: he stamps and is called by his name, and when he falls the ground shakes and he is wished a good night.
/// </summary>
public sealed class FirstGiant : BattleListener
{
    /// <summary>World units from the hero, where any window shows him; and how far above his feet his name is.</summary>
    const float near = 6, head = 2;

    static readonly ShakeCamConfig stamp = new() { duration = .4f, strength = .14f, vibration = 8, randomness = 60 };

    readonly List<EnemyDataContainer> coming = [];
    EnemyDataContainer? him;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.EnemySpawn, guest => { if (him == null && guest.UnitId.Is(UnitTag.Tanker)) coming.Add(guest); });
        Hear(EventName.GamePlay.EnemyDie, Fall);
    }

    public override void OnFrame()
    {
        if (BattleManager.mainHero is not { } hero) return;
        foreach (var guest in coming)
        {
            if (Vector2.Distance(guest.UnitTransform.Position, hero.UnitTransform.Position) > near) continue;
            him = guest;
            coming.Clear();
            Stamp(Texts.Get("unit", $"unit_{him.UnitId}"));
            return;
        }
    }

    void Fall(EnemyDataContainer guest)
    {
        coming.Remove(guest);
        if (guest == him) Stamp(Texts.Get("battle", "giant_asleep", Texts.Get("unit", $"unit_{him.UnitId}")));
    }

    void Stamp(string words)
    {
        var place = him!.UnitTransform.Position;
        BossTrick.Say(words, place + new Vector2(0, head), Tint.White, isAlone: false);
        PoolService.Spawn("GamePlay/Misc/many_fallen", place);
        SoundManager.PlaySoundWeaponImpact("hit_heavy");
        DoShakeCam.Instance?.DoShake(stamp);
    }
}
