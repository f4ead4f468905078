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

    public override bool IsWaiting => isMove && pathAgent.ReachedEnd;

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

/// <summary>Its legs keep up with the hero; what it does in a fight says its <see cref="PetAbility"/>.</summary>
public sealed class PetAnimator : CharacterAnimator
{
    /// <summary>World units a second for which its steps are drawn.</summary>
    const float pace = 3.2f;

    protected override void Tell(string mark)
    {
        if (mark.StartsWith("PetExecute", StringComparison.Ordinal)) unit.Observer.Emit(UnitEventName.DoAttack);
        else if (mark.StartsWith("PetEnd", StringComparison.Ordinal)) unit.Observer.Emit(UnitEventName.EndAttack);
    }

    protected override void MoveAnim()
    {
        if ((unit as CharacterContainer)?.move is { IsWaiting: true }) IdleAnim();
        else RunAnimationWithName("Move", MathF.Max(1, (BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? 0) / pace));
    }

    protected override void AttackAnim() { }

    /// <param name="isQuick">As quick as it strikes; else as it was drawn.</param>
    public void Show(string clip, bool isQuick) =>
        RunAnimationWithName(clip, isQuick && unit.GetStat(RPGStatType.AttackSpeed) is >= 0 and var speed ? attackDuration * speed : 1);
}
