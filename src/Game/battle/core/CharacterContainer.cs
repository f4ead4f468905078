namespace Lanternhold;

/// <summary>What enemies, troops, scarecrows and the hero share: a body of parts, which only their container knows, binds and releases.</summary>
public abstract class CharacterContainer(Unit unit) : UnitContainer(unit)
{
    public readonly UnitState state = new();

    public UnitParts Parts => Unit.Parts;
    public ICharacterView? view => Parts.view;
    public ICharacterAnim? anim => Parts.anim;
    public ICharacterPhysic? physic => Parts.physic;
    public ICharacterDetectTarget? detectTarget => Parts.detectTarget;
    public ICharacterAttackTarget? detectToAttackTarget => Parts.detectToAttackTarget;
    public ICharacterMove? move => Parts.move;
    public ICharacterAbility? ability => Parts.ability;

    /// <summary>Gives the parts their unit. What they need of each other they say on its channel.</summary>
    protected void BindBody()
    {
        view?.SetUnit(this);
        anim?.SetUnit(this);
        physic?.SetUnit(this);
        move?.SetUnit(this);
        ability?.SetUnit(this);
    }

    protected void BindFinders()
    {
        detectTarget?.SetUnit(this);
        detectToAttackTarget?.SetUnit(this);
    }

    protected void ReleaseParts()
    {
        view?.RemoveUnit();
        anim?.RemoveUnit();
        physic?.RemoveUnit();
        detectTarget?.RemoveUnit();
        detectToAttackTarget?.RemoveUnit();
        move?.RemoveUnit();
        ability?.RemoveUnit();
        state.RemoveUnit();
    }

    /// <summary>Ends the unit without a word: its parts are released and its body goes back to the pool.</summary>
    public abstract void ResetAll();

    public override UnitState? State => state;
    public override UnitEventName.UnitStatus Status => anim?.GetStatus() ?? UnitEventName.UnitStatus.Idle;
    public override UnitBattleInterface? GetDetectTarget() => detectTarget?.GetTarget();
    public override List<UnitBattleInterface> GetDetectTargetList(int count = 1) => detectTarget?.GetTargetList(count) ?? [];
    public override UnitBattleInterface? GetTargetToAttack() => detectToAttackTarget?.GetTarget();
    public override List<UnitBattleInterface> GetDetectTargetToAttackList(int count) => detectToAttackTarget?.GetTargetList(count) ?? [];
}
