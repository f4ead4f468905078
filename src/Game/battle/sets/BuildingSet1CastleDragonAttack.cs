namespace Lanternhold;

/// <summary>
/// The dragon on the castle. While the guards go on shooting it spits fire balls, which burst. Who comes close is breathed at: a flame
/// sweeps over him and all beside him, and sets them on fire. Then the dragon has to catch its breath.
/// </summary>
public sealed class BuildingSet1CastleDragonAttack : BuildingTowerBasicAttack
{
    const float intervalDetectFlameTarget = .33f;
    const string basicAttackProjectile = "GamePlay/BuildingSet/building_set_1_castle_basic_attack_projectile",
        basicAttackExploder = "GamePlay/BuildingSet/building_set_1_castle_basic_attack_exploder", flameAttack = "GamePlay/BuildingSet/building_set_1_castle_flame_attack";

    readonly MoveToTarget flight = new();
    readonly EffectBase burnEffect = EffectFactory.Get(EnumBase.EffectID.Burning)!;
    BuildingSetDelivery? config;
    ProgressThread? threadFlameAttack;
    BattleComponent? flame;
    double flameBegan, flameEnds, readyAt;
    float startAngle, endAngle;
    bool isFlameAttack;

    /// <summary>The mouth of the dragon.</summary>
    [Field(Names = typeof(RigSlot))] public string flameShootPoint = "";

    float basicAttackDamagePercent => config![0];
    float basicAttackScale => config![1];
    float basicAttackSpeed => config![2];
    float flameRangeDetect => config![3];
    float flameScale => config![4];
    float flameCooldown => config![5];
    float flameDuration => config![6];
    float flameStartAngleBonus => config![7];
    float flameEndAngleBonus => config![8];
    float flameBurnDuration => config![9];
    float flameBurnDamagePercent => config![10];
    float flameBurnInterval => config![11];

    float Damage => Stat(RPGStatType.RangeDamage);
    bool IsBreathing => Time.Now < flameEnds;

    public override void SetBattle()
    {
        SoundManager.PlaySoundGamePlay("dragon_wakes");
        config = BuildingSetInGameService.Of(unit!);
        base.SetBattle();
        threadFlameAttack = ThreadService.IntervalInBattle(threadFlameAttack, intervalDetectFlameTarget, nameof(BuildingSet1CastleDragonAttack)).Subscribe(DetectFlameTarget).AddTo(this).Start();
    }

    public override void Rest()
    {
        base.Rest();
        threadFlameAttack?.Dispose();
        (flame, isFlameAttack, flameEnds, readyAt) = (null, false, 0, 0);
    }

    void DetectFlameTarget()
    {
        if (isFlameAttack || Time.Now < readyAt || GetTarget() is not { } target || Distance(target) > MathF.Pow(flameRangeDetect * flameScale, 2)) return;
        isFlameAttack = true;
        PlayAttack();
    }

    protected override void Shoot()
    {
        base.Shoot();
        if (IsBreathing || unit is not { CurrentHealth: > 0 } castle) return;
        if (isFlameAttack) Breathe(castle);
        else foreach (var target in GetTargetList(TargetCount)) Spit(castle, target);
    }

    void Spit(BuildingDataContainer castle, UnitBattleInterface target)
    {
        if (PoolService.Spawn<AutoDisable>(basicAttackProjectile, animator.Point(flameShootPoint)) is not { } ball) return;
        flight.Execute(ball.Object, target.UnitTransform, basicAttackSpeed, Burst, Land);

        void Burst()
        {
            var place = ball.Object.Position;
            Land();
            PoolService.Spawn<BattleComponent>(basicAttackExploder, place).StartLogic(castle.Unit, radius: basicAttackScale,
                OnTriggerAction: enemy => BattleManager.TakeDamageByBuilding(castle, Damage * basicAttackDamagePercent, enemy, DamageType.MeleeDamage));
        }
        void Land()
        {
            if (!ball.Exists()) return;
            ball.ShowImpact(ball.Object.Position);
            PoolService.Despawn(ball);
        }
    }

    // ---- the flame

    void Breathe(BuildingDataContainer castle)
    {
        isFlameAttack = false;
        if (GetTarget() is not { } target) return;
        var mouth = animator.Point(flameShootPoint);
        var way = target.UnitTransform.Position - mouth;
        (startAngle, endAngle) = (way.Angle() + flameStartAngleBonus, way.Angle() + flameEndAngleBonus);
        // it always sweeps downwards
        if (way.X < 0) (startAngle, endAngle) = (endAngle, startAngle);
        (flameBegan, flameEnds, readyAt) = (Time.Now, Time.Now + flameDuration, Time.Now + flameDuration + flameCooldown);
        burnEffect.SetValue(Damage * flameBurnDamagePercent, flameBurnDuration, castle, flameBurnInterval);
        flame = PoolService.Spawn<BattleComponent>(flameAttack, mouth, startAngle);
        flame.StartLogic(castle.Unit, radius: flameScale, existTime: flameDuration, OnTriggerAction: enemy => EffectInGameService.AddEffect(burnEffect, enemy));
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (IsBreathing && flame.Exists()) flame.Object.Rotation = startAngle + (endAngle - startAngle) * (float)((Time.Now - flameBegan) / flameDuration);
    }
}
