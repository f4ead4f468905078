namespace Lanternhold;

/// <summary>The weight of a layer of clips.</summary>
public sealed class SetLayerWeightDelivery
{
    public int index;
    public float weight;
}

/// <summary>An elephant that stamps on whom it reaches, with archers on its back who shoot farther. They go on without it.</summary>
public sealed class Enemy12005Ability : EnemyRangeAbility
{
    const float BetweenVolleys = 0.15f;

    [Field] public Template? vfxSmoke, arrowTemplate;

    /// <summary>What the archers see.</summary>
    [Field(Required = true)] public EnemyRangeToAttackTarget archerRangeToAttack = null!;

    readonly SetLayerWeightDelivery _delivery = new() { index = 1 };

    public override void OnInit()
    {
        base.OnInit();
        unit.Observer.StartListening(UnitEventName.Die, Execute);
        unit.Observer.StartListening(UnitEventName.ExecuteSkill, OnAttack);
        unit.Observer.StartListening(UnitEventName.DoAttack2, ArcherAttack);
        BattleManager.BonusStats(unit, RPGStatType.BuildingTargetCount, new(RPGStatModType.BaseAdd, (int)config.b, this));
        archerRangeToAttack.SetUnit(unit);
        archerRangeToAttack.SetRadius(config.c);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        archerRangeToAttack.RemoveUnit();
        unit.Observer.StopListening(UnitEventName.Die, Execute);
        unit.Observer.StopListening(UnitEventName.ExecuteSkill, OnAttack);
        unit.Observer.StopListening(UnitEventName.DoAttack2, ArcherAttack);
    }

    public override void OnFrame()
    {
        if (BattleManager.IsDie(unit)) return;
        _delivery.weight = archerRangeToAttack.GetTarget() == null ? 0 : 1;
        unit.Observer.EmitEventData(UnitEventName.ChangeLayerWeight, _delivery);
    }

    protected override void OnAttack() => Strike(Target);

    void ArcherAttack() => Volleys().Forget("The archers on an elephant");

    async Task Volleys()
    {
        var shooter = unit;
        Volley();
        for (var more = 0; more < shooter.GetStat(RPGStatType.MultiShoot); more++)
        {
            await Wait.Seconds(BetweenVolleys, Clock.Unscaled, SceneLoadAsync.WhileScene);
            if (unit != shooter || BattleManager.IsDie(shooter)) return;
            Volley();
        }
    }

    void Volley()
    {
        var left = (int)config.b;
        foreach (var target in archerRangeToAttack.seekTargets)
        {
            if (BattleManager.IsDie(target)) continue;
            if (left-- == 0) return;
            Shoot(target, arrowTemplate);
        }
    }

    void Execute()
    {
        var count = (int)config.a;
        for (var i = 0; i < count; i++) SummonFromSmoke(vfxSmoke, enemyId, unit.Level, Object.Position);
        TellNumber(count);
    }
}

/// <summary>Its blow is the clip of its skill; those on its back shoot in their own time, whatever it does.</summary>
public sealed class Enemy12005Animator : CharacterAnimator
{
    float archers;
    double nextShot;

    public override void OnInit()
    {
        base.OnInit();
        (archers, nextShot) = (0, 0);
        unit.Observer.StartListening(UnitEventName.ChangeLayerWeight, ChangeLayerWeight);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        unit.Observer.StopListening(UnitEventName.ChangeLayerWeight, ChangeLayerWeight);
    }

    void ChangeLayerWeight()
    {
        if (unit.Observer.GetData<SetLayerWeightDelivery>(UnitEventName.ChangeLayerWeight) is { index: 1 } layer) archers = layer.weight;
    }

    protected override void AttackAnim() => RunAnimationWithName("Skill", animator.Length("Skill") * unit.GetStat(RPGStatType.AttackSpeed));

    public override void OnFrame()
    {
        if (archers == 0 || animator.Paused || Time.Now < nextShot || unit == null || BattleManager.IsDie(unit)) return;
        nextShot = Time.Now + 1 / MathF.Max(0.1f, unit.GetStat(RPGStatType.AttackSpeed));
        unit.Observer.EmitEvent(UnitEventName.DoAttack2);
    }
}
