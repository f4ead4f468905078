namespace Lanternhold;

/// <summary>Swings something heavy: it hurts everybody whom it touches.</summary>
public sealed class TroopFlailAbility : TroopAbility
{
    public TroopFlailAbility() => blowSound = SoundGamePlay.flail_swing;

    protected override void OnAttack()
    {
        SoundManager.Play(blowSound);
        StrikeAll(effectTemplate, Hand.Position);
    }
}

/// <summary>Ends the fight of whoever has little left, but for bosses.</summary>
public sealed class Troop21014JudgementAbility : TroopAbility
{
    /// <summary>What is seen of an end.</summary>
    [Field] public Template? instantKill;

    /// <summary>Up to which part of its health.</summary>
    [Field] public float HpDiePercent;

    protected override void OnAttack()
    {
        if (Target is not { } target) return;
        if (BattleManager.IsBoss(target) || target.CurrentHealth / target.MaxHealth > HpDiePercent) { Strike(target); return; }
        PoolService.Spawn(instantKill, target.UnitTransform.Position);
        target.HealthChange(-target.MaxHealth);
    }
}

/// <summary>
/// Whoever has walked for a while gathers speed, and dashes through the first enemy whom it meets: everybody on its way is hurt.
/// </summary>
public sealed class TroopRoyalKnightAbility : TroopAbility
{
    /// <summary>Seconds after which a dash is over, wherever it got to.</summary>
    const float Longest = 2;

    [Field] public Template? speedUp, charge;

    readonly MoveToPositionTime dash = new();
    readonly RPGStatModifier speedModifier = new(RPGStatModType.BaseAdd, 0);
    Listeners? heard;
    bool flagCharge, isUsingCharge;
    float timeCheck;
    Use vfxSpeedUp, vfxCharge;

    /// <summary>Seconds on foot until it is fast, and by how much.</summary>
    [Field] public float timeToStartCharge, chargeSpeed;

    /// <summary>How far it dashes, how much that hurts in parts of its attack, and how near to it.</summary>
    [Field] public float chargeDistanceMoveForward, chargeAttackPercent, chargeVfxScale = 1;

    public override void OnInit()
    {
        base.OnInit();
        speedModifier.Value = chargeSpeed;
        (timeCheck, flagCharge, isUsingCharge) = (0, false, false);
        (heard ??= new() { { UnitEventName.Move, MoveAnim }, { UnitEventName.Skill, RemoveCharge }, { UnitEventName.Attack, HandleCharge } }).Begin(unit.Observer);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        RemoveCharge();
        heard?.End();
    }

    void MoveAnim()
    {
        if (flagCharge || (timeCheck += Time.Delta) <= timeToStartCharge) return;
        flagCharge = true;
        BattleManager.BonusStats(unit, RPGStatType.MoveSpeed, speedModifier);
        unit.Observer.Emit(UnitEventName.Troop21013StartChargeAttack);
        vfxSpeedUp = new(PoolService.Spawn(speedUp, Object.Position, parent: Object));
    }

    void HandleCharge()
    {
        if (!flagCharge || isUsingCharge || Target is not { } target) return;
        isUsingCharge = true;
        var way = (target.UnitTransform.Position - Object.Position).Direction();
        var (rider, rate) = (unit, chargeAttackPercent);
        if (PoolService.Spawn<BattleComponent>(charge, Object.Position, parent: Object) is { } ram)
        {
            vfxCharge = new(ram.Object);
            ram.Object.Rotation = way.Angle();
            ram.StartLogic(unit.Unit, radius: chargeVfxScale, OnTriggerAction: met => BattleManager.TakeDamage(rider, met, rate, AttackType.Other));
        }
        Walks(false);
        dash.Execute(Object, Object.Position + way * chargeDistanceMoveForward, unit.GetStat(RPGStatType.MoveSpeed), Longest, RemoveCharge, RemoveCharge, isRotate: false);
    }

    void RemoveCharge()
    {
        vfxCharge.End();
        vfxSpeedUp.End();
        timeCheck = 0;
        if (isUsingCharge) Walks(true);
        if (!flagCharge) return;
        flagCharge = isUsingCharge = false;
        BattleManager.RemoveStat(unit, RPGStatType.MoveSpeed, speedModifier);
        unit.Observer.Emit(UnitEventName.Troop21013StopChargeAttack);
    }

    /// <summary>Meanwhile its feet have no say.</summary>
    void Walks(bool on) { if (Get<PathAgent>() is { } feet) feet.Enabled = on; }

    protected override void OnAttack() => Strike(Target);
}
