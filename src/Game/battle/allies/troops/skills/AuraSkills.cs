namespace Lanternhold;

/// <summary>By night something surrounds it, and does its work at an interval.</summary>
public abstract class TroopAuraAbility : TroopMeleeAbility
{
    [Field(Required = true)] public Template? aura;

    Listeners? game;
    ProgressThread? thread;
    Use auraVfx;

    /// <summary>How far it reaches, and seconds between two of its works.</summary>
    [Field] public float radius, interval = 1;

    /// <summary>How much that hurts, in parts of its attack.</summary>
    [Field] public float damage;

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
        thread = ThreadService.IntervalInBattle(thread, interval, "aura").Subscribe(Execute).AddTo(this).Start();
        if (PoolService.Spawn<BattleComponent>(aura, Object.Position, parent: Object) is not { } area) return;
        auraVfx = new(area.Object);
        area.StartLogic(unit.Unit, radius: radius, isShowImpact: false, OnTriggerAction: Enter, OnEndTriggerAction: Leave);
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

    /// <summary>How far its blow reaches around whom it hits.</summary>
    [Field] public float swing;

    protected override void Execute()
    {
        var pain = damage * unit.GetStat(RPGStatType.MeleeDamage);
        PoolService.Spawn<BattleComponent>(expolder, Object.Position).StartLogic(unit.Unit, radius: radius, isShowImpact: false,
            OnTriggerAction: near => BattleManager.TakeDamageRaw(pain, near));
    }

    protected override void OnAttack()
    {
        SoundManager.Play(blowSound);
        if (Target is { } target) StrikeAll(around, target.UnitTransform.Position, swing, isOnGround: true);
    }
}

/// <summary>It is cold around him: enemies walk slower there, and do not feel well.</summary>
public sealed class TroopFrostGiantAbility : TroopAuraAbility
{
    /// <summary>What the cold adds to their speed, in parts of it.</summary>
    [Field] public float slow;

    RPGStatModifier? slowRpg;

    public override void OnInit()
    {
        slowRpg ??= U.GetRpgStatModifier(RPGStatModType.BasePercent, slow, this);
        base.OnInit();
    }

    protected override void Enter(UnitBattleInterface enemy) => BattleManager.BonusStats(enemy, RPGStatType.MoveSpeed, slowRpg);
    protected override void Leave(UnitBattleInterface enemy) => BattleManager.RemoveStat(enemy, RPGStatType.MoveSpeed, slowRpg);

    protected override void Execute()
    {
        if (Area?.unitStay is not { } inside) return;
        for (var i = inside.Count - 1; i >= 0; i--)
            if (i < inside.Count) BattleManager.TakeDamage(unit, inside[i], damage, AttackType.Other);
    }
}
