namespace Lanternhold;

/// <summary>The split lightning: a short, sharp strike.</summary>
public sealed class WeaponPassive1011 : MeleeWeaponPassive
{
    public WeaponPassive1011() => type = WeaponType.Weapon11;
}

/// <summary>Lightning along a line, and a moment later a crack in the ground below it, which goes on hurting.</summary>
public sealed class WeaponActive1011 : AimedWeaponActive
{
    /// <summary>Seconds from the lightning to the crack, whatever the game speed.</summary>
    const float Delay = 0.3f;

    /// <summary>Length of the mark, and of both drawings, at their own size.</summary>
    const float MarkLength = 6, Length = 5;

    public WeaponActive1011() => (type, damageType) = (WeaponType.Weapon11, DamageType.MeleeDamage);

    float attackPercent => aActive;
    float distance => bActive;
    public override float Reach => distance;
    public override StruckPlace Struck => Ahead(distance, distance / Length / 2);
    float attackPercentCrack => eActive;
    float intervalDealDamageCrack => fActive;

    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Line, distance / MarkLength);

    protected override void OnActive() => Split(unit.UnitTransform.Position, Way.Angle()).Forget("The crack of the split lightning");

    async Task Split(Vector2 from, float angle)
    {
        Strike(objectPath, from, angle, attackPercent, 0);
        await Wait.Seconds(Delay, Clock.Unscaled, SceneLoadAsync.WhileScene);
        if (BattleManager.IsNight) Strike(objectPath + "_crack", from, angle, attackPercentCrack, intervalDealDamageCrack);
    }

    void Strike(string path, Vector2 from, float angle, float part, float interval)
    {
        if (PoolService.Spawn<BattleComponent>(path, from, angle) is not { } line) return;
        line.StartLogic(unit.Unit, radius: distance / Length, isShowImpact: false, intervalOnOffCollider: interval, OnTriggerAction: one =>
        {
            Hit(one, part * lastAttack, AttackType.Active);
            line.ShowImpact(one, weapon.id);
        });
    }
}
