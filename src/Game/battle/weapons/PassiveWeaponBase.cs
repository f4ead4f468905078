namespace Lanternhold;

/// <summary>An offer to strike others with the same blow: call it with a target and the point where the blow begins.</summary>
public sealed record PassiveWeaponDelivery(Action<UnitBattleInterface?, SceneObject> execute, DamageType damageType);

/// <summary>The blow of a weapon. It may change while the weapon's skill is at work.</summary>
public abstract class PassiveWeaponBase : WeaponSkill
{
    PassiveWeaponDelivery? offer;
    Listeners? own;
    ProgressThread? effect;

    /// <summary>Its numbers, in the order of the rows.</summary>
    protected float aPassive, bPassive, cPassive, dPassive, ePassive, fPassive;

    /// <summary>The skill was used and is not ready yet; it is still at work.</summary>
    protected bool isActive { get; private set; }
    protected bool isInDurationActive { get; private set; }

    public override string GetLocalizeDes() => ItemService.GetLocalizePassive((int)type);

    public void InitData(WeaponBase weapon)
    {
        Init(weapon, "passive");
        offer = new(Execute, damageType);
        own = new()
        {
            { UnitEventName.ActiveSkillFail, () => isActive = false }, { UnitEventName.ActiveSkillSuccess, cast => (isActive, isInDurationActive, effect) = (true, true, cast.durationThread) },
            // it may be ready again before it is over
            { UnitEventName.ActiveSkillFinish, () => (isActive, isInDurationActive) = (false, isInDurationActive && effect is { IsRunning: true }) },
            { UnitEventName.FinishDurationActiveSkill, () => isInDurationActive = false },
        };
        own.Begin(unit.Observer);
        float Row(int i) => weapon.config.passiveStatConfigs.ElementAtOrDefault(i).passiveValue;
        (aPassive, bPassive, cPassive, dPassive, ePassive, fPassive) = (Row(0), Row(1), Row(2), Row(3), Row(4), Row(5));
        OnInitData();
        if (BattleManager.IsNight) OnInitInNight();
    }

    /// <summary>The same shot can be sent at others, too.</summary>
    public virtual bool CanBounce => damageType == DamageType.RangedDamage;

    protected virtual void OnInitData() { }
    protected virtual void OnInitInNight() { }
    protected virtual void OnStartNight() { }
    protected virtual void OnFinishNight() { }
    protected virtual void OnRemove() { }

    public void StartNight() => OnStartNight();

    public void FinishNight()
    {
        OnFinishNight();
        isInDurationActive = isActive = false;
    }

    public void Remove()
    {
        End();
        own?.End();
        OnRemove();
    }

    /// <summary>The wielder strikes.</summary>
    public void OnPassive()
    {
        PlayOne(Sounds?.keySoundPassive);
        HapticService.PlayLight();
        unit.Observer.Emit(UnitEventName.PassiveMulti, offer!);
        Passive();
    }

    /// <summary>At whom he was sent, mostly.</summary>
    protected virtual void Passive() => Execute(unit.Observer.Target, unit.View.Place(UnitView.PassivePoint));

    /// <summary>One blow at anybody.</summary>
    protected abstract void Execute(UnitBattleInterface? target, SceneObject attackPoint);
}

/// <summary>A blow with what is in the hand.</summary>
public abstract class MeleeWeaponPassive : PassiveWeaponBase
{
    const float Waist = 0.45f, Arm = 0.1f;

    protected MeleeWeaponPassive() => damageType = DamageType.MeleeDamage;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        Hit(target, aPassive * lastAttack, AttackType.BasicAttack);
        // drawn as a bow over the head, it is swung towards the target
        var way = (target.UnitTransform.Position - unit.UnitTransform.Position).Direction();
        if (PoolService.Spawn<BattleComponent>(objectPath, unit.UnitTransform.Position + new Vector2(0, Waist) + way * Arm, way.Angle() - 90) is not { } swing) return;
        swing.StartLogic(unit.Unit, target.UnitTransform, castPoint: attackPoint, isShowImpact: false);
        swing.ShowImpact(target, weapon.id);
    }
}

/// <summary>A shot that seeks its target.</summary>
public abstract class RangeWeaponPassive : PassiveWeaponBase
{
    readonly BezierAttack attack = new();

    protected RangeWeaponPassive() => damageType = DamageType.RangedDamage;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (!BattleManager.IsDie(target)) Shoot(attack, target, attackPoint, aPassive * lastAttack, AttackType.BasicAttack);
    }
}

/// <summary>A shot straight at its target.</summary>
public abstract class StraightWeaponPassive : PassiveWeaponBase
{
    readonly MoveToUnit flight = new();

    protected StraightWeaponPassive() => damageType = DamageType.RangedDamage;

    /// <summary>World units a second.</summary>
    protected abstract float Speed { get; }

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var damage = aPassive * lastAttack;
        Throw(flight, target, attackPoint, Speed, () => Hit(target, damage, AttackType.BasicAttack));
    }
}
