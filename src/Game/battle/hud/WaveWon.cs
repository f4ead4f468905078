namespace Lanternhold;

/// <summary>As soon as the last one sleeps, the night that was won is celebrated over the castle, and by all who fought. After the last night the hero cheers again.</summary>
public sealed class WaveWon : BattleListener
{
    const float above = 2.5f;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.FieldClear, static () =>
        {
            if (BattleManager.mainBuilding is { CurrentHealth: > 0 } castle) PoolService.Spawn("GamePlay/Misc/wave_won", castle.UnitTransform.Position + new Vector2(0, above));
            if (!Joystick.IsRiding) BattleManager.mainHero?.Cheer();
            foreach (var soldier in BattleManager.allyList) soldier.Cheer();
        });
        // when he has come to a stop
        Hear(EventName.GamePlay.Win, () => this.DelayMethod(.3f, static () => BattleManager.mainHero?.Cheer()));
    }
}
