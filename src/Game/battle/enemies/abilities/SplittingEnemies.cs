namespace Lanternhold;

// Enemies that leave others behind.

/// <summary>Bursts at its one big hug, or when it falls: smaller ones stand around it.</summary>
public class Enemy11004Ability : EnemyAbility
{
    [Field] public int count;
    [Field] public float radius;

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.Die, Execute);
    }

    protected override void OnAttack() => FallDown();

    void Execute()
    {
        for (var i = 0; i < count; i++)
        {
            var place = U.GetRandomPositionAroundTarget(Object.Position, radius);
            PoolService.Spawn(effectTemplate, place);
            Summon(friend, place);
        }
    }
}

/// <summary>The same in the air.</summary>
public sealed class Enemy13002Ability : Enemy11004Ability;

/// <summary>Arrives fast, falls off at its first blow, and goes on as somebody else.</summary>
public sealed class Enemy11005Ability : EnemyAbility
{
    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.StartAttack, FallOff);
    }

    /// <summary>No command interrupts the blow; whoever was held in the middle of it tries again after that time.</summary>
    void FallOff() => Channel(1 / MathF.Max(.1f, unit.GetStat(RPGStatType.AttackSpeed)));

    protected override void OnAttack()
    {
        var (rider, place, level) = (enemy, Object.Position, unit.Level);
        FallDown();
        rider.DespawnUnit();
        Summon(friend, level, place, rider);
    }
}

/// <summary>There is another one on top, who stays when it falls.</summary>
public sealed class Enemy11010Ability : EnemyMeleeAbility
{
    [Field] public Template? smokeTemplate;

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.Die, OnDie);
    }

    void OnDie()
    {
        Summon(friend, Object.Position);
        PoolService.Spawn(smokeTemplate, Object.Position);
    }
}

/// <summary>Goes up in smoke when it falls; when that clears, somebody stands there.</summary>
public sealed class Enemy12004Ability : EnemyRangeAbility
{
    [Field] public Template? vfxSmoke;

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.Die, Execute);
    }

    void Execute() => SummonFromSmoke(vfxSmoke, friend, Object.Position);
}

/// <summary>Carries a barrel to a building. It bursts with him, and his friends go on, unless he was sung to sleep. In a night that is foretold he knocks with it until the house is down.</summary>
public sealed class Enemy17002Ability : EnemyAbility
{
    [Field] public int count;
    [Field] public float radius;
    [Field] public Template? smokeTemplate;

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.Die, SpawnEnemy);
    }

    protected override void OnAttack()
    {
        if (BattleManager.IsKept && Target?.IsTown() == true) Strike(Target); else FallDown();
    }

    void SpawnEnemy()
    {
        if (enemy.IsLulled) return;
        Explode(unit.GetStat(RPGStatType.MeleeDamage), radius);
        for (var i = 0; i < count; i++)
        {
            Summon(friend, Object.Position);
            PoolService.Spawn(smokeTemplate, Object.Position);
        }
    }
}

/// <summary>Runs, bangs, and leaves some at the end of its fall.</summary>
public sealed class Enemy18003Ability : EnemyExploderAbility
{
    [Field] public int count;

    IDisposable? coming;

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.Die, () => coming = CharacterService.Expect());
    }

    protected override void OnDie()
    {
        base.OnDie();
        for (var i = 0; i < count && !enemy.IsLulled; i++) Summon(friend, Object.Position);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        coming?.Dispose();
    }
}
