namespace Lanternhold;

/// <summary>Walks where the night's commands send an enemy, around what stands in the way. What closes every way it tears down.</summary>
public class EnemyMove : ICharacterMove
{
    const float LooksForObstacles = 0.5f;

    [Field(Required = true)] public PathAgent pathAgent = null!;

    protected UnitBattleInterface? target;
    protected bool isMove { get; private set; }

    bool isFear;
    Vector2 pointFear;
    double nextPointFear, nextTurn, turnsFreelyUntil, nextLook;

    /// <summary>It stands in a crowd, or before something closed.</summary>
    public override bool IsWaiting => isMove && pathAgent.ReachedEnd;

    public override void OnInit()
    {
        pathAgent.avoidance = !BattleManager.IsBoss(unit);
        (isMove, isFear, target) = (false, false, null);
        (pathAgent.CanMove, pathAgent.Enabled) = (true, true);
        turnsFreelyUntil = Time.Now + GameConstant.TIME_ENEMY_ROTATE;
        var observer = unit.Observer;
        observer.StartListening(UnitEventName.Move, OnMovement);
        observer.StartListening(UnitEventName.Attack, OnAttack);
        observer.StartListening(UnitEventName.Idle, NotMove);
        observer.StartListening(UnitEventName.Skill, NotMove);
        observer.StartListening(UnitEventName.Channeling, NotMove);
        observer.StartListening(UnitEventName.Teleport, Teleport);
        observer.StartListening(UnitEventName.Die, Die);
        observer.StartListening(UnitEventName.Stun, IsCc);
        observer.StartListening(UnitEventName.Freeze, IsCc);
        observer.StartListening(UnitEventName.Root, IsCc);
        observer.StartListening(UnitEventName.Fear, IsFear);
        observer.StartListening(UnitEventName.RemoveStun, RemoveCc);
        observer.StartListening(UnitEventName.RemoveFreeze, RemoveCc);
        observer.StartListening(UnitEventName.RemoveFear, RemoveCc);
        observer.StartListening(UnitEventName.RemoveRoot, RemoveCc);
    }

    public override void OnRemoveUnit()
    {
        var observer = unit.Observer;
        observer.StopListening(UnitEventName.Move, OnMovement);
        observer.StopListening(UnitEventName.Attack, OnAttack);
        observer.StopListening(UnitEventName.Idle, NotMove);
        observer.StopListening(UnitEventName.Skill, NotMove);
        observer.StopListening(UnitEventName.Channeling, NotMove);
        observer.StopListening(UnitEventName.Teleport, Teleport);
        observer.StopListening(UnitEventName.Die, Die);
        observer.StopListening(UnitEventName.Stun, IsCc);
        observer.StopListening(UnitEventName.Freeze, IsCc);
        observer.StopListening(UnitEventName.Root, IsCc);
        observer.StopListening(UnitEventName.Fear, IsFear);
        observer.StopListening(UnitEventName.RemoveStun, RemoveCc);
        observer.StopListening(UnitEventName.RemoveFreeze, RemoveCc);
        observer.StopListening(UnitEventName.RemoveFear, RemoveCc);
        observer.StopListening(UnitEventName.RemoveRoot, RemoveCc);
        Stop();
    }

    protected override void OnFinishGame()
    {
        base.OnFinishGame();
        Stop();
    }

    // ---- commands, one each step

    protected virtual void OnMovement()
    {
        if (isFinishGame) return;
        isMove = true;
        target = unit.Observer.GetUnitBattleInterfaceData(UnitEventName.Move);
        pathAgent.MaxSpeed = unit.GetStat(RPGStatType.MoveSpeed);
        pathAgent.Destination = isFear ? PointFear() : (target ?? BattleManager.mainBuilding)?.UnitTransform.Position ?? Object.Position;
        TurnTo(pathAgent.NextPoint.X);
        if (!pathAgent.ReachedEnd || isFear || Time.Now < nextLook) return;
        nextLook = Time.Now + LooksForObstacles;
        ((unit as CharacterContainer)?.detectToAttackTarget as EnemyDetectToAttackBase)?.BreakThrough();
    }

    protected virtual void OnAttack()
    {
        NotMove();
        target = unit.Observer.GetUnitBattleInterfaceData(UnitEventName.Attack);
        if (target != null) TurnTo(target.UnitTransform.Position.X);
    }

    void NotMove() { if (isMove) Stop(); }

    /// <summary>Others may still push it aside a little.</summary>
    void Stop()
    {
        isMove = false;
        pathAgent.Destination = Object.Position;
        pathAgent.MaxSpeed = 0.5f;
    }

    /// <summary>Not too often, so that nobody flickers in a crowd.</summary>
    protected void TurnTo(float x)
    {
        if (Time.Now < nextTurn && Time.Now > turnsFreelyUntil || MathF.Abs(x - Object.Position.X) < 0.02f) return;
        nextTurn = Time.Now + GameConstant.TIME_ENEMY_ROTATE;
        unit.Observer.EmitEventBoolData(UnitEventName.Rotate, x < Object.Position.X);
    }

    void Teleport() => pathAgent.Teleport(unit.Observer.GetVector3Data(UnitEventName.Teleport));

    void Die()
    {
        Stop();
        pathAgent.CanMove = false;
    }

    // ---- what holds it

    protected void IsCc() => pathAgent.Enabled = false;

    protected void RemoveCc()
    {
        isFear = false;
        pathAgent.Enabled = true;
    }

    void IsFear()
    {
        isFear = true;
        nextPointFear = 0;
    }

    /// <summary>Each second it runs somewhere else.</summary>
    Vector2 PointFear()
    {
        if (Time.Now < nextPointFear) return pointFear;
        nextPointFear = Time.Now + 1;
        return pointFear = U.GetRandomPositionAroundTarget(Object.Position, 3);
    }
}
