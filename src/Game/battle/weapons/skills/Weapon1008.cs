namespace Lanternhold;

/// <summary>The toad staff: a damp knock for all in reach, which makes them ill.</summary>
public sealed class WeaponPassive1008 : SweepWeaponPassive
{
    readonly EffectBase effectPoison = EffectFactory.Get(EnumBase.EffectID.Poison)!;

    public WeaponPassive1008() => type = WeaponType.Weapon8;

    float damageDotPercent => bPassive;
    float intervalDealDamage => cPassive;
    float duration => dPassive;
    float maxStack => ePassive;

    protected override void Touch(UnitBattleInterface one) => EffectInGameService.AddEffect(
        effectPoison.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, damageDotPercent * lastAttack, duration, unit, (int)maxStack, intervalExecute: intervalDealDamage), one);
}

/// <summary>For a while toads drop in on enemies around. Each leaves a puddle that poisons who stands in it, more and more.</summary>
public sealed class WeaponActive1008 : ActiveWeaponBase
{
    readonly EffectBase effectPoison = EffectFactory.Get(EnumBase.EffectID.Poison)!;
    ProgressThread? progressThread;

    public WeaponActive1008() => (type, damageType) = (WeaponType.Weapon8, DamageType.MeleeDamage);

    float damagePercent => aActive;
    float radius => bActive;
    public override float Reach => radius;
    float intervalDealDamage => cActive;
    float duration => dActive;
    float maxStack => eActive;
    float intervalSpawn => fActive;
    float durationEffect => gActive;
    float scale => jActive;
    float poisonDamage => kActive;

    protected override void OnActive()
    {
        progressThread = ThreadService.IntervalInBattle(progressThread, intervalSpawn, "toads").Subscribe(DropToad).Start();
        Last(durationEffect);
        DropToad();
    }

    void DropToad()
    {
        // a boss whom he strikes is meant, and nobody beside him
        if ((unit.GetTargetToAttack() is { } own && BattleManager.IsBoss(own) && Reaches(own) ? own : U.GetRandom(BattleManager.enemyList.FindAll(one => Reaches(one)))) is not { } target) return;
        var place = target.UnitTransform.Position;
        var toad = PoolService.Spawn<BattleComponent>(objectPath, place);
        toad.StartLogic(unit.Unit, radius: scale, isShowImpact: false, OnTriggerAction: one =>
        {
            Hit(one, damagePercent * lastAttack, AttackType.Active);
            toad!.ShowImpact(one, weapon.id);
        });
        PoolService.Spawn<BattleComponent>(objectPath + "_poison", place)
            .StartLogic(unit.Unit, radius: scale, isShowImpact: false, intervalOnOffCollider: intervalDealDamage, OnTriggerAction: one => EffectInGameService.AddEffect(
                effectPoison.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, poisonDamage * lastAttack, duration, unit, (int)maxStack, intervalExecute: intervalDealDamage), one));
    }

    protected override void OnFinishDuration() => progressThread?.Dispose();
    protected override void OnDie() => progressThread?.Dispose();

    public override void Dispose()
    {
        base.Dispose();
        progressThread?.Dispose();
    }
}
