namespace Lanternhold;

/// <summary>
/// Whom an enemy goes for: looks about over the whole map, once a second while it wants to know; who fights does not. With nobody in sight it goes for what the mode says, mostly the castle.
/// </summary>
public class EnemyDetectTarget(Sight sight, bool mindsHits = true) : ICharacterDetectTarget
{
    protected const float Interval = 1;

    readonly Grudge grudge = new();
    double next;

    public EnemyDetectTarget() : this(new Sight()) { }

    protected UnitBattleInterface? defaultTarget;

    protected override void SetupDefaultTarget() => defaultTarget = ModeService.GetDefaultTarget();

    public override void OnCreate() { }

    public override void OnInit()
    {
        grudge.Begin(unit, mindsHits);
        CheckForTargets();
        // those who came together look about one after the other
        next = Time.Now + (1 - unit!.Unit.gId % 60 / 60f) * Interval;
    }

    public override void OnRemoveUnit() => grudge.End();

    // not by itself
    public override void OnLateFrame() { }

    /// <summary>Before whatever it knows is asked for.</summary>
    void LookAbout()
    {
        if (Time.Now < next || unit == null) return;
        next = Time.Now + Interval;
        CheckForTargets();
    }

    protected virtual void CheckForTargets() => sight.Seek(Object.Position, Radius, tags, seekTargets);

    public override UnitBattleInterface? GetTarget() => unit == null ? null : grudge.Against ?? FirstAlive() ?? Alive(defaultTarget);

    protected UnitBattleInterface? FirstAlive()
    {
        LookAbout();
        for (var i = 0; i < seekTargets.Count; i++) if (!BattleManager.IsDie(seekTargets[i]) && !Thicket.Hides(seekTargets[i])) return seekTargets[i];
        return null;
    }

    protected static UnitBattleInterface? Alive(UnitBattleInterface? target) => BattleManager.IsDie(target) ? null : target;

    /// <summary>All whom it knows, whatever the count.</summary>
    public override List<UnitBattleInterface> GetTargetList(int count)
    {
        LookAbout();
        return [.. seekTargets];
    }
}
