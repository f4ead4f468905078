namespace Lanternhold;

/// <summary>An enemy in battle.</summary>
public class EnemyDataContainer : CharacterContainer
{
    public EnemyDataContainer(Unit unit) : base(unit)
    {
        BindBody();
        BindFinders();
        state.SetUnit(this);
    }

    protected override void Die(object? source)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.EnemyBeforeDie, this);
        Observer.EmitEvent(UnitEventName.Die);
        EventGamePlayManager.Emit(EventName.GamePlay.EnemyDie, this);
        BattleManager.RemoveUnitBattle(this);
        BattleManager.RemoveEnemy(this);
        ResetAll();
    }

    public override void ResetAll()
    {
        ReleaseParts();
        PoolService.Despawn(Unit);
    }
}
