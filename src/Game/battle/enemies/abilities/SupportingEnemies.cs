namespace Lanternhold;

// Enemies that help others.

/// <summary>Makes others faster, once. Several of a kind do not add up.</summary>
public abstract class HastingAbility : EnemyMeleeAbility
{
    [Field] public Template? auraTemplate;

    static readonly Dictionary<int, RPGStatModifier> shared = [];

    static HastingAbility() => Host.AtEnd(shared.Clear);

    /// <summary>What one battle has made does not reach the next.</summary>
    sealed class Service() : BattleService(end: shared.Clear);

    ProgressThread? _thread;
    Use vfx;

    /// <summary>Seconds until it does so.</summary>
    [Field] public float delay = 2;

    /// <summary>How far it is heard, and by which part of their speed they are faster.</summary>
    [Field] public float radius, faster;

    protected virtual bool Helps(UnitBattleInterface other) => true;

    public override void OnInit()
    {
        base.OnInit();
        _thread = ThreadService.TimerInBattle(_thread, delay, "haste").Subscribe(Execute).Start();
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        _thread?.Dispose();
        vfx.End();
    }

    void Execute()
    {
        if (!BattleManager.IsNight || BattleManager.IsDie(unit)) return;
        Cast(1);
        if (!shared.TryGetValue(unit.UnitId, out var haste)) haste = shared[unit.UnitId] = new(RPGStatModType.BasePercent, faster, this);
        var aura = PoolService.Spawn<BattleComponent>(auraTemplate, Object.Position, parent: Object);
        aura.StartLogic(null, OnTriggerAction: near => { if (Helps(near)) BattleManager.BonusStats(near, RPGStatType.MoveSpeed, haste); }, radius: radius);
        vfx = new(aura?.Object);
        BattleManager.BonusStats(unit, RPGStatType.MoveSpeed, haste);
    }
}

/// <summary>Wakes up those whom it leads.</summary>
public sealed class Enemy17003Ability : HastingAbility
{
    [Field(Names = typeof(Unit))] public int sleepy;

    protected override bool Helps(UnitBattleInterface other) => other.UnitId == sleepy;
}

/// <summary>Everyone walks to his beat. He strikes nobody.</summary>
public sealed class Enemy19003Ability : HastingAbility
{
    protected override void OnAttack() { }
}

/// <summary>Heals the weakest.</summary>
public sealed class Enemy19002Ability : EnemyMeleeAbility
{
    /// <summary>How much, in parts of its attack.</summary>
    [Field] public float healed;
    [Field] public Template? vfxHealing;
    ProgressThread? healing;

    public override void OnInit()
    {
        base.OnInit();
        healing = ThreadService.IntervalInBattle(healing, 2, "healing").Subscribe(Healing).AddTo(this).Start();
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        healing?.Dispose();
    }

    void Healing()
    {
        EnemyDataContainer? weakest = null;
        var least = float.PositiveInfinity;
        foreach (var other in BattleManager.enemyList)
            if (other.CurrentHealth / other.MaxHealth is var part && part < least) (weakest, least) = (other, part);
        if (weakest == null) return;
        var amount = healed * unit.GetStat(RPGStatType.Attack);
        PoolService.Spawn<BattleComponent>(vfxHealing, weakest.UnitTransform.Position).StartLogic(null, OnTriggerAction: near => near.HealthChange(amount, isShowVfx: true));
    }
}
