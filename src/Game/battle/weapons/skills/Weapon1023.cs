namespace Lanternhold;

/// <summary>The brass knocker: knock, knock, for all around its target.</summary>
public sealed class WeaponPassive1023 : CrowdWeaponPassive
{
    /// <summary>Seconds from one knock to the other.</summary>
    const float Pause = 0.18f;

    public WeaponPassive1023() => type = WeaponType.Weapon23;

    /// <summary>Each does half.</summary>
    protected override float Damage => base.Damage / 2;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (!BattleManager.IsDie(target)) Knock(target.UnitTransform.Position, Damage).Forget("The second knock");
    }

    async Task Knock(Vector2 door, float damage)
    {
        Strike(door, damage);
        await Wait.Seconds(Pause, Clock.Scaled, SceneLoadAsync.WhileScene);
        if (BattleManager.IsNight && !BattleManager.IsDie(unit)) Strike(door, damage);
    }
}

/// <summary>One knock, right before its wielder, and nobody answers for a long while.</summary>
public sealed class WeaponActive1023 : StunWeaponActive
{
    public WeaponActive1023() => type = WeaponType.Weapon23;

    public override float Reach => 1.8f * radius;
    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Line, .5f);

    public override StruckPlace Struck => new(unit.UnitTransform.Position + Way * (radius * .8f), radius);
}
