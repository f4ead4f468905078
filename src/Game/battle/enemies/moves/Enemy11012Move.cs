namespace Lanternhold;

/// <summary>In the block it walks to its place beside the leader, else like any other.</summary>
public sealed class Enemy11012Move : EnemyMove
{
    Enemy11012DataContainer? member;

    /// <summary>On its way with the block.</summary>
    public bool IsMarching { get; private set; }

    public override void OnInit()
    {
        base.OnInit();
        member = unit as Enemy11012DataContainer;
        IsMarching = false;
    }

    protected override void OnMovement(UnitBattleInterface? target) { if (member is not { IsRegroup: true }) base.OnMovement(target); }

    public override void OnFixedStep()
    {
        var isRegroup = member is { IsRegroup: true } && !isFinishGame && !BattleManager.IsDie(member);
        // who has just left the block finds its own way
        if (isRegroup == pathAgent.Enabled && !EffectInGameService.IsCC(unit)) pathAgent.Enabled = !isRegroup;
        IsMarching = false;
        if (!isRegroup || EffectInGameService.IsCC(unit)) return;
        var place = member!.Parent.UnitTransform.Position + member.point;
        var way = place - Object.Position;
        var step = unit.GetStat(RPGStatType.MoveSpeed) * Time.Delta;
        if (way.LengthSquared() < 1e-6f) return;
        IsMarching = true;
        TurnTo(place.X);
        Object.Position = way.Length() <= step ? place : Object.Position + way.Direction() * step;
    }
}
