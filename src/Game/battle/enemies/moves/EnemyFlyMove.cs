namespace Lanternhold;

/// <summary>Flies straight at its target, and then around it to a side of its own, so that a swarm stays a swarm.</summary>
public sealed class EnemyFlyMove : ICharacterMove
{
    /// <summary>It flies so many times as fast as its row says.</summary>
    public const float Pace = 5;

    const float Circling = 0.3f;

    Listeners? own;
    Vector2 goal, side;

    /// <summary>Part of its speed at which it flies now, and how far from its target it goes around.</summary>
    float haste, ring;

    public override void OnInit()
    {
        haste = 0;
        var (sin, cos) = Exact.SinCos(unit.Unit.gId * 2.4f);
        side = new(cos, sin);
        (own ??= new()
        {
            { UnitEventName.Move, OnMovement }, { UnitEventName.Attack, OnAttack }, { UnitEventName.Idle, NotMove }, { UnitEventName.Channeling, NotMove },
            { UnitEventName.Die, NotMove }, { UnitEventName.Teleport, Teleport },
        }).Begin(unit.Observer);
    }

    public override void OnRemoveUnit()
    {
        haste = 0;
        own?.End();
    }

    void OnMovement(UnitBattleInterface? goal)
    {
        if (((unit as EnemyDataContainer)?.Heads ?? (goal ?? BattleManager.mainBuilding)?.UnitTransform.Position) is { } place) FlyTo(place, 0.7f, 1);
        else haste = 0;
    }

    /// <summary>As near as it is, it goes around.</summary>
    void OnAttack(UnitBattleInterface target)
    {
        var middle = target.UnitTransform.Position;
        if (haste != Circling) ring = MathF.Max(0.5f, Vector2.Distance(middle, Object.Position));
        FlyTo(middle, ring, Circling);
    }

    void FlyTo(Vector2 middle, float beside, float haste)
    {
        (goal, this.haste) = (middle + side * beside, haste);
        if (MathF.Abs(middle.X - Object.Position.X) > 0.1f) unit.Observer.Emit(UnitEventName.Rotate, middle.X < Object.Position.X);
    }

    void NotMove() => haste = 0;
    void Teleport(Vector2 place) => Object.Position = place;

    public override void OnFixedStep()
    {
        if (haste == 0 || isFinishGame || unit.State is { isTimeStop: true }) return;
        var way = goal - Object.Position;
        var step = unit.GetStat(RPGStatType.MoveSpeed) * Pace * EmptyRoad.Pace * haste * Time.Delta;
        Object.Position = way.Length() <= step ? goal : Object.Position + way.Direction() * step;
    }
}
