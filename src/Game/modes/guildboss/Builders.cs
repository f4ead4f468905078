namespace Lanternhold;

/// <summary>A fight with a boss is one long night, so nobody waits for the morning: what he has knocked down is built up again.</summary>
sealed class Builders : BattleListener
{
    /// <summary>Seconds that it takes them.</summary>
    const float work = 20;

    public override void OnCreate() => Hear(EventName.GamePlay.BuildingDie, Begin);

    void Begin(UnitBattleInterface fallen)
    {
        if (fallen.Unit.Get<BuildingBaseUnitView>() is { } house)
            ThreadService.TimerInBattle(null, work, nameof(Builders)).Subscribe(() => { if (BossFight.IsOn) house.Rebuild(); }).AddTo(this).Start();
    }
}
