namespace Lanternhold;

/// <summary>
/// A great crossbow. It turns to its first target, and only then looses a bolt at each, straight and fast. Those who break buildings come first, then
/// the thick ones.
/// </summary>
public sealed class BuildingTowerBalista : BuildingRangeDetect
{
    /// <summary>Degrees a second.</summary>
    const float rotationSpeed = 560;

    readonly List<UnitBattleInterface> aimed = [];
    bool isLoaded;

    [Field(Required = true)] public Template bullet = null!;

    protected override (int, float) Rank(UnitBattleInterface other) =>
        (other.Unit.Object.Tag switch { "BuildingDestroyer" => 0, "Tanker" => 1, _ => 2 }, Distance(other));

    /// <summary>Chooses whom it will shoot at.</summary>
    protected override void Attack()
    {
        if (unit is not { CurrentHealth: > 0 } || GetTarget() == null) return;
        aimed.Clear();
        aimed.AddRange(GetTargetList(TargetCount));
        isLoaded = true;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (aimed.Count == 0) return;
        var wanted = (aimed[0].UnitTransform.Position - animator.Point(attackPoint)).Angle();
        var turn = MathF.IEEERemainder(wanted - animator.Aim, 360);
        var step = rotationSpeed * Time.Delta;
        animator.Aim += Math.Clamp(turn, -step, step);
        if (!isLoaded || MathF.Abs(turn) > step) return;
        isLoaded = false;
        PlayAttack();
    }

    protected override void Shoot()
    {
        foreach (var target in aimed)
        {
            if (BattleManager.IsDie(target)) continue;
            SoundBaseTowerAttack();
            TowerShot.SendBolt(unit!, target, bullet, GetAttackPoint());
        }
    }

    public override void Rest()
    {
        base.Rest();
        aimed.Clear();
        isLoaded = false;
    }
}
