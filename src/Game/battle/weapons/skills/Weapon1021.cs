namespace Lanternhold;

/// <summary>The willow bow: an arrow that slows.</summary>
public sealed class WeaponPassive1021 : PassiveWeaponBase
{
    const float Speed = 30;

    readonly MoveToUnit flight = new();
    EffectBase slow = null!;

    public WeaponPassive1021() => (type, damageType) = (WeaponType.Weapon21, DamageType.RangedDamage);

    float passiveRangeDamagePercent => aPassive;
    float slowPercent => bPassive;
    float duration => cPassive;

    protected override void OnInitData() =>
        slow = EffectFactory.Get(EnumBase.EffectID.Slow)!.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, slowPercent, duration, unit);

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var damage = passiveRangeDamagePercent * lastAttack;
        Throw(flight, target, attackPoint, Speed, () =>
        {
            EffectInGameService.AddEffect(slow, target);
            Hit(target, damage, AttackType.BasicAttack);
        });
    }
}

/// <summary>A place in the shade. Friends rest there and get well; enemies get slow and weak.</summary>
public sealed class WeaponActive1021 : AimedWeaponActive
{
    /// <summary>Who is in the shade: of how many willows, and what comes over him again and again.</summary>
    sealed class Guest
    {
        public int Willows;
        public ProgressThread? Tick;
    }

    readonly Dictionary<UnitBattleInterface, Guest> guests = [];
    EffectBase slow = null!;
    RPGStatModifier weakness = null!;

    public WeaponActive1021() => (type, damageType) = (WeaponType.Weapon21, DamageType.RangedDamage);

    float healPercent => aActive;
    float slowPercent => bActive;
    float decreaseAttackPercent => cActive;
    float duration => dActive;
    float intervalTrigger => eActive;
    float radius => fActive;
    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Area, radius);

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        slow = EffectFactory.Get(EnumBase.EffectID.Slow)!.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, slowPercent, duration, unit);
        weakness = U.GetRpgStatModifier(RPGStatModType.BasePercent, decreaseAttackPercent, this);
    }

    protected override void OnActive()
    {
        Last(duration);
        PoolService.Spawn<BattleComponent>(objectPath, Aim ?? unit.UnitTransform.Position)
            .StartLogic(unit.Unit, radius: radius, existTime: duration, isShowImpact: false, OnTriggerAction: Enter, OnEndTriggerAction: Leave);
    }

    static bool IsFoe(UnitBattleInterface one) => one.UnitId.IsEnemy() || U.IsBoss(one.UnitId);

    void Enter(UnitBattleInterface one)
    {
        if (!IsFoe(one) && !one.UnitId.IsTroop()) return;
        if (!guests.TryGetValue(one, out var guest)) guests[one] = guest = new();
        if (++guest.Willows > 1) return;
        guest.Tick = ThreadService.IntervalInBattle(null, intervalTrigger, "willow").Subscribe(() => Rest(one)).Start();
        if (IsFoe(one)) BattleManager.BonusStats(one, RPGStatType.Attack, weakness);
    }

    void Rest(UnitBattleInterface one)
    {
        if (IsFoe(one)) EffectInGameService.AddEffect(slow, one);
        else one.HealthChange(one.MaxHealth * healPercent, isShowVfx: true);
    }

    void Leave(UnitBattleInterface one)
    {
        if (!guests.TryGetValue(one, out var guest) || --guest.Willows > 0) return;
        guests.Remove(one);
        guest.Tick?.Dispose();
        if (!IsFoe(one)) return;
        BattleManager.RemoveStat(one, RPGStatType.Attack, weakness);
        EffectInGameService.RemoveEffect(slow, one);
    }
}
