namespace Lanternhold;

/// <summary>An elephant that stamps on whom it reaches, with archers on its back who shoot farther. They go on without it.</summary>
public sealed class Enemy12005Ability : EnemyRangeAbility
{
    /// <summary>How many sit on it, at how many they shoot at once, and how far they see.</summary>
    [Field] public int crew, targets;
    [Field] public float sight;

    const float BetweenVolleys = 0.15f;

    [Field] public Template? vfxSmoke, arrowTemplate;

    /// <summary>What the archers see.</summary>
    [Field(Required = true)] public EnemyRangeToAttackTarget archerRangeToAttack = null!;

    readonly SetLayerWeightDelivery _delivery = new() { index = 1 };

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.Die, Execute);
        own.Add(UnitEventName.ExecuteSkill, OnAttack);
        own.Add(UnitEventName.DoAttack2, ArcherAttack);
        own.Add(UnitEventName.StartAttack, Announce);
    }

    public override void OnInit()
    {
        base.OnInit();
        BattleManager.BonusStats(unit, RPGStatType.BuildingTargetCount, new(RPGStatModType.BaseAdd, targets, this));
        archerRangeToAttack.SetUnit(unit);
        archerRangeToAttack.SetRadius(sight);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        archerRangeToAttack.RemoveUnit();
    }

    public override void OnFrame()
    {
        if (BattleManager.IsDie(unit)) return;
        _delivery.weight = archerRangeToAttack.GetTarget() == null ? 0 : 1;
        unit.Observer.Emit(UnitEventName.ChangeLayerWeight, _delivery);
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
        var left = targets;
        foreach (var target in archerRangeToAttack.seekTargets)
        {
            if (BattleManager.IsDie(target)) continue;
            if (left-- == 0) return;
            Shoot(target, arrowTemplate);
        }
    }

    void Execute()
    {
        for (var i = 0; i < crew; i++) SummonFromSmoke(vfxSmoke, friend, Object.Position);
    }
}
