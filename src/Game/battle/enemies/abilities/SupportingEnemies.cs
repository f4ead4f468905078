namespace Lanternhold;

// Enemies that help others.

/// <summary>Makes others faster, once. Several of a kind do not add up.</summary>
public abstract class HastingAbility : EnemyMeleeAbility
{
    [Field] public Template? auraTemplate;

    static readonly Dictionary<int, RPGStatModifier> shared = [];

    static HastingAbility() => Host.AtEnd(Forget);

    ProgressThread? _thread;
    Use vfx;

    /// <summary>What one battle has made does not reach the next.</summary>
    internal static void Forget() => shared.Clear();

    protected abstract float Delay { get; }
    protected abstract float Radius { get; }
    protected abstract float Percent { get; }
    protected virtual bool Helps(UnitBattleInterface other) => true;

    public override void OnInit()
    {
        base.OnInit();
        _thread = ThreadService.TimerInBattle(_thread, Delay, "haste").Subscribe(Execute).Start();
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
        if (!shared.TryGetValue(unit.UnitId, out var faster)) faster = shared[unit.UnitId] = new(RPGStatModType.BasePercent, Percent, this);
        var aura = PoolService.Spawn<BattleComponent>(auraTemplate, Object.Position, parent: Object);
        aura.StartLogic(null, OnTriggerAction: near => { if (Helps(near)) BattleManager.BonusStats(near, RPGStatType.MoveSpeed, faster); }, radius: Radius);
        vfx = new(aura?.Object);
        BattleManager.BonusStats(unit, RPGStatType.MoveSpeed, faster);
    }
}

/// <summary>Wakes up those whom it leads.</summary>
public sealed class Enemy17003Ability : HastingAbility
{
    protected override float Delay => config.a;
    protected override float Radius => config.b;
    protected override float Percent => config.c;
    protected override bool Helps(UnitBattleInterface other) => other.UnitId == enemyId;
}

/// <summary>Everyone walks to his beat. He strikes nobody.</summary>
public sealed class Enemy19003Ability : HastingAbility
{
    protected override float Delay => 2;
    protected override float Radius => config.a;
    protected override float Percent => config.b;
    protected override void OnAttack() { }
}

/// <summary>Heals the weakest.</summary>
public sealed class Enemy19002Ability : EnemyMeleeAbility
{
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
        var amount = config.a * unit.GetStat(RPGStatType.Attack);
        PoolService.Spawn<BattleComponent>(vfxHealing, weakest.UnitTransform.Position).StartLogic(null, OnTriggerAction: near => near.HealthChange(amount, isShowVfx: true));
    }
}
