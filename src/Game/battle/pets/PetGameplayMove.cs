namespace Lanternhold;

/// <summary>Runs as fast as the hero rides, to a place beside whom it is sent to. Nobody has to make way for it.</summary>
public sealed class PetGameplayMove : ICharacterMove
{
    const float ROTATE_TIME = .1f;

    /// <summary>An enemy they meet from below, so that he does not hide them: each a little beside the others.</summary>
    static readonly Vector2 before = new(0, -.35f);
    const float close = .4f;

    /// <summary>Whoever reaches no farther leaps at his enemy.</summary>
    const float arm = 2;

    [Field(Required = true)] public PathAgent pathAgent = null!;

    Listeners? heard;
    bool isMove;

    public override bool IsWaiting => isFinishGame || isMove && pathAgent.ReachedEnd;

    public override void OnInit()
    {
        (isMove, pathAgent.CanMove) = (false, true);
        (heard ??= new() { { UnitEventName.Move, OnMovement }, { UnitEventName.Idle, NotMove }, { UnitEventName.Attack, HandleUpdateLogicAttack } }).Begin(unit.Observer);
    }

    public override void OnRemoveUnit()
    {
        heard?.End();
        NotMove();
    }

    void OnMovement(UnitBattleInterface? to)
    {
        if (isFinishGame || to == null || BattleManager.mainHero is not { } hero) { NotMove(); return; }
        isMove = true;
        pathAgent.MaxSpeed = MathF.Max(1, hero.GetStat(RPGStatType.MoveSpeed));
        pathAgent.Destination = to == hero ? hero.UnitTransform.Position + Place : By(to);
        TurnTo(pathAgent.NextPoint.X, ROTATE_TIME);
    }

    Vector2 Place => ((PetDataContainer)unit).Beside;
    Vector2 By(UnitBattleInterface enemy) => enemy.UnitTransform.Position + before + new Vector2(Place.X * close, 0);

    void NotMove()
    {
        if (isMove) pathAgent.Destination = Object.Position;
        isMove = false;
    }

    void HandleUpdateLogicAttack(UnitBattleInterface target)
    {
        NotMove();
        if (unit.GetStat(RPGStatType.AttackRange) < arm) pathAgent.Destination = By(target);
        TurnTo(target.UnitTransform.Position.X, ROTATE_TIME);
    }
}
