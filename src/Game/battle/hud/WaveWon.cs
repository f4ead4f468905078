namespace Lanternhold;

/// <summary>Over the castle the night that was won is celebrated, while the sun comes up. After the last one the hero cheers.</summary>
public sealed class WaveWon : BattleListener
{
    const float above = 2.5f;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.WinWave, static () =>
        {
            if (BattleManager.mainBuilding is { buildingData.isDie: false } castle) PoolService.Spawn("GamePlay/Misc/wave_won", castle.UnitTransform.Position + new Vector2(0, above));
        });
        // when he has come to a stop
        Hear(EventName.GamePlay.Win, () => this.DelayMethod(.3f, static () => { if (BattleManager.mainHero is { CurrentHealth: > 0 } hero) hero.anim?.RunAnimationWithName("Cheer"); }));
    }
}
