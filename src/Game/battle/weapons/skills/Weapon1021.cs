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
    float radius => dPassive;

    protected override void OnInitData() =>
        slow = EffectFactory.Get(EnumBase.EffectID.Slow)!.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, slowPercent, duration, unit);

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var damage = passiveRangeDamagePercent * lastAttack;
        Throw(flight, target, attackPoint, Speed, () =>
        {
            var beside = Told(UnitEventName.Perk1021DivineActive).IsTold ? BattleManager.GetAllEnemyInDistance(target.UnitTransform.Position, radius).ToArray() : [];
            EffectInGameService.AddEffect(slow, target);
            Hit(target, damage, AttackType.BasicAttack);
            foreach (var one in beside)
            {
                if (one == target || BattleManager.IsDie(one)) continue;
                EffectInGameService.AddEffect(slow, one);
                Hit(one, damage, AttackType.Active);
            }
        });
    }
}

/// <summary>A willow shoots up among enemies and whips them. In its shade friends rest and get well; enemies get slow and weak.</summary>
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
    ProgressThread? ownShade;

    public WeaponActive1021() => (type, damageType) = (WeaponType.Weapon21, DamageType.RangedDamage);

    public override bool HelpsSomebody => HasFriends;
    public override StruckPlace Struck => new(Among, radius);

    float healPercent => aActive;
    float slowPercent => bActive;
    float decreaseAttackPercent => cActive;
    float duration => dActive;
    float intervalTrigger => eActive;
    float radius => fActive;
    float whipPercent => hActive;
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
        // with a perk it reaches its wielder wherever he is
        if (Told(UnitEventName.Perk1021DivineActive).IsTold) ownShade = ThreadService.IntervalInBattle(ownShade, intervalTrigger, "willow").Subscribe(() => Rest(unit)).Start();
        if (PoolService.Spawn<BattleComponent>(objectPath, Among) is not { } willow) return;
        willow.StartLogic(unit.Unit, radius: radius, existTime: duration, isShowImpact: false, OnTriggerAction: Enter, OnEndTriggerAction: Leave);
        Burst(willow, whipPercent);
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
        else
        {
            one.HealthChange(one.MaxHealth * healPercent, isShowVfx: true);
            unit.Observer.Emit(UnitEventName.Perk1021Active, one);
        }
    }

    protected override void OnFinishDuration() => ownShade?.Dispose();
    protected override void OnDie() => ownShade?.Dispose();

    public override void Dispose()
    {
        base.Dispose();
        ownShade?.Dispose();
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
