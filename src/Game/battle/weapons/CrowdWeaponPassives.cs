namespace Lanternhold;

/// <summary>A blow that reaches all who stand around its target.</summary>
public abstract class CrowdWeaponPassive : PassiveWeaponBase
{
    protected CrowdWeaponPassive() => damageType = DamageType.MeleeDamage;

    protected virtual float Damage => aPassive * lastAttack;

    /// <summary>How far it reaches; 0 for as far as its template says.</summary>
    protected virtual float Radius => 0;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (!BattleManager.IsDie(target)) Strike(target.UnitTransform.Position, Damage);
    }

    /// <param name="look">What its template is called beside that of the weapon: "_loud".</param>
    protected void Strike(Vector2 place, float damage, string look = "")
    {
        if (PoolService.Spawn<BattleComponent>(objectPath + look, place) is not { } blow) return;
        blow.StartLogic(unit.Unit, radius: Radius, isShowImpact: false, OnTriggerAction: one =>
        {
            Hit(one, damage, AttackType.BasicAttack);
            blow.ShowImpact(one, weapon.id);
        });
    }
}

/// <summary>One sweep for all whom its wielder can reach.</summary>
public abstract class SweepWeaponPassive : PassiveWeaponBase
{
    protected SweepWeaponPassive() => damageType = DamageType.MeleeDamage;

    /// <summary>What else it does to each of them.</summary>
    protected virtual void Touch(UnitBattleInterface one) { }

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var damage = aPassive * lastAttack;
        if (PoolService.Spawn<BattleComponent>(objectPath, unit.UnitTransform.Position) is not { } sweep) return;
        sweep.StartLogic(unit.Unit, target.UnitTransform, radius: unit.GetStat(RPGStatType.AttackRange), castPoint: attackPoint, isShowImpact: false,
            OnTriggerAction: one =>
            {
                Touch(one);
                Hit(one, damage, AttackType.BasicAttack);
                sweep.ShowImpact(one, weapon.id);
            });
    }
}
