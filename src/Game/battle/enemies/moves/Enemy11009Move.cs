namespace Lanternhold;

/// <summary>
/// Walks below the ground, where nobody can hit it, and comes up to strike. Walls do not stop it there.
/// If it finds nothing to come up for, it nods off down there in the end.
/// </summary>
public sealed class Enemy11009Move : EnemyMove
{
    const float StaysDown = 90, WallIsNear = 0.7f;

    static readonly List<Collider> touched = [];

    ProgressThread? _thread;

    /// <summary>On its way below a wall.</summary>
    bool isByPassWall;

    /// <summary>Never: each halt would make it dig itself in anew, and it would not get away.</summary>
    public override bool IsWaiting => false;

    public override void OnInit()
    {
        base.OnInit();
        isByPassWall = false;
        // below the ground they only meet each other
        pathAgent.avoidedAs = pathAgent.avoids = 4;
        StartStuckTimer();
    }

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.Skill11009MoveDown, StandStill);
        own.Add(UnitEventName.Skill11009MoveUp, ComeUp);
    }

    public override void OnRemoveUnit()
    {
        base.OnRemoveUnit();
        _thread?.Dispose();
    }

    void StartStuckTimer() =>
        _thread = ThreadService.TimerInBattle(_thread, StaysDown, "below the ground").Subscribe(NodOff).AddTo(this).Start();

    void NodOff()
    {
        GoneAtOnce.Say("digger_falls", Object.Position);
        unit.HealthChange(float.MinValue);
    }

    protected override void OnMovement(UnitBattleInterface? target)
    {
        base.OnMovement(target);
        Hide(true);
    }

    protected override void OnAttack(UnitBattleInterface target)
    {
        base.OnAttack(target);
        Hide(false);
        StandStill();
    }

    /// <summary>Others would push it out of reach of what it came up for, and it would dig itself in again.</summary>
    void StandStill() => pathAgent.Enabled = false;

    void ComeUp()
    {
        StartStuckTimer();
        Hide(false);
        StandStill();
    }

    void Hide(bool below)
    {
        if (unit.State is { } state) state.isUnderGround = below;
        (unit as CharacterContainer)?.physic?.SetActiveCollider(!below);
    }

    public override void OnFixedStep()
    {
        if (unit == null || isFinishGame || !isMove || EffectInGameService.IsCC(unit)) return;
        if ((Time.Frame + unit.Unit.gId) % 6 == 0) isByPassWall = IsWallNear();
        pathAgent.Enabled = !isByPassWall;
        if (!isByPassWall || BattleManager.mainBuilding is not { } castle) return;
        Object.Position += (castle.UnitTransform.Position - Object.Position).UpTo(unit.GetStat(RPGStatType.MoveSpeed) * Time.Delta);
    }

    bool IsWallNear()
    {
        Physics.OverlapCircle(Object.Position, WallIsNear, Sight.Buildings, touched);
        foreach (var near in touched)
            if (near.Unit() is { } building && !Sight.NoWall(building.UnitId)) return true;
        return false;
    }
}
