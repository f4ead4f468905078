namespace Lanternhold;

/// <summary>A lid for a shield: a plain blow, but while its skill is at work it flies, and bounces on from whom it hits.</summary>
public abstract class LidWeaponPassive : PassiveWeaponBase
{
    readonly MoveToUnit flight = new();

    protected LidWeaponPassive() => damageType = DamageType.MeleeDamage;

    float passiveMeleeDamage => aPassive;

    /// <summary>World units a second.</summary>
    protected abstract float Speed { get; }
    protected LidWeaponActive Skill => (LidWeaponActive)weapon.active!;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        if (isInDurationActive)
        {
            var damage = Skill.attackPercent * lastAttack;
            Throw(flight, target, attackPoint, Speed, () => Land(target, damage), objectPath + "_shield");
            return;
        }
        Hit(target, passiveMeleeDamage * lastAttack, AttackType.BasicAttack);
        if (PoolService.Spawn<AutoDisable>(objectPath, target.UnitTransform.Position) is { } blow) blow.ShowImpact(target, weapon.id);
    }

    /// <summary>A thrown lid has reached its first target.</summary>
    protected virtual void Land(UnitBattleInterface target, float damage) => Hit(target, damage, AttackType.BasicAttack);

    /// <summary>It goes on from there, from one to the next.</summary>
    protected void Bounce(Vector2 from)
    {
        var damage = Skill.attackPercent * lastAttack;
        if (PoolService.Spawn<BattleComponent>(objectPath + "_shield_ricochet", from) is not { } lid) return;
        lid.StartLogic(unit.Unit, isShowImpact: false);
        lid.ModifyMechanicProperty(new()
        {
            bulletCount = Skill.numberRicochet,
            success = id =>
            {
                if (BattleManager.GetUnitBattle(id) is not { } one) return;
                Hit(one, damage, AttackType.Active);
                PlayOne(Sounds?.keySoundImpact);
            },
        });
    }
}

/// <summary>For a moment nothing hurts its wielder, and for a while he throws faster.</summary>
public abstract class LidWeaponActive : LastingWeaponActive
{
    readonly EffectBase invicibleShield = EffectFactory.Get(EnumBase.EffectID.InvincibleShield)!;

    protected LidWeaponActive() => damageType = DamageType.MeleeDamage;

    float blockTime => aActive;
    float attackSpeedPercent => bActive;

    /// <summary>Of a thrown lid and of each of its bounces.</summary>
    public float attackPercent => cActive;
    public float numberRicochet => dActive;
    protected override float duration => eActive;

    protected override void OnActive()
    {
        base.OnActive();
        EffectInGameService.AddEffect(invicibleShield.SetValue(blockTime, 0, this), unit);
        Give(RPGStatType.AttackSpeed, RPGStatModType.BasePercent, attackSpeedPercent);
    }

    protected override void OnFinishDuration()
    {
        base.OnFinishDuration();
        EffectInGameService.RemoveEffect(invicibleShield, unit);
    }
}
