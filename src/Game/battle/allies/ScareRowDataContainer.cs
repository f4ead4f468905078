namespace Lanternhold;

/// <summary>A scarecrow in battle.</summary>
public class ScareRowDataContainer : CharacterContainer
{
    public ScareRowDataContainer(Unit unit) : base(unit)
    {
        BindBody();
        BindFinders();
    }

    protected override void Die(object? source)
    {
        Observer.EmitEvent(UnitEventName.Die);
        BattleManager.RemoveUnitBattle(this);
        BattleManager.RemoveScareRow(this);
        ResetAll();
    }

    public override void ResetAll() => PoolService.Despawn(Unit);
}
