namespace Lanternhold;

/// <summary>What a fighter has sent to somebody. Its records are used again, so that many archers cost no memory.</summary>
sealed class FighterShot
{
    static readonly Stack<FighterShot> free = new();

    readonly Action arrived, missed;
    UnitBattleInterface shooter = null!, target = null!;
    AutoDisable projectile = null!;
    Action<Vector2>? hit;
    Action? landed;
    bool bursts;

    FighterShot() => (arrived, missed) = (Arrive, Miss);

    /// <param name="hit">Instead of the shooter's own damage.</param>
    /// <param name="landed">After it.</param>
    /// <param name="bursts">It does the same where its target fell on the way.</param>
    public static void Send(BezierAttack mover, UnitBattleInterface shooter, UnitBattleInterface target, AutoDisable projectile, float speed,
        Action<Vector2>? hit, Action? landed, bool bursts)
    {
        var sent = free.TryPop(out var used) ? used : new();
        (sent.shooter, sent.target, sent.projectile, sent.hit, sent.landed, sent.bursts) = (shooter, target, projectile, hit, landed, bursts);
        mover.Run(target, projectile.Object, speed, sent.arrived, sent.missed);
    }

    void Arrive()
    {
        var (shooter, target, place, hit, landed) = (this.shooter, this.target, projectile.Object.Position, this.hit, this.landed);
        if (!BattleManager.IsDie(target) && !target.UnitId.IsBuilding()) projectile.ShowImpact(target);
        else projectile.ShowImpact(place);
        End();
        if (hit != null) hit(place);
        else BattleManager.TakeDamage(shooter, target);
        landed?.Invoke();
    }

    void Miss()
    {
        if (bursts && projectile.IsActive) Arrive();
        else
        {
            projectile.ShowImpact(projectile.Object.Position);
            End();
        }
    }

    void End()
    {
        var projectile = this.projectile;
        (shooter, target, this.projectile, hit, landed) = (null!, null!, null!, null, null);
        free.Push(this);
        projectile.Object.SetActive(false);
    }
}
