namespace Lanternhold;

/// <summary>Walks where the night's commands send an enemy, around what stands in the way. What closes every way it tears down.</summary>
public class EnemyMove : ICharacterMove
{
    const float LooksForObstacles = 0.5f;

    /// <summary>So wide and high the hero hides who stands behind him; who fights him there steps beside him, this fast, and looks so often whether he has to.</summary>
    const float wide = .75f, high = 1.9f, beside = .95f, steps = 2, looksForRoom = .2f;

    [Field(Required = true)] public PathAgent pathAgent = null!;

    protected UnitBattleInterface? target;
    protected bool isMove { get; private set; }

    Listeners? own;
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
        if (own == null) Hear(own = []);
        own.Begin(unit.Observer);
    }

    protected virtual void Hear(Listeners own)
    {
        own.Add(UnitEventName.Move, OnMovement);
        own.Add(UnitEventName.Attack, OnAttack);
        foreach (var stands in (ReadOnlySpan<EventId>)[UnitEventName.Idle, UnitEventName.Skill, UnitEventName.Channeling]) own.Add(stands, NotMove);
        own.Add(UnitEventName.Teleport, Teleport);
        own.Add(UnitEventName.Die, Die);
        foreach (var holds in (ReadOnlySpan<EventId>)[UnitEventName.Stun, UnitEventName.Freeze, UnitEventName.Root]) own.Add(holds, IsCc);
        own.Add(UnitEventName.Fear, IsFear);
        foreach (var frees in (ReadOnlySpan<EventId>)[UnitEventName.RemoveStun, UnitEventName.RemoveFreeze, UnitEventName.RemoveFear, UnitEventName.RemoveRoot]) own.Add(frees, RemoveCc);
    }

    public override void OnRemoveUnit()
    {
        own?.End();
        Stop();
    }

    protected override void OnFinishGame()
    {
        base.OnFinishGame();
        Stop();
    }

    // ---- commands, one each step

    /// <summary>It strikes only what really closes its way, and nothing beside it.</summary>
    protected virtual bool GoesPastAll => false;

    protected virtual void OnMovement(UnitBattleInterface? target)
    {
        if (isFinishGame) return;
        // who has only stood there has not tried his way yet
        if (!isMove && GoesPastAll) nextLook = Time.Now + LooksForObstacles;
        isMove = true;
        this.target = target;
        pathAgent.MaxSpeed = unit.GetStat(RPGStatType.MoveSpeed) * EmptyRoad.Pace;
        pathAgent.Destination = isFear ? PointFear() : (unit as EnemyDataContainer)?.Heads ?? (target ?? BattleManager.mainBuilding)?.UnitTransform.Position ?? Object.Position;
        TurnTo(pathAgent.NextPoint.X);
        // each fence has a gate, so whoever comes through that only waits for those before him
        if (!pathAgent.ReachedEnd || isFear || pathAgent.opensDoors || Time.Now < nextLook) return;
        nextLook = Time.Now + LooksForObstacles;
        ((unit as CharacterContainer)?.detectToAttackTarget as EnemyDetectToAttackBase)?.BreakThrough();
    }

    protected virtual void OnAttack(UnitBattleInterface target)
    {
        NotMove();
        this.target = target;
        if (target == BattleManager.mainHero) StandSeen(target.UnitTransform.Position);
        TurnTo(target.UnitTransform.Position.X);
    }

    /// <summary>Nobody fights behind the hero's back, where the player could not see him.</summary>
    void StandSeen(Vector2 hero)
    {
        var way = Object.Position - hero;
        if (Time.Now < nextLook || MathF.Abs(way.X) > wide || way.Y is < .2f or > high) return;
        nextLook = Time.Now + looksForRoom;
        // of those who came in a row every other one goes to the other side
        var isRight = MathF.Abs(way.X) > .15f ? way.X > 0 : unit.Unit.gId % 2 == 0;
        var place = hero + new Vector2(isRight ? beside : -beside, Math.Min(way.Y, .2f));
        if (PathGrid.Current?.IsClear(Object.Position, place) == false) return;
        pathAgent.MaxSpeed = steps;
        pathAgent.Destination = place;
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
        unit.Observer.Emit(UnitEventName.Rotate, x < Object.Position.X);
    }

    void Teleport(Vector2 place) => pathAgent.Teleport(place);

    void Die()
    {
        Stop();
        pathAgent.CanMove = false;
    }

    // ---- what holds it

    protected void IsCc() => pathAgent.Enabled = false;

    /// <summary>One effect is over; others may go on.</summary>
    protected void RemoveCc()
    {
        isFear = EffectInGameService.HasEffect(unit, EffectID.Fear);
        pathAgent.Enabled = !EffectInGameService.IsHeld(unit);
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
