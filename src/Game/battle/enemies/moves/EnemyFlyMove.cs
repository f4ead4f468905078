namespace Lanternhold;

/// <summary>Flies straight at its target. Each has a place of its own around it, so that a swarm stays a swarm.</summary>
public sealed class EnemyFlyMove : ICharacterMove
{
    const float Pace = 5, Around = 0.7f;

    Listeners? own;
    bool isMove;
    Vector2 goal, aside;

    public override void OnInit()
    {
        isMove = false;
        var (sin, cos) = MathF.SinCos(Object.Id * 2.4f);
        aside = new Vector2(cos, sin) * Around;
        (own ??= new()
        {
            { UnitEventName.Move, OnMovement }, { UnitEventName.Attack, OnAttack }, { UnitEventName.Idle, NotMove }, { UnitEventName.Channeling, NotMove },
            { UnitEventName.Die, NotMove }, { UnitEventName.Teleport, Teleport },
        }).Begin(unit.Observer);
    }

    public override void OnRemoveUnit()
    {
        isMove = false;
        own?.End();
    }

    void OnMovement()
    {
        var target = unit.Observer.GetUnitBattleInterfaceData(UnitEventName.Move) ?? BattleManager.mainBuilding;
        isMove = target != null;
        if (target == null) return;
        goal = target.UnitTransform.Position + aside;
        Turn(goal.X);
    }

    void OnAttack()
    {
        isMove = false;
        if (unit.Observer.GetUnitBattleInterfaceData(UnitEventName.Attack) is { } target) Turn(target.UnitTransform.Position.X);
    }

    void NotMove() => isMove = false;
    void Turn(float x) => unit.Observer.EmitEventBoolData(UnitEventName.Rotate, x < Object.Position.X);
    void Teleport() => Object.Position = unit.Observer.GetVector3Data(UnitEventName.Teleport);

    public override void OnFixedStep()
    {
        if (!isMove || isFinishGame || unit.State is { isTimeStop: true }) return;
        var way = goal - Object.Position;
        var step = unit.GetStat(RPGStatType.MoveSpeed) * Pace * Time.Delta;
        Object.Position = way.Length() <= step ? goal : Object.Position + way.Direction() * step;
    }
}
