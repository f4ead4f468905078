namespace Lanternhold;

// Enemies with a blow of their own.

/// <summary>Never hurts anybody.</summary>
public sealed class Enemy10004Ability : Component;

/// <summary>Its snore hurts everyone around.</summary>
public sealed class Enemy11008Ability : EnemyMeleeAbility
{
    /// <summary>Seconds between two, how much they hurt in parts of its attack, and how far they are heard.</summary>
    [Field] public float interval, damage, radius;
    [Field] public Template? expolder;
    ProgressThread? _thread;

    public override void OnInit()
    {
        base.OnInit();
        _thread = ThreadService.IntervalInBattle(_thread, interval, "snore").Subscribe(Snore).Start();
    }

    void Snore() { if (!enemy.IsWatching) Explode(damage * unit.GetStat(RPGStatType.Attack), radius, expolder); }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        _thread?.Dispose();
    }
}

/// <summary>Throws what splashes.</summary>
public sealed class Enemy12002Ability : EnemyAbility
{
    [Field] public float radius;
    [Field] public Template? splashTemplate;

    protected override void OnAttack()
    {
        var thrower = unit;
        if (Target is { } target) Shoot(target, landed: () => PoolService.Spawn<BattleComponent>(splashTemplate, target.UnitTransform.Position)
            .StartLogic(null, OnTriggerAction: near => BattleManager.TakeDamage(thrower, near, 1, AttackType.Other), radius: radius));
    }
}

/// <summary>Shoots far, pokes near. Its clips follow at most twice a second.</summary>
public sealed class Enemy12003Ability : EnemyRangeAbility
{
    /// <summary>How near is near.</summary>
    [Field] public float distance;
    [Field] public Template? meleeEffectTemplate;
    bool isMelee;
    double nextChange;

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.ExecuteSkill, OnAttack);
    }

    public override void OnInit()
    {
        base.OnInit();
        (isMelee, nextChange) = (false, 0);
    }

    public override void OnFrame()
    {
        if (BattleManager.IsDie(unit) || unit.GetTargetToAttack() is not { } target) return;
        isMelee = Vector2.DistanceSquared(Object.Position, target.UnitTransform.Position) <= distance * distance;
        if (Time.Now < nextChange) return;
        nextChange = Time.Now + 0.5;
        unit.Observer.Emit(UnitEventName.SetActiveMelee12003, isMelee);
    }

    protected override void OnAttack()
    {
        if (isMelee) Strike(Target, meleeEffectTemplate); else Shoot(Target);
    }
}

/// <summary>Three arrows at once.</summary>
public sealed class Enemy14101Ability : EnemyAbility
{
    protected override void OnAttack()
    {
        foreach (var target in unit.GetDetectTargetToAttackList(3)) Shoot(target);
    }
}

/// <summary>Sheds blasts when it is hurt, or when somebody comes near; each costs it some of its own health.</summary>
public sealed class Enemy18004Ability : EnemyExploderAbility
{
    /// <summary>How much a blast hurts in parts of its strength, and seconds between two.</summary>
    [Field] public float damage, cooldown;

    /// <summary>Parts of its health: what it loses before one comes, and what one costs that somebody's coming near has caused.</summary>
    [Field] public float lost, cost;

    [Field] public Template? detectorTemplate;

    float lastTriggerHp;
    double ready;
    Use circleDetect;

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.TakeDamageSuccess, Execute);
        own.Add(UnitEventName.AttackTarget, ListenAttack);
        own.Add(UnitEventName.Die, OnDie);
    }

    public override void OnInit()
    {
        base.OnInit();
        (lastTriggerHp, ready) = (unit.MaxHealth, 0);
        var detector = PoolService.Spawn<BattleComponent>(detectorTemplate, Object.Position, parent: Object);
        detector.StartLogic(null, OnTriggerAction: ComesNear);
        circleDetect = new(detector?.Object);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        circleDetect.End();
    }

    void ComesNear(UnitBattleInterface who)
    {
        if (!(who.UnitId.IsTroop() || who.UnitId.IsHero()) || Time.Now < ready || enemy.IsWatching) return;
        SmallBlast();
        BattleManager.TakeDamageRaw(cost * unit.GetStat(RPGStatType.Health), unit);
    }

    void Execute()
    {
        if (lastTriggerHp - unit.CurrentHealth < unit.MaxHealth * lost) return;
        lastTriggerHp = unit.CurrentHealth;
        if (Time.Now >= ready) SmallBlast();
    }

    void SmallBlast()
    {
        ready = Time.Now + cooldown;
        Explode(damage * unit.GetStat(RPGStatType.MeleeDamage));
    }

    void ListenAttack() => BattleManager.TakeDamageRaw(float.MaxValue, unit);
}
