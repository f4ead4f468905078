namespace Lanternhold;

/// <summary>Something heavy or loud that hurts and stuns whom it reaches. Each has its own place, and its template the time that it takes.</summary>
public abstract class StunWeaponActive : AimedWeaponActive
{
    readonly EffectBase stun = EffectFactory.Get(EnumBase.EffectID.Stun)!;

    protected StunWeaponActive() => damageType = DamageType.MeleeDamage;

    float attackPercent => aActive;
    float durationStun => bActive;
    protected float radius => cActive;
    public override float Reach => radius;
    public override StruckPlace Struck => Around(radius);

    protected override (IndicatorActiveType Shape, float Size)? Mark => null;

    protected override void OnActive() => Land(Struck.From, radius);

    /// <param name="part">How much of its damage each hit does.</param>
    /// <param name="struck">Whom others of the same cast have hit: they leave them alone.</param>
    protected void Land(Vector2 place, float reach, float part = 1, SceneObject? parent = null, HashSet<UnitBattleInterface>? struck = null)
    {
        if (PoolService.Spawn<BattleComponent>(objectPath, place, parent: parent) is not { } blow) return;
        stun.SetDuration(durationStun, this);
        blow.StartLogic(unit.Unit, radius: reach, isShowImpact: false, intervalOnOffCollider: Interval, OnTriggerAction: one =>
        {
            if (struck?.Add(one) == false) return;
            Hit(one, attackPercent * part * lastAttack, AttackType.Active);
            EffectInGameService.AddEffect(stun, one);
            blow.ShowImpact(one, weapon.id);
        });
    }

    /// <summary>Seconds between two hits of one that strikes again and again.</summary>
    protected virtual float Interval => 0;
}
