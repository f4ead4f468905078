namespace Lanternhold;

/// <summary>Whom an enemy can hit from where it stands; looks four or five times a second.</summary>
public class EnemyDetectToAttackBase : ICharacterAttackTarget
{
    static readonly Sight obstacles = new(Sight.Buildings, 1);
    static readonly List<UnitBattleInterface> seen = [];
    static readonly List<string> anybody = [];

    readonly Sight sight;
    readonly bool mindsHits;
    readonly Grudge grudge = new();
    float timeCheck, interval = 0.2f;
    UnitBattleInterface? obstacle;
    double obstacleUntil;

    public EnemyDetectToAttackBase() : this(new(capacity: 30)) { }

    protected EnemyDetectToAttackBase(Sight sight, bool mindsHits = true) => (this.sight, this.mindsHits, layers) = (sight, mindsHits, sight.layers);

    /// <summary>Its reach, as of its spawning.</summary>
    protected float radius = 1;
    protected override float Radius => radius;
    public void SetRadius(float radius) => this.radius = radius;

    public override void OnCreate() { }

    public override void OnInit()
    {
        radius = MathF.Max(1, unit.GetStat(RPGStatType.AttackRange));
        grudge.Begin(unit, mindsHits);
    }

    public override void RemoveUnit()
    {
        grudge.End();
        obstacle = null;
        base.RemoveUnit();
    }

    public override void OnFrame()
    {
        timeCheck += Time.Delta;
        if (timeCheck < interval || unit == null) return;
        // those who came together look one after the other
        (timeCheck, interval) = (0, Rng.Game.Range(0.2f, 0.25f));
        CheckForTargets();
    }

    protected virtual void CheckForTargets() => sight.Seek(Object.Position, Radius, tags, seekTargets);

    /// <summary>The list is renewed often; the middle of a large building may lie out of reach.</summary>
    protected override bool IsLost(UnitBattleInterface target) => BattleManager.IsDie(target);

    public override UnitBattleInterface? GetTarget() => unit == null ? null : Choose() ?? Obstacle;

    /// <summary>Whom of those in reach it hits.</summary>
    protected virtual UnitBattleInterface? Choose() => grudge.Against is { } held && IsNear(held, 1) ? held : FirstAlive();

    protected UnitBattleInterface? FirstAlive()
    {
        for (var i = 0; i < seekTargets.Count; i++) if (!BattleManager.IsDie(seekTargets[i])) return seekTargets[i];
        return null;
    }

    /// <summary>In reach, or a little beyond it: so much is added to the square of the distance.</summary>
    protected bool IsNear(UnitBattleInterface target, float more) =>
        Vector2.DistanceSquared(unit.UnitTransform.Position, target.UnitTransform.Position) <= radius * radius + more;

    // ---- what is in the way

    public override UnitBattleInterface? Obstacle => Time.Now < obstacleUntil && !BattleManager.IsDie(obstacle) ? obstacle : null;

    /// <summary>Its way is closed: for some seconds it hits what stands before it, whatever it likes otherwise.</summary>
    public void BreakThrough()
    {
        obstacles.Look(Object.Position, radius + 0.5f, anybody, seen);
        if (seen.Count > 0) (obstacle, obstacleUntil) = (seen[0], Time.Now + 2);
    }
}
