namespace Lanternhold;

// Who marches with a leader has no will of its own: it goes for those whom he can hit. Without one it is like any other.

public sealed class Enemy11012DetectTarget() : EnemyDetectTarget(new(), mindsHits: false)
{
    protected override void SetupDefaultTarget()
    {
        base.SetupDefaultTarget();
        if (unit is Enemy11012DataContainer) defaultTarget = null;
    }

    protected override void CheckForTargets()
    {
        if (unit is not Enemy11012DataContainer member)
        {
            base.CheckForTargets();
            return;
        }
        seekTargets.Clear();
        if (member.IsRegroup) return;
        seekTargets.AddRange(member.Parent.GetDetectTargetToAttackList(10));
        seekTargets.Sort((a, b) => DistanceTo(a).CompareTo(DistanceTo(b)));
    }

    public override UnitBattleInterface? GetTarget() => unit is not Enemy11012DataContainer member ? base.GetTarget()
        : member.IsRegroup ? null : base.GetTarget() ?? member.Parent.GetTargetToAttack();
}

public sealed class Enemy11012ToAttackTarget() : EnemyDetectToAttackBase(new(capacity: 30), mindsHits: false)
{
    public override UnitBattleInterface? GetTarget() => unit is Enemy11012DataContainer { IsRegroup: true } ? null : base.GetTarget();
}
