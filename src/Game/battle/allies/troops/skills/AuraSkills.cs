namespace Lanternhold;

/// <summary>By night something surrounds it, and does its work at an interval.</summary>
public abstract class TroopAuraAbility : TroopMeleeAbility
{
    [Field(Required = true)] public Template? aura;

    Listeners? game;
    ProgressThread? thread;
    Use auraVfx;

    protected abstract float AuraRadius { get; }
    protected abstract float Interval { get; }

    /// <summary>Who is inside.</summary>
    protected BattleComponent? Area => auraVfx.Lasts ? auraVfx.Thing!.Get<BattleComponent>() : null;

    public override void OnInit()
    {
        base.OnInit();
        (game ??= new() { { EventName.GamePlay.StartNight, StartLogicBattle }, { EventName.GamePlay.FinishNight, StopLogicBattle } }).Begin(Buses.EventGamePlayManager);
        if (BattleManager.IsNight) StartLogicBattle();
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        game?.End();
        StopLogicBattle();
    }

    void StartLogicBattle()
    {
        StopLogicBattle();
        thread = ThreadService.IntervalInBattle(thread, Interval, "aura").Subscribe(Execute).AddTo(this).Start();
        if (PoolService.Spawn<BattleComponent>(aura, Object.Position, parent: Object) is not { } area) return;
        auraVfx = new(area.Object);
        area.StartLogic(unit.Unit, radius: AuraRadius, isShowImpact: false, OnTriggerAction: Enter, OnEndTriggerAction: Leave);
    }

    void StopLogicBattle()
    {
        thread?.Dispose();
        auraVfx.End();
    }

    protected virtual void Enter(UnitBattleInterface enemy) { }
    protected virtual void Leave(UnitBattleInterface enemy) { }
    protected abstract void Execute();
}

/// <summary>A drum that can be felt: a pulse hurts everybody around, and its blow everybody around its enemy.</summary>
public sealed class Troop21016Ability : TroopAuraAbility
{
    /// <summary>What is seen of the pulse, and who is struck with its enemy.</summary>
    [Field] public Template? expolder, around;

    protected override float Interval => config.a;
    protected override float AuraRadius => config.c;

    protected override void Execute()
    {
        var damage = config.b * unit.GetStat(RPGStatType.MeleeDamage);
        PoolService.Spawn<BattleComponent>(expolder, Object.Position).StartLogic(unit.Unit, radius: AuraRadius, isShowImpact: false,
            OnTriggerAction: near => BattleManager.TakeDamageRaw(damage, near));
    }

    protected override void OnAttack()
    {
        SoundManager.Play(BlowSound);
        if (Target is { } target) StrikeAll(around, target.UnitTransform.Position, config.d, isOnGround: true);
    }
}

/// <summary>It is cold around him: enemies walk slower there, and do not feel well.</summary>
public sealed class TroopFrostGiantAbility : TroopAuraAbility
{
    const float Reach = 2.2f;

    RPGStatModifier? slowRpg;

    protected override float Interval => config.b;
    protected override float AuraRadius => Reach;

    public override void OnInit()
    {
        slowRpg ??= U.GetRpgStatModifier(RPGStatModType.BasePercent, UnitAbilityService.GetAllyAbility(unit.UnitId, unit.Level)?.c ?? 0, this);
        base.OnInit();
    }

    protected override void Enter(UnitBattleInterface enemy) => BattleManager.BonusStats(enemy, RPGStatType.MoveSpeed, slowRpg);
    protected override void Leave(UnitBattleInterface enemy) => BattleManager.RemoveStat(enemy, RPGStatType.MoveSpeed, slowRpg);

    protected override void Execute()
    {
        if (Area?.unitStay is not { } inside) return;
        for (var i = inside.Count - 1; i >= 0; i--)
            if (i < inside.Count) BattleManager.TakeDamage(unit, inside[i], config.a, AttackType.Other);
    }
}
