namespace Lanternhold;

/// <summary>What enemies, troops, scarecrows and the hero share: a body of parts, which only their container knows, binds and releases.</summary>
public abstract class CharacterContainer(Unit unit) : UnitContainer(unit)
{
    public readonly UnitState state = new();

    public readonly UnitParts Parts = unit.Parts;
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

    /// <summary>Not everybody knows how.</summary>
    public void Cheer()
    {
        const string joy = "Cheer";
        if (CurrentHealth > 0 && Unit.Get<Animator>()?.Length(joy) > 0) anim?.RunAnimationWithName(joy);
    }

    public override UnitState? State => state;
    public override UnitEventName.UnitStatus Status => anim?.GetStatus() ?? UnitEventName.UnitStatus.Idle;
    public override UnitBattleInterface? GetDetectTarget() => detectTarget?.GetTarget();
    public override List<UnitBattleInterface> GetDetectTargetList(int count = 1) => detectTarget?.GetTargetList(count) ?? [];
    public override UnitBattleInterface? GetTargetToAttack() => detectToAttackTarget?.GetTarget();
    public override List<UnitBattleInterface> GetDetectTargetToAttackList(int count) => detectToAttackTarget?.GetTargetList(count) ?? [];
    public override int Rank(UnitBattleInterface one) => detectToAttackTarget?.Rank(one) ?? 0;

    // ---- speed

    /// <summary>
    /// Has fetched what the commands of the next ones will touch, while another one is commanded. That is a chain of objects, so each is
    /// fetched when the one before has come, some turns later. Without this a crowd spends most of its time waiting for memory.
    /// </summary>
    public static void FetchAhead<T>(List<T> units, int turn) where T : CharacterContainer
    {
        const int links = 5, apart = 4;
        if (turn + (links + 1) * apart >= units.Count) return;
        Memory.Fetch(units[turn + (links + 1) * apart], 3);
        for (var link = 0; link < links; link++) units[turn + (links - link) * apart].Fetch(link);
    }

    void Fetch(int link)
    {
        switch (link)
        {
            case 0:
                Memory.Fetch(Unit, 3);
                Memory.Fetch(Parts);
                Memory.Fetch(state, 1);
                Memory.Fetch(Stats, 1);
                break;
            case 1:
                Memory.Fetch(Observer, 2);
                Memory.Fetch(anim, 3);
                Memory.Fetch(move, 3);
                Memory.Fetch(detectTarget, 4);
                Memory.Fetch(detectToAttackTarget, 4);
                Memory.Fetch(Unit.Object, 3);
                Stats?.Fetch();
                break;
            case 2:
                Observer.FetchCommand(Attacks);
                (anim as CharacterAnimator)?.Fetch();
                Memory.Fetch(detectTarget?.seekTargets, 1);
                Memory.Fetch(detectToAttackTarget?.seekTargets, 1);
                Unit.Object.Fetch();
                break;
            default:
                Observer.FetchCommand(Attacks, link - 3);
                break;
        }
    }

    /// <summary>As far as its last command says.</summary>
    bool Attacks => Status == UnitEventName.UnitStatus.Attack;
}
