namespace Lanternhold;

/// <summary>The first stage with all its buildings, each day one level higher; every third day goes over into night.</summary>
public sealed class HoldScene : Component
{
    public override void OnStart() => Grow().Forget("The hold");

    async Task Grow()
    {
        await Wait.Seconds(.6, Clock.Scaled, WhileAlive);
        for (var level = 1; ; level++)
        {
            foreach (var building in BuildingService.buildingDict.Values.Where(b => b.Level < Math.Min(level, 5)).ToArray())
            {
                building.Observer.EmitEvent(UnitEventName.Upgrade);
                building.buildingData.straitDict[building.Level] = building.UniqueId % 4;
                building.Observer.EmitEvent(UnitEventName.UpdateView);
            }
            await Wait.Seconds(3, Clock.Scaled, WhileAlive);
            if (level % 3 == 0) EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
            while (BattleManager.IsNight || level % 3 == 0 && !BattleManager.IsNight && level < 0) await Wait.Frames(1, WhileAlive);
        }
    }
}
