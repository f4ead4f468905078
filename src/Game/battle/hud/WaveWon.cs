namespace Lanternhold;

/// <summary>As soon as the last one sleeps, the night that was won is celebrated over the castle, and by all who fought. After the last night the hero cheers again.</summary>
public sealed class WaveWon : BattleListener
{
    const float above = 2.5f;
    const string joy = "Cheer";

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.FieldClear, static () =>
        {
            if (BattleManager.mainBuilding is { CurrentHealth: > 0 } castle) PoolService.Spawn("GamePlay/Misc/wave_won", castle.UnitTransform.Position + new Vector2(0, above));
            if (!Joystick.IsRiding) Cheer(BattleManager.mainHero);
            foreach (var soldier in BattleManager.allyList) Cheer(soldier);
        });
        // when he has come to a stop
        Hear(EventName.GamePlay.Win, () => this.DelayMethod(.3f, static () => Cheer(BattleManager.mainHero)));
    }

    /// <summary>Not everybody knows how.</summary>
    static void Cheer(CharacterContainer? one)
    {
        if (one is { CurrentHealth: > 0 } && one.Unit.Get<Animator>()?.Length(joy) > 0) one.anim?.RunAnimationWithName(joy);
    }
}
