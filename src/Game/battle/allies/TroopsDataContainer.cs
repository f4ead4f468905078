namespace Lanternhold;

/// <summary>A troop in battle.</summary>
public class TroopsDataContainer : CharacterContainer
{
    public Vector2 SpawnPoint;

    public TroopsDataContainer(Unit unit, float ratePower = 1, int level = 1) : base(unit)
    {
        BindBody();
        BindFinders();
        state.SetUnit(this);
        EventGamePlayManager.Listen(EventName.GamePlay.StartNight, RegisterWithBattle);
    }

    void RegisterWithBattle() => BattleManager.AddUnitBattle(this);

    protected override void Die(object? source)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.TroopBeforeDie, this);
        Observer.EmitEvent(UnitEventName.Die);
        BattleManager.RemoveUnitBattle(this);
        BattleManager.RemoveAlly(this);
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsDie, this);
        ResetAll();
    }

    public override void ResetAll()
    {
        EventGamePlayManager.Stop(EventName.GamePlay.StartNight, RegisterWithBattle);
        ReleaseParts();
        PoolService.Despawn(Unit);
    }
}
