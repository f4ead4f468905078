namespace Lanternhold;

/// <summary>The stopped watch: it leaves a small clock where its target stands. The clock ticks, then it goes off.</summary>
public sealed class WeaponPassive1030 : PassiveWeaponBase
{
    /// <summary>Who stands at a clock: two of them tick no harder than one.</summary>
    readonly List<UnitBattleInterface> listEnemy = [];
    readonly List<ProgressThread> clocks = [];
    ProgressThread? threadDealDamage;
    Listeners? heard;

    public WeaponPassive1030() => (type, damageType) = (WeaponType.Weapon30, DamageType.MeleeDamage);

    float attackPercent => aPassive;
    float intervalDealDamage => bPassive;
    float timer => cPassive;
    float damageExploder => dPassive;
    float radius => ePassive;
    float radiusExploder => fPassive;

    protected override void OnInitData() =>
        (heard = new() { { UnitEventName.Perk1030UniqueActive, one => Execute(one, unit.View.Place(UnitView.PassivePoint)) } }).Begin(unit.Observer);
    protected override void OnInitInNight() => OnStartNight();
    protected override void OnStartNight() => threadDealDamage = ThreadService.IntervalInBattle(threadDealDamage, intervalDealDamage, "clocks").Subscribe(Tick).Start();
    protected override void OnFinishNight() => Reset();
    protected override void OnRemove()
    {
        heard?.End();
        Reset();
    }

    void Reset()
    {
        foreach (var clock in clocks) clock.Dispose();
        threadDealDamage?.Dispose();
        clocks.Clear();
        listEnemy.Clear();
    }

    /// <summary>A clock that goes off is the blow.</summary>
    void Tick()
    {
        foreach (var one in listEnemy.ToArray()) Hit(one, attackPercent * lastAttack, AttackType.BasicAttack, isBlow: false);
    }

    /// <summary>A perk makes it several.</summary>
    protected override void Passive()
    {
        var targets = (int)Told(UnitEventName.Perk1030Divine).a;
        if (targets == 0) base.Passive();
        else foreach (var target in unit.GetDetectTargetList(targets)) Execute(target, unit.View.Place(UnitView.PassivePoint));
    }

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var place = target.UnitTransform.Position;
        PoolService.Spawn<BattleComponent>(objectPath, place).StartLogic(unit.Unit, radius: radius, existTime: timer, isShowImpact: false,
            OnTriggerAction: one => { if (!listEnemy.Contains(one)) listEnemy.Add(one); }, OnEndTriggerAction: one => listEnemy.Remove(one));
        ProgressThread? clock = null;
        clocks.Add(clock = ThreadService.TimerInBattle(null, timer, "clock").Subscribe(() =>
        {
            clocks.Remove(clock!);
            // it was meant for him, wherever he is by now
            GoOff(BattleManager.IsDie(target) ? place : target.UnitTransform.Position);
        }).Start());
    }

    void GoOff(Vector2 place)
    {
        var damage = damageExploder * lastAttack;
        if (PoolService.Spawn<BattleComponent>(objectPath + "_exploder", place) is not { } alarm) return;
        alarm.StartLogic(unit.Unit, radius: radiusExploder, isShowImpact: false, OnTriggerAction: one =>
        {
            Hit(one, damage, AttackType.BasicAttack);
            alarm.ShowImpact(one, weapon.id);
        });
    }
}

/// <summary>A place where time stands still. Whoever is in it takes more damage.</summary>
public sealed class WeaponActive1030 : AimedWeaponActive
{
    public WeaponActive1030() => (type, damageType) = (WeaponType.Weapon30, DamageType.RangedDamage);

    float duration => aActive;
    float attackPercent => bActive;
    float radius => dActive;
    public override float Reach => radius;
    public override StruckPlace Struck => new(Among, radius);
    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Area, radius);

    protected override void OnActive()
    {
        // with a perk the place lasts longer; whoever leaves it, or is left by it, is free at once
        var still = EffectFactory.Get(EnumBase.EffectID.TimeStop)!.SetDuration(2 * duration, this);
        var amplifier = new DamageAmplifier();
        amplifier.Init(attackPercent, DamageAmplifierType.Percent);
        PoolService.Spawn<BattleComponent>(objectPath, Among).StartLogic(unit.Unit, radius: radius, existTime: duration, isShowImpact: false,
            OnTriggerAction: one =>
            {
                EffectInGameService.AddEffect(still, one);
                amplifier.Execute(one);
            },
            OnEndTriggerAction: one =>
            {
                EffectInGameService.RemoveEffect(still, one);
                amplifier.Remove(one);
            },
            OnDisableLogic: amplifier.RemoveAll);
    }
}
