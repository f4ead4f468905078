namespace Lanternhold;

/// <summary>
/// Whom an enemy goes for: looks about once a second, over the whole map. With nobody in sight it goes for what the mode says, mostly the castle.
/// </summary>
public class EnemyDetectTarget(Sight sight, bool mindsHits = true) : ICharacterDetectTarget
{
    protected const float Interval = 1;

    readonly Grudge grudge = new();
    float timeCheck;

    public EnemyDetectTarget() : this(new Sight()) { }

    protected UnitBattleInterface? defaultTarget;

    protected override void SetupDefaultTarget() => defaultTarget = ModeService.GetDefaultTarget();

    public override void OnCreate() { }

    public override void OnInit()
    {
        grudge.Begin(unit, mindsHits);
        CheckForTargets();
        // those who came together look about one after the other
        timeCheck = Object.Id % 60 / 60f * Interval;
    }

    public override void OnRemoveUnit() => grudge.End();

    public override void OnLateFrame()
    {
        timeCheck += Time.Delta;
        if (timeCheck < Interval || unit == null) return;
        timeCheck = 0;
        CheckForTargets();
    }

    protected virtual void CheckForTargets() => sight.Look(Object.Position, Radius, tags, seekTargets);

    public override UnitBattleInterface? GetTarget() => unit == null ? null : grudge.Against ?? FirstAlive() ?? Alive(defaultTarget);

    protected UnitBattleInterface? FirstAlive()
    {
        for (var i = 0; i < seekTargets.Count; i++) if (!BattleManager.IsDie(seekTargets[i]) && !Thicket.Hides(seekTargets[i])) return seekTargets[i];
        return null;
    }

    protected static UnitBattleInterface? Alive(UnitBattleInterface? target) => BattleManager.IsDie(target) ? null : target;

    /// <summary>All whom it knows, whatever the count.</summary>
    public override List<UnitBattleInterface> GetTargetList(int count) => [.. seekTargets];
}
