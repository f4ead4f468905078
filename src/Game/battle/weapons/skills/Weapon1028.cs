namespace Lanternhold;

/// <summary>The pot lid. Thrown, it bounces on from everybody whom a blow of its wielder hits, and comes back to him.</summary>
public sealed class WeaponPassive1028 : LidWeaponPassive
{
    readonly MoveToTarget home = new();
    Listeners? heard;

    public WeaponPassive1028() => type = WeaponType.Weapon28;

    protected override float Speed => 10;

    protected override void OnInitData() => (heard = new()
    {
        { UnitEventName.BasicAttackTrigger, hit => { if (isInDurationActive && hit.defender is { } victim) Bounce(victim.UnitTransform.Position); } },
        { UnitEventName.LastRicochet, Return },
    }).Begin(unit.Observer);

    protected override void OnRemove() => heard?.End();

    void Return(Vector2 from)
    {
        if (isInDurationActive && PoolService.Spawn<AutoDisable>(objectPath + "_shield", from) is { } lid)
            home.Execute(lid.Object, unit.View.Place(UnitView.PassivePoint), 2 * Speed, () => PoolService.Despawn(lid), () => PoolService.Despawn(lid));
    }
}

/// <summary>The lid also flies far.</summary>
public sealed class WeaponActive1028 : LidWeaponActive
{
    public WeaponActive1028() => type = WeaponType.Weapon28;

    float radius => gActive;
    public override float Reach => unit.GetStat(RPGStatType.AttackRange) + radius;

    protected override void OnActive()
    {
        base.OnActive();
        Give(RPGStatType.AttackRange, RPGStatModType.BaseAdd, radius);
    }
}
